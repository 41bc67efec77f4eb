#include "Logic/GameMain/Dialogs.h"

#include "Engine/Director/Director.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Shortcuts.h"
#include "platform/Application/Native.h"

#include <iterator>
#include <utility>
#include <vector>

namespace qelvo {

std::string text_of(const char* key) {
    return client().dictionary.forKey(key);
}

std::string server_error_text(int code) {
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
    return code >= 1 && code <= std::ssize(keys) ? text_of(keys[code - 1]) : "";
}

void show_alert(
    const char* title, const std::string& message, std::function<void()> onClosed, const char* button) {
    native::alert(text_of(title), message, std::move(onClosed), text_of(button));
}

void show_choice(const char* title, const std::string& message, std::initializer_list<const char*> buttons,
    std::function<void(int)> onButton) {
    std::vector<std::string> captions;
    for (const char* button : buttons)
        captions.push_back(text_of(button));
    native::message_box(text_of(title), message, std::move(onButton), captions);
}

void quit_game() {
    engine::Director::instance().end();
}

} // namespace qelvo
