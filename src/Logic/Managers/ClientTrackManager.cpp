/*
 * Notes the time at which a new player reaches a point and posts it to the server if the point is
 * one of TrackPoint.
 */
#include "Logic/Managers/ClientTrackManager.h"

#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/JsonObject.h"
#include "Foundation/Time/Times.h"

#include <utility>

namespace qelvo {

namespace {

struct RequestClientTrackData : JsonObject {
    JSON_KEY(int, type)
    JSON_LIST(long long, seconds) // milliseconds, whatever the key says
};

struct RequestClientTrack : JsonObject {
    JSON_LIST(RequestClientTrackData, datas)
};

void addData(RequestClientTrack& request, int point, const std::vector<long long>& times) {
    request.add_datas(RequestClientTrackData().set_type(point).set_seconds(times));
}

bool is_sent(int point) {
    return point >= ClientTrackManager::firstStoryFinished && point <= ClientTrackManager::taskIconTouched;
}

} // namespace

void ClientTrackManager::recordBehavior(int point) {
    // For a sent point, the mere presence of an entry means done. Nothing is noted while tracking
    // is off, so a point passed then can still be sent later.
    if (!enabled || (is_sent(point) && records.contains(point)))
        return;
    records[point].push_back(times::get_current_time().value());
    // Other points only gather their times in records, one for each call.
    if (!is_sent(point))
        return;

    // The emptied entry stays: it tells that this point is done.
    RequestClientTrack request;
    addData(request, point, std::exchange(records[point], {}));
    HttpClient::getSingleton().post(
        "/client_track/track", request.write(), {}, {.busy = false, .report = false});
}

} // namespace qelvo
