/*
 * Shows a designation on a ribbon, with its name in the colour of its grade, a picture for its
 * state and marks for its special effects. setDesignation asks the manager for these, then fills
 * ribbon and marks in turn. A new designation also gets a pulsing hint, found again by its tag on
 * the ribbon. Selection scales the whole cell.
 */
#include "Logic/UI/Ctrl/Ranks/UICellDesig.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

constexpr int hintTag = 129;
constexpr engine::Point hintOffset{-22, -8}; // from the ribbon's upper right corner
// Separate tags for growing and shrinking, so that playClickedEffect can stop either one.
constexpr int selectTag = 1000, unselectTag = 2000;

} // namespace

UICellDesig::UICellDesig() {
    bind("sprState", sprState);
    bind("sprBack", sprBack);
    bind("lblDesigName", lblDesigName);
    bind("nodeAll", nodeAll);
    // Numbering starts at 1, so nodeStates[0] is nodeState1, the group with one mark.
    bind("nodeState%d", nodeStates, 1);
    bind("sprNode1State", sprMarks[0][0]);
    bind("sprNode2State1", sprMarks[1][0]);
    bind("sprNode2State2", sprMarks[1][1]);
    bind("sprNode3State%d", sprMarks[2], 1);
}

void UICellDesig::onEnter() {
    UICellBase::onEnter();
    pulseHint();
}

void UICellDesig::setDesignation(int id, bool isNew) {
    const DesignationManager& manager = client().designationManager;
    std::string stateImageKey, name, imagePath;
    DesignationState state{};
    DesignationGrade grade{};
    // An id that the manager can't resolve leaves the cell as it was.
    if (!manager.getDesigCellProperty(id, stateImageKey, name, imagePath, state, grade))
        return;
    setProperty(stateImageKey, name, imagePath, manager.getDesigGradeColor(grade), isNew);

    int total = 0, finished = 0;
    manager.getDesigSpecialEffectsFinishState(id, total, finished);
    setCellStateProperty(total, finished);
}

void UICellDesig::setProperty(const std::string& stateImageKey, const std::string& name,
    const std::string& imagePath, engine::Color3 nameColor, bool isNew) {
    load_picture_key(sprState, stateImageKey.c_str());
    lblDesigName->setFontColor(nameColor);
    lblDesigName->setString(name);
    setImageProperty(imagePath);

    // Removed even when the designation isn't new, since a reused cell may still carry a hint;
    // this also prevents a second one.
    removeHint();
    if (!isNew)
        return;
    auto* hint = engine::create<engine::Sprite>();
    load_picture_key(hint, "SPR_HINT");
    // Measured after setImageProperty, so that the size belongs to the new ribbon. One of 200 by
    // 60 puts the hint at (178, 52).
    const engine::Size ribbon = sprBack->getContentSize();
    hint->setPosition(engine::Point{ribbon.width, ribbon.height} + hintOffset);
    sprBack->addChild(hint, 1, hintTag);
    pulseHint();
}

void UICellDesig::pulseHint() {
    pulse(sprBack->getChildByTag(hintTag), 0.8f, 1, 0.8f);
}

void UICellDesig::removeHint() {
    sprBack->removeChildByTag(hintTag);
}

void UICellDesig::setImageProperty(const std::string& imagePath) {
    load_picture(sprBack, imagePath);
}

void UICellDesig::setCellStateProperty(int total, int finished) {
    const int most = static_cast<int>(std::size(nodeStates));
    if (total < 0 || total > most)
        return;

    // Without effects no group shows: the cell may have had another designation's marks.
    for (int count = 1; count <= most; ++count)
        nodeStates[count - 1]->setVisible(count == total);
    // Groups are indexed by their number of marks less one. With total 3 and finished 1, the third
    // group shows its first mark active and the other two inactive. A total of 0 loads nothing.
    for (int i = 0; i < total; ++i)
        load_picture_key(sprMarks[total - 1][i],
            i < finished ? "DESIG_SPECIAL_STATE_ACTIVE" : "DESIG_SPECIAL_STATE_UNACTIVE");
}

void UICellDesig::playClickedEffect(bool selected, bool immediate) {
    const float scale = selected ? 1.2f : 1;
    // Both earlier scalings are stopped first, even for an immediate change; one still running
    // would go on altering the scale after it is set here.
    nodeAll->stopActionByTag(selectTag);
    nodeAll->stopActionByTag(unselectTag);
    if (immediate)
        nodeAll->setScale(scale);
    else
        nodeAll->runAction(engine::scale_to(0.1f, scale))->setTag(selected ? selectTag : unselectTag);
}

void UICellDesig::setCellDark(bool dark) {
    nodeAll->setColor(dark ? colors::grey : colors::white);
}

} // namespace qelvo
