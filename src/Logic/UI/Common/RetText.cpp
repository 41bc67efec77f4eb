#include "Logic/UI/Common/RetText.h"

#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

bool toast_ret(int ret, std::span<const RetText> texts, const char* otherKey) {
    const auto found =
        std::find_if(texts.begin(), texts.end(), [ret](const RetText& text) { return text.ret == ret; });
    if (found != texts.end())
        toast(found->key);
    else if (otherKey && ret != 0)
        toast(otherKey, ret);
    else
        return false;
    return true;
}

} // namespace qelvo
