#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

/// News about what the player has. Amounts are set to what the server says, not added.
namespace qelvo {

struct ResponseNotificationCoin : JsonObject {
    JSON_KEY(int, coin)
};
struct NotificationCoin : NotificationOf<ResponseNotificationCoin> {
    NotificationCoin();
    void apply(ResponseNotificationCoin& news) override;
};

struct ResponseNotificationDiamond : JsonObject {
    JSON_KEY(int, diamond)
    JSON_KEY(int, total_diamond)
    JSON_KEY(int, charge_times)
};
struct NotificationDiamond : NotificationOf<ResponseNotificationDiamond> {
    NotificationDiamond();
    void apply(ResponseNotificationDiamond& news) override;
};

struct MaterialNotification : JsonObject {
    JSON_LIST(MaterialInfo, materials)
};
struct NotificationMaterial : NotificationOf<MaterialNotification> {
    NotificationMaterial();
    void apply(MaterialNotification& news) override;
};

struct ResponseNotificationSP : JsonObject {
    JSON_KEY(int, sp)
};
struct NotificationSP : NotificationOf<ResponseNotificationSP> {
    NotificationSP();
    void apply(ResponseNotificationSP& news) override;
};

struct ResponseNotificationNewSweep : JsonObject {
    JSON_KEY(int, total_slaughter_time)
    JSON_KEY(int, cur_buy_time)
};
struct NotificationSweepTimes : NotificationOf<ResponseNotificationNewSweep> {
    NotificationSweepTimes();
    void apply(ResponseNotificationNewSweep& news) override;
};

struct ResponseNotificationSwitches : JsonObject {
    JSON_KEY(bool, charge_switch)
};
struct NotificationSwitches : NotificationOf<ResponseNotificationSwitches> {
    NotificationSwitches();
    void apply(ResponseNotificationSwitches& news) override;
};

struct NotificationTicketMission : NotificationOf<TicketMissionNotification> {
    NotificationTicketMission();
    void apply(TicketMissionNotification& news) override;
};

struct ResponseNotificationVP : JsonObject {
    JSON_KEY(int, max_vp)
    JSON_KEY(int, current_vp)
};
struct NotificationVP : NotificationOf<ResponseNotificationVP> {
    NotificationVP();
    void apply(ResponseNotificationVP& news) override;
};

} // namespace qelvo
