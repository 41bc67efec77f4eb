#pragma once

#include <functional>

namespace qelvo {

/// For a request whose outcome no news tell, as the `onEnd` of its rules. When no usable reply has come,
/// `run` runs once the game has caught up, to see or to ask what came of it. What it asks fails without a
/// popup, and isn't asked again:
///
///     post<ResponseWish>("/social/wish", RequestWish(), {"Wishes"}, onReply, {"ret"},
///         {.onEnd = after_loss([this] { requestWishes(); })});
std::function<void(bool answered)> after_loss(std::function<void()> run);

} // namespace qelvo
