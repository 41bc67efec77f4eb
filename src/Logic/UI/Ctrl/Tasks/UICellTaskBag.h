#pragma once

#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

/// A row of the task bag: a task's name, one of its steps, or where its reward waits. It is as high as its
/// text.
class UICellTaskBag : public UICellBase {
public:
    UICellTaskBag();

    const char* getName() const override { return "cell_task_bag"; }
    void onLoaded() override;

    /// With `addition` it shows what a fight has brought.
    void setContent(const TaskManager::TaskCellInfo& row, bool addition);

    float getTitleFontSize() const;
    /// The text's room in a row of its own, and beside a step's progress.
    engine::Size getTitleDimensions() const { return titleDimensions; }
    engine::Size getProcessDimensions() const { return progressDimensions; }
    float getCellWideth() const;

private:
    engine::Node* background = nullptr;
    UIStyleLabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblState = nullptr;
    engine::LabelTTF* lblAddition = nullptr;
    engine::Size titleDimensions, progressDimensions;
    float margin = 0; // left of the text
};

} // namespace qelvo
