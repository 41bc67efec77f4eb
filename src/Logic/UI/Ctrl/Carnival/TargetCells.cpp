/*
 * Shows carnival targets with their awards and sends the claim when the button is tapped. A
 * derived row's setContent stores the claim's data and fills the title and award slots through the
 * base. Whether the button is enabled is set apart from that, by setBtnEnable, which the common
 * row calls itself and the new server's row leaves to its owner.
 */
#include "Logic/UI/Ctrl/Carnival/TargetCells.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Carnival/CarnivalCommon.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

// An award

UICarnivalReward::UICarnivalReward() {
    bind("sprIcon", sprIcon);
    bind("lblValue", lblValue);
    bind("btnDetail", btnDetail);
    on("onBtnClicked", &UICarnivalReward::onBtnClicked);
}

void UICarnivalReward::onLoaded() {
    setTouchShield(false);
    btnDetail->setMoveClickable(false);
    // Off until setAwardContent brings a pet, the one kind of award that has a card to open.
    btnDetail->setEnabled(false);
}

void UICarnivalReward::setAwardContent(const AwardUIInfo& info) {
    award = info.award;
    btnDetail->setEnabled(award.kind == AwardKind::pet);
    show_picture(sprIcon, info.iconPath);
    lblValue->setString(info.amountText);
}

void UICarnivalReward::onBtnClicked() {
    // An award of the pet kind may still have no pet, and then the tap does nothing.
    if (award.kind == AwardKind::pet && award.pet)
        open_pet_pager({award.pet}, 0);
}

// Any target

UICellTarget::UICellTarget() {
    bind("award%d", awardIcons);
    bind("lblTitle", lblTitle);
    bind("btnAward", btnAward);
    on("onBtnAward", &UICellTarget::onBtnAward);
    setTouchable(false);
}

void UICellTarget::onLoaded() {
    for (UICarnivalReward* icon : awardIcons)
        icon->setVisible(false);
    btnAward->setMoveClickable(false);
}

void UICellTarget::showTarget(const std::string& title, const std::vector<AwardUIInfo>& awards) {
    lblTitle->setString(title);
    // The loop runs over the slots, not the awards, so a reused row hides what it no longer needs:
    // two awards fill slots 0 and 1 and hide slot 2. Awards after the third aren't shown.
    for (size_t i = 0; i < mostAwards; ++i) {
        awardIcons[i]->setVisible(i < awards.size());
        if (i < awards.size())
            awardIcons[i]->setAwardContent(awards[i]);
    }
}

void UICellTarget::setClaim(int typeId, long long id, std::vector<int> params) {
    claimTypeId = typeId;
    claimId = id;
    claimParams = std::move(params);
}

void UICellTarget::enableClaim(bool reached) {
    btnAward->setEnabled(reached, [] { toast("CARNIVAL_CONDITION"); });
}

void UICellTarget::onBtnAward() {
    if (!claimParams.empty())
        client().getCarnivalManager()->requestAward(
            RequestCarnivalAward().set_type_id(claimTypeId).set_id(claimId).set_params(claimParams));
}

// Of a common carnival

UICellCarnivalCommon::UICellCarnivalCommon() {
    bind("lblProgress", lblProgress);
    bind("nodeAward", nodeAward);
}

void UICellCarnivalCommon::setContent(std::vector<int> params, const CarnivalCommonCellInfo& target,
    int typeId, long long id, int touchPriority) {
    setClaim(typeId, id, std::move(params));
    showTarget(target.desc, target.awards);
    // The count is capped because layOutAwards uses it to index the three slots.
    layOutAwards(std::min(target.awards.size(), mostAwards), touchPriority);

    lblProgress->setString(text_format("(%d/%d)", target.progress, target.target));
    // Progress beyond the target counts as reached: 5 of 3 shows "(5/3)" with the button on.
    setBtnEnable(target.progress >= target.target, touchPriority);
}

void UICellCarnivalCommon::setBtnEnable(bool reached, int touchPriority) {
    btnAward->setTouchPriority(touchPriority);
    enableClaim(reached);
}

/// Three stand side by side; fewer share the room evenly.
void UICellCarnivalCommon::layOutAwards(size_t count, int touchPriority) {
    // One more share than icons leaves equal distances, and avoids a division by zero without
    // awards. With a room of 300 and two icons 80 wide, a share is 100 and they start at 60 and
    // 160, so their middles are at 100 and 200. Three icons instead start at 0, 80 and 160.
    const float share = nodeAward->getContentSize().width / static_cast<float>(count + 1);
    for (size_t i = 0; i < count; ++i) {
        UICarnivalReward& icon = *awardIcons[i];
        const float width = icon.getContentSize().width, place = static_cast<float>(i);
        icon.setPositionX(count == mostAwards ? place * width : (place + 1) * share - width / 2);
        icon.setWndTouchPriority(touchPriority);
    }
}

// Of a new server

void UICellOpenServer::setContent(
    std::vector<int> params, const std::vector<AwardUIInfo>& awards, const std::string& title) {
    constexpr long long newServer = 2;

    setClaim(carnival_type_id::signIn, newServer, std::move(params));
    showTarget(title, awards);
}

} // namespace qelvo
