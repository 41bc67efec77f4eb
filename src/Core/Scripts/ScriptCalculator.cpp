/*
 * Calls script functions by name, by default in Java through JNI, and remembers the results. The
 * callGlobalFunction overloads pack their arguments into one fixed-size key and go through call,
 * which asks the engine only when the key is new. Results are dropped when a frame begins, a
 * script is loaded or the engine changes, so beginFrame has to be called every frame to keep
 * values fresh.
 */
#include "Core/Scripts/ScriptCalculator.h"

#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"
#include "Engine/Host/Jni.h"
#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

namespace jni = engine::jni;

namespace {

constexpr char helper[] = "com/qelvo/tovik/javascript/JavaScriptHelper";

bool load_in_java(std::string_view script) {
    const auto load = jni::static_method(helper, "loadJsFile", "([BI)Z");
    if (!load)
        return false;
    const auto size = static_cast<jsize>(script.size());
    const jni::Local<jbyteArray> bytes(jni::env()->NewByteArray(size));
    if (!bytes)
        return false;
    jni::env()->SetByteArrayRegion(bytes.get(), 0, size, reinterpret_cast<const jbyte*>(script.data()));
    return load.call<bool>(bytes, size);
}

// The Java method takes an Object array, so each int is boxed with Integer.valueOf first. An empty
// result means that a method or the array could not be had.
std::optional<int> call_in_java(const std::string& function, std::span<const int> arguments) {
    const auto call =
        jni::static_method(helper, "callGlobalFunction", "(Ljava/lang/String;[Ljava/lang/Object;)I");
    const auto box = jni::static_method("java/lang/Integer", "valueOf", "(I)Ljava/lang/Integer;");
    if (!call || !box)
        return {};
    const jni::Local<jobjectArray> boxes(
        jni::env()->NewObjectArray(static_cast<jsize>(arguments.size()), box.owner(), nullptr));
    if (!boxes)
        return {};
    for (size_t i = 0; i < arguments.size(); ++i)
        jni::env()->SetObjectArrayElement(
            boxes.get(), static_cast<jsize>(i), box.call<jni::Local<>>(arguments[i]).get());
    return call.call<int>(function, boxes);
}

} // namespace

ScriptCalculator::Engine ScriptCalculator::javaEngine() {
    return {load_in_java, call_in_java};
}

void ScriptCalculator::setEngine(Engine newEngine) {
    engine = std::move(newEngine);
    // The kept results came from the engine before.
    results.clear();
}

bool ScriptCalculator::loadScript(const std::string& path) {
    const engine::Files& files = engine::Files::instance();
    const engine::Bytes script = files.read(path);
    // The script may replace functions of earlier ones.
    results.clear();
    if (script && engine.load(script.text()))
        return true;
    engine::log("----loadjs--[%s]--FAILED----", files.fullPath(path).c_str());
    return false;
}

int ScriptCalculator::callGlobalFunction(const std::string& name, int a) {
    // Unused places stay 0 because equality and hash take in all three values. The count tells
    // f(5) from f(5, 0).
    return call(name, {{a}, 1});
}
int ScriptCalculator::callGlobalFunction(const std::string& name, int a, int b) {
    return call(name, {{a, b}, 2});
}
int ScriptCalculator::callGlobalFunction(const std::string& name, int a, int b, int c) {
    return call(name, {{a, b, c}, 3});
}
int ScriptCalculator::callGlobalFunction(const std::string& name, const std::vector<int>& arguments) {
    Arguments first;
    first.count = std::min(arguments.size(), first.values.size());
    std::copy_n(arguments.begin(), first.count, first.values.begin());
    return first.count == 0 ? 0 : call(name, first);
}

void ScriptCalculator::beginFrame() {
    results.clear();
}

int ScriptCalculator::call(const std::string& name, const Arguments& arguments) {
    // This reference points into results, so the engine must not cause them to be cleared while it
    // runs the call below.
    auto& known = results[name];
    if (const auto* found = find_in(known, arguments))
        return *found;
    const auto result = engine.call(name, {arguments.values.data(), arguments.count});
    // A failure isn't kept: the same call asks the engine and logs again next time, even within
    // the frame.
    if (!result) {
        engine::log("----callGlobalFunction--[%s]--FAILED----", name.c_str());
        return 0;
    }
    return known[arguments] = *result;
}

size_t ScriptCalculator::ArgumentsHash::operator()(const Arguments& arguments) const {
    // Starting from the count gives (5) and (5, 0) different hashes. Negative values and overflow
    // wrap around, which is well defined for size_t.
    size_t hash = arguments.count;
    for (const int value : arguments.values)
        hash = hash * 1000003 + static_cast<size_t>(value);
    return hash;
}

} // namespace qelvo
