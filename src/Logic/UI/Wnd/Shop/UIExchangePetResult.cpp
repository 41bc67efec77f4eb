/*
 * Shows a handful of icons in a frame sized to fit them. The icons are loaded once, hidden, and
 * used again: addIcon fills the next free one, and clearAllIcon hides them and starts from the
 * first. Neither moves anything; refreshIconLayout does that, from onShow or when called after a
 * change.
 */
#include "Logic/UI/Wnd/Shop/UIExchangePetResult.h"

#include "Foundation/Log.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int mostIcons = 10;
constexpr engine::Size cell{100, 102};
constexpr float sideMargin = 40, narrowestFrame = 330;
// The room below the icons, and the frame's height and the title's place without any.
constexpr float contentY = 130, emptyHeight = 200, emptyTitleY = 170;

} // namespace

UIExchangePetResult::UIExchangePetResult() {
    bind("layerFrame", layerFrame);
    bind("layerContent", layerContent);
    bind("lblTitle", lblTitle);
    bind("sprTitle", sprTitle);
    bind("sprBg", sprBg);
    bind("btnOk", btnOk);
    on("onClickedBtnOk", [this] { hide(); });
}

void UIExchangePetResult::onLoaded() {
    for (int i = 0; i < mostIcons; ++i) {
        auto* icon = load_control<UIIcon>("icon");
        // After a failed load the window works with the icons it has; addIcon goes by the size of
        // `icons`, not by `mostIcons`.
        if (!check(icon, LogPlace("UIExchangePetResult")))
            return;

        icon->setVisible(false);
        layerContent->addChild(icon);
        icons.push_back(icon);
    }
}

// Once the icons are used up, further pictures are dropped and the count stays the same.
int UIExchangePetResult::addIcon(const char* picture, int stars) {
    if (shown < std::ssize(icons)) {
        UIIcon& icon = *icons[static_cast<size_t>(shown++)];
        icon.showIcon(picture);
        icon.setStarCount(stars);
        icon.setVisible(true);
    }
    return shown;
}

void UIExchangePetResult::clearAllIcon() {
    for (UIIcon* icon : icons)
        icon->setVisible(false);
    shown = 0;
}

void UIExchangePetResult::refreshIconLayout() {
    if (shown < 1)
        return;

    // Up to two icons share one row, more are split over two, with the columns rounded up. Five
    // give (5 + 1) / 2 = 3 columns, a content of 300 x 204 and a frame of 380 x 404. One icon
    // needs just 180 in width, so the frame stays at 330.
    const int rows = shown > 2 ? 2 : 1;
    const int columns = (shown + rows - 1) / rows;
    const engine::Size content{
        static_cast<float>(columns) * cell.width, static_cast<float>(rows) * cell.height};
    const engine::Size frame{
        std::max(content.width + 2 * sideMargin, narrowestFrame), content.height + emptyHeight};

    layerContent->setContentSize(content);
    layerContent->setPosition((frame.width - content.width) / 2, contentY);
    layerFrame->setContentSize(frame);
    sprBg->setContentSize(frame);
    const engine::Size room = layerFrame->getParent()->getContentSize();
    layerFrame->setPosition(room.width / 2, room.height / 2);

    for (engine::Node* title : {sprTitle, lblTitle})
        title->setPosition(frame.width / 2, content.height + emptyTitleY);
    btnOk->setPositionX(frame.width / 2);

    // Heights count from the bottom, so the first row gets the larger y. With five icons, number 0
    // stands at (0, 102) and number 3 at (0, 0).
    for (int i = 0; i < shown; ++i)
        icons[static_cast<size_t>(i)]->setPosition(static_cast<float>(i % columns) * cell.width,
            static_cast<float>(rows - 1 - i / columns) * cell.height);
}

} // namespace qelvo
