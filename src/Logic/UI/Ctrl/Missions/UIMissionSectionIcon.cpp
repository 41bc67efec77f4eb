/*
 * Shows one section of a chapter's map and reports clicks on it with its chapter and section ids.
 * `setMissionSummary` stores these ids, and both the click handler and the hint listener from
 * `onLoaded` read them when they run. An icon can therefore be given another section without being
 * wired again. A broadcast hint that fits the ids makes the icon point at itself.
 */
#include "Logic/UI/Ctrl/Missions/UIMissionSectionIcon.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/Motion/Cues.h"

namespace qelvo {

UIMissionSectionIcon::UIMissionSectionIcon() {
    bind("nodeRGBA", nodeRGBA);
    bind("sprMissionName", sprMissionName);
    bind("sprStarBg", sprStarBg);
    bind("starBar", starBar);
    bind("btnBcg", btnBcg);
    bind("hint", hint);
    on("onClickBtnBcg", [this] { call_copy(onClick, chapterId, sectionId); });
}

void UIMissionSectionIcon::onLoaded() {
    setTouchShield(false);
    registerListenEvent(
        client().getWorldBroadcast()->onSectionHint, [this](int id, WorldBroadcast::HintMode mode) {
            if (isMeant(id, mode))
                playHintEffect();
        });
}

void UIMissionSectionIcon::onEnter() {
    UIWndBase::onEnter();
    // Takes away the pointer that an earlier section may have left on a reused icon.
    stop_pointing_at(*this);
}

void UIMissionSectionIcon::setMissionSummary(const MissionSummary& summary) {
    chapterId = summary.chapterId;
    sectionId = summary.sectionId;
    setVisible(summary.isOpen);
    // The ids are new by now, but picture, place and stars stay those of the last open section,
    // unseen while the icon is hidden.
    if (!summary.isOpen)
        return;

    load_picture(sprMissionName, summary.smallNameImage);
    setPosition(summary.position);
    setZOrder(static_cast<int>(1000 - summary.position.y)); // lower ones stand in front
    // The stars appear from the first one on; an endless mission goes without them, whatever its
    // count.
    setAchievedStar(
        summary.achievedStars >= 1 && summary.missionType != MissionType::endless, summary.achievedStars);
    hint->setState(summary.hintState);

    // Name picture, button and hint build on each other's positions, so this order matters.
    btnBcg->setPosition(sprMissionName->getPosition() + summary.offset);
    btnBcg->setPreferredSize(summary.areaSize);
    hint->setPosition(btnBcg->getPosition());
}

void UIMissionSectionIcon::setAchievedStar(bool visible, int stars) {
    sprStarBg->setVisible(visible);
    starBar->setVisible(visible);
    starBar->setStarCount(stars);
}

void UIMissionSectionIcon::setBtnTouchEnabled(bool enabled) {
    btnBcg->setEnabled(enabled, {});
}

// In mission mode the id is a mission's. Otherwise it is a chapter's, and only that chapter's
// section 0 answers.
bool UIMissionSectionIcon::isMeant(int id, WorldBroadcast::HintMode mode) const {
    if (mode == WorldBroadcast::HintMode::mission)
        return id == client().missionManager.getMissionID(chapterId, sectionId);
    return id == chapterId && sectionId == 0;
}

void UIMissionSectionIcon::playHintEffect() {
    // An icon that waits in the pool still knows its last section.
    if (isRunning())
        point_at(*this);
}

} // namespace qelvo
