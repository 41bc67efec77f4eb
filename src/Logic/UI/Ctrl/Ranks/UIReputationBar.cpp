/*
 * Fills a progress bar and sets one box on it for each entry of the given data. Boxes are found
 * again by their tag, which is their index, so a refresh reuses them, makes those still needed and
 * removes the surplus.
 */
#include "Logic/UI/Ctrl/Ranks/UIReputationBar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Bars/UIProgress.h"
#include "Logic/UI/Ctrl/Ranks/UIReputationBox.h"
#include "Logic/UI/Tips/Tips.h"

namespace qelvo {

UIReputationBar::UIReputationBar() {
    bind("lblReputation", lblReputation);
    bind("prgReputation", prgReputation);
    bind("layerBoxes", layerBoxes);
    on("onReputationBarClicked", [] { show_tips("", "", text("REPUTATION_BAR_HINT")); });
}

void UIReputationBar::setContent(const ReputationBarInfo& bar) {
    lblReputation->setString(std::to_string(bar.total));
    int total = bar.total, length = bar.length;
    prgReputation->setProgress(total, length);

    const engine::Size size = prgReputation->getContentSize();
    const int count = static_cast<int>(bar.boxes.size());
    for (int i = 0; i < count; ++i) {
        if (UIReputationBox* box = boxAt(i)) {
            box->setContent(bar.boxes[i]);
            // Placed by its share of the bar's length: a box at 50 of 200 on a bar 400 points wide
            // stands at x = 100, halfway up.
            box->setPosition(ratio(bar.boxes[i].box->boxExp, bar.length) * size.width, size.height / 2);
        }
    }

    // Goes through a copy of the list, since removeFromParent changes the real one. With three
    // boxes wanted, tags 3 and up go.
    for (engine::Node* child : std::vector(layerBoxes->getChildren()))
        if (child->getTag() >= count)
            child->removeFromParent();
}

UIReputationBox* UIReputationBar::boxAt(int index) {
    if (auto* box = dynamic_cast<UIReputationBox*>(layerBoxes->getChildByTag(index)))
        return box;

    // May come out null when the control can't be loaded; setContent then passes over that index.
    auto* box = load_control<UIReputationBox>("reputation_box");
    if (box) {
        set_ui_touch_priority(box, getTouchPriority());
        layerBoxes->addChild(box, 0, index);
    }
    return box;
}

} // namespace qelvo
