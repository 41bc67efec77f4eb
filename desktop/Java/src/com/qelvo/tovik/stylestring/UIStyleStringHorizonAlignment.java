package com.qelvo.tovik.stylestring;

public enum UIStyleStringHorizonAlignment {
    UIStyleStringHAlignLeft,
    UIStyleStringHAlignCenter,
    UIStyleStringHAlignRight
}
