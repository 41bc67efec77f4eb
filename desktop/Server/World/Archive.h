#pragma once

#include "Core/Protocols/JsonObject.h"

#include <array>
#include <map>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

namespace qelvo::desktop {

/// Writes values into the world's file, or reads them back: one function names a record's members for both.
///
///     void keep(Archive& archive) { archive("seat", seat)("beaten", beaten); }
///
/// Members are numbers, enums, texts, messages, records with a `keep` of their own, and pairs, arrays,
/// vectors, sets and maps of these. What the file lacks stays as it is, so records may grow.
class Archive {
public:
    using Json = nlohmann::ordered_json;
    enum Direction { reading, writing };

    Archive(Json& json, Direction direction) : json(&json), direction(direction) {}

    bool isReading() const { return direction == reading; }

    template<class T> Archive& operator()(const char* name, T& value) {
        if (std::optional<Archive> inner = member(name))
            inner->keep(value);
        return *this;
    }

private:
    template<class T> void keep(T& value) {
        if constexpr (std::is_floating_point_v<T>)
            keepAs<double>(value);
        else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>)
            keepAs<long long>(value);
        else if constexpr (std::is_base_of_v<JsonObject, T>)
            keepPlain(static_cast<JsonObject&>(value));
        else if constexpr (requires { value.keep(*this); })
            value.keep(*this);
        else
            keepList<typename T::value_type>(value);
    }
    void keep(std::string& value) { keepPlain(value); }
    void keep(Json& value);
    template<class A, class B> void keep(std::pair<A, B>& pair) {
        element(0).keep(pair.first);
        element(1).keep(pair.second);
    }
    template<class T, size_t N> void keep(std::array<T, N>& values) {
        for (size_t i = 0; i < N; ++i)
            element(i).keep(values[i]);
    }
    template<class K, class V> void keep(std::map<K, V>& map) { keepList<std::pair<K, V>>(map); }

    template<class Plain, class T> void keepAs(T& value) {
        auto plain = static_cast<Plain>(value);
        keepPlain(plain);
        value = static_cast<T>(plain);
    }
    template<class Element, class List> void keepList(List& list) {
        const size_t stored = beginList();
        if (!isReading()) {
            for (size_t i = 0; Element value : list)
                element(i++).keep(value);
            return;
        }
        list.clear();
        for (size_t i = 0; i < stored; ++i) {
            Element value{};
            element(i).keep(value);
            list.insert(list.end(), std::move(value));
        }
    }

    std::optional<Archive> member(const char* name);
    /// The number of elements that it has.
    size_t beginList();
    Archive element(size_t index);
    void keepPlain(long long& value);
    void keepPlain(double& value);
    void keepPlain(std::string& value);
    void keepPlain(JsonObject& value);

    Json* json;
    Direction direction;
};

} // namespace qelvo::desktop
