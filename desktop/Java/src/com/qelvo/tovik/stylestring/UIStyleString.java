package com.qelvo.tovik.stylestring;

import java.util.ArrayList;
import java.util.List;

/** A text to draw: its looks, the box that it must fit into, and stretches with a style of their own. */
public final class UIStyleString {
    public String plainText = "";
    /** In pixels; 0 for no limit. */
    public float boundWidth;
    public float boundHeight;
    public UIStyleStringAttriField defaultAttri = new UIStyleStringAttriField();

    final List<UIStyleStringAttri> attris = new ArrayList<>();

    public void addStyleStringAttri(UIStyleStringAttri attri) {
        attris.add(attri);
    }
}
