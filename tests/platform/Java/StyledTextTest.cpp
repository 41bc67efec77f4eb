#include "Engine/Host/Jni.h"
#include "Engine/Textures/Image.h"
#include "Support/JavaTest.h"

#include <string>

using namespace qelvo::engine;

namespace {

#define STYLES "com/qelvo/tovik/stylestring/"

/// What the Java side makes of a text, in white, 20 pixels high, with a shadow one pixel down.
struct StyledTextTest : JavaTest {
    StyledTextTest() : text(create("UIStyleString")) {
        field(text, "defaultAttri", "L" STYLES "UIStyleStringAttriField;", [&](jfieldID id) {
            const jni::Local<> look = env->GetObjectField(text.get(), id);
            field(look, "fontSize", "F", [&](jfieldID size) { env->SetFloatField(look.get(), size, 20); });
            field(look, "shadowY", "F", [&](jfieldID shadow) { env->SetFloatField(look.get(), shadow, -1); });
            for (const char* name : {"color", "shadowColor"}) {
                field(look, name, "[B", [&](jfieldID color) {
                    const jni::Local<jbyteArray> bytes =
                        static_cast<jbyteArray>(env->GetObjectField(look.get(), color));
                    const jbyte white[] = {-1, -1, -1, -1}, black[] = {0, 0, 0, -1};
                    env->SetByteArrayRegion(bytes.get(), 0, 4, name[0] == 'c' ? white : black);
                });
            }
        });
    }

    jni::Local<> create(const char* name) {
        const auto type = jni::find_class((STYLES + std::string(name)).c_str());
        return env->NewObject(type.get(), env->GetMethodID(type.get(), "<init>", "()V"));
    }

    template<class Use> void field(const jni::Local<>& object, const char* name, const char* type, Use use) {
        const jni::Local<jclass> owner = env->GetObjectClass(object.get());
        use(env->GetFieldID(owner.get(), name, type));
    }

    void style(int start, int length, const char* name, const char* value) {
        const auto type = jni::find_class(STYLES "UIStyleStringAttri");
        const jni::Local<> run =
            env->NewObject(type.get(), env->GetMethodID(type.get(), "<init>", "(II)V"), start, length);
        jni::method(run.get(), "addAttri", "(Ljava/lang/String;Ljava/lang/String;)V").call(name, value);
        jni::method(text.get(), "addStyleStringAttri", "(L" STYLES "UIStyleStringAttri;)V").call(run);
    }

    Image draw(const char* words, float width = 0) {
        field(text, "plainText", "Ljava/lang/String;",
            [&](jfieldID id) { env->SetObjectField(text.get(), id, jni::to_java(words).get()); });
        field(text, "boundWidth", "F", [&](jfieldID id) { env->SetFloatField(text.get(), id, width); });
        const auto result = jni::static_method(STYLES "UIStyleStringRender", "renderToBuffer",
            "(L" STYLES "UIStyleString;Z)L" STYLES "UIStyleStringRenderRet;")
                                .call<jni::Local<>>(text, false);
        Image image;
        field(result, "width", "I", [&](jfieldID id) { image.width = env->GetIntField(result.get(), id); });
        field(result, "height", "I", [&](jfieldID id) { image.height = env->GetIntField(result.get(), id); });
        field(result, "data", "[B", [&](jfieldID id) {
            const jni::Local<jbyteArray> data =
                static_cast<jbyteArray>(env->GetObjectField(result.get(), id));
            image.rgba.resize(static_cast<size_t>(data ? env->GetArrayLength(data.get()) : 0));
            if (data)
                env->GetByteArrayRegion(data.get(), 0, static_cast<jsize>(image.rgba.size()),
                    reinterpret_cast<jbyte*>(image.rgba.data()));
        });
        return image;
    }

    /// Pixels of exactly this colour.
    static int count(const Image& image, Color3 color) {
        int found = 0;
        for (size_t i = 0; i < image.rgba.size(); i += 4) {
            const uint8_t* pixel = &image.rgba[i];
            found += pixel[0] == color.r && pixel[1] == color.g && pixel[2] == color.b && pixel[3] == 255;
        }
        return found;
    }

    JNIEnv* env = jni::env();
    jni::Local<> text;
};

} // namespace

TEST_F(StyledTextTest, lines_break_after_spaces_and_between_chinese_characters) {
    const int line = 23;
    EXPECT_EQ(draw("宠物宠物").height, line + 1);
    EXPECT_EQ(draw("宠物宠物", 45).height, 2 * line + 1);
    EXPECT_LE(draw("宠物宠物", 45).width, 45);
    EXPECT_EQ(draw("宠物宠，物", 65).height, 2 * line + 1); // no line starts with a comma
    EXPECT_EQ(draw("ab cd", 30).height, 2 * line + 1);
    EXPECT_EQ(draw("abcdef", 30).height, 3 * line + 1);
    EXPECT_EQ(draw("a\r\n\r\nb").height, 3 * line + 1);
    EXPECT_TRUE(draw("").rgba.empty());
}

TEST_F(StyledTextTest, runs_count_characters_and_damaged_styles_change_nothing) {
    style(2, 1, "color", "255, 0, 0");
    style(3, 1, "size", "large");
    style(4, 5, "size", "40");
    const Image image = draw("🐉🐉I宠I");
    EXPECT_GT(count(image, {255, 0, 0}), 10);
    EXPECT_GT(count(image, {255, 255, 255}), 10);
    EXPECT_GT(count(image, {0, 0, 0}), 0);
    EXPECT_EQ(image.height, 46 + 1);
}
