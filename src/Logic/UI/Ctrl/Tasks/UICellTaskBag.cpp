/*
 * Lays out one row of the task bag around its text. onLoaded keeps the layout's measures, because
 * setContent later overwrites the sizes they come from. setContent picks colour, text room and
 * alignment by the row's kind, and only then measures the text to size the row and place the
 * labels. The getters let a table work out a row's height from an unfilled cell.
 */
#include "Logic/UI/Ctrl/Tasks/UICellTaskBag.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/TextFormat.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Tasks/TaskColors.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

using Row = TaskManager::TaskCellInfo;

// Indexed with row.kind, so the order has to follow that enum and a new kind needs a colour here.
constexpr engine::Color3 titleColors[] = {{16, 203, 255}, {224, 255, 252}, colors::green}; // by kind
constexpr float gapAboveTask = 2;

void set_pulsing(engine::ColorNode& label, bool pulsing) {
    label.stopAllActions();
    // A pulse that is stopped halfway would leave the label dim in a cell that is filled again.
    label.setOpacity(255);
    if (pulsing)
        fade_between(&label, 90, 255, 1);
}

} // namespace

UICellTaskBag::UICellTaskBag() {
    bind("background", background);
    bind("lblTitle", lblTitle);
    bind("lblState", lblState);
    bind("lblAddition", lblAddition);
}

void UICellTaskBag::onLoaded() {
    titleDimensions = background->getContentSize();
    progressDimensions = lblTitle->getDimensions();
    margin = lblTitle->getPosition().x;
}

float UICellTaskBag::getTitleFontSize() const {
    return lblTitle->getFontSize();
}

float UICellTaskBag::getCellWideth() const {
    return background->getContentSize().width * background->getScaleX();
}

void UICellTaskBag::setContent(const Row& row, bool addition) {
    using Alignment = UIStyleStringHorizonAlignment;
    lblTitle->setFontColor(titleColors[row.kind]);
    lblTitle->setDimensions(row.kind == Row::step ? progressDimensions : titleDimensions);
    lblTitle->setHorizonAlignment(row.kind == Row::name ? Alignment::Center : Alignment::Left);
    lblTitle->setString(row.text);
    lblTitle->forceUpdateTexture(); // the same text may have other dimensions now
    // With a fight's gains on show, the row about a waiting reward pulses to stand out.
    set_pulsing(*lblTitle, addition && row.kind == Row::reward);

    lblState->setString(row.stateText);
    lblState->setColor(progress_color(row.done));
    lblState->setVisible(row.kind == Row::step);

    lblAddition->setString(text_format("+%d", row.addition));
    // A gain of 0 shows no "+0".
    lblAddition->setVisible(addition && row.addition != 0);
    set_pulsing(*lblAddition, lblAddition->isVisible());

    // Read only after text, dimensions and texture are up to date; an earlier size would belong to
    // the former row.
    const auto [width, height] = lblTitle->getStringSize();
    // A child row is as high as its text, any other 2 less: a text of 30 gives a row of 28.
    const engine::Size size{titleDimensions.width, row.child ? height : height - gapAboveTask};
    background->setContentSize(size);
    setContentSize(size);
    // The label is only as wide as its text, so its alignment alone centres nothing.
    lblTitle->setPosition(margin + (row.kind == Row::name ? (size.width - width) / 2 : 0), height);
    lblState->setPositionY(height / 2);
    lblAddition->setPositionY(height / 2);
}

} // namespace qelvo
