#pragma once

#include "Core/Protocols/JsonObject.h"

#include <algorithm>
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
/// vectors, sets, maps and optionals of these. What the file lacks stays as it is, so records may grow.
///
/// Files get damaged, and what reads a record trusts it. So numbers are brought into a range as they are
/// read: from 0 to `mostCount`, or `mostLong` for ids and times, unless the record gives another one. What
/// further rules ask for is set right behind `isReading()`.
class Archive {
public:
    using Json = nlohmann::ordered_json;
    enum Direction { reading, writing };
    /// Two of either can be added.
    static constexpr long long mostCount = 1'000'000'000, mostLong = 1'000'000'000'000'000;

    Archive(Json& json, Direction direction) : json(&json), direction(direction) {}

    bool isReading() const { return direction == reading; }

    template<class T> Archive& operator()(const char* name, T& value) {
        if (std::optional<Archive> inner = member(name))
            inner->keep(value);
        return *this;
    }
    template<class T> Archive& operator()(const char* name, T& value, long long least, long long most) {
        if (std::optional<Archive> inner = member(name))
            inner->keepNumber(value, least, most);
        return *this;
    }

private:
    template<class T> void keep(T& value) {
        if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>)
            keepNumber(value, 0, sizeof(T) < sizeof(long long) ? mostCount : mostLong);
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

    template<class T> void keep(std::optional<T>& value) {
        if (isReading() ? isNull() : !value)
            value.reset();
        else
            keep(value ? *value : value.emplace());
    }

    template<class T> void keepNumber(T& value, long long least, long long most) {
        using Plain = std::conditional_t<std::is_floating_point_v<T>, double, long long>;
        auto plain = static_cast<Plain>(value);
        keepPlain(plain);
        if (isReading())
            value = static_cast<T>(std::clamp(plain, Plain(least), Plain(most)));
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
    bool isNull() const;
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
