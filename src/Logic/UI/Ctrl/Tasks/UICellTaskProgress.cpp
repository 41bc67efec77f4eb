/*
 * Shows a step's description with its progress beside it, and works out row heights for a table.
 * setContent sizes the line from the text it has just set. sizeFor changes no label: it measures a
 * description with this cell's font size and dimensions, so one unfilled cell can answer for many
 * rows.
 */
#include "Logic/UI/Ctrl/Tasks/UICellTaskProgress.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Task/TaskRecords.h"
#include "Logic/UI/Ctrl/Tasks/TaskColors.h"
#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

#include <cmath>

namespace qelvo {

UICellTaskProgress::UICellTaskProgress() {
    bind("lblTaskDesc", lblTaskDesc);
    bind("lblTaskProgress", lblTaskProgress);
    bind("nodeTaskLine", nodeTaskLine);
}

void UICellTaskProgress::setContent(const TaskProgress& step) {
    lblTaskDesc->setString(step.desc);
    lblTaskProgress->setString(step.getState());
    lblTaskProgress->setColor(progress_color(step.isDone()));

    // The order matters: the size is that of the new description, whose label then sits at the
    // full height while the progress sits at half of it.
    const engine::Size size = lblTaskDesc->getStringSize();
    nodeTaskLine->setContentSize(size);
    lblTaskDesc->setPositionY(size.height);
    lblTaskProgress->setPositionY(size.height / 2);
}

void UICellTaskProgress::setOpacityDark(bool dark) {
    const uint8_t opacity = dark ? 100 : 255;
    lblTaskDesc->setOpacity(opacity);
    lblTaskProgress->setOpacity(opacity);
}

void UICellTaskProgress::clear() {
    lblTaskDesc->setString("");
    lblTaskProgress->setString("");
}

engine::Size UICellTaskProgress::sizeFor(const TaskProgress* step, TextHeights& heights) const {
    constexpr float heightOfNoStep = 20, gap = 5;
    if (!step)
        return {getCellWidth(), heightOfNoStep};
    // The gap is added before the fraction is cut: a text of 33.6 gives 38.6 and so a row of 38.
    return {
        getCellWidth(), std::trunc(heights.of(step->desc, getDescFrontSize(), getDescDimensions()) + gap)};
}

float UICellTaskProgress::getCellWidth() const {
    // setContent gives this node the size of the text, so the layout's width comes only from a
    // cell that hasn't been filled.
    return nodeTaskLine->getContentSize().width;
}

float UICellTaskProgress::getDescFrontSize() const {
    return lblTaskDesc->getFontSize();
}

engine::Size UICellTaskProgress::getDescDimensions() const {
    return lblTaskDesc->getDimensions();
}

} // namespace qelvo
