/*
 * Declares the handlers for news about the player's possessions and limits. Each struct ties a
 * message type to a key through its NotificationOf base and overrides apply, which gets the
 * message as a typed object. The constructors take no arguments, so a handler can be created
 * without knowing its key. None has fields of its own: apply puts what it takes in elsewhere.
 */
#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Core/Protocols/Messages/PlayerNews.h"
#include "Logic/Managers/Notifications/NotificationProcessor.h"

/// Take in the news about what the player has.
namespace qelvo {

struct NotificationCoin : NotificationOf<ResponseNotificationCoin> {
    NotificationCoin() : NotificationOf("coin", "NotificationCurrency", 22) {}
    void apply(ResponseNotificationCoin& news) override;
};

// Shares the name NotificationCurrency with NotificationCoin; only the number behind it, 39 here
// and 22 there, tells the two apart.
struct NotificationDiamond : NotificationOf<ResponseNotificationDiamond> {
    NotificationDiamond() : NotificationOf("diamond", "NotificationCurrency", 39) {}
    void apply(ResponseNotificationDiamond& news) override;
};

struct NotificationExpressPay : NotificationOf<ExpressPayNotification> {
    NotificationExpressPay() : NotificationOf("express_pay", LogPlace("NotificationExpressPay")) {}
    void apply(ExpressPayNotification& news) override;
};

struct NotificationMaterial : NotificationOf<MaterialNotification> {
    NotificationMaterial() : NotificationOf("material", "NotificationMaterial", 25) {}
    void apply(MaterialNotification& news) override;
};

struct NotificationSP : NotificationOf<ResponseNotificationSP> {
    NotificationSP() : NotificationOf("sp", "NotificationSP", 29) {}
    void apply(ResponseNotificationSP& news) override;
};

// The key is "slaughter", unlike the struct's name, so renaming the struct must leave the key
// alone.
struct NotificationSweepTimes : NotificationOf<ResponseNotificationNewSweep> {
    NotificationSweepTimes() : NotificationOf("slaughter", "NotificationSweepTimes", 26) {}
    void apply(ResponseNotificationNewSweep& news) override;
};

struct NotificationSwitches : NotificationOf<ResponseNotificationSwitches> {
    NotificationSwitches() : NotificationOf("switches", "NotificationSwitches", 27) {}
    void apply(ResponseNotificationSwitches& news) override;
};

struct NotificationTicketMission : NotificationOf<TicketMissionNotification> {
    NotificationTicketMission() : NotificationOf("ticket_mission", "NotificationTicketMission", 26) {}
    void apply(TicketMissionNotification& news) override;
};

struct NotificationVP : NotificationOf<ResponseNotificationVP> {
    NotificationVP() : NotificationOf("vp", "NotificationVP", 26) {}
    void apply(ResponseNotificationVP& news) override;
};

} // namespace qelvo
