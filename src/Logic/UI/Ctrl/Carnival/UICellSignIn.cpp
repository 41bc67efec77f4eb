/*
 * Shows the sign-in days as tiles and answers touches on them. UICellSignIn spreads a row of days
 * over its tiles, and each tile keeps its day for the touches that follow. A press opens the
 * preview of a box or slides in a tip for another award, and the release sends the tip away again.
 * The helpers at the top turn an award into its text and picture.
 */
#include "Logic/UI/Ctrl/Carnival/UICellSignIn.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Carnival/CarnivalSignIn.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Lists/Grid.h"

namespace qelvo {

namespace {

constexpr engine::Point tipWay{0, 40};
constexpr float tipSeconds = 0.3f, readingSeconds = 1.2f;
constexpr int tipComingTag = 1;

// For a pet award, the first value of day.pet is the type's id and the second is the number of
// pets.
const NpcType& pet_type(const SignAwardInfo& day) {
    return client().npcModule.getNpcTypeById(value_at(day.pet, 0));
}

// The kind's number is the index into keys, so their order must follow AwardKind. A kind beyond
// the list, or one with an empty key, gives an empty text.
std::string convertAwardInfo(const SignAwardInfo& day) {
    // By kind.
    constexpr std::array keys = {"", "PET_AWARD", "DIAMOND_AWARD", "SP_AWARD", "VIP_DAY_AWARD", "VP_AWARD",
        "CP_AWARD", "CREDIT_AWARD", "COIN_AWARD"};

    const char* key = value_at(keys, static_cast<int>(day.kind), "");
    if (day.kind == AwardKind::pet)
        return text(key, pet_type(day).name, value_at(day.pet, 1));
    return *key ? text(key, day.amount) : "";
}

std::string picture_of(const SignAwardInfo& day) {
    if (day.kind == AwardKind::pet)
        return pet_type(day).figure ? pet_type(day).figure->icon : "";
    return day.isBox() ? image_path("AWARD_NEW_BOX") : award_image(day.kind);
}

} // namespace

UISignInAward::UISignInAward() {
    bind("sprAward", sprAward);
    bind("lblNumber", lblNumber);
    bindOptional("layerBackGround", layerBackGround);
    bind("sprMark", sprMark);
    bind("layerColor", layerColor);
    bind("awardTips", awardTips);
    bind("lblText", lblText);
}

void UISignInAward::onLoaded() {
    // The tip's resting place. Both slides are reckoned from it, not from where the tip happens to
    // be, so repeated touches can't shift it.
    tipPosition = awardTips->getPosition();
}

void UISignInAward::setContent(const std::shared_ptr<SignAwardInfo>& day) {
    // The day is read at once and must not be null.
    info = day;
    awardTips->setVisible(false);
    show_picture(sprAward, picture_of(*info));
    lblNumber->setString(std::to_string(info->day));

    if (info->getAwardState() != CarnivalAwardState::none) {
        const bool received = info->getAwardState() == CarnivalAwardState::received;
        layerColor->setVisible(received);
        sprMark->setVisible(received);
    }
}

bool UISignInAward::onTouchBegan(engine::Touch& touch) {
    // A received day refuses the touch, so it gives neither tip nor sound.
    if (!UIWndBase::onTouchBegan(touch) || !info || info->getAwardState() == CarnivalAwardState::received)
        return false;

    if (info->isBox())
        previewBox();
    else
        showTip();
    client().playSound(info->clickSoundId, false);
    return true;
}

void UISignInAward::previewBox() {
    std::vector<AwardUIInfo> contents;
    client().getCarnivalManager()->getAwardInfos(info->boxAwardId, contents);
    show_award_preview(contents, text("SIGNIN_AWARD"), text("SIGNIN_BOX_TIPS", info->day));
}

void UISignInAward::showTip() {
    // Only now: drawing a month of styled texts would hold up the window's opening.
    lblText->setString(convertAwardInfo(*info));

    // A tip may still be leaving from the last touch. Without this, its pending hide would take
    // away the new one.
    awardTips->stopAllActions();
    awardTips->setPosition(tipPosition + tipWay);
    awardTips->setVisible(true);
    // The tip starts 40 off its place and needs 0.3 seconds to arrive. The tag lets onTouchEnded
    // find out whether it is still on its way.
    awardTips->runAction(engine::move_to(tipSeconds, tipPosition))->setTag(tipComingTag);
}

void UISignInAward::onTouchEnded(engine::Touch&) {
    if (!info || info->isBox())
        return;

    // After a quick tap it stays long enough to be read.
    const bool isComing = awardTips->getActionByTag(tipComingTag) != nullptr;
    // A tip that is still coming is left to finish while the delay runs beside it. Released after
    // 0.1 seconds, it arrives at 0.3 and starts to leave at 1.3; one that has already arrived
    // leaves at once.
    if (!isComing)
        awardTips->stopAllActions();
    awardTips->runAction(engine::sequence({isComing ? engine::delay(readingSeconds) : nullptr,
        engine::move_to(tipSeconds, tipPosition + tipWay), engine::hide()}));
}

void UICellSignIn::setContent(std::span<const std::shared_ptr<SignAwardInfo>> days) {
    fill_tiles<UISignInAward>(*this, days);
}

} // namespace qelvo
