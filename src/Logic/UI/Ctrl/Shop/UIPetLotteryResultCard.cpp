/*
 * Fills a result card with portrait, name, count and stars, and can add turning rays and sparkles.
 * Both setPetInfo overloads end in showType, which sets the plain parts and then refreshes the
 * effect. The effect follows showPetEffect as it stands at that moment, so canShowPetEffect has to
 * come before setPetInfo; the flag is not reset and holds for later pets too.
 */
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Motion/Cues.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

constexpr int mostStars = 6;
constexpr float sparklesScale = 1.5f;
constexpr float secondsForOneTurn = 10;

} // namespace

UIPetLotteryResultCard::UIPetLotteryResultCard() {
    bind("sprStarBarBg", sprStarBarBg);
    bind("sprPet", sprPet);
    bind("lblName", lblName);
    bind("starBar", starBar);
    bind("btnCard", btnCard);
    bind("sprStarCardEffect", sprStarCardEffect);
    bind("nodeParticle", nodeParticle);
    // The index is read at the tap, so one set after construction counts.
    on("onCardBtnClicked", [this] { call_copy(onCardClicked, cardIndex); });
}

void UIPetLotteryResultCard::onLoaded() {
    setTouchShield(false);
    starBar->setTouchShield(false);
}

void UIPetLotteryResultCard::onEnter() {
    // The rays are started again on entering, if they are visible.
    UIWndBase::onEnter();
    spinRays();
}

void UIPetLotteryResultCard::setPetInfo(const std::shared_ptr<Npc>& pet, int count) {
    if (pet)
        showType(pet->getType(), pet->getName(), count);
}

void UIPetLotteryResultCard::setPetInfo(int typeId, int count) {
    const NpcType& type = client().npcModule.getNpcTypeById(typeId);
    showType(type, type.name, count);
}

void UIPetLotteryResultCard::showType(const NpcType& type, const std::string& name, int count) {
    // A type without a figure passes an empty picture name.
    replace_picture(sprPet, type.figure ? type.figure->portrait : "");
    lblName->setString(count_text(name, count));

    const int stars = type.star_level;
    starBar->setStarCount(stars);
    // The background is picked only for 1 to 6 stars. With 0 or 7 the check fails and no new
    // background is loaded.
    if (check(stars >= 1 && stars <= mostStars, LogPlace("UIPetLotteryResultCard")))
        load_picture(sprStarBarBg, client().npcModule.getStarBarBg(stars));

    showStarCardEffect();
}

void UIPetLotteryResultCard::showStarCardEffect() {
    // Visibility has to be set before spinRays, which decides by it whether to turn or stop.
    sprStarCardEffect->setVisible(showPetEffect);
    // Old sparkles go first, or a card filled twice would carry two sets.
    nodeParticle->removeAllChildren();
    spinRays();
    if (showPetEffect)
        add_sparkles(*nodeParticle, {}, sparklesScale);
}

void UIPetLotteryResultCard::spinRays() {
    if (sprStarCardEffect->isVisible())
        spin(sprStarCardEffect, secondsForOneTurn);
    else
        sprStarCardEffect->stopAllActions();
}

void UIPetLotteryResultCard::adjustSprSize() {
    // Only the height is limited; the width may be anything.
    shrink_to_fit(*sprPet, {anyLength, getContentSize().height});
}

void UIPetLotteryResultCard::setBtnEnable(bool enabled) {
    btnCard->setEnabled(enabled);
    btnCard->setVisible(enabled);
}

} // namespace qelvo
