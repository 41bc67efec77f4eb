/*
 * Fills a row of privilege nodes from a list of ids and answers a tap on one with either a tip or
 * a preview of its gift bag. The cell looks each id up in the VipManager and hands the row to the
 * node, which keeps it for the tap.
 */
#include "Logic/UI/Ctrl/Shop/UICellVipPrivileges.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Tips/Tips.h"

namespace qelvo {

UIVipPrivilegeNode::UIVipPrivilegeNode() {
    bind("sprIcon", sprIcon);
    bind("sprUp", sprUp);
    bind("sprTitle", sprTitle);
    bind("lblDesc", lblDesc);
    on("onBtnClicked", &UIVipPrivilegeNode::onBtnClicked);
}

void UIVipPrivilegeNode::setContent(const VipPrivilegeUIData& row) {
    // The tap comes later and reads gift_bag and tips from this member.
    privilege = row;
    show_picture_key(sprIcon, privilege.icon);
    show_picture_key(sprTitle, privilege.label_image);
    sprUp->setVisible(privilege.show_up);
    lblDesc->setString(privilege.desc);
}

void UIVipPrivilegeNode::onBtnClicked() {
    // A gift_bag of -1 means there is no bag, so only the tip shows.
    if (privilege.gift_bag == -1)
        return show_tips("", "", privilege.tips);

    std::vector<AwardUIInfo> gifts;
    client().getVipManager()->getVipGiftBagInfos(privilege.gift_bag, gifts);
    show_award_preview(gifts, privilege.tips, text("VIP_GET_GIFT_BAG"));
}

void UICellVipPrivileges::setContent(const std::vector<int>& privilegeIds) {
    for (size_t i = 0; i < getChildren().size(); ++i) {
        auto* node = dynamic_cast<UIVipPrivilegeNode*>(getChildren()[i]);
        if (!node)
            continue;

        // Hidden first, so with three ids and five nodes the last two stay hidden.
        node->setVisible(false);
        if (i >= privilegeIds.size())
            continue;

        const VipPrivilegeUIData& row = client().getVipManager()->getVipPrivilegeUIData(privilegeIds[i]);
        node->setContent(row);
        // A lookup that yields a row with another id leaves the node hidden.
        node->setVisible(row.id == privilegeIds[i]);
    }
}

} // namespace qelvo
