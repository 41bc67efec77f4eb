#pragma once

#include "Engine/Host/Jni.h"

#include <cstdint>
#include <vector>

namespace qelvo::engine::jni {

/// A Java object with its public fields. Without an object, and for a field that its class lacks, reading
/// gives 0 or null and writing does nothing.
class JavaObject {
public:
    JavaObject() = default;
    explicit JavaObject(Local<> object);
    /// By the constructor with this signature. Null when there is none.
    static JavaObject create(
        const char* className, const char* signature, std::initializer_list<Argument> = {});

    explicit operator bool() const { return static_cast<bool>(object_); }
    jobject get() const { return object_.get(); }

    int getInt(const char* field) const;
    float getFloat(const char* field) const;
    double getDouble(const char* field) const;
    std::vector<uint8_t> getBytes(const char* field) const;
    JavaObject getObject(const char* field, const char* signature) const;

    void set(const char* field, float value) const;
    void set(const char* field, std::string_view text) const;
    void set(const char* field, const char* signature, const Local<>& value) const;
    /// Into the array that is there, as far as it reaches.
    void fillBytes(const char* field, std::initializer_list<uint8_t> bytes) const;

private:
    jfieldID find(const char* field, const char* signature) const;

    Local<> object_;
    Local<jclass> type_;
};

/// An enumeration's value. Null when there is none of this name.
Local<> enum_value(const char* className, const char* name);

} // namespace qelvo::engine::jni
