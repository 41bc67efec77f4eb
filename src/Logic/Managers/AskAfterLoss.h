#pragma once

#include <functional>

namespace qelvo {

/// For a request whose outcome no news tell, as the `onEnd` of its rules. When no usable reply has come,
/// `ask` runs once the game has caught up. It sends one request, which fails without a popup:
///
///     post<ResponseWish>("/social/wish", RequestWish(), {"Wishes"}, onReply, {"ret"},
///         {.onEnd = ask_after_loss([this] { requestWishes(); })});
std::function<void(bool answered)> ask_after_loss(std::function<void()> ask);

} // namespace qelvo
