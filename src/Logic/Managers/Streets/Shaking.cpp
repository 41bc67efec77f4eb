/*
 * Makes the server calls for shaking: the draws left, the report of a position and the match. Each
 * sends one request and hands the outcome to the caller's function; no state is kept between them.
 */
#include "Logic/Managers/Streets/Shaking.h"

#include "Core/Map/LocationCoordinate.h"
#include "Core/Protocols/Post.h"

namespace qelvo {

namespace {
constexpr char logFile[] = "Shaking";
}

void request_draws_left(std::function<void(int draws)> onReply) {
    post<ResponsePapaLeftAwardTimes>("/papa/request_papa_left_try_times", RequestPapaLeftAwardTimes(),
        LogPlace(logFile),
        [onReply = std::move(onReply)](
            ResponsePapaLeftAwardTimes& reply) { onReply(reply.get_left_times()); },
        {});
}

void report_shake(const LocationCoordinate& place, OnEnd<ResponsePapaUploadPosition> onEnd) {
    RequestPapaUploadPosition request;
    // Coordinates travel as whole millionths, so 48.5 goes out as 48500000.
    request.set_latitude(place.latitudeInMillionths()).set_longitude(place.longitudeInMillionths());
    // The reply handler is empty because the caller gets the outcome through onEnd.
    post_command<ResponsePapaUploadPosition>(
        "/papa/upload_position", request, LogPlace(logFile), [](const auto&) {}, std::move(onEnd));
}

void request_match(std::function<void(const ResponsePapaResult&)> onReply) {
    post<ResponsePapaResult>(
        "/papa/request_papa_result", RequestPapaResult(), LogPlace(logFile), std::move(onReply));
}

} // namespace qelvo
