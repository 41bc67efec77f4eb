#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Core/Protocols/Messages/PlayerNews.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

/// Take in the news about what the player has.
namespace qelvo {

struct NotificationCoin : NotificationOf<ResponseNotificationCoin> {
    NotificationCoin();
    void apply(ResponseNotificationCoin& news) override;
};

struct NotificationDiamond : NotificationOf<ResponseNotificationDiamond> {
    NotificationDiamond();
    void apply(ResponseNotificationDiamond& news) override;
};

struct NotificationMaterial : NotificationOf<MaterialNotification> {
    NotificationMaterial();
    void apply(MaterialNotification& news) override;
};

struct NotificationSP : NotificationOf<ResponseNotificationSP> {
    NotificationSP();
    void apply(ResponseNotificationSP& news) override;
};

struct NotificationSweepTimes : NotificationOf<ResponseNotificationNewSweep> {
    NotificationSweepTimes();
    void apply(ResponseNotificationNewSweep& news) override;
};

struct NotificationSwitches : NotificationOf<ResponseNotificationSwitches> {
    NotificationSwitches();
    void apply(ResponseNotificationSwitches& news) override;
};

struct NotificationTicketMission : NotificationOf<TicketMissionNotification> {
    NotificationTicketMission();
    void apply(TicketMissionNotification& news) override;
};

struct NotificationVP : NotificationOf<ResponseNotificationVP> {
    NotificationVP();
    void apply(ResponseNotificationVP& news) override;
};

} // namespace qelvo
