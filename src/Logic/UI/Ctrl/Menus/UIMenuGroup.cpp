/*
 * Folds buttons into the origin of their parent and back out to remembered places. savePosition
 * records the places, foldMenu and unfoldMenu set the state, and move turns it into one tagged
 * action per button. Places and children match by index, so savePosition must run again after the
 * buttons change.
 */
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"

#include "Engine/Actions/Actions.h"
#include "Foundation/Calls.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int moveTag = 0x3E70;
constexpr float step = 0.05f; // seconds from one button to the next

} // namespace

void UIMenuGroup::onLoaded() {
    setTouchShield(false);
    savePosition();
}

// The buttons must stand at their unfolded places here; a call while they are folded would record
// the origin for them.
void UIMenuGroup::savePosition() {
    folded = true;
    places.clear();
    for (const engine::Node* button : getChildren())
        places.push_back(button->getPosition());
    for (size_t i = 0; i < places.size(); ++i)
        arrive(i);
}

void UIMenuGroup::foldMenu() {
    folded = true;
    move();
}

void UIMenuGroup::unfoldMenu() {
    folded = false;
    move();
}

void UIMenuGroup::move() {
    const size_t count = std::min(places.size(), getChildren().size());
    for (size_t i = 0; i < count; ++i) {
        engine::Node* button = getChildren()[i];
        // Delay and travel add up to step * count, so folding buttons arrive together: of 4,
        // button 1 waits 0.05 s and travels 0.15 s. Unfolding has no delay, and the last button
        // arrives first.
        const float before = step * static_cast<float>(i), way = step * static_cast<float>(count - i);
        // A reversal halfway must drop the old move, or two actions would pull at the button.
        button->stopActionByTag(moveTag);
        engine::NodeAction* action =
            folded
                ? engine::sequence({engine::delay(before), engine::move_to(way, {}), engine::hide(),
                      engine::call([this] { call_copy(onFoldFinished); })})
                : engine::sequence({engine::show(), engine::ease_back_out(engine::move_to(way, places[i]))});
        button->runAction(action)->setTag(moveTag);
    }
}

void UIMenuGroup::arrive(size_t index) {
    engine::Node* button = getChildren()[index];
    button->stopActionByTag(moveTag);
    button->setPosition(folded ? engine::Point{} : places[index]);
    button->setVisible(!folded);
}

/// A window that closes drops its actions, and would come back with buttons that are stuck halfway.
void UIMenuGroup::cleanup() {
    // This comes before the base cleanup, while the tagged actions can still be found.
    for (size_t i = 0; i < std::min(places.size(), getChildren().size()); ++i)
        if (getChildren()[i]->getActionByTag(moveTag))
            arrive(i);
    UIWndBase::cleanup();
}

// Counts any action on a button, not just the moves started here.
bool UIMenuGroup::isRunningAction() const {
    return std::any_of(getChildren().begin(), getChildren().end(),
        [](const engine::Node* button) { return button->numberOfRunningActions() > 0; });
}

} // namespace qelvo
