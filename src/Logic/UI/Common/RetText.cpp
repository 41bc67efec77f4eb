#include "Logic/UI/Common/RetText.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/TextFormat.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

bool toast_ret(int ret, std::span<const RetText> texts, const char* otherKey) {
    const auto found =
        std::find_if(texts.begin(), texts.end(), [ret](const RetText& text) { return text.ret == ret; });
    if (found != texts.end())
        client().uiSystem.showToast(client().dictionary.forKey(found->key));
    else if (otherKey && ret != 0)
        client().uiSystem.showToast(text_format(client().dictionary.forKey(otherKey), ret));
    else
        return false;
    return true;
}

} // namespace qelvo
