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

LogPlace value_place(const char* file, int line) {
    return {file, line, "processNotificationValue"};
}

Player& player() {
    return client().player;
}

} // namespace

NotificationCoin::NotificationCoin() : NotificationOf("coin", value_place("NotificationCurrency", 22)) {}

void NotificationCoin::apply(ResponseNotificationCoin& news) {
    player().getCoin().setValue(news.get_coin());
    player().getPets().refreshPetRelatedHints();
}

NotificationDiamond::NotificationDiamond()
    : NotificationOf("diamond", value_place("NotificationCurrency", 39)) {}

void NotificationDiamond::apply(ResponseNotificationDiamond& news) {
    player().getDiamond().setValue(news.get_diamond());
    player().setTotalChargeDiamonds(news.get_total_diamond());
    if (news.___exist("charge_times"))
        player().setChargeTimes(news.get_charge_times());
    player().getPets().refreshPetRelatedHints();
}

NotificationMaterial::NotificationMaterial()
    : NotificationOf("material", value_place("NotificationMaterial", 25)) {}

void NotificationMaterial::apply(MaterialNotification& news) {
    for (const MaterialInfo& material : news.get_materials())
        client().materialManager.alterMaterialCount(material.get_type_id(), material.get_count());
    player().getPets().refreshPetRelatedHints();
}

NotificationSP::NotificationSP() : NotificationOf("sp", value_place("NotificationSP", 29)) {}

void NotificationSP::apply(ResponseNotificationSP& news) {
    player().getCharacter().skillPoints = news.get_sp();
    client().getWorldBroadcast()->onSkillPointsChanged();
    client().getHintManager()->onRefreshHint(HintManager::skillPoints);
}

NotificationSweepTimes::NotificationSweepTimes()
    : NotificationOf("slaughter", value_place("NotificationSweepTimes", 26)) {}

void NotificationSweepTimes::apply(ResponseNotificationNewSweep& news) {
    player().setSweepTimes(news.get_total_slaughter_time(), news.get_cur_buy_time());
}

NotificationSwitches::NotificationSwitches()
    : NotificationOf("switches", value_place("NotificationSwitches", 27)) {}

void NotificationSwitches::apply(ResponseNotificationSwitches& news) {
    if (news.___exist("charge_switch"))
        client().getSettings()->setChargOpening(news.get_charge_switch());
}

NotificationTicketMission::NotificationTicketMission()
    : NotificationOf("ticket_mission", value_place("NotificationTicketMission", 26)) {}

void NotificationTicketMission::apply(TicketMissionNotification& news) {
    client().missionManager.processTicketMissionData(news);
}

NotificationVP::NotificationVP() : NotificationOf("vp", value_place("NotificationVP", 26)) {}

void NotificationVP::apply(ResponseNotificationVP& news) {
    player().getVP().setMaxValue(news.get_max_vp());
    player().getVP().setValue(news.get_current_vp());
}

} // namespace qelvo
