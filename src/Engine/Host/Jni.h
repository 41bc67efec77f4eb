#pragma once

#include <jni.h>

#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Calls into Java. What is missing there does nothing and gives 0, false, an empty text or null.
/// `jni::static_method("java/lang/Integer", "parseInt", "(Ljava/lang/String;)I").call<int>("42")`
namespace qelvo::engine::jni {

/// Handed over once, when Java loads the library.
void set_vm(JavaVM* vm);
/// This thread's environment. Null when there is none to be had, as while the process ends.
JNIEnv* env();

/// How many calls into Java this thread is in the middle of: more than one when Java called back and native
/// code called it again.
int calls_under_way();

void release_local(jobject object);

/// Owns a local reference. Main use: results and arguments of calls.
template<class T = jobject> class Local {
public:
    Local(T object = nullptr) : object_(object) {}
    Local(Local&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    Local& operator=(Local&& other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }
    ~Local() {
        if (object_)
            release_local(object_);
    }

    T get() const { return object_; }
    explicit operator bool() const { return object_ != nullptr; }
    /// The caller takes the reference over, for instance to return it to Java.
    T release() { return std::exchange(object_, nullptr); }

private:
    T object_;
};

/// Texts are UTF-8 here. A null string is an empty text.
std::string to_text(jstring string);
Local<jstring> to_java(std::string_view text);
/// For String[]; null is an empty list.
std::vector<std::string> to_texts(jobjectArray strings);
Local<jobjectArray> to_java(const std::vector<std::string>& texts);
/// Null, with nothing thrown, when there is no such class.
Local<jclass> find_class(const char* name);

/// What a method can be given.
class Argument {
public:
    Argument(bool value) { value_.z = value; }
    Argument(int value) { value_.i = value; }
    Argument(int64_t value) { value_.j = value; }
    Argument(float value) { value_.f = value; }
    Argument(double value) { value_.d = value; }
    Argument(jobject value) { value_.l = value; }
    template<class T> Argument(const Local<T>& value) : Argument(static_cast<jobject>(value.get())) {}
    Argument(std::string_view text) : text_(to_java(text)) { value_.l = text_.get(); }
    Argument(const std::string& text) : Argument(std::string_view(text)) {}
    Argument(const char* text) : Argument(std::string_view(text)) {}

    jvalue value() const { return value_; }

private:
    Local<jstring> text_;
    jvalue value_{};
};

/// A method of a class or of an object, by its signature. Keep it no longer than the call into native code
/// lasts.
class Method {
public:
    Method() = default;
    Method(Local<jclass> owner, jobject object, jmethodID id, const char* signature)
        : owner_(std::move(owner)), object_(object), id_(id), signature_(signature) {}

    explicit operator bool() const { return id_ != nullptr; }
    jclass owner() const { return owner_.get(); }
    jmethodID id() const { return id_; }

    /// `Result` is what the signature says: void, bool, int, int64_t, float, double, std::string for a
    /// String, or a Local. Something thrown is logged and gives the same as a missing method.
    template<class Result = void, class... Arguments> Result call(const Arguments&... arguments) const {
        [[maybe_unused]] const jvalue value = invoke({Argument(arguments)...});
        if constexpr (std::is_same_v<Result, bool>)
            return value.z;
        else if constexpr (std::is_same_v<Result, int>)
            return value.i;
        else if constexpr (std::is_same_v<Result, int64_t>)
            return value.j;
        else if constexpr (std::is_same_v<Result, float>)
            return value.f;
        else if constexpr (std::is_same_v<Result, double>)
            return value.d;
        else if constexpr (std::is_same_v<Result, std::string>)
            return to_text(Local<jstring>(static_cast<jstring>(value.l)).get());
        else if constexpr (!std::is_void_v<Result>)
            return Result(static_cast<decltype(std::declval<Result>().get())>(value.l));
    }

private:
    jvalue invoke(std::initializer_list<Argument> arguments) const;

    Local<jclass> owner_;
    jobject object_ = nullptr;
    jmethodID id_ = nullptr;
    const char* signature_ = "";
};

Method static_method(const char* className, const char* name, const char* signature);
Method method(jobject object, const char* name, const char* signature);

} // namespace qelvo::engine::jni
