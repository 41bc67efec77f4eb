/*
 * Keeps the data of one reputation chest and lets a tap decide by it: a claimable chest is
 * requested from the manager, another opens a preview. The picture depends on whether the chest is
 * reachable, not on whether it was received.
 */
#include "Logic/UI/Ctrl/Ranks/UIReputationBox.h"

#include "Logic/Award/AwardPreview.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void UIReputationBox::setContent(const ReputationBoxUIInfo& info) {
    content = info;
    setReceived(info.received);
    if (info.box && info.type)
        showBox(info.reachable ? info.type->openedImage : info.type->closedImage, info.isClaimable());
}

void UIReputationBox::onClicked() {
    // Without a box there are no ids to claim or preview by, and showPreview relies on this test.
    if (!content.box)
        return;
    if (content.isClaimable())
        client().reputationManager.requestBoxAward(
            content.box->reputationId, content.box->boxTypeId, nullptr);
    else
        showPreview();
}

void UIReputationBox::showPreview() const {
    const ReputationManager& manager = client().reputationManager;
    const ReputationMapInfo* type = manager.getMapInfo(content.box->reputationId);
    if (!type)
        return;
    std::vector<AwardUIInfo> awards;
    manager.getAwardInfos(content.box->boxRewardId, awards);
    show_award_preview(awards, text("LBL_REPUTATION_REWARD", type->name),
        text("REPUTATION_REWARD_TIPS", content.box->boxExp));
}

} // namespace qelvo
