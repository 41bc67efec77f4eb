// The endless mission: before each floor the player chooses a gain for the pets and the kind of enemies.

#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Protocols/Post.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Missions/Endless/UISelectEnemyType.h"
#include "Logic/UI/Wnd/Missions/UISweepAward.h"

namespace qelvo {

EndlessMission& MissionManager::getEndlessMissionInfo() {
    return impl->endless;
}

void MissionManager::enterEndlessMission() {
    if (impl->endless.getRemainTimes() < 1)
        return toast("MISSION_NO_ENTER_TIMES");
    if (Impl::hasTooManyPets())
        return toast("MISSION_PET_NUM_OVERFLOW");

    // A run that may begin with a sweep asks the server at once, without a choice of enemies.
    // Otherwise the designation manager gets selectEnemyType() as the step to go on with, and the
    // request follows from that choice.
    if (impl->endless.canEnterSlaughterMissionEndless())
        impl->requestEnterEndlessMission();
    else
        client().designationManager.toFightByDesig(
            DesigFightType::endlessMission, [this] { impl->selectEnemyType(); }, -1);
}

bool MissionManager::isBetweenFloors() const {
    const UISystem& ui = client().uiSystem;
    return is_in_fight_scene() &&
           (ui.isWndOpening("select_self_buff") || ui.isWndOpening("select_enemy_type"));
}

void MissionManager::Impl::checkClimb() {
    if (curMissionType != MissionType::endless)
        return; // in the camp the top bar asks
    if (client().getFightManager()->isRunning())
        client().tickRequestServer.sentRequset(); // unseen: the busy sign would cover the fight
    else
        client().getPlayerManager()->syncData();
}

void MissionManager::Impl::selectSelfAddition() {
    // Each gain gets the same label, so only the number of entries comes from the offer.
    const std::vector<std::string> options(
        endless.getSelfAdditionOptions().size(), text("MISSION_SELECT_BUFF"));
    const Choice choose = [this](int index) {
        // The offer is read when the player chooses, not when the window opens, so the index is
        // checked against the list as it is by then. An index outside it sets no gain, and the
        // climb still goes on to the choice of enemies.
        const auto& offered = endless.getSelfAdditionOptions();
        if (index >= 0 && index < std::ssize(offered))
            endless.setSelfAdditionType(offered[index].get_addition_type());
        selectEnemyType();
        return true;
    };

    client().uiSystem.openWnd("select_self_buff");
    owner.selectOptionEvent(text("MISSION_SELECT_PET_ADDITION"), choose, options);
}

void MissionManager::Impl::selectEnemyType() {
    // The window stays until the server has accepted the floor.
    const Choice choose = [this](int index) {
        // Shifted by one because 0 means that nothing is chosen: high HP is sent as 1, high attack
        // as 2 and balance as 3.
        endless.setEnemyType(index + 1);
        requestEnterEndlessMission();
        return false;
    };

    client().uiSystem.openWnd("select_enemy_type");
    owner.selectOptionEvent(text("MISSION_SELECT_ENEMY_TYPE"), choose,
        {text("MISSION_HIGH_HP"), text("MISSION_HIGH_ATK"), text("MISSION_BALANCE")});
}

void MissionManager::Impl::requestEnterEndlessMission() {
    request_fight<ResponseEnterEndlessMission>("/mission/request_enter_endless_mission",
        RequestEnterEndlessMission()
            .set_enemy_type(endless.getEnemyType())
            .set_self_addition_type(endless.getSelfAdditionType()),
        at(715), [this](ResponseEnterEndlessMission& reply) { return processEndlessReply(reply); },
        {"mission"});
}

bool MissionManager::Impl::processEndlessReply(const ResponseEnterEndlessMission& reply) {
    const int ret = reply.get_mission().get_ret();
    if (!processEnterMissionRetCode(ret))
        return false;
    // A sweep is a success without a fight, so it is handled here and still answers false.
    if (ret == ResponseMissionData::swept) {
        processSlaughtEndlessMission(reply);
        return false;
    }

    UISystem& ui = client().uiSystem;
    auto* choice =
        ui.isWndOpening("select_enemy_type") ? ui.getWnd<UISelectEnemyType>("select_enemy_type") : nullptr;
    // A request that began without the choice window, as for a sweep, has nothing to wait for, and
    // the floor starts at once.
    if (!choice)
        return processEnterEndlessMission(reply);
    // The floor begins once the choice has left the screen.
    choice->setHideCallBack([this, reply] { processEnterEndlessMission(reply); });
    choice->playShowOut();
    return true;
}

void MissionManager::Impl::updateEndlessRun(const ResponseEndlessMissionData& run) {
    // The choices belonged to the floor just requested. Back at 0, they can't slip into the
    // request for the next one.
    endless.setEnemyType(0);
    endless.setSelfAdditionType(0);
    // fightBaseInfo() and leaveResult() recognise an endless floor by this number, so it must be
    // stored before startFight() is called.
    endless.setMissionID(run.get_mission_id());
    // A negative count becomes 0, which isClimbing() reads as no run under way.
    endless.setMissionCount(checkedCount(run.get_mission_count()));
    endless.setNextMission(run.get_have_next() != 0);
    endless.getSelfAdditionOptions() = run.get_self_addition_option_list();
    endless.getSelfAdditionProperty() = run.get_self_addition();
}

bool MissionManager::Impl::processEnterEndlessMission(const ResponseEnterEndlessMission& reply) {
    const int missionId = reply.get_mission().get_mission_id();
    client().triggerManager.recordCurrentTask(missionId);
    updateEndlessRun(reply.get_mission());
    // Must come before startFight(), which copies this reward into the plan of the fight.
    reward = reply.get_reward();

    int mapId = owner.getMissionMapInfo(missionId).mapId;
    // A floor whose map lies above lastSharedMap keeps it. One at or below that number gets a
    // random fight map, so that floors sharing a map don't all look alike.
    if (mapId <= lastSharedMap) { // then the floors differ
        mapId = random_fight_map();
        client().taskManager.getMapId(missionId, mapId);
    }
    return startFight(missionId, reply.get_fight(), {.mapId = mapId});
}

void MissionManager::Impl::processSlaughtEndlessMission(const ResponseEnterEndlessMission& reply) {
    updateEndlessRun(reply.get_mission());
    // Kept apart from `reward`, so a sweep doesn't overwrite what the last fight's reply brought.
    sweepReward = reply.get_reward();

    // The run goes on when the player has seen the result. It may have ended overnight, and another fight
    // closes the result, too.
    if (auto* result = dynamic_cast<UISweepAward*>(client().uiSystem.openWnd("sweep_award"))) {
        result->hideEvent += [this] {
            // Both conditions are tested when the window closes, not when the reply comes, because
            // either may have changed while the result was on the screen.
            if (endless.isClimbing() && !client().getFightManager()->isRunning())
                selectSelfAddition();
            return true;
        };
    }
    processSweepMissionReward(sweepReward);
}

void MissionManager::requestMissionEndlessAward() {
    post<ResponseMissionEndlessAward>("/mission/request_endless_mission_award_setting",
        RequestMissionEndlessAward(), Impl::at(1480),
        [this](ResponseMissionEndlessAward& reply) {
            // Emptied only once an answer is here, so the old settings remain readable during the
            // request, and asking twice doesn't double the floors.
            impl->endlessAwards.clear();
            for (const auto& floor : reply.get_endless_mission_award_settings()) {
                const ResponseMissionEndlessAwardPet pet = floor.get_pet();
                impl->endlessAwards.push_back({floor.get_count(), floor.get_coin(), floor.get_diamond(),
                    {{pet.get_type_id(), pet.get_count(), pet.get_level()}}});
            }
            endlessAwardSettingsEvent();
        },
        {}, {.onEnd = after_loss([this] { requestMissionEndlessAward(); })});
}

std::vector<EndlessMissionAward> MissionManager::getEndlessMissionAward() const {
    // A copy, so the caller's list survives a later request that empties the stored one.
    return impl->endlessAwards;
}

} // namespace qelvo
