/*
 * Puts texts of the string table into the phone's native dialogs. Titles and captions are looked
 * up by key here, while messages must arrive as finished texts.
 */
#include "Logic/GameMain/Dialogs.h"

#include "Engine/Director/Director.h"
#include "Logic/Shortcuts.h"
#include "platform/Application/Native.h"

#include <iterator>
#include <utility>
#include <vector>

namespace qelvo {

const char* server_error_key(int code) {
    static constexpr const char* keys[] = {
        "REC_SERVER_INTERANL_ERROR",
        "REC_ILLEGAL_HANDLER_REQUEST",
        "REC_CLIENT_VERSION_UNSUPPORT",
        "REC_CLIENT_MARKET_UNSUPPORT",
        "REC_LOGIN_TOKEN_ERROR",
        "REC_CLIENT_NEW_VERSION_FOUND",
        "REC_CLIENT_ENCRYPT_ERROR",
        "REC_CLIENT_REPEAT_SEND",
    };
    // Codes count from 1, the array from 0: code 1 gives the first key and 8 the last, while 0, 9
    // and negative codes give null.
    return code >= 1 && code <= std::ssize(keys) ? keys[code - 1] : nullptr;
}

void show_alert(
    const char* title, const std::string& message, std::function<void()> onClosed, const char* button) {
    native::alert(text(title), message, std::move(onClosed), text(button));
}

void show_choice(const char* title, const std::string& message, std::initializer_list<const char*> buttons,
    std::function<void(int)> onButton) {
    // The captions keep the order of the keys, because the callback identifies a button only by
    // its index.
    std::vector<std::string> captions;
    for (const char* button : buttons)
        captions.push_back(text(button));
    native::message_box(text(title), message, std::move(onButton), captions);
}

void shutDownClient() {
    engine::Director::instance().end();
}

} // namespace qelvo
