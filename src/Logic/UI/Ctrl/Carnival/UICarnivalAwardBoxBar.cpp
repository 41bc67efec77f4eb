/*
 * Draws the day's credit as a bar and places the award boxes along it. setContent passes each box
 * its state, which the box keeps for a later tap. Boxes are made on demand, then kept and reused
 * for the next state.
 */
#include "Logic/UI/Ctrl/Carnival/UICarnivalAwardBoxBar.h"

#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Bars/UIProgress.h"
#include "Logic/UI/Tips/Tips.h"

namespace qelvo {

void UICarnivalBox::setContent(const CarnivalBoxInfo& newInfo) {
    info = newInfo;
    const CarnivalBoxImg& images = client().getCarnivalManager()->getCarnivalBoxImg(info.box.box_type);
    const bool claimed = info.state == CarnivalBoxInfo::claimed;

    setReceived(claimed);
    showBox(claimed ? images.opened_image : images.closed_image, info.state == CarnivalBoxInfo::claimable);
}

void UICarnivalBox::onClicked() {
    const CarnivalBox& box = info.box;
    // A box with the id -1 neither claims nor shows a preview.
    if (box.daily_carnival_box_id == -1)
        return;

    CarnivalManager& carnivals = *client().getCarnivalManager();
    // The claim doesn't change the box here; its look changes with the next setContent. The
    // preview below follows in either case.
    if (info.state == CarnivalBoxInfo::claimable)
        carnivals.requestAward(
            RequestCarnivalAward().set_type_id(carnival_type_id::daily).set_id(0).add_params(box.box_type));

    std::vector<AwardUIInfo> contents;
    carnivals.getAwardInfos(box.carnival_award_id, contents);
    show_award_preview(contents, text("CARNIVAL_DAILY_AWARD"), text("DAILY_BOX_TIPS", box.box_credit));
}

UICarnivalAwardBoxBar::UICarnivalAwardBoxBar() {
    bind("progress", progress);
    on("onReputationBarClicked", [] { show_tips("", "", text("CARNIVAL_DAILY_HINT")); });
}

void UICarnivalAwardBoxBar::onLoaded() {
    progress->setTouchShield(false); // the button lies below it
}

void UICarnivalAwardBoxBar::setContent(CarnivalBoxInfoState state) {
    // The bar would drop their signs.
    state.currentCredit = std::max(state.currentCredit, 0);
    state.totalCredit = std::max(state.totalCredit, 0);
    progress->setProgress(state.currentCredit, state.totalCredit);

    // Boxes beyond the new state's count stay hidden.
    for (UICarnivalBox* box : boxes)
        box->setVisible(false);

    const engine::Size bar = progress->getContentSize();
    for (size_t i = 0; i < state.boxes.size(); ++i) {
        UICarnivalBox* box = boxAt(i);
        if (!box)
            return;

        box->setContent(state.boxes[i]);
        // A box for 30 of 120 credits on a bar 400 wide stands at x = 100.
        box->setPosition(bar.width * ratio(state.boxes[i].box.box_credit, state.totalCredit), bar.height / 2);
        box->setVisible(true);
    }
}

// Indices must come in rising order from 0, so that a new box lands at the index asked for. A
// failed load isn't stored, and the next call tries again.
UICarnivalBox* UICarnivalAwardBoxBar::boxAt(size_t index) {
    if (index < boxes.size())
        return boxes[index];

    auto* box = load_control<UICarnivalBox>("award_box");
    if (box) {
        progress->addChild(box);
        boxes.push_back(box);
    }
    return box;
}

} // namespace qelvo
