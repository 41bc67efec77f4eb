/*
 * Copies a styled text field by field into a Java object, lets a static Java method draw or
 * measure it, and copies the answer back into a picture. The defaults go over first, then one Java
 * attribute object for each run, and the finished text is passed to the call. The object that
 * comes back goes through readAnswer, which hands out pixels only if there are enough of them.
 */
#include "platform/StyleString/UIStyleStringRender.h"

#include "Engine/Base/Log.h"
#include "Engine/Host/JavaObject.h"
#include "Foundation/StyleString/UIStyleString.h"

namespace qelvo {

namespace jni = engine::jni;
using jni::JavaObject;

namespace {

// A macro rather than a constant, because the compiler joins only literals: it has to merge into
// class names and into the middle of signatures.
#define PACKAGE "com/qelvo/tovik/stylestring/"

constexpr char textClass[] = PACKAGE "UIStyleString";
constexpr char alignmentClass[] = PACKAGE "UIStyleStringHorizonAlignment";

void write_defaults(const JavaObject& text, const UIStyleStringAttriField& look) {
    const JavaObject field = text.getObject("defaultAttri", "L" PACKAGE "UIStyleStringAttriField;");
    field.set("font", look.font);
    field.set("fontSize", look.fontSize);
    field.set("shadowX", look.shadowX);
    field.set("shadowY", look.shadowY);
    field.set("shadowBlur", look.shadowBlur);
    const engine::Color4 color = look.color, shadow = look.shadowColor;
    field.fillBytes("color", {color.r, color.g, color.b, color.a});
    field.fillBytes("shadowColor", {shadow.r, shadow.g, shadow.b, shadow.a});

    constexpr const char* alignments[] = {
        "UIStyleStringHAlignLeft", "UIStyleStringHAlignCenter", "UIStyleStringHAlignRight"};
    // As size_t a negative value becomes huge, so the one comparison covers both ends. Outside 0
    // to 2 the Java field keeps what its constructor gave it.
    const auto alignment = static_cast<size_t>(look.hAlignment);
    if (alignment < std::size(alignments))
        field.set("hAlignment", "L" PACKAGE "UIStyleStringHorizonAlignment;",
            jni::enum_value(alignmentClass, alignments[alignment]));
}

void add_run(const JavaObject& text, const UIStyleStringAttri& run) {
    const JavaObject attri =
        JavaObject::create(PACKAGE "UIStyleStringAttri", "(II)V", {run.start, run.length});
    const auto add = jni::method(attri.get(), "addAttri", "(Ljava/lang/String;Ljava/lang/String;)V");
    for (const auto& [name, value] : run.attriMap)
        add.call(name, value);
    jni::method(text.get(), "addStyleStringAttri", "(L" PACKAGE "UIStyleStringAttri;)V").call(attri.get());
}

} // namespace

UIStyleStringRenderRet UIStyleStringRender::renderToBuffer(const UIStyleString& text, bool measureOnly) {
    if (text.plainText.empty())
        return {};
    const JavaObject javaText = JavaObject::create(textClass, "()V");
    const auto render = jni::static_method(PACKAGE "UIStyleStringRender", "renderToBuffer",
        "(L" PACKAGE "UIStyleString;Z)L" PACKAGE "UIStyleStringRenderRet;");
    if (!javaText || !render) {
        engine::log(javaText ? "Cannot find UIStyleStringRender::renderBuffer"
                             : "Cannot find UIStyleString Constructor");
        return {};
    }

    javaText.set("plainText", text.plainText);
    javaText.set("boundWidth", text.boundWidth);
    javaText.set("boundHeight", text.boundHeight);
    write_defaults(javaText, text.defaultAttri);
    for (const UIStyleStringAttri& run : text.attris)
        add_run(javaText, run);

    return readAnswer(JavaObject(render.call<jni::Local<>>(javaText.get(), measureOnly)), measureOnly);
}

UIStyleStringRenderRet UIStyleStringRender::readAnswer(const JavaObject& answer, bool measureOnly) {
    UIStyleStringRenderRet result;
    result.shadowFixedX = answer.getFloat("shadowFixedX");
    result.realBoundWidth = answer.getFloat("realBoundWidth");
    result.realBoundHeight = answer.getFloat("realBoundHeight");
    engine::Image& picture = result.picture;
    picture.width = answer.getInt("width");
    picture.height = answer.getInt("height");
    picture.premultiplied = true;
    // A measured text keeps its width and height. The check below would wipe them, as there are no
    // pixels to find.
    if (measureOnly)
        return result;

    // Four bytes a pixel, so 10 x 5 needs 200. The signs are tested before the casts, which would
    // turn a negative side into a huge one.
    const size_t needed =
        picture.width > 0 && picture.height > 0
            ? size_t{4} * static_cast<size_t>(picture.width) * static_cast<size_t>(picture.height)
            : 0;
    picture.rgba = answer.getBytes("data");
    // Both the array and the size that Java reports must cover the picture: 199 bytes for 10 x 5
    // give none, and the reset clears width and height too.
    if (needed == 0 || needed > picture.rgba.size() || needed > static_cast<size_t>(answer.getInt("size")))
        picture = {};
    // Java's array may be longer than the picture, so the surplus is cut off. An emptied picture
    // must stay empty instead of being filled up with zeros.
    picture.rgba.resize(picture.rgba.empty() ? 0 : needed);
    return result;
}

} // namespace qelvo
