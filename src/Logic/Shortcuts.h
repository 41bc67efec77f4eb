#pragma once

#include "Foundation/TextFormat.h"
#include "Logic/Client.h"

#include <string>

/// What nearly every source file says. Like Client.h, not for headers.
namespace qelvo {

Client& client();

/// The string table's text, "" for an unknown key.
std::string text(const char* key);
/// The same, filled in as by `text_format`.
template<class... Args> std::string text(const char* key, const Args&... args) {
    return text_format(text(key), args...);
}

/// Shows the text as it stands.
void toast_text(const std::string& words);
/// Shows the string table's text.
template<class... Args> void toast(const char* key, const Args&... args) {
    toast_text(text(key, args...));
}

} // namespace qelvo
