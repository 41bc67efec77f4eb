/*
 * Presents the boss that the manager holds as selected and leads on to the window where the team
 * is put together. Entering fills in the condition, progress, rewards and fighters, while showing
 * moves two side panels in. Leaving runs the other way round: the panels move out first, and the
 * window hides when they are done. The manager is told that the action is over once the panels
 * have arrived, and again on hiding.
 */
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossChallenge.h"

#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/Boss/UICtrlWorldBossChallenge.h"
#include "Logic/UI/Ctrl/Tasks/UITaskReward.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr char petPager[] = "pet_lottery_pet_detail";
constexpr size_t lineBytes = 31;

// A reward with a name brings a ready icon and text. One without has its icon looked up as a
// picture and its text prefixed: "5" becomes "+5", or the round text followed by "5" if the icon
// is AWARD_ICON_POUND.
void show_reward(UITaskReward& slot, const StarReward& reward) {
    if (!reward.name.empty())
        return slot.setContent(reward.icon, reward.text);

    const std::string prefix = reward.icon == "AWARD_ICON_POUND" ? text("WORLD_BOSS_ROUND_REWARD") : "+";
    slot.setContent(image_path(reward.icon.c_str()), cut_utf8(prefix + reward.text, lineBytes));
}

/// The choice of bosses takes taps again.
void end_selection() {
    client().worldBossManager.setIsActionOver(true);
}

} // namespace

UIWorldBossChallenge::UIWorldBossChallenge() {
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("labelConditionDesc", labelConditionDesc);
    bind("labelRound", labelRound);
    bind("labelFinishState", labelFinishState);
    bindOptional("labelRewardDesc", labelRewardDesc);
    bind("rewardMoney", rewards[0]);
    bind("rewardDiamond", rewards[1]);
    bind("rewardPet", rewards[2]);
    bind("monsters", monsters);
    on("onBtnClickedReturn", &UIWorldBossChallenge::slideOut);
    on("onBtnClickedChallenge", [] { client().uiSystem.openWnd("worldbossplayerinfo"); });
}

void UIWorldBossChallenge::onLoaded() {
    // Stands until refresh() finds progress for the boss; without progress the round isn't touched
    // there.
    showRound(0);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);

    // New settings can change the bosses, so the window leaves, and takes along the pet details
    // that may be open over it.
    registerListenEvent(client().worldBossManager.setingChanged, [this] {
        slideOut();
        if (client().uiSystem.isWndOpening(petPager))
            client().uiSystem.closeWnd(petPager);
    });
}

void UIWorldBossChallenge::onEnter() {
    UIWndBase::onEnter();
    refresh();
}

void UIWorldBossChallenge::onShow() {
    panels.showAction(end_selection);
}

void UIWorldBossChallenge::onHide() {
    end_selection(); // the panels may never have arrived
}

void UIWorldBossChallenge::slideOut() {
    // Hiding is passed on as a callback, since a direct hide() would cut off the panels' way out.
    panels.hideAction([this] { hide(); });
}

void UIWorldBossChallenge::refresh() {
    const WorldBossManager& manager = client().worldBossManager;
    const int index = manager.getNowSelectBossIdx();
    const std::optional<BossInfo> boss = manager.findBoss(index);
    if (!boss)
        return;

    labelConditionDesc->setString(boss->get_require());
    const std::optional<EasyChangedataBossList> progress = manager.findProgress(index);
    labelFinishState->setString(
        text(progress && progress->get_is_meet() ? "WORLDBOOS_FINISHSTATE_FINISH"
                                                 : "WORLDBOOS_FINISHSTATE_NOTFINISH"));
    if (progress)
        showRound(progress->get_round_num());

    const std::vector<StarReward> promised = manager.getStarReward(index);
    // Bounded by both sides: of five promised rewards the first three are shown, and with two the
    // third slot is left as it is.
    for (size_t i = 0; i < std::size(rewards) && i < promised.size(); ++i)
        show_reward(*rewards[i], promised[i]);

    monsters->setBoss(boss->get_enemy_list());
}

void UIWorldBossChallenge::showRound(int round) {
    labelRound->setString(cut_utf8(text("WORLDBOOS_LABEL_ROUND", round), lineBytes));
}

} // namespace qelvo
