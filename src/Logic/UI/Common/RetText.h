#pragma once

#include <span>

namespace qelvo {

/// What to tell the player when the server answers with this code.
struct RetText {
    int ret;
    const char* key; // of the string table
};

/// Shows the code's text as a toast, or the text of `otherKey`, into which the code is formatted, for a code
/// that isn't listed. False when nothing was shown, as for success:
///
///     constexpr RetText sellTexts[] = {{ResponseSellPets::unknownPet, "PET_SELL_UNKNOWN"},
///         {ResponseSellPets::busyPet, "PET_SELL_DEFENDING"}};
///     if (toast_ret(reply.get_ret(), sellTexts)) return;
bool toast_ret(int ret, std::span<const RetText> texts, const char* otherKey = nullptr);

} // namespace qelvo
