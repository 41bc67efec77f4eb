/*
 * Gathers frame time and sends a sync request whenever the interval has passed. The object is
 * scheduled for its whole life; starting and stopping merely resume and pause it.
 */
#include "Logic/Managers/Notifications/TickRequestServer.h"

#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/PlayerSync.h"
#include "Logic/Managers/EngineShortcuts.h"

namespace qelvo {

namespace {

constexpr float shortestInterval = 3;

} // namespace

TickRequestServer::TickRequestServer() {
    scheduler().scheduleUpdate(this);
    scheduler().pause(this);
}

TickRequestServer::~TickRequestServer() {
    scheduler().unscheduleAll(this);
}

void TickRequestServer::startTick() {
    elapsed = 0;
    scheduler().resume(this);
}

void TickRequestServer::stopTick() {
    scheduler().pause(this);
}

void TickRequestServer::setSyncInterval(float seconds) {
    // A new interval also counts for time already gathered: after 50 seconds, a change to 30 sends
    // at the next update.
    if (seconds >= shortestInterval)
        interval = seconds;
}

void TickRequestServer::update(float dt) {
    elapsed += dt;
    if (elapsed <= interval)
        return;
    // The surplus is dropped, so one long frame causes one request, not several.
    elapsed = 0;
    sentRequset();
}

void TickRequestServer::sentRequset() {
    // Only the news that come with the reply matter.
    HttpClient::getSingleton().post("/player/sync_data",
        RequestSyncData().set_type(RequestSyncData::newsOnly).write(), {}, {.busy = false, .report = false});
}

} // namespace qelvo
