/*
 * Builds a horizontal scroll view in place of a marker node and fills it with reward controls.
 * init must run first, since the other methods use the view it creates. setContent replaces the
 * whole container, so center and fits are to be called after it.
 */
#include "Logic/UI/Ctrl/Carnival/AwardStrip.h"

#include "Engine/Controls/ScrollView.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Tasks/UITaskReward.h"
#include "Logic/UI/Layers/UIAutoLayout.h"

namespace qelvo {

namespace {

/// A pet's name is longer than an amount: all are as wide as their words, with the same gap between them.
void fit_to_text(UITaskReward& reward, bool last) {
    // A gap after the last one would count as width and push the centred row to the left.
    const float gap = last ? 0 : 32;
    reward.setContentSize({reward.lblValue->boundingBox().maxX() + gap, reward.getContentSize().height});
}

} // namespace

void AwardStrip::init(const engine::Node& marker, engine::Node& parent) {
    view = engine::create<engine::ScrollView>(marker.getContentSize());
    view->setDirection(engine::ScrollView::Direction::horizontal);
    view->ignoreAnchorPointForPosition(false);
    view->setAnchorPoint({0.5f, 0.5f});
    view->setPosition(marker.getPosition());
    parent.addChild(view);
}

void AwardStrip::setContent(const std::vector<AwardUIInfo>& awards) {
    auto* row = engine::create<UIAutoLayout>();
    row->setLayoutDirection(LAYOUT_ROW);
    row->setOriginSize(view->getContentSize());

    for (const AwardUIInfo& award : awards) {
        if (auto* reward = load_control<UITaskReward>("cell_reputation_reward")) {
            reward->setContent(award.iconPath, award.amountText);
            fit_to_text(*reward, &award == &awards.back());
            row->addChild(reward);
        }
    }

    view->setContainer(row);
    setScrolling(false);
}

void AwardStrip::center() {
    // The minimum offset is the room minus the row's width: 300 - 200 = 100 leaves 50 on either
    // side, while 300 - 400 = -100 cuts 50 off both ends.
    view->setContentOffset({view->minContainerOffset().x / 2, 0});
}

bool AwardStrip::fits() const {
    return view->minContainerOffset().x > 0;
}

void AwardStrip::setScrolling(bool on) {
    view->setTouchEnabled(on);
}

} // namespace qelvo
