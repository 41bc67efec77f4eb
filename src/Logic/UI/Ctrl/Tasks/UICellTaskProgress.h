#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

class TextHeights;
struct TaskProgress;

/// One step of a task with its progress. It is as high as its description.
class UICellTaskProgress : public UICellBase {
public:
    UICellTaskProgress();

    const char* getName() const override { return "cell_task_progress"; }

    void setContent(const TaskProgress& step);
    void setOpacityDark(bool dark);
    void clear();

    /// For a table that sizes a row before there is one, and asks its prototype. Null is a row beyond the
    /// steps.
    engine::Size sizeFor(const TaskProgress* step, TextHeights& heights) const;
    float getCellWidth() const;
    float getDescFrontSize() const;
    engine::Size getDescDimensions() const;

private:
    UIStyleLabelTTF* lblTaskDesc = nullptr;
    engine::LabelTTF* lblTaskProgress = nullptr;
    engine::Node* nodeTaskLine = nullptr;
};

/// The same on the card of a mission.
class UICellTaskProgressInMission : public UICellTaskProgress {
public:
    const char* getName() const override { return "cell_task_progress_in_mission"; }
};

} // namespace qelvo
