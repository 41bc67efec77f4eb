/*
 * Short ways to the client singleton, its string table and the toast of its UI system.
 */
#include "Logic/Shortcuts.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

Client& client() {
    return Client::getSingleton();
}

std::string text(const char* key) {
    return client().dictionary.forKey(key);
}

void toast_text(const std::string& words) {
    client().uiSystem.showToast(words);
}

} // namespace qelvo
