/*
 * Puts a lock's mark and cover on a button, switches them between locked and open, and takes them
 * off again. No pointer to them is kept: each method finds the button through its window's name
 * and a path of tags, and the added nodes through the fixed tags below. addMarks has to come
 * first, as the other methods only change or remove what it added.
 */
#include "Logic/UI/Guide/FunctionInfo.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Cues.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

namespace {

constexpr int holderTag = 0, markTag = 999, sparkleTag = 998, coverTag = 9999;
constexpr int coverLead = 5; // in touch priority

// attachNode puts the mark below the button's child with `holderTag`, so it takes two steps to
// find and detachNode to remove.
engine::Sprite* mark_on(UIControlButton* button) {
    constexpr int path[] = {holderTag, markTag};
    return button ? dynamic_cast<engine::Sprite*>(recursiveChildByTags(button, path)) : nullptr;
}

void show_open(UIControlButton& button, engine::Sprite& mark) {
    fade_between(&mark, 255, 150, 0.8f);

    if (engine::Node* sparkles = add_sparkles(button, middle_of(button), 1.5f)) {
        button.setAnchorPoint({0.5f, 0.5f});
        sparkles->setZOrder(button.getZOrder());
        sparkles->setTag(sparkleTag);
    }
}

} // namespace

// Also null if the tags lead to a node that is no UIControlButton.
UIControlButton* FunctionInfo::findButton() const {
    return dynamic_cast<UIControlButton*>(
        recursiveChildByTags(existing_window<UIWndBase>(ui_name), child_tag));
}

void FunctionInfo::addMarks(std::function<void()> onClick) const {
    UIControlButton* button = findButton();
    if (!button)
        return;

    auto* mark = engine::create<engine::Sprite>();
    mark->setTag(markTag);
    mark->setZOrder(markTag);
    button->attachNode(mark, vertical_alignment, horizontal_alignment, offset);

    // Made with an empty title and no picture, the cover takes taps without being seen.
    auto* cover = engine::create<UIControlButton>();
    cover->setContentSize(button->getContentSize());
    cover->setAnchorPoint({0.5f, 0.5f});
    cover->setPosition(middle_of(*button));
    cover->addTarget(cover, engine::Control::touchUpInside,
        [onClick = std::move(onClick)](engine::Control*, unsigned) { onClick(); });
    cover->setTouchEnabled(true);
    button->addChild(cover, coverTag, coverTag);

    // Both calls look up the new nodes by tag, so they must follow attachNode and addChild.
    raiseCover();
    showState();
}

void FunctionInfo::showState() const {
    UIControlButton* button = findButton();
    engine::Sprite* mark = mark_on(button);
    if (!mark)
        return;

    // Sparkles of an earlier call go first, or repeated calls would pile them up.
    button->removeChildByTag(sparkleTag);
    const std::string& picture = locked ? lock_path : unlocked_path;
    // Without a picture the mark stays empty, and an open lock neither blinks nor sparkles.
    if (picture.empty())
        return clear_picture(mark);
    load_picture(mark, picture);
    if (!locked)
        show_open(*button, *mark);
}

void FunctionInfo::raiseCover() const {
    // Counted from the button's present priority: a button at 10 gets a cover at 5, which hears
    // the touch first.
    if (UIControlButton* button = findButton())
        if (auto* cover = dynamic_cast<UIControlButton*>(button->getChildByTag(coverTag)))
            cover->setTouchPriority(button->getTouchPriority() - coverLead);
}

void FunctionInfo::resetMarks() const {
    UIControlButton* button = findButton();
    if (!button)
        return;
    if (engine::Sprite* mark = mark_on(button))
        button->detachNode(mark);
    button->removeChildByTag(sparkleTag);
    button->removeChildByTag(coverTag);
}

} // namespace qelvo
