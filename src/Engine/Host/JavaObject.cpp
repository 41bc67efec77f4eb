/*
 * Makes Java objects and reads and writes their fields by name through JNI. Access to fields goes
 * through find, which gives no id for a null object or a field that isn't there: getters then
 * answer zero, empty or null, and setters do nothing. Exceptions from looking up ids and from
 * constructors are cleared at once, because hardly any JNI function may be called while one is
 * pending.
 */
#include "Engine/Host/JavaObject.h"

#include <algorithm>

namespace qelvo::engine::jni {

// The class is kept for later lookups of fields. A null object has none, which is why find tests
// the object first.
JavaObject::JavaObject(Local<> object) : object_(std::move(object)) {
    if (object_)
        type_ = env()->GetObjectClass(object_.get());
}

JavaObject JavaObject::create(
    const char* className, const char* signature, std::initializer_list<Argument> arguments) {
    const Local<jclass> type = find_class(className);
    if (!type)
        return {};
    const jmethodID constructor = env()->GetMethodID(type.get(), "<init>", signature);
    env()->ExceptionClear();
    if (!constructor)
        return {};
    // JNI gets no count: it reads as many values as the signature names, so `arguments` must agree
    // with it in number, order and type.
    std::vector<jvalue> values;
    for (const Argument& argument : arguments)
        values.push_back(argument.value());
    Local<> object = env()->NewObjectA(type.get(), constructor, values.data());
    // A constructor that throws leaves `object` null, and the caller gets an empty JavaObject.
    env()->ExceptionClear();
    return JavaObject(std::move(object));
}

int JavaObject::getInt(const char* field) const {
    const jfieldID id = find(field, "I");
    return id ? env()->GetIntField(get(), id) : 0;
}

float JavaObject::getFloat(const char* field) const {
    const jfieldID id = find(field, "F");
    return id ? env()->GetFloatField(get(), id) : 0;
}

double JavaObject::getDouble(const char* field) const {
    const jfieldID id = find(field, "D");
    return id ? env()->GetDoubleField(get(), id) : 0;
}

std::vector<uint8_t> JavaObject::getBytes(const char* field) const {
    const JavaObject array = getObject(field, "[B");
    if (!array)
        return {};
    const auto bytes = static_cast<jbyteArray>(array.get());
    // A copy, so later changes to the Java array don't show in it.
    std::vector<uint8_t> copy(static_cast<size_t>(env()->GetArrayLength(bytes)));
    env()->GetByteArrayRegion(
        bytes, 0, static_cast<jsize>(copy.size()), reinterpret_cast<jbyte*>(copy.data()));
    return copy;
}

// Null for a missing field as well as for one that holds null.
JavaObject JavaObject::getObject(const char* field, const char* signature) const {
    const jfieldID id = find(field, signature);
    return JavaObject(id ? env()->GetObjectField(get(), id) : nullptr);
}

void JavaObject::set(const char* field, float value) const {
    if (const jfieldID id = find(field, "F"))
        env()->SetFloatField(get(), id, value);
}

// The new Java string's local reference lasts until the end of the statement; by then the field
// itself holds the string.
void JavaObject::set(const char* field, std::string_view text) const {
    if (const jfieldID id = find(field, "Ljava/lang/String;"))
        env()->SetObjectField(get(), id, to_java(text).get());
}

void JavaObject::set(const char* field, const char* signature, const Local<>& value) const {
    if (const jfieldID id = find(field, signature))
        env()->SetObjectField(get(), id, value.get());
}

// Writes into the array the field already holds, so whoever else has that array sees the bytes
// too.
void JavaObject::fillBytes(const char* field, std::initializer_list<uint8_t> bytes) const {
    const JavaObject array = getObject(field, "[B");
    if (!array)
        return;
    const auto target = static_cast<jbyteArray>(array.get());
    // Writing past the end would throw: of 20 bytes, an array of 16 takes the first 16. A longer
    // array keeps its remaining bytes.
    const jsize count = std::min(env()->GetArrayLength(target), static_cast<jsize>(bytes.size()));
    env()->SetByteArrayRegion(target, 0, count, reinterpret_cast<const jbyte*>(bytes.begin()));
}

jfieldID JavaObject::find(const char* field, const char* signature) const {
    if (!object_)
        return nullptr;
    // The type must match exactly: getInt asks for "I" and doesn't find a field that is a long.
    const jfieldID id = env()->GetFieldID(type_.get(), field, signature);
    env()->ExceptionClear();
    return id;
}

Local<> enum_value(const char* className, const char* name) {
    const Local<jclass> type = find_class(className);
    if (!type)
        return {};
    // Enum constants are static fields of the enum's own type. The name needs slashes: "a/b/Color"
    // gives "La/b/Color;".
    const std::string signature = std::string("L") + className + ";";
    const jfieldID id = env()->GetStaticFieldID(type.get(), name, signature.c_str());
    env()->ExceptionClear();
    return id ? env()->GetStaticObjectField(type.get(), id) : nullptr;
}

} // namespace qelvo::engine::jni
