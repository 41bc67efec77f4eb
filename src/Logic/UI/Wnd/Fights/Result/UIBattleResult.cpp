/*
 * Shows how a fight ended and what it brought, for missions, conquests, legion wars and world
 * bosses. onShow picks the path from the first window argument: missions and bosses end in a
 * ResponseMissionReward that the reward cards display, while duels fetch up to three values and
 * count them up. A loss mostly leads to buttons with advice instead. The panels slide in relative
 * to the places recorded in onLoaded, and mode tells a tap whether to bring up the buttons or to
 * hurry the reveal.
 */
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"

#include "Core/Protocols/Messages/Arena/WorldBossRewards.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Base/Clock.h"
#include "Foundation/Values.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Refusal.h"
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"
#include "Logic/UI/Ctrl/Missions/UIMissionStarbar.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Ctrl/Tasks/UITaskBag.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

// The stars are children of the star bar with the tags 0 to 2.
constexpr int starCount = 3;

/// A boss's reward in the form of a mission's, so that one display serves both.
ResponseMissionReward world_boss_reward() {
    const WorldBossManager& boss = client().worldBossManager;
    ResponseMissionReward reward;
    reward.set_coin(boss.getCommonReward().get_coin()).set_xp(boss.getCommonReward().get_xp());
    // What a boss doesn't give is set to zero. Only the base card then has amounts, and
    // RewardCards puts it alone in the middle.
    reward.set_buff_coin(0).set_vip_coin(0).set_star_coin(0);
    reward.set_buff_xp(0).set_vip_xp(0).set_star_vip_day(0);

    // Level and experience are copied only if the reply has them; otherwise they stay unset here
    // too.
    if (boss.getAllReward().___exist("current_level"))
        reward.set_current_level(boss.getAllReward().get_current_level());
    if (boss.getAllReward().___exist("current_xp"))
        reward.set_current_xp(boss.getAllReward().get_current_xp());
    return reward;
}

} // namespace

// The sign of away chooses the side: a panel at x 100 with away -500 starts at -400 and moves
// right. The callback runs on arrival.
void UIBattleResult::Panel::slideIn(float away, float seconds, std::function<void()> then) const {
    node->setVisible(true);
    node->setPosition(place + engine::Point{away, 0});
    slideHome(seconds, std::move(then));
}

void UIBattleResult::Panel::slideHome(float seconds, std::function<void()> then) const {
    // An earlier slide is dropped together with its callback, so only the latest one runs. The
    // panel goes on from wherever it stands at that moment.
    node->stopAllActions();
    node->runAction(
        engine::sequence({engine::move_to(seconds, place), then ? engine::call(std::move(then)) : nullptr}));
}

UIBattleResult::UIBattleResult() {
    bind("sprWin", sprWin);
    bind("sprLose", sprLose);
    bind("labTip", labTip);
    bind("starBar", starBar);
    bind("layerColor", layerColor);
    bind("sprMeizi", sprMeizi);
    bind("taskBag", taskBag);

    bind("layerAward", awards.node);
    bind("layerAwardBase", layerAwardBase);
    bind("layerAwardCard", layerAwardCard);
    bind("layerSum", layerSum);
    bind("layerAwardOther", layerAwardOther);
    bind("layerBuff", layerBuff);
    bind("progressBar", progressBar);
    bind("layerProgress", layerProgress);
    bind("sprProgress", sprProgress);
    bind("lblValue", lblValue);
    bind("labLv", labLv);
    bind("labLvAdd", labLvAdd);
    bind("layerAwardPet", layerAwardPet);
    bind("pet%d", petCards);

    bind("layerAwardPVP", duel.node);
    bind("layerAwardSL", layerAwardSL);
    bind("layerFatherAward", layerFatherAward);
    bind("lblFirstAward", lblFirstAward);
    bind("lblSecondAward", lblSecondAward);

    bind("layerBattleFail", advice.node);
    // A button and its picture share one index, because onLoaded attaches them to each other by
    // it.
    bind("btnFailSkill", adviceButtons[skills]);
    bind("spriteFailSkill", advicePictures[skills]);
    bind("btnFailStrategy", adviceButtons[strategy]);
    bind("spriteFailStrategy", advicePictures[strategy]);
    bind("btnFailUpgrade", adviceButtons[upgrade]);
    bind("spriteFailUpgrade", advicePictures[upgrade]);
    bind("btnFailPetList", adviceButtons[petList]);
    bind("spriteFailPetList", advicePictures[petList]);

    bind("layerBtn", layerBtn);
    bind("btnTurn", btnTurn);
    bind("btnReplay", btnReplay);
    bind("btnRestart", btnRestart);
    bind("btnReturn", btnReturn);
    bind("btnCostDiamond", btnCostDiamond);

    on("onBtnOk", &UIBattleResult::onBtnOk);
    on("onBtnRestart", &UIBattleResult::onBtnRestart);
    on("onBtnReplay", &UIBattleResult::onBtnReplay);
    on("onBtnTurn", &UIBattleResult::onBtnTurn);
    on("onBtnRandomPet", [this] { leaveFor("pet_market"); });
    on("onBtnStrong", [this] { leaveFor("pet_upgrade"); });
    on("onBattleFailToSkill", [this] { leaveFor("character_skill"); });
    on("onBattleFailToStrategy", &UIBattleResult::onBattleFailToStrategy);
    on("onBattleFailToUpgrade", [this] { leaveFor("pet_upgrade"); });
    on("onBattleFailToPetList", [this] { leaveFor("team"); });
}

void UIBattleResult::onLoaded() {
    // Hands the window's label to the bar under the bar's own member name, before the bar is
    // built.
    progressBar->onAssignMemberVariable(progressBar, "lblValue", lblValue);
    build_exp_bar(*progressBar, layerProgress, sprProgress, *labLv);
    layerBtn->setVisible(false);
    layerBuff->setVisible(false);
    panelFlip.initNode(awards.node->getChildByTag(0), awards.node->getChildByTag(1));
    panelFlip.initCamera();

    // These two nodes are bound to members of their own, so their panels get them here, before the
    // loop reads the positions.
    advisor.node = sprMeizi;
    tasks.node = taskBag;
    // The places must be recorded before anything slides, as every slide ends at them.
    for (Panel* panel : {&advisor, &tasks, &awards, &duel, &advice})
        panel->place = panel->node->getPosition();
    taskBag->showAdditon(true);

    registerListenEvent(client().getWorldBroadcast()->onSectionStarRaised,
        [this](int, int, int, int stars) { blinkStar(stars); });

    // The rest of the set-up runs only if all three cards were found.
    if (!cards.init(*layerAwardCard))
        return;

    btnRestart->setVisible(false);
    btnCostDiamond->setVisible(false);
    btnCostDiamond->setTitle(text("BTN_FIGHT_AGAIN"));
    // A change of VP and a finished mission reward both refresh the choice to fight again while
    // the window exists, not just when it opens.
    registerListenEvent(
        client().player.getVP().onValueChanged, [this](unsigned, unsigned) { refreshFightAgain(); });
    registerListenEvent(client().getWorldBroadcast()->onMissionRewardDone, [this] { refreshFightAgain(); });
    for (int i = 0; i < adviceCount; ++i)
        adviceButtons[i]->attachNode(advicePictures[i], 1, 0, {});
}

void UIBattleResult::onShow() {
    const std::vector<long long>& args = getWndArgs();
    const long long kind = value_at(args, 0);

    if (kind == mission) {
        // Without these arguments the chapter and section from before are kept.
        chapterId = static_cast<int>(value_at(args, 1, chapterId));
        sectionId = static_cast<int>(value_at(args, 2, sectionId));
        setMissionReward(client().missionManager.getMissionReward());
    } else if (kind == conquest) {
        openForConquest();
    } else if (kind == legionPlayer || kind == legionLeader) {
        openForLegionWar(kind == legionLeader);
    } else if (kind == worldBoss) {
        openForWorldBoss();
    }
    // Comes after the branches, because they set the restart and diamond buttons themselves
    // through showButtons.
    refreshFightAgain();
}

void UIBattleResult::onTouchEnded(engine::Touch&) {
    // A duel has no cards to hurry, so a tap brings up its buttons.
    if (mode == ResultMode::duel)
        showButtons(false);
    else
        hurryReveal();
}

void UIBattleResult::showWinOrLoss(bool win, int stars) {
    sprWin->setVisible(win);
    sprLose->setVisible(!win);
    // Callers that want another tip must set it after this call, as a won conquest does.
    labTip->setString(client().getFightManager()->getFightController()->getFightEndReason());

    starBar->setVisible(win);
    // With two stars the tags 0 and 1 are shown and 2 is hidden.
    for (int tag = 0; tag < starCount; ++tag)
        show_child(*starBar, tag, tag < stars);
}

void UIBattleResult::blinkStar(int stars) {
    constexpr float seconds = UIMissionStarbar::blinkSeconds;

    starBar->setVisible(true);
    // Stars count from 1 and tags from 0, so the third star has tag 2. It dims and lights up three
    // times and ends lit.
    if (engine::Node* star = starBar->getChildByTag(stars - 1))
        star->runAction(engine::repeat(engine::sequence({engine::tint_to(seconds, UIMissionStarbar::unlit),
                                           engine::tint_to(seconds, UIMissionStarbar::lit)}),
            3));
}

void UIBattleResult::showButtons(bool withRestart) {
    // Both times start from the same moment, and each further call sets them anew.
    shownAt = tappedAt = engine::Clock::instance().seconds();
    layerBtn->setVisible(true);
    btnReturn->setVisible(true);
    btnReplay->setVisible(true);
    btnRestart->setVisible(withRestart);
    btnCostDiamond->setVisible(false);
}

// Missions and bosses

void UIBattleResult::setMissionReward(const ResponseMissionReward& won) {
    taskBag->setVisible(true);
    // Kept as a copy, so that the later steps of the reveal don't depend on the caller's object.
    reward = won;
    mode = ResultMode::reward;

    const bool win = client().getFightManager()->getFightResult() != 0;
    showWinOrLoss(win, reward.get_star());
    if (win)
        showRewards();
    else
        showLoss();
    taskBag->refreshUI();

    // The advisor stands where the tasks would.
    if (win)
        return;
    // If the mission has a task to show, the task bag keeps the space and the advisor is hidden.
    if (client().taskManager.hasTaskInfoInMission())
        sprMeizi->setVisible(false);
    else
        showAdvisorForLoss();
}

void UIBattleResult::openForWorldBoss() {
    reward = world_boss_reward();
    mode = ResultMode::reward;

    // The boss manager has its own result; the fight manager's, which missions use, isn't asked.
    const bool win = client().worldBossManager.getFightResult();
    showWinOrLoss(win, 0);
    // A win has just made the star bar visible, but a boss gives no stars.
    starBar->setVisible(false);
    if (win) {
        prepareCards();
        release_title_news(true);
        startReveal();
    } else {
        showLoss();
        sprMeizi->setVisible(false);
    }

    // These lines have to follow showLoss: it shows the restart button, and sliding in the tasks
    // makes the task bag visible.
    btnRestart->setVisible(false);
    taskBag->setVisible(false);
    enable_unless(adviceButtons[strategy], refuse_with(text("WORLD_BOSS_NO_VIDEO")));
}

void UIBattleResult::showLoss() {
    // No cards are revealed after a loss, so the reveal is put back to its start.
    revealStep = notBegun;
    noStrategy = client().missionManager.getCurMissionType() == MissionType::endless;
    btnTurn->setTouchEnabled(false);
    showButtons(true);
    showAdvice();
    // The tasks come from the side opposite to the advice.
    tasks.slideIn(-slideOffset, slideSeconds);
}

void UIBattleResult::showAdvice() {
    release_title_news(true);
    // The advice takes the place of the award and duel panels, so these go first. Lost missions,
    // bosses and conquests all pass through here.
    set_visible({layerAwardBase, layerAwardPet, awards.node, duel.node}, false);
    advice.slideIn(slideOffset, slideSeconds);
}

void UIBattleResult::showAdvisorForLoss() {
    sprMeizi->setVisible(true);
    sprMeizi->setFlipX(!sprMeizi->isFlipX());
    // Moved directly and not through the advisor panel, whose slides end at the advisor's own
    // place. Here the goal is the advice panel's x at 1.75 times its height: a y of 200 becomes
    // 350.
    sprMeizi->setPosition(advice.place - engine::Point{slideOffset, 0});
    sprMeizi->runAction(engine::move_to(slideSeconds, {advice.place.x, advice.place.y * 1.75f}));
}

// Duels

void UIBattleResult::openForConquest() {
    bool win = false;
    long long enemyId = 0;
    // Fills its arguments by reference. The line about the opponent and the three values are
    // members, because they are shown later, the values only after a slide.
    client().nearbyPlayerManager.getFightResult(
        win, opponentLine, firstValue, secondValue, thirdValue, enemyId);
    lblFirstAward->setString(text("LBL_CREDIT"));
    lblSecondAward->setString(text("POWER_POINT"));
    setConquerReward(win);
}

void UIBattleResult::openForLegionWar(bool againstLeader) {
    constexpr int adventure = 1, athletics = 2; // the series of titles
    bool win = false;

    if (againstLeader) {
        client().legionWarManager.getFightLeaderResult(win, firstValue, secondValue);
        lblFirstAward->setString(text("LEGION_WAR_DAMAGE"));
        lblSecondAward->setString(text("LEGION_WAR_SCORE"));
    } else {
        // The series chooses the name of the second value. For one that is neither adventure nor
        // athletics the label keeps its text.
        int series = adventure;
        client().legionWarManager.getFightPlayerResult(win, firstValue, series, secondValue);
        lblFirstAward->setString(text("COIN"));
        if (series == adventure || series == athletics)
            lblSecondAward->setString(
                text(series == athletics ? "LEGION_WAR_ATHLETICS_EXP" : "LEGION_WAR_ADVENTURE_EXP"));
    }
    setLegionWarReward(win);
}

void UIBattleResult::setConquerReward(bool win) {
    mode = ResultMode::duel;
    showWinOrLoss(win, 0);
    // Must come after showWinOrLoss, which shows the star bar for every win.
    starBar->setVisible(false);
    taskBag->setVisible(false);
    showButtons(false);

    if (win) {
        // Replaces the reason for the fight's end that showWinOrLoss has just written.
        labTip->setString(opponentLine);
        release_title_news(true);
        // A third value of zero keeps its layer hidden.
        showDuelValues(thirdValue != 0);
    } else {
        // A lost conquest shows no values, only the advice with the advisor above it.
        noStrategy = true;
        showAdvice();
        showAdvisorForLoss();
    }
}

/// A lost fight counts for the legion too.
void UIBattleResult::setLegionWarReward(bool win) {
    mode = ResultMode::duel;
    showWinOrLoss(win, 0);
    starBar->setVisible(false);
    taskBag->setVisible(false);
    showButtons(false);

    // Shown for a win and a loss alike, unlike in setConquerReward, and without a third value.
    showDuelValues(false);
    if (!win) {
        noStrategy = true;
        // Has to follow showDuelValues, where the advisor's slide makes the sprite visible.
        sprMeizi->setVisible(false);
    }
}

void UIBattleResult::showDuelValues(bool withThirdValue) {
    awards.node->setVisible(false);
    advice.node->setVisible(false);
    // Hidden until the slide has ended, so that a third value from an earlier duel isn't seen on
    // the way in.
    layerFatherAward->setVisible(false);
    layerColor->setVisible(true);
    labTip->setVisible(true);

    advisor.slideIn(slideOffset, slideSeconds);
    // The counting starts on arrival, so the player sees the numbers run from the beginning. If
    // another slide of this panel replaces this one, they don't start.
    duel.slideIn(-slideOffset, slideSeconds, [this, withThirdValue] {
        const auto counter = [](engine::Node* layer, int tag) {
            return dynamic_cast<UIJumpNumber*>(layer->getChildByTag(tag));
        };
        // The first two counters are the children 0 and 1 of one layer; the third is child 0 of
        // its own.
        count_up(counter(layerAwardSL, 0), firstValue, countSeconds);
        count_up(counter(layerAwardSL, 1), secondValue, countSeconds);
        layerFatherAward->setVisible(withThirdValue);
        if (withThirdValue)
            count_up(counter(layerFatherAward, 0), thirdValue, countSeconds);
    });
}

} // namespace qelvo
