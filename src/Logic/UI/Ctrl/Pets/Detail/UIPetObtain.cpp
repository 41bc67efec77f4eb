/*
 * Lists where a pet can be had and leads there on a click. `UIPetObtain` sorts the sources into
 * its buttons, and each `UIJump` keeps a kind and a value until its click hands them to the jump
 * manager.
 */
#include "Logic/UI/Ctrl/Pets/Detail/UIPetObtain.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/JumpManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

UIJump::UIJump() {
    bindOptional("lblDesc", lblDesc);
    bindOptional("btnBcg", btnBcg);
    on("onBtnBcg", [this] { onBtnBcg(); });
}

// Kind and value are stored before the label is tested, so the button also leads somewhere in a
// layout without a label.
void UIJump::setContent(const std::string& desc, JumpType newKind, int newValue) {
    kind = newKind;
    value = newValue;
    if (!lblDesc)
        return;
    lblDesc->setString(desc);
    glow(lblDesc);
}

void UIJump::onBtnBcg() const {
    JumpManager& jumps = client().jumpManager;
    switch (kind) {
    case JumpType::petMarket:
        return jumps.gotoUI("pet_market");
    case JumpType::creditExchange:
        return jumps.gotoUI("credit_exchange");
    case JumpType::missionChapter:
        return jumps.gotoMissionChapter(value);
    case JumpType::none:
        return;
    }
}

UIPetObtain::UIPetObtain() {
    bind("jump%d", jumps);
}

void UIPetObtain::setContent(const std::shared_ptr<Npc>& pet) {
    using JumpType = UIJump::JumpType;
    // Every button is emptied first, so those that this pet does not need keep no target of the
    // last one.
    for (UIJump* row : jumps) {
        row->setVisible(false);
        row->setContent("", JumpType::none, -1);
    }
    if (!pet)
        return;

    size_t used = 0;
    const auto add = [&](const std::string& desc, JumpType kind, int value) {
        // Sources beyond the fourth are dropped. A pet from the market with four missions loses
        // the last mission, since the market was added first.
        if (used == std::size(jumps))
            return;
        jumps[used]->setContent(desc, kind, value);
        jumps[used++]->setVisible(true);
    };

    enum { inMarket = 1, forCredits = 2 };
    const NpcType& type = pet->getType();
    if (type.special_obtain == inMarket)
        add(text("JUMP_SHOP"), JumpType::petMarket, -1);
    else if (type.special_obtain == forCredits)
        add(text("JUMP_CREDITS"), JumpType::creditExchange, -1);
    for (const NpcObtain& place : type.obtains)
        add(place.desc, JumpType::missionChapter, place.missionId);

    // A single one stands in the middle of its row.
    const float left = jumps[2]->getPosition().x, right = jumps[3]->getPosition().x;
    // The two columns are measured on the third and fourth buttons, which this code does not move;
    // the first may still be centred from an earlier pet. With columns at 100 and 300, a single
    // button goes to 200.
    jumps[0]->setPositionX(used == 1 ? (left + right) / 2 : left);
}

} // namespace qelvo
