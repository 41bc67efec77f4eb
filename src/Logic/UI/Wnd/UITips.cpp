/*
 * Shows up to three texts in a box sized to fit them. showTips stacks the texts that are not empty
 * from the bottom up and then sizes the background and the layer. hideTips starts a timer that
 * hides the window after readingSeconds, while the end of a touch hides it at once. Both methods
 * first stop a running timer by its tag, so an old one cannot close new tips.
 */
#include "Logic/UI/Wnd/UITips.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float margin = 20;
constexpr float widest = 352; // of a line, before it wraps
constexpr float readingSeconds = 2;
constexpr int hidingTag = 2000;

/// False, and the label hidden, when there is nothing to show.
bool fill(UIStyleLabelTTF* label, const std::string& text) {
    if (!label)
        return false;
    label->setVisible(!text.empty());
    // Clears the wrapping left from the previous text, so that the width is first measured
    // unwrapped.
    label->setDimensions({});
    label->setString(text);
    if (label->getContentSize().width > widest) {
        label->setDimensions({widest, 0});
        label->forceUpdateTexture(); // so that the size is right at once
    }
    return !text.empty();
}

} // namespace

UITips::UITips() {
    bindOptional("lblTitle", lblTitle);
    bind("lblSummary", lblSummary);
    bind("lblDetail", lblDetail);
    bindOptional("layerMain", layerMain);
    bindOptional("spr9Bcg", spr9Bcg);
}

void UITips::showTips(const std::string& title, const std::string& summary, const std::string& detail) {
    stopActionByTag(hidingTag);

    float width = 0, top = margin;
    const std::pair<UIStyleLabelTTF*, const std::string&> lines[] = {
        {lblDetail, detail}, {lblSummary, summary}, {lblTitle, title}}; // from below
    for (const auto& [label, text] : lines) {
        if (!fill(label, text))
            continue;
        label->setPosition(margin, top);
        top += label->getContentSize().height;
        width = std::max(width, label->getContentSize().width);
    }

    // A detail of 100 by 30 and a summary of 200 by 20 stand at heights 20 and 50. top ends at 70,
    // and the box is 240 by 90.
    const engine::Size box{width + 2 * margin, top + margin};
    if (lblTitle)
        lblTitle->setPositionX(box.width / 2);
    if (spr9Bcg)
        spr9Bcg->setContentSize(box);
    if (layerMain) {
        layerMain->setContentSize(box);
        layerMain->setPosition(middle_of(*this));
    }
}

void UITips::hideTips() {
    stopActionByTag(hidingTag);
    after(readingSeconds, [this] { hide(); })->setTag(hidingTag);
}

void UITips::onTouchEnded(engine::Touch&) {
    hide();
}

} // namespace qelvo
