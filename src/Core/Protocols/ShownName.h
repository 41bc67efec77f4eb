#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// The name itself, unless it is nothing but the key of a text that the string table has: "@Str{KEY}".
std::string shown_name(const std::string& name);

/// A player's name as it was typed, or that of a stand-in, who may be named by a text of the string table.
#define JSON_NAME(key)                                                                                       \
    std::string get_##key() const {                                                                          \
        return shown_name(___getJson().member(#key).as<std::string>());                                      \
    }                                                                                                        \
    auto set_##key(const std::string& value)->decltype(*this) {                                              \
        ___set(#key, value);                                                                                 \
        return *this;                                                                                        \
    }

} // namespace qelvo
