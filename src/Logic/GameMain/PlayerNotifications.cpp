/*
 * Carries what the messages tell into the player, the managers and the settings. Each apply takes
 * one message type and stores its values, or passes the message on whole. Where hints or a
 * broadcast depend on a value, they are set off after it has been stored.
 */
#include "Logic/GameMain/PlayerNotifications.h"

#include "Core/Profile/Settings.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

Player& player() {
    return client().player;
}

} // namespace

void NotificationCoin::apply(ResponseNotificationCoin& news) {
    player().getCoin().setValue(news.get_coin());
    player().getPets().refreshPetRelatedHints();
}

void NotificationDiamond::apply(ResponseNotificationDiamond& news) {
    player().getDiamond().setValue(news.get_diamond());
    player().setTotalChargeDiamonds(news.get_total_diamond());
    // The field is optional: a message without it leaves the earlier number as it was.
    if (news.___exist("charge_times"))
        player().setChargeTimes(news.get_charge_times());
    player().getPets().refreshPetRelatedHints();
}

void NotificationExpressPay::apply(ExpressPayNotification& news) {
    player().setExpressPayInfo({news.get_pay_normal_mission_vp(), news.get_pay_activity_mission_vp(),
        news.get_pay_activity_mission_limit()});
}

void NotificationMaterial::apply(MaterialNotification& news) {
    for (const MaterialInfo& material : news.get_materials())
        client().materialManager.alterMaterialCount(material.get_type_id(), material.get_count());
    // Called once, after the whole loop, so that what follows from the counts sees all the changes
    // together.
    client().materialManager.onCountsChanged();
    player().getPets().refreshPetRelatedHints();
}

void NotificationSP::apply(ResponseNotificationSP& news) {
    player().getCharacter().skillPoints = news.get_sp();
    // Both calls come after the assignment, so that whoever reads the points in answer to them
    // finds the new number.
    client().getWorldBroadcast()->onSkillPointsChanged();
    client().getHintManager()->onRefreshHint(HintManager::skillPoints);
}

void NotificationSweepTimes::apply(ResponseNotificationNewSweep& news) {
    player().setSweepTimes(news.get_total_slaughter_time(), news.get_cur_buy_time());
}

void NotificationSwitches::apply(ResponseNotificationSwitches& news) {
    if (news.___exist("charge_switch"))
        client().getSettings()->setChargOpening(news.get_charge_switch());
}

void NotificationTicketMission::apply(TicketMissionNotification& news) {
    client().missionManager.processTicketMissionData(news);
}

void NotificationVP::apply(ResponseNotificationVP& news) {
    // The maximum goes first, so that the new value is not set beside an outdated limit.
    player().getVP().setMaxValue(news.get_max_vp());
    player().getVP().setValue(news.get_current_vp());
}

} // namespace qelvo
