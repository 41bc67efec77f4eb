/*
 * Ties four kinds of mission news to the code that takes them in. Each type gives its base the key
 * of its news, such as "mission_buff", and names the message type as the template argument. The
 * base's apply() is overridden to receive that message and pass it on to the mission manager.
 */
#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

/// The server's news of missions. Those of tickets come through the PlayerNotifications.
namespace qelvo {

struct SyncMissionList : NotificationOf<ResponseNotificationMissionList> {
    SyncMissionList() : NotificationOf("mission_list", {"SyncMissionList", 22, "processNotificationValue"}) {}
    void apply(ResponseNotificationMissionList& news) override;
};

struct SyncActivityMissionList : NotificationOf<ResponseActivityMissionList> {
    SyncActivityMissionList()
        : NotificationOf(
              "activity_mission_list", {"SyncActivityMissionList", 23, "processNotificationValue"}) {}
    void apply(ResponseActivityMissionList& news) override;
};

struct SyncEndlessMission : NotificationOf<ResponseNotificationEndlessMission> {
    SyncEndlessMission()
        : NotificationOf("endless_mission", {"SyncEndlessMission", 22, "processNotificationValue"}) {}
    void apply(ResponseNotificationEndlessMission& news) override;
};

// Its arrival doesn't change the buffs in use; they follow when updateMissionBuffData() is next
// called.
struct SyncMissionBuffList : NotificationOf<ResponseNotificationMissionBuffList> {
    SyncMissionBuffList()
        : NotificationOf("mission_buff", {"SyncMissionBuffList", 22, "processNotificationValue"}) {}
    void apply(ResponseNotificationMissionBuffList& news) override;
};

} // namespace qelvo
