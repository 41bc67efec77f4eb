/*
 * Picks the toast for a server's return code, and reports whether there was one.
 */
#include "Logic/UI/Common/RetText.h"

#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

bool toast_ret(int ret, std::span<const RetText> texts, const char* otherKey) {
    // The list goes first, so even a code of 0 gets its text if listed. False can also mean an
    // unlisted failure without a fallback key.
    if (const RetText* found = find_by(texts, ret, &RetText::ret))
        toast(found->key);
    else if (otherKey && ret != 0)
        toast(otherKey, ret);
    else
        return false;
    return true;
}

} // namespace qelvo
