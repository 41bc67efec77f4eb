/*
 * Fills one row with an award's title, text, icon and state. setAwardInfo drives it all: showPet
 * sets what concerns a pet, showOpenState picks the icon's mark, and the backgrounds and text
 * colours follow from whether the state is notOpen. Each call sets both sides of every pair of
 * backgrounds, so a row can be filled again with another award.
 */
#include "Logic/UI/Ctrl/Carnival/UICellAwards.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/TextFormat.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Icons/UIIconCellInfo.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

namespace {

constexpr engine::Color3 titleColor = colors::sand, descColor = colors::parchment;
constexpr size_t titleBytes = 255;

// The number after the name comes from a different field for each type: a pet award with a count
// of 3 ends in "x 3". A designation has no number and keeps its name as given, without bare_name.
std::string title_of(const AwardCellInfo& info) {
    const Award& award = *info.award;
    const std::string name = bare_name(info.name);
    switch (award.valueType) {
    case AwardValueType::designation:
        return info.name;
    case AwardValueType::pet:
        return text_format("%s x %d", name, award.pet.count);
    case AwardValueType::desigExp:
        return text_format("%s x %d", name, award.desigExp.exp);
    default:
        return text_format("%s x %d", name, award.amount);
    }
}

} // namespace

UICellAwards::UICellAwards() {
    bind("barStar", barStar);
    bind("sprBg", sprBg);
    bind("sprDisableBg", sprDisableBg);
    bind("spr9wordsBcg", spr9wordsBcg);
    bind("spr9DisablewordsBcg", spr9DisablewordsBcg);
    bind("sprProfession", sprProfession);
    bind("sprAward", sprAward);
    bind("iconInfor", iconInfor);
    bind("lblTitle", lblTitle);
    bind("lblDesc", lblDesc);
}

void UICellAwards::onLoaded() {
    barStar->setTouchShield(false);
}

void UICellAwards::setAwardInfo(const AwardCellInfo& info) {
    const Award& award = *info.award;
    showPet(award.pet.npc);
    lblTitle->setString(cut_utf8(title_of(info), titleBytes));
    lblDesc->setString(info.desc);
    showOpenState(award.openState, info.iconPath);

    // The state look counts as open here, so such a row keeps its colours and differs only by the
    // mark on its icon.
    const bool open = award.openState != AwardOpenState::notOpen;
    sprBg->setVisible(open);
    spr9wordsBcg->setVisible(open);
    sprDisableBg->setVisible(!open);
    spr9DisablewordsBcg->setVisible(!open);
    lblTitle->setColor(open ? titleColor : colors::greyText);
    lblDesc->setColor(open ? descColor : colors::greyText);
}

void UICellAwards::showPet(const std::shared_ptr<Npc>& pet) {
    barStar->setVisible(pet != nullptr);
    show_picture(sprProfession, pet ? pet->getType().profession->icon : "");
    // Without a pet the click handler is emptied, or the icon would still open the pet of an
    // earlier award.
    if (!pet)
        return iconInfor->setOnClick({});

    barStar->setStarCount(pet->getType().star_level);
    // The handler holds its own shared pointer, which keeps the pet alive for as long as the row
    // can be clicked.
    iconInfor->setOnClick([pet] { open_pet_pager({pet}, 0); });
}

void UICellAwards::showOpenState(AwardOpenState state, const std::string& icon) {
    // Shared by the two states that show a mark instead of sprAward. Stopping the actions ends a
    // glow left from an earlier open state. The lambda runs before this method returns, so it can
    // hold the icon path by reference.
    const auto marked = [this, &icon](const char* markKey) {
        iconInfor->initSpr(image_path(markKey), icon);
        sprAward->setVisible(false);
        sprAward->stopAllActions();
    };

    switch (state) {
    case AwardOpenState::notOpen:
        return marked("ICON_NOTOPEN");
    case AwardOpenState::look:
        return marked("ICON_LOOK");
    case AwardOpenState::open:
        iconInfor->initSpr("", icon);
        sprAward->setVisible(true);
        return glow(sprAward);
    }
}

} // namespace qelvo
