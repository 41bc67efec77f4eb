/*
 * Fills a list cell with one sideways scrolling view for each foster tree, and puts the pet's name
 * above them. `sizeFor` tells the list beforehand how much room the cell needs, and `setContent`
 * later builds it with the same gaps, so the two have to change together.
 */
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetFosterFigure.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Controls/ScrollView.h"
#include "Engine/Director/Director.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Manual/UIPetFosterTree.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Layers/UIAutoLayout.h"

namespace qelvo {

namespace {

constexpr int treesTag = 1023;
constexpr float viewWidth = 730, treeGap = 35, titleHeight = 50;

/// Lets the list that it stands in have the touch too: the two scroll in different directions.
class SidewaysView : public engine::ScrollView {
public:
    void registerWithTouchDispatcher() override {
        engine::Director::instance().touches().add(this, getTouchPriority(), false);
    }
};

engine::ScrollView* view_of(UIPetFosterTree& tree, int touchPriority) {
    const engine::Size size = tree.getContentSize();
    auto* layout = engine::create<UIAutoLayout>();
    layout->setLayoutDirection(LAYOUT_ROW);
    layout->addChild(&tree);
    set_ui_touch_priority(&tree, touchPriority - 1);

    auto* view = engine::create<SidewaysView>(engine::Size{viewWidth, size.height});
    view->setTouchPriority(touchPriority);
    view->setDirection(engine::ScrollView::Direction::horizontal);
    view->setContainer(layout);
    // Only a tree at least as wide as the view can be scrolled. The offset centres either kind: a
    // width of 430 leaves 150 free on the left, and a width of 930 starts at -100, with its middle
    // in view.
    view->setTouchEnabled(size.width >= viewWidth);
    view->setContentOffset({(viewWidth - size.width) / 2, 0});

    layout->setContentSize(size);
    // A tree's position is the middle of its lower edge, so half the width brings its left edge to
    // 0.
    tree.setPosition(size.width / 2, 0);
    return view;
}

} // namespace

UICellPetFosterFigure::UICellPetFosterFigure() {
    bind("lblPetName", lblPetName);
    bind("nodeTitle", nodeTitle);
}

engine::Size UICellPetFosterFigure::sizeFor(const std::vector<FosterTree>& trees) {
    float height = titleHeight;
    // Trees of 400 and 300 in height take 50 + 435 + 335 = 820.
    for (const FosterTree& tree : trees)
        height += UIPetFosterTree::measure(tree).height + treeGap;
    return {viewWidth, height};
}

void UICellPetFosterFigure::setContent(
    const std::vector<FosterTree>& trees, engine::Size size, int touchPriority) {
    // Takes away the trees of an earlier filling, so that a cell can be used again.
    removeChildByTag(treesTag);
    auto* container = engine::create<engine::Node>();
    container->setContentSize(size);

    // Heights count from the bottom, so the first tree is the lowest. After the last one `y` is
    // where the title goes: 770 in a cell of 820, which leaves the title its 50.
    float y = 0;
    for (const FosterTree& tree : trees) {
        UIPetFosterTree* control = UIPetFosterTree::create(&tree);
        if (!control)
            continue;
        engine::ScrollView* view = view_of(*control, touchPriority);
        view->setPosition(0, y);
        container->addChild(view);
        y += control->getContentSize().height + treeGap;
    }
    addChild(container, getZOrder(), treesTag);

    // The first tree's root names the whole cell.
    if (!trees.empty() && trees[0].root)
        lblPetName->setString(client().npcModule.getNpcTypeById(trees[0].root->typeId).name);
    nodeTitle->setPositionY(y);
}

} // namespace qelvo
