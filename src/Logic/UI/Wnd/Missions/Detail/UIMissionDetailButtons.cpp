// The buttons on a mission's card: when they can be used, and what they do.

#include "Engine/Drawing/Sprite.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Refusal.h"
#include "Logic/UI/Ctrl/Missions/EntryButtons.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Missions/Detail/UIMissionDetail.h"

namespace qelvo {

// Settles the buttons from the start, for onShow and after news from the server. One rule for the
// type comes first, then the level and the souls, which apply to all types.
void UIMissionDetail::updateBtnState() {
    const MissionType type = client().missionManager.getMissionType(summary.chapterId, summary.sectionId);
    // The type is asked of the manager by section, and just common missions can be swept.
    // Visibility is decided here, usability in refreshSweepBtnState.
    btnSweep->setVisible(type == MissionType::common);

    if (type == MissionType::common)
        applyCommonRule();
    else if (type == MissionType::activity)
        applyActivityRule();
    else if (type == MissionType::ticket)
        applyTicketRule();
    else
        enable_unless(btnFight, {});

    applyLevelRule();
    showSoulHint();
}

// Judges the sweep button too, since the vitality that pays for a fight also pays for a sweep. The
// vitality listener relies on this to refresh both buttons in one call.
void UIMissionDetail::applyCommonRule() {
    refreshSweepBtnState();
    if (!lacks_vitality(summary.vpCost))
        return enable_unless(btnFight, {});

    enable_unless(btnFight, refuse_offering_vitality());
    // The diamond button gets the ids as they are now, while its callback enters whatever section
    // the card holds when it is called.
    prepare_diamond_button(*btnCostDiamond, DiamondEntry::forCommonMission(summary.vpCost), summary.chapterId,
        summary.sectionId, [this] { enter(true); });
}

// Two things can be short here, vitality and entries, and either one is enough to refuse.
void UIMissionDetail::applyActivityRule() {
    const bool vitalityShort = lacks_vitality(summary.vpCost);
    const bool entriesUsedUp = lacks_entries(summary.chapterId, summary.sectionId);
    if (!vitalityShort && !entriesUsedUp)
        return enable_unless(btnFight, {});

    // When both are short the refusal names the entries. The diamond entry still receives both
    // flags, so it is told of each shortage and not just of the one in the text.
    enable_unless(btnFight, refuse_with(text(entriesUsedUp ? "MISSION_NO_ENTER_TIMES" : "MISSION_NO_VP")));
    prepare_diamond_button(*btnCostDiamond,
        DiamondEntry::forActivityMission(summary.vpCost, vitalityShort, entriesUsedUp), summary.chapterId,
        summary.sectionId, [this] { enter(true); });
}

// Vitality is checked before tickets, so a player short of both reads about vitality. No diamond
// entry is prepared on this path.
void UIMissionDetail::applyTicketRule() {
    const MissionManager& missions = client().missionManager;
    const int kind = missions.getMissionTicketType(summary.chapterId, summary.sectionId);
    const int held = client().player.getMissionTicketManager().getMissionTicket(kind).count;

    if (lacks_vitality(summary.vpCost))
        enable_unless(btnFight, refuse_with(text("MISSION_NO_VP")));
    else if (held < 0 || held < missions.getTicketCost(summary.chapterId, summary.sectionId))
        enable_unless(btnFight, refuse_with(text("MISSION_NO_TICKET")));
    else
        enable_unless(btnFight, {});
}

/// Comes after the other rules, and wins over them.
void UIMissionDetail::applyLevelRule() {
    // An empty warning means that the level is fine, and then the button keeps what the earlier
    // rule decided. The text is moved into the refusal and is not needed afterwards.
    if (std::string warning = level_warning(summary.chapterId, summary.sectionId); !warning.empty())
        enable_unless(btnFight, refuse_with(std::move(warning)));
}

void UIMissionDetail::refreshSweepBtnState() {
    enable_unless(btnSweep, sweepRefusal());
}

// The checks run in a fixed order and the first that fails gives the message: fight points, task
// enemies, stars, vitality. Vitality comes last, so its offer appears when nothing else stands in
// the way.
Refusal UIMissionDetail::sweepRefusal() const {
    const int limit = client().missionManager.getSweepFightPointLimit(summary.chapterId, summary.sectionId);
    // Reaching the limit is enough: with a limit of 5000, 5000 points pass and 4999 do not.
    if (client().player.getFightPoint() < limit)
        return refuse_with(cut_utf8(text("SWEEP_FIGHT_POINT_LIMIT", limit), 63));
    // The enemies of a task have to be fought in person, so the sweep is closed even to a player
    // who has all the stars.
    if (hasTaskEnemies())
        return refuse_with(text("SWEEP_DISABLE_IN_MISSION"));
    // One star is the proof of an earlier win; how many more there are makes no difference.
    if (client().missionManager.getStarLevel(summary.chapterId, summary.sectionId) < 1)
        return refuse_with(text("SWEEP_NEVER_WON"));
    return lacks_vitality(summary.vpCost) ? refuse_offering_vitality() : Refusal();
}

/// Warns that the souls of this mission would be lost.
void UIMissionDetail::showSoulHint() {
    constexpr engine::Color3 COLOR_DARK = colors::dim;

    const SoulManager& souls = client().soulManager;
    // Both must hold: the mission deals in souls, and the count has reached the maximum. A count
    // equal to the maximum is already full.
    const bool full = client().missionManager.getSoulValid(summary.chapterId, summary.sectionId) != 0 &&
                      souls.getCurSoulCount() >= souls.getMaxSoulCount();
    btnSoulFull->setVisible(full);
    sprEffect->setVisible(full);

    shimmer(sprEffect, COLOR_DARK, 1.02f, 1, 0.5f);
}

// Reads the summary at the moment of the call. The diamond callbacks come here with true; a plain
// fight does not use this method.
void UIMissionDetail::enter(bool useDiamond) const {
    client().missionManager.enterMission(summary.chapterId, summary.sectionId, useDiamond);
}

void UIMissionDetail::onFightBtnClicked() {
    // The level is asked again at the click, and a warning ends it with a toast before anything
    // starts.
    if (const std::string warning = level_warning(summary.chapterId, summary.sectionId); !warning.empty())
        return toast_text(warning);

    // A warning about the title may come first, and outlive this card.
    const auto start = [type = summary.missionType, chapterId = summary.chapterId,
                           sectionId = summary.sectionId] {
        if (type == MissionType::endless)
            client().missionManager.enterEndlessMission();
        else
            client().missionManager.enterMission(chapterId, sectionId, false);
    };
    // The callback holds three copied values and no pointer to the card, so it must not begin to
    // use the card's fields. The difficulty is passed on counted one higher than its enum value.
    DesignationManager& titles = client().designationManager;
    titles.toFightByDesig(titles.getDesigFightTypeByMissionType(static_cast<int>(summary.missionType)), start,
        static_cast<int>(difficulty) + 1);
}

void UIMissionDetail::onBtnStraegyVideo() {
    // The manager is told of the mission before the window opens, so the order of these two lines
    // matters.
    client().strategyVideoManager.updateStrayegyVideo(missionId());
    client().uiSystem.openWnd("strategy_video");
}

void UIMissionDetail::onBtnSweepClicked() {
    // The arguments go by position: the cost first, then chapter and section.
    client().uiSystem.openWnd("sweep_select", {summary.vpCost, summary.chapterId, summary.sectionId});
}

void UIMissionDetail::onClickBtnBuff(engine::Control*, unsigned event) {
    const std::vector<MissionBuff>& buffs = client().missionManager.getAllMissionBuffs();
    std::string lines;
    // A line break goes between the buffs but not after the last, which is recognised by its
    // address. Two buffs with equal texts are therefore still told apart, and an empty list gives
    // an empty text.
    for (const MissionBuff& buff : buffs)
        lines += &buff == &buffs.back() ? buff.text : buff.text + "\n";
    showTipsWhileHeld(event, text("BUFF"), lines);
}

void UIMissionDetail::onClickBtnSoul(engine::Control*, unsigned event) {
    showTipsWhileHeld(event, "", text("SOUL_FULL"));
}

// Shared by the buff and the soul button: pressing shows the tips, and letting go inside, outside
// or by a cancelled touch hides them. Other events, such as a drag, change nothing.
void UIMissionDetail::showTipsWhileHeld(
    unsigned event, const std::string& title, const std::string& detail) const {
    using engine::Control;
    // Holds for both buttons: while the buff label is hidden, neither shows tips.
    if (!lblBuff->isVisible())
        return;

    if (event == Control::touchDown)
        show_tips(title, "", detail);
    else if (event & (Control::touchUpInside | Control::touchUpOutside | Control::touchCancel))
        client().uiSystem.hideTips();
}

} // namespace qelvo
