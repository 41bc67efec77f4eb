/*
 * Shows short texts on three nodes that are created once and used again and again. showToast takes
 * a node from getToast, starts it at its lower height and, if the previous toast is still close,
 * has pushNode lift the others. Each lifted toast then begins its waiting and fading anew, at a
 * quicker pace. The growing numbers give the toasts their age and their drawing order, and 0 marks
 * a free node.
 */
#include "Logic/UI/Tips/UIToast.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/TextFormat.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int hidingTag = 123;
constexpr float startHeight = 0.75f, endHeight = 0.95f; // as shares of the screen
constexpr float speed = 80;                             // points per second
constexpr float hurry = 0.5f;                           // more of it for each newer toast
constexpr float pushSeconds = 0.1f;
constexpr float secondsPerCharacter = 0.08f, shortestWait = 0.5f, longestWait = 2.5f;

engine::Point at_height(float share) {
    const engine::Size screen = engine::Director::instance().getWinSize();
    return {screen.width / 2, screen.height * share};
}

} // namespace

class UIToastNode : public engine::ColorNode {
public:
    bool init() override;

    bool isShowing() const { return number != 0; }
    engine::Size getSize() const { return back->getContentSize(); }

    void show(const std::string& text, int newNumber);
    /// Waits, drifts up and fades, the quicker the more newer toasts there are.
    void moveHide(int newer);
    void resetNode();

    int number = 0; // grows from toast to toast; 0 while none is shown

private:
    engine::LabelTTF* label = nullptr;
    engine::NineSlice* back = nullptr;
    engine::Sprite* icon = nullptr;
};

bool UIToastNode::init() {
    // Lets the fade, which runs on this node alone, reach the label, back and icon too.
    setCascadeOpacityEnabled(true);

    back = engine::create<engine::NineSlice>();
    load_picture(*back, image_path("TOAST_BACK"));
    back->setAnchorPoint({0.5f, 0.5f});
    label = engine::create<engine::LabelTTF>("", "Helvetica-Bold", 24.f);
    label->setColor(colors::yellow);
    icon = engine::create<engine::Sprite>();
    load_picture_key(icon, "TOAST_ICON");
    addChild(back);
    addChild(label);
    addChild(icon);

    resetNode();
    return true;
}

void UIToastNode::resetNode() {
    // Ends a pending push as well, which would otherwise call moveHide on a node that is already
    // free.
    stopAllActions();
    setVisible(false);
    setPosition(at_height(startHeight));
    setOpacity(255);
    number = 0;
}

void UIToastNode::show(const std::string& text, int newNumber) {
    resetNode();
    number = newNumber;
    setZOrder(newNumber);
    label->setString(text);
    const engine::Size size = label->getContentSize();
    back->setPreferredSize({size.width + 80, size.height + 24 * 0.6f});
    icon->setPosition(-back->getContentSize().width / 2, 0);
    setVisible(true);
    moveHide(0);
}

// Ten characters wait 0.8 s, three are raised to 0.5 s and forty cut to 2.5 s. One newer toast
// leaves the wait as it is but lifts the speed from 80 to 120; two halve the wait and give 160.
void UIToastNode::moveHide(int newer) {
    const float reading = secondsPerCharacter * static_cast<float>(utf8_length(label->getString()));
    const float wait =
        std::clamp(reading, shortestWait, longestWait) / static_cast<float>(std::max(newer, 1));
    const engine::Point end = at_height(endHeight);
    // Measured from where the toast is now, so one that was pushed up has less way left.
    const float seconds = (end - getPosition()).length() / (speed * (1 + hurry * static_cast<float>(newer)));

    stopActionByTag(hidingTag);
    auto* away = engine::parallel({engine::move_to(seconds, end), engine::fade_to(seconds, 0)});
    runAction(engine::sequence({engine::delay(wait), engine::ease_exponential_in(away),
                  engine::call([this] { resetNode(); })}))
        ->setTag(hidingTag);
}

UIToast::UIToast(engine::Node& root) {
    for (auto& toast : toasts) {
        toast = engine::create<UIToastNode>();
        root.addChild(toast.get());
    }
}

UIToast::~UIToast() = default;

// Free nodes have number 0 and so come before any shown one. Numbers 4, 0, 3 give the second node;
// 4, 5, 3 give the third, the oldest.
UIToastNode& UIToast::getToast() {
    return **std::min_element(std::begin(toasts), std::end(toasts),
        [](const auto& a, const auto& b) { return a->number < b->number; });
}

void UIToast::showToast(const std::string& text) {
    UIToastNode& newest = getToast();
    newest.show(text, ++lastNumber);

    for (const auto& toast : toasts) {
        const float gap = toast->getPosition().y - newest.getPosition().y;
        // Only the toast just before this one decides. With a height of 40 and a gap of 10, all
        // are pushed by 30, which puts it one height above the newest. isShowing matters for the
        // first toast, when lastNumber - 1 is 0 like the number of free nodes.
        if (toast->isShowing() && toast->number == lastNumber - 1 && gap <= newest.getSize().height)
            return pushNode(newest, newest.getSize().height - gap);
    }
}

void UIToast::pushNode(const UIToastNode& newest, float way) {
    for (const auto& toast : toasts) {
        if (toast == &newest || !toast->isShowing())
            continue;
        const int newer = newest.number - toast->number;
        // The push has no hidingTag, so moveHide can replace the earlier drift without stopping
        // the sequence that calls it.
        toast->runAction(engine::sequence({engine::move_by(pushSeconds, {0, way}),
            engine::call([toast = toast.get(), newer] { toast->moveHide(newer); })}));
    }
}

void UIToast::reset() {
    lastNumber = 0;
    for (const auto& toast : toasts)
        toast->resetNode();
}

} // namespace qelvo
