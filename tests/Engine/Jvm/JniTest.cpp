/*
 * Exercises the jni helpers against a real Java machine that is started once for the whole suite.
 * A call names a class or an object, a method and its JNI signature; call<T>() turns the C++
 * arguments into Java values and the result back into a T. Failed lookups and calls are expected
 * to give zero, an empty text or a false handle. The last test destroys the machine, so the tests
 * depend on running in the order written.
 */
#include "Engine/Host/Jni.h"
#include "BuildPaths.h"

#include "Engine/Host/Desktop/JavaMachine.h"

#include <gtest/gtest.h>

#include <thread>

using namespace qelvo::engine;
using namespace std::string_literals;

/// The virtual machine uses SIGSEGV for its own ends and keeps its memory until the process is over.
extern "C" __attribute__((visibility("default"))) const char* __asan_default_options() {
    return "handle_segv=0:detect_leaks=0";
}

namespace {

/// Starts the one machine that a process can have.
struct JniTest : testing::Test {
    static void SetUpTestSuite() {
        vm = start_java_machine(JVM_LIBRARY);
        ASSERT_TRUE(vm);
    }
    static inline JavaVM* vm = nullptr;
};

} // namespace

TEST_F(JniTest, calls_methods_of_classes_and_objects_with_every_kind_of_value) {
    using jni::static_method;
    // In base 16, ff is 255, and the sign negates it; the text arrives as a Java string, the 16 as
    // an int.
    EXPECT_EQ(
        static_method("java/lang/Integer", "parseInt", "(Ljava/lang/String;I)I").call<int>("-ff", 16), -255);
    // The value needs more than 32 bits, so a result cut down to an int would show.
    EXPECT_EQ(
        static_method("java/lang/Long", "parseLong", "(Ljava/lang/String;)J").call<int64_t>("1234567890123"s),
        1234567890123);
    EXPECT_EQ(static_method("java/lang/Math", "max", "(FF)F").call<float>(1.5f, 2.5f), 2.5f);
    EXPECT_EQ(static_method("java/lang/Math", "sqrt", "(D)D").call<double>(2.25), 1.5);
    EXPECT_TRUE(static_method("java/lang/Boolean", "logicalXor", "(ZZ)Z").call<bool>(true, false));

    const auto list =
        static_method("java/util/Collections", "singletonList", "(Ljava/lang/Object;)Ljava/util/List;")
            .call<jni::Local<>>("only");
    EXPECT_EQ(jni::method(list.get(), "size", "()I").call<int>(), 1);
    EXPECT_EQ(jni::method(list.get(), "toString", "()Ljava/lang/String;").call<std::string>(), "[only]");
}

TEST_F(JniTest, texts_keep_every_character_both_ways) {
    // The s suffix keeps the zero byte at the start of the third text. JNI's modified UTF-8 writes
    // zero and characters beyond U+FFFF differently from standard UTF-8, so those texts would come
    // out changed if it were taken for the standard form.
    for (const auto& text : {""s, "abc"s, "\0a"s, "é 宠物 €"s, "🐉 dragon"s})
        EXPECT_EQ(jni::to_text(jni::to_java(text).get()), text);
    // Java counts UTF-16 units, and this character takes a surrogate pair, hence 2.
    EXPECT_EQ(jni::method(jni::to_java("🐉").get(), "length", "()I").call<int>(), 2);
    const std::vector list{"one"s, ""s, "宠物"s};
    EXPECT_EQ(jni::to_texts(jni::to_java(list).get()), list);
    EXPECT_TRUE(jni::to_texts(nullptr).empty());
    const jchar half[] = {'a', 0xD83D, 'b'};
    // 0xD83D is the first half of a pair with no second half behind it, so U+FFFD takes its place.
    EXPECT_EQ(jni::to_text(jni::Local<jstring>(jni::env()->NewString(half, 3)).get()), "a\uFFFDb");
    EXPECT_EQ(jni::to_text(nullptr), "");
}

TEST_F(JniTest, what_is_missing_or_throws_gives_neutral_results) {
    EXPECT_FALSE(jni::static_method("no/such/Class", "go", "()V"));
    EXPECT_FALSE(jni::static_method("java/lang/Math", "noSuch", "()V"));
    EXPECT_FALSE(jni::method(nullptr, "toString", "()Ljava/lang/String;"));
    EXPECT_EQ(jni::static_method("no/such/Class", "name", "()Ljava/lang/String;").call<std::string>(), "");
    const auto parse = jni::static_method("java/lang/Integer", "parseInt", "(Ljava/lang/String;)I");
    EXPECT_EQ(parse.call<int>("no number"), 0);
    // The call before threw in Java. An exception left pending would spoil this one too.
    EXPECT_EQ(parse.call<int>("7"), 7);
}

TEST_F(JniTest, local_references_are_released) {
    // Far more than a frame of native code may hold.
    jni::env()->PushLocalFrame(16);
    const auto identity = [](const char* text) {
        return jni::static_method("java/lang/String", "valueOf", "(Ljava/lang/Object;)Ljava/lang/String;")
            .call<std::string>(text);
    };
    identity("x");
    // release() gives up the wrapper's hold, so the reference stays occupied until PopLocalFrame()
    // and marks a place.
    const jobject before = jni::to_java("probe").release();
    // Losing even one reference of 8 bytes per round would put the two probes 8000 bytes apart,
    // beyond the limit of 4096.
    for (int i = 0; i < 1000; ++i)
        identity("x");
    const jobject after = jni::to_java("probe").release();
    // References are handed out from one block after the other: only a leak moves them apart.
    EXPECT_LT(std::abs(reinterpret_cast<intptr_t>(after) - reinterpret_cast<intptr_t>(before)), 4096);
    jni::env()->PopLocalFrame(nullptr);
}

TEST_F(JniTest, threads_attach_themselves) {
    int result = 0;
    // join() comes before the result is read, so the thread has finished writing it.
    std::thread([&] { result = jni::static_method("java/lang/Math", "abs", "(I)I").call<int>(-3); }).join();
    EXPECT_EQ(result, 3);
}

// Stands last: a process gets no second machine.
TEST_F(JniTest, once_the_machine_is_gone_everything_is_neutral) {
    vm->DestroyJavaVM();
    EXPECT_EQ(jni::env(), nullptr);
    EXPECT_EQ(jni::static_method("java/lang/Math", "abs", "(I)I").call<int>(-3), 0);
    EXPECT_FALSE(jni::to_java("text"));
    // With no machine set at all, env() must give null just as it does for a destroyed one.
    jni::set_vm(nullptr);
    EXPECT_EQ(jni::env(), nullptr);
}
