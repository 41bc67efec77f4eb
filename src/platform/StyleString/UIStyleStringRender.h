#pragma once

#include "Engine/Textures/Image.h"

namespace qelvo::engine::jni {
class JavaObject;
} // namespace qelvo::engine::jni

namespace qelvo {

struct UIStyleString;

/// A drawn or measured text.
struct UIStyleStringRenderRet {
    engine::Image picture; // with room for the shadow; without pixels when the text was only measured
    float shadowFixedX = 0;
    float realBoundWidth = 0, realBoundHeight = 0;
};

/// Draws styled texts on the Java side, which takes a good part of a millisecond: labels go through
/// StyledTexts.
class UIStyleStringRender {
public:
    /// An empty text, and a Java side that can't draw, give an empty picture.
    static UIStyleStringRenderRet renderToBuffer(const UIStyleString& text, bool measureOnly);
    /// Reads the Java side's answer. A picture that lacks some of its pixels counts as none.
    static UIStyleStringRenderRet readAnswer(const engine::jni::JavaObject& answer, bool measureOnly);
};

} // namespace qelvo
