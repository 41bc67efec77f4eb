// The chapter window's switch for the difficulty.

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"

namespace qelvo {

namespace {

// The order of the sprites in sprDifficulties follows the enum's values, so a difficulty must stay
// within 0 to 2.
constexpr int difficultyCount = 3;
constexpr int switchAnimation = 18;
constexpr uint8_t veilOpacity = 180;

// Stopped first, since a sequence still waiting to show the node would bring it back after it was
// hidden.
void stop_and_hide(engine::Node* node) {
    node->stopAllActions();
    node->setVisible(false);
}

} // namespace

bool UIMissionChapter::isOpen(MissionDifficulty wanted) const {
    return client().missionManager.isChapterOpen(MissionManager::getDifficultyChapterId(areaId, wanted));
}

// The area has to be set before, because setChapterIdOffset goes back to the normal difficulty.
// Asking for the difficulty that is already set still tells the handler and the broadcast again.
void UIMissionChapter::setDifficulty(MissionDifficulty wanted) {
    if (isOpen(wanted))
        updateDifficulty(wanted, false);
}

// Goes round the other difficulties from the next one up and takes the first that is open: from 1
// it tries 2, then 0. The current one isn't tried again, so when nothing else is open the lock
// hint fades in and out instead.
void UIMissionChapter::onDifficultyBtnClicked() {
    for (int step = 1; step < difficultyCount; ++step) {
        const MissionDifficulty next{(static_cast<int>(difficulty) + step) % difficultyCount};
        if (isOpen(next))
            return updateDifficulty(next, true);
    }

    lblLockHint->setVisible(true);
    // A second tap starts the hint afresh rather than letting two fades work on it at once.
    lblLockHint->stopAllActions();
    lblLockHint->runAction(
        engine::sequence({engine::fade_in(0.5f), engine::delay(2), engine::fade_out(0.5f)}));
}

// The field is set first because the icon, the sections and chapterId() are all worked out from
// it.
void UIMissionChapter::updateDifficulty(MissionDifficulty newDifficulty, bool animate) {
    difficulty = newDifficulty;
    updateDifficultyIcon(animate);
    call_copy(onMissionSelected, areaId, difficulty, lastSection);
    updateMissionSections();
    client().getWorldBroadcast()->onMissionChapterChanged(chapterId());
}

void UIMissionChapter::updateSwitchVisibility() {
    using enum MissionDifficulty;
    // The three answers add up as 0 or 1 each, so the switch appears from two open chapters on.
    difficultyBtnGroup->setVisible(isOpen(normal) + isOpen(medium) + isOpen(hard) > 1);
}

// Everything is stopped and hidden before the new icon is chosen. A quick second tap would
// otherwise leave two icons, or let the delayed one of the first tap appear late.
void UIMissionChapter::updateDifficultyIcon(bool animate) {
    updateSwitchVisibility();
    for (engine::Sprite* sprite : sprDifficulties)
        stop_and_hide(sprite);
    stop_and_hide(sprEffect);

    const int index = static_cast<int>(difficulty);
    if (index < 0 || index >= difficultyCount)
        return;
    engine::Sprite* icon = sprDifficulties[index];
    updateMask(animate);

    if (!animate) {
        icon->setVisible(true);
        icon->setOpacity(255);
        return;
    }

    // Made at the first animated change and kept for the later ones.
    if (!difficultyEffect)
        difficultyEffect = client().animationManager.createAnimation(switchAnimation, false, false).get();
    sprEffect->setVisible(true);
    sprEffect->runAction(engine::sequence({difficultyEffect.get(), engine::hide()}));

    sprBack->stopAllActions();
    sprBack->runAction(engine::sequence({engine::scale_to(0.12f, 0, 1), engine::scale_to(0.12f, 1, 1)}));
    // The back folds and unfolds in 0.24 s. The icon waits until 0.35 s and is complete at 0.5 s,
    // just as the veil ends its fade.
    icon->runAction(engine::sequence({engine::delay(0.35f), engine::show(), engine::fade_in(0.15f)}));
}

/// The harder chapters lie under a veil.
void UIMissionChapter::updateMask(bool animate) {
    const bool veiled = difficulty != MissionDifficulty::normal;
    sprDifficultyMask->stopAllActions();

    if (!animate) {
        sprDifficultyMask->setVisible(veiled);
        // Set outright, as a fade that was stopped halfway leaves some opacity in between.
        sprDifficultyMask->setOpacity(veilOpacity);
    } else if (veiled) {
        sprDifficultyMask->setVisible(true);
        sprDifficultyMask->setOpacity(0);
        sprDifficultyMask->runAction(engine::fade_to(0.5f, veilOpacity));
    } else {
        sprDifficultyMask->setOpacity(veilOpacity);
        sprDifficultyMask->runAction(engine::sequence({engine::fade_to(0.5f, 0), engine::hide()}));
    }
}

} // namespace qelvo
