/*
 * Fills a pet's two-faced card and turns it over on a tap. `setContent` stores the pet first and
 * then hands it to the figure, the skills and the ways to obtain it; the manual buttons and the
 * material text read the stored pet. `onTouchEnded` tells a tap from a drag, because a card inside
 * a table must let that table come to rest on a page. `onShow` and `onHide` start and stop what
 * moves.
 */
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"

#include "Core/Npc/Npc.h"
#include "Engine/Input/Touch.h"
#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetObtain.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetSkillIcons.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Pets/UIPetFigure.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Pets/Manual/UIPetManualEvolve.h"

#include <array>

namespace qelvo {

namespace {

constexpr int frontTag = 1, backTag = 0;
constexpr int campMarks = 3; // the fourth camp has none
constexpr float dragThreshold = 15;
constexpr const char* BCG_PET_ANCESTRY[] = {
    "BCG_PET_ANCESTRY_A", "BCG_PET_ANCESTRY_B", "BCG_PET_ANCESTRY_C", "BCG_PET_ANCESTRY_C"};

// Gives the content offset of the page nearest to the present one. Scrolling forward makes x
// negative: with cells 300 wide and x at -460, (460 + 150) / 300 is page 2, so the offset is -600.
// Beyond the end, the last page counts.
engine::Point nearest_page(UITableView& table) {
    const int pages =
        table.getDataSource() ? static_cast<int>(table.getDataSource()->numberOfCellsInTableView(&table)) : 0;
    const int width = static_cast<int>(table.getCellSize().width);
    const float x = table.getContentOffset().x;
    // A table pulled back before its first page returns to the start, as does an empty one. The
    // width check also keeps the division below from zero.
    if (width < 1 || pages < 1 || x > 0)
        return {};

    const int page = (static_cast<int>(-x) + width / 2) / width;
    return {static_cast<float>(-width * std::min(pages - 1, page)), 0};
}

void settle(UITableView& table) {
    // Movement still under way in the table or its container has to end first, or it would work
    // against the new scroll.
    table.setEnableAcce(false);
    table.stopAllActions();
    table.getContainer()->stopAllActions();
    table.setContentOffsetInDuration(nearest_page(table), 0.3f);
}

} // namespace

UIPetDetailInfo::UIPetDetailInfo() {
    bind("layerTurnOver", layerTurnOver);
    bind("sprFigure", sprFigure);
    bind("sprProfession", sprProfession[0]);
    bind("sprProfession0", sprProfession[1]);
    bind("lblPetName", lblPetName[0]);
    bind("lblPetName0", lblPetName[1]);
    bind("layerXuetong%d", layerXuetong);
    bind("btnPetManual", btnPetManual[0]);
    bind("btnPetManual1", btnPetManual[1]);
    // Nodes bound as optional may be absent from a layout, and their pointers then stay null.
    bindOptional("lblCriticalValue", lblCriticalValue);
    bindOptional("lblEvasionValue", lblEvasionValue);
    bind("petFigure", petFigure);
    bindOptional("sprPetDetail", sprPetDetail);
    bindOptional("sprPetFigure", sprPetFigure);
    bindOptional("sprAncestryFrom", sprAncestryFrom);
    bindOptional("btnPropertyDetail", btnPropertyDetail);
    bindOptional("touchRect", touchRect);
    bind("lblDesc", lblDesc);
    bind("petSkillIcons", petSkillIcons);
    bind("petObtain", petObtain);
    bind("petSkillDetail", petSkillDetail);
    bind("nodeEvasion", nodeEvasion);
    bind("nodeCritical", nodeCritical);
    bindOptional("lblFigureOnly", lblFigureOnly);
    bindOptional("lblNoSkills", lblNoSkills);
    on("onClickBtnPetManual", [this] {
        if (pet)
            open_pet_in_manual(pet);
    });
}

void UIPetDetailInfo::onLoaded() {
    showFront();
}

void UIPetDetailInfo::showFront() {
    // The flipper starts over with the front as its first face. Both faces are then set by hand,
    // since a flip cut short can leave either one visible.
    flipper.initNode(layerTurnOver->getChildByTag(frontTag), layerTurnOver->getChildByTag(backTag));
    show_child(*layerTurnOver, frontTag, true);
    show_child(*layerTurnOver, backTag, false);
}

void UIPetDetailInfo::onShow() {
    petFigure->show();
    blink_slowly(sprPetDetail);
    blink_slowly(sprPetFigure);
}

void UIPetDetailInfo::onHide() {
    flipper.stopAction();
    stopAllActions();
    petFigure->hide();
}

void UIPetDetailInfo::setContent(const std::shared_ptr<Npc>& newPet) {
    if (!newPet || newPet->getType().type_id == -1)
        return;
    pet = newPet;
    read_stage_figures_ahead(std::array{pet->getType().type_id}); // while the texts and the portrait are set

    for (engine::LabelTTF* name : lblPetName)
        name->setString(pet->getName());
    for (engine::Sprite* profession : sprProfession)
        load_picture(profession, pet->getType().profession->icon);
    load_picture(sprFigure, pet->getHalfPortrait());
    sprFigure->setFlipX(true);
    lblDesc->setString(pet->getDesc());
    petFigure->setNpc(pet);
    showCamp(pet->getType().camp->npc_camp);

    // The two values go together: a layout with only one of the labels gets neither filled.
    if (lblCriticalValue && lblEvasionValue) {
        lblCriticalValue->setString(percent_text(pet->getTotalCriticalStrike()));
        lblEvasionValue->setString(percent_text(pet->getTotalEvasion()));
    }
    petSkillIcons->setContent(pet);
    if (lblNoSkills)
        lblNoSkills->setVisible(pet->getType().represent_skills.empty());
    petObtain->setContent(pet);
    refreshManualButtons();
    // Stands last because it hides, for a material, parts that the lines above have just filled. A
    // holder that wants another state has to call it after `setContent`.
    showMainNpcInfo(!npc_util::is_material(pet));
}

// On each face, the one mark whose tag equals the camp stays visible. Camp 3 matches no tag from 0
// to 2, so all marks go.
void UIPetDetailInfo::showCamp(int camp) {
    for (const engine::Node* marks : layerXuetong)
        for (int tag = 0; tag < campMarks; ++tag)
            show_child(*marks, tag, tag == camp);

    // Unknown camps look like the last one, which has no mark either.
    const size_t look = std::min(static_cast<size_t>(camp), std::size(BCG_PET_ANCESTRY) - 1);
    // A negative camp becomes a huge number in the cast to `size_t`, so it too ends at index 3.
    load_picture_key(sprAncestryFrom, BCG_PET_ANCESTRY[look]);
}

void UIPetDetailInfo::showMainNpcInfo(bool visible) {
    set_visible({sprProfession[0], sprProfession[1], petSkillDetail, nodeEvasion, nodeCritical,
                    layerXuetong[0], layerXuetong[1]},
        visible);
    petFigure->setPartVisible(visible, visible);
    if (lblFigureOnly) {
        lblFigureOnly->setVisible(!visible);
        lblFigureOnly->setString(text(npc_util::is_material(pet) ? "PETS_MATERIAL" : "DESIG_LBL_FIGURE"));
    }
}

void UIPetDetailInfo::setBtnPetManualVisible(bool visible) {
    // The choice is kept, so that a later `setContent` does not bring the buttons back.
    manualAllowed = visible;
    refreshManualButtons();
}

void UIPetDetailInfo::refreshManualButtons() {
    for (UIControlButton* button : btnPetManual)
        button->setVisible(manualAllowed && pet && client().petManualManager.hasManual(pet));
}

// Looks upward from `touchRect` for tables that hold the card. A drag of more than 15 points
// settles the nearest table and leaves the card as it is. A tap that a table does not cover is
// dropped. Whatever passes all tables turns the card, and without a `touchRect` there is no table
// to ask, so each touch does.
void UIPetDetailInfo::onTouchEnded(engine::Touch& touch) {
    for (engine::Node* node = touchRect; node; node = node->getParent()) {
        auto* table = dynamic_cast<UITableView*>(node);
        if (!table || !table->getParent())
            continue;
        if (distance(touch.getStartLocation(), touch.getLocation()) > dragThreshold)
            return settle(*table);
        if (!table->covers(touch.getLocation()))
            return;
    }
    flipper.runAction(0.4f);
}

} // namespace qelvo
