#pragma once

#include "Core/Protocols/Messages/Streets/Papa.h"

#include <functional>

/// Shake to match: the server pairs players who shake near each other at about the same time, and draws a
/// prize for each.
namespace qelvo {

struct LocationCoordinate;

/// How many prizes the player can still win today.
void request_draws_left(std::function<void(int draws)> onReply);

/// Reports a shake. Its match can be asked for some seconds later. Null when no usable reply came.
void report_shake(
    const LocationCoordinate& place, std::function<void(const ResponsePapaUploadPosition*)> onEnd);

/// The prize itself comes as news.
void request_match(std::function<void(const ResponsePapaResult&)> onReply);

} // namespace qelvo
