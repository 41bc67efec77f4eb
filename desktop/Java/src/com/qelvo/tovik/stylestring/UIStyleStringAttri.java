package com.qelvo.tovik.stylestring;

import java.util.HashMap;
import java.util.Map;

/** A stretch of text and what is special about it: "color" as r,g,b, "size" and "font". */
public final class UIStyleStringAttri {
    /** Both count characters, not Java's units. */
    final int start;
    final int length;
    final Map<String, String> values = new HashMap<>();

    public UIStyleStringAttri(int start, int length) {
        this.start = start;
        this.length = length;
    }

    public void addAttri(String name, String value) {
        values.put(name, value);
    }
}
