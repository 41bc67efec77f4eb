/*
 * Holds an arrow and words beside a target node, as a child of the target's window.
 * `setTargetNode` moves the hint there, `follow` places it, and `chooseDirection` then picks the
 * side by where that place lies on the screen, so this order matters. Later `update` only calls
 * `follow`, as the target may move, scroll or hide; the direction stays as first chosen. The block
 * layer is told each time which node remains open to touches.
 */
#include "Logic/UI/Guide/UIGuideHint.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Layers/BlockLayer.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

constexpr float targetInset = 60; // from the side of the hint that points
constexpr float guideXBesideLeftTarget = 80, guideXBesideRightTarget = 20, textXBesideRightTarget = 74;
constexpr float bobSeconds = 0.6f;
constexpr engine::Point bobWay{-10, 0};

/// From a list's position to the place that points at a row.
engine::Point way_to_row(const UITableView& table, int index) {
    const engine::Point anchor =
        table.isIgnoreAnchorPointForPosition() ? engine::Point{} : table.getAnchorPointInPoints();
    const engine::Point offset = table.getContentOffset();
    const engine::Size view = table.getContentSize(), cell = table.getCellSize();
    const auto row = static_cast<float>(index);

    if (table.getDirection() == UITableView::Direction::horizontal)
        return {offset.x + anchor.x + cell.width * row, view.height / 2 - anchor.y};
    // Rows count from the top while y grows upwards. In content 400 high with cells of 100, the
    // middle of row 0 lies 350 above the content's lower edge, that of row 1 at 250.
    const float contentHeight = table.getContainer()->getContentSize().height;
    return {
        0.4375f * view.width - anchor.x, offset.y + anchor.y + contentHeight - cell.height * (row + 0.5f)};
}

} // namespace

UIGuideHint::UIGuideHint() {
    bind("sprArrow", sprArrow);
    bind("lblContent", lblContent);
    bind("layerGuide", layerGuide);
}

void UIGuideHint::onLoaded() {
    setTouchShield(false); // it overlaps its target
    block = engine::create<BlockNodeLayer>();
    addChild(block);
}

void UIGuideHint::setContent(const std::string& words) {
    lblContent->setString(words);
}

void UIGuideHint::setLift(float points) {
    // Measured from half the height of `layerGuide`: at a height of 100, a lift of 20 gives 70.
    lblContent->setPositionY(layerGuide->getContentSize().height / 2 + points);
}

void UIGuideHint::setTargetNode(UIWndBase* window, engine::Node* node) {
    // Without both, the hint stays with its earlier target.
    if (!window || !node)
        return;

    target = node;
    removeFromParent();
    setWndParent(nullptr);
    window->addChild(this);
    block->setIsMessageBox(window->getWndName() == "msg_box");
    follow();
    chooseDirection();
}

// A list may have no cell for the row at the moment. The block then gets null from `follow` and
// lets all touches pass.
engine::Node* UIGuideHint::getPointedNode() const {
    const auto* table = dynamic_cast<UITableView*>(target.get());
    return table ? table->cellAtIndex(static_cast<unsigned>(cellIndex)) : target.get();
}

void UIGuideHint::guideHide() {
    // Leaving the parent may drop the last reference to the hint, and its members are still needed
    // below.
    const engine::KeepAlive self(this);
    removeFromParent();
    target = nullptr;
    block->setBlockNode(nullptr);
    // Called on the base class by name, because the hint's own `hide` does nothing.
    UIWndBase::hide();
}

void UIGuideHint::onEnter() {
    UIWndBase::onEnter();
    scheduleUpdate();
    bob(layerGuide, bobWay, bobSeconds);
}

void UIGuideHint::onExit() {
    unscheduleUpdate();
    UIWndBase::onExit();
}

void UIGuideHint::update(float) {
    follow();
}

void UIGuideHint::follow() {
    if (!target || !target->getParent() || !getParent())
        return;

    // The two nodes may hang under different parents, so the place goes through world space: out
    // by the target's parent, back by the hint's.
    engine::Point place =
        getParent()->convertToNodeSpace(target->getParent()->convertToWorldSpace(target->getPosition()));
    if (const auto* table = dynamic_cast<UITableView*>(target.get()))
        place += way_to_row(*table, cellIndex);
    block->setBlockNode(getPointedNode()); // each time: a reload hands the row to another cell
    setPosition(place);
    setVisible(target->isVisible() && target->hasVisibleParents());
}

void UIGuideHint::chooseDirection() {
    const float screenWidth = engine::Director::instance().getWinSize().width;
    const bool onRight = getParent()->convertToWorldSpace(getPosition()).x > screenWidth / 2;
    const float width = getContentSize().width;

    const engine::Size room = sprArrow->getParent()->getContentSize();
    const float halfArrow = sprArrow->getContentSize().width / 2;
    sprArrow->setFlipX(onRight);
    sprArrow->setPosition(onRight ? halfArrow : room.width - halfArrow, room.height / 2);

    ignoreAnchorPointForPosition(false);
    // The anchor lies on the target, and the rest of the hint reaches towards the middle of the
    // screen. At a width of 300 it is 0.8 for a target on the right, with 240 points to its left,
    // and 0.2 for one on the left.
    setAnchorPoint({(onRight ? width - targetInset : targetInset) / width, 0.5f});
    layerGuide->setPositionX(onRight ? guideXBesideRightTarget : guideXBesideLeftTarget);
    if (onRight)
        lblContent->setPositionX(textXBesideRightTarget);
}

} // namespace qelvo
