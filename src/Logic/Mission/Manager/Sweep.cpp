// Sweeps: the rewards of a mission without its fight. The server calls them "slaughter".

#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Values.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr RetText buyTexts[] = {
    {ResponseBuySweepTimes::bought, "SHOP_BUY_SUCCESS"},
    {ResponseBuySweepTimes::tooFewDiamonds, "BUY_SWEEP_TIMES_NO_DIMATION"},
    {ResponseBuySweepTimes::soldOut, "SHOP_BUY_LIMIT"},
    {ResponseBuySweepTimes::failed, "BUY_SWEEP_TIMES_LEFT_BUY_FAILL"},
};

} // namespace

// Nothing changes until the server has agreed: the stored reward, the pets and the character are
// touched only in the callback.
void MissionManager::sweepMission(int chapterId, int sectionId, int times) {
    post<ResponseSweepMission>("/mission/slaughter_mission",
        RequestSweepMission().set_mission_id(getMissionID(chapterId, sectionId)).set_time(times),
        LogPlace("MissionManager"), [this](ResponseSweepMission& reply) {
            if (!Impl::checkSweepRet(reply.get_ret()))
                return;

            // The window counts up from the character as it was, so it opens first.
            impl->sweepReward = reply.get_reward();
            // The reward is stored before this, so the window can already read it through
            // getSweepMissionReward.
            client().uiSystem.openWnd("sweep_award");
            impl->processSweepMissionReward(impl->sweepReward);
        });
}

// Handles the one code that only sweeps have and leaves the others to the check for entering a
// mission. False means that there is no reward to take.
bool MissionManager::Impl::checkSweepRet(int ret) {
    if (ret != ResponseSweepMission::noSweepsLeft)
        return processEnterMissionRetCode(ret);
    toast("SWEEP_NO_COUNT");
    return false;
}

void MissionManager::Impl::processSweepMissionReward(const ResponseMissionReward& won) {
    gain_pets(won.get_pets());
    upgradeCharacter(won);
    // Raised last, so that listeners find the pets and the character already changed.
    owner.sweepRewardEvent();
}

const ResponseMissionReward& MissionManager::getSweepMissionReward() const {
    // There is one stored reward, and the next successful sweep overwrites it.
    return impl->sweepReward;
}

void MissionManager::requestBuySweepTimes() {
    client().busyManager.waitForRest();
    // The reply only leads to a message; the number of sweeps isn't changed here.
    post<ResponseBuySweepTimes>("/mission/buy_slaughter_time", RequestBuySweepTimes(),
        LogPlace("MissionManager"),
        [](ResponseBuySweepTimes& reply) { toast_ret(reply.get_ret(), buyTexts); });
}

BuySweepTimesTableRow MissionManager::getBuySweepTimesTableRow(int index) const {
    // The index is a place in the table, counted from 0, and isn't compared with the vip column.
    return value_at(impl->buySweepRows, index);
}

int MissionManager::getbuySweepTimesTableListSize() const {
    return static_cast<int>(impl->buySweepRows.size());
}

} // namespace qelvo
