/*
 * Carries method calls from native code into Java, and texts both ways. A lookup yields a Method
 * with its class, id and signature; Method::invoke packs the arguments, picks the JNI function by
 * the return type and clears whatever was thrown. It all rests on env(), which gives nothing until
 * set_vm has run and attaches a thread that Java doesn't know yet. Failed lookups clear their
 * exception at once, since JNI allows very few calls while one is pending.
 */
#include "Engine/Host/Jni.h"

#include "Engine/Base/Utf8.h"

#include <atomic>
#include <cstring>

namespace qelvo::engine::jni {

namespace {

std::atomic<JavaVM*> the_vm = nullptr;
// Counted for each thread by itself, so it needs no lock.
thread_local int calls = 0;

/// Threads that were made in native code leave the machine when they end.
struct Attachment {
    // Runs as the thread ends, because env() keeps the object in a thread_local. Java's own
    // threads must not be detached here, and they never get the flag.
    ~Attachment() {
        if (attached)
            the_vm.load()->DetachCurrentThread();
    }
    bool attached = false;
};

/// True when something was thrown. Java's own report of it goes to the log.
bool caught(JNIEnv* env) {
    if (!env->ExceptionCheck())
        return false;
    env->ExceptionDescribe();
    env->ExceptionClear();
    return true;
}

// The lead byte comes from the first branches, and the lines after them are shared by the longer
// forms. U+20AC gives E2 82 AC: 0xE0 | 2, then 0x80 | 2, then 0x80 | 0x2C.
void append_utf8(std::string& text, char32_t c) {
    if (c < 0x80) {
        text += static_cast<char>(c);
        return;
    }
    if (c >= 0x10000) {
        text += static_cast<char>(0xF0 | c >> 18);
        text += static_cast<char>(0x80 | (c >> 12 & 0x3F));
    } else if (c >= 0x800) {
        text += static_cast<char>(0xE0 | c >> 12);
    } else {
        text += static_cast<char>(0xC0 | c >> 6);
    }
    if (c >= 0x800)
        text += static_cast<char>(0x80 | (c >> 6 & 0x3F));
    text += static_cast<char>(0x80 | (c & 0x3F));
}

} // namespace

void set_vm(JavaVM* vm) {
    the_vm = vm;
}

JNIEnv* env() {
    JavaVM* vm = the_vm;
    if (!vm)
        return nullptr;
    void* env = nullptr;
    // Succeeds for Java's own threads and for those attached earlier, so the attaching below
    // happens once per thread.
    if (vm->GetEnv(&env, JNI_VERSION_1_4) == JNI_OK)
        return static_cast<JNIEnv*>(env);
    if (vm->AttachCurrentThreadAsDaemon(&env, nullptr) != JNI_OK)
        return nullptr;
    static thread_local Attachment attachment;
    attachment.attached = true;
    return static_cast<JNIEnv*>(env);
}

int calls_under_way() {
    return calls;
}

void release_local(jobject object) {
    if (JNIEnv* e = env())
        e->DeleteLocalRef(object);
}

std::string to_text(jstring string) {
    JNIEnv* e = string ? env() : nullptr;
    if (!e)
        return {};
    // Copies the UTF-16 units instead of asking JNI for UTF-8, because JNI's modified form writes
    // characters from U+10000 on as two encoded surrogates.
    std::u16string units(static_cast<size_t>(e->GetStringLength(string)), u'\0');
    e->GetStringRegion(string, 0, static_cast<jsize>(units.size()), reinterpret_cast<jchar*>(units.data()));

    std::string text;
    text.reserve(units.size());
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t c = units[i];
        if (c >= 0xD800 && c < 0xE000) {
            // A high surrogate with a low one behind it makes one character and uses up both
            // units; a lone half becomes U+FFFD. D83D DE00 gives 0x3D << 10 | 0x200 = 0xF600, plus
            // 0x10000 is U+1F600.
            const bool pair = c < 0xDC00 && i + 1 < units.size() && (units[i + 1] & 0xFC00) == 0xDC00;
            c = pair ? 0x10000 + ((c & 0x3FF) << 10 | (units[++i] & 0x3FF)) : 0xFFFD;
        }
        append_utf8(text, c);
    }
    return text;
}

Local<jstring> to_java(std::string_view text) {
    JNIEnv* e = env();
    if (!e)
        return {};
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty()) {
        const char32_t c = take_character(text);
        // 0xD7C0 is 0xD800 less 0x40, which takes off the 0x10000 in the same step. U+1F600 gives
        // D7C0 + 7D = D83D and DC00 | 200 = DE00.
        if (c >= 0x10000)
            units += {static_cast<char16_t>(0xD7C0 + (c >> 10)), static_cast<char16_t>(0xDC00 | (c & 0x3FF))};
        else
            units += static_cast<char16_t>(c);
    }
    const auto* start = reinterpret_cast<const jchar*>(units.data());
    jstring string = e->NewString(start, static_cast<jsize>(units.size()));
    return caught(e) ? nullptr : string;
}

std::vector<std::string> to_texts(jobjectArray strings) {
    JNIEnv* e = strings ? env() : nullptr;
    std::vector<std::string> texts(e ? static_cast<size_t>(e->GetArrayLength(strings)) : 0);
    for (jsize i = 0; std::string & text : texts) {
        // Released on every pass, so a long array doesn't pile up local references. A null element
        // becomes an empty text.
        const Local<> string = e->GetObjectArrayElement(strings, i++);
        text = to_text(static_cast<jstring>(string.get()));
    }
    return texts;
}

Local<jobjectArray> to_java(const std::vector<std::string>& texts) {
    const Local<jclass> type = find_class("java/lang/String");
    if (!type)
        return {};
    JNIEnv* e = env();
    Local<jobjectArray> strings = e->NewObjectArray(static_cast<jsize>(texts.size()), type.get(), nullptr);
    // The temporary string lives until the end of the statement, so its reference goes only after
    // the array has stored it.
    for (jsize i = 0; const std::string& text : texts)
        e->SetObjectArrayElement(strings.get(), i++, to_java(text).get());
    return strings;
}

Local<jclass> find_class(const char* name) {
    JNIEnv* e = env();
    if (!e)
        return {};
    jclass found = e->FindClass(name);
    e->ExceptionClear();
    return found;
}

Method static_method(const char* className, const char* name, const char* signature) {
    Local<jclass> owner = find_class(className);
    if (!owner)
        return {};
    JNIEnv* e = env();
    const jmethodID id = e->GetStaticMethodID(owner.get(), name, signature);
    e->ExceptionClear();
    // A method that wasn't found leaves the id null, and calling it then gives zero. The signature
    // is kept as a pointer, so its text must outlive the Method.
    return {std::move(owner), nullptr, id, signature};
}

Method method(jobject object, const char* name, const char* signature) {
    JNIEnv* e = object ? env() : nullptr;
    if (!e)
        return {};
    Local<jclass> owner = e->GetObjectClass(object);
    const jmethodID id = e->GetMethodID(owner.get(), name, signature);
    e->ExceptionClear();
    // The object is only borrowed: the caller's reference must stay valid as long as the Method is
    // used.
    return {std::move(owner), object, id, signature};
}

jvalue Method::invoke(std::initializer_list<Argument> arguments) const {
    jvalue result{.j = 0}; // its widest member
    JNIEnv* e = id_ ? env() : nullptr;
    if (!e)
        return result;

    static thread_local std::vector<jvalue> values; // Java has copied them before it can call back
    // A nested call on this thread reuses the same vector. Strings made for the arguments belong
    // to the Argument objects, which live in call() until invoke has returned.
    values.clear();
    for (const Argument& argument : arguments)
        values.push_back(argument.value());
    const jvalue* with = values.data();
    jclass type = owner_.get();

    ++calls;
    // The letter after the bracket is the return type: "(Ljava/lang/String;)I" gives I. Objects
    // and arrays, L and [, take the default branch.
    switch (std::strchr(signature_, ')')[1]) {
    case 'V':
        object_ ? e->CallVoidMethodA(object_, id_, with) : e->CallStaticVoidMethodA(type, id_, with);
        break;
    case 'Z':
        result.z = object_ ? e->CallBooleanMethodA(object_, id_, with)
                           : e->CallStaticBooleanMethodA(type, id_, with);
        break;
    case 'I':
        result.i = object_ ? e->CallIntMethodA(object_, id_, with) : e->CallStaticIntMethodA(type, id_, with);
        break;
    case 'J':
        result.j =
            object_ ? e->CallLongMethodA(object_, id_, with) : e->CallStaticLongMethodA(type, id_, with);
        break;
    case 'F':
        result.f =
            object_ ? e->CallFloatMethodA(object_, id_, with) : e->CallStaticFloatMethodA(type, id_, with);
        break;
    case 'D':
        result.d =
            object_ ? e->CallDoubleMethodA(object_, id_, with) : e->CallStaticDoubleMethodA(type, id_, with);
        break;
    default:
        result.l =
            object_ ? e->CallObjectMethodA(object_, id_, with) : e->CallStaticObjectMethodA(type, id_, with);
    }
    --calls;
    // After an exception the returned value means nothing, so zero replaces it.
    return caught(e) ? jvalue{.j = 0} : result;
}

} // namespace qelvo::engine::jni
