/*
 * Enters the task classes in the caller's loader library, together with the plot dialog and the
 * two guide classes, each under its own name. The list is sorted by name, so the guide classes
 * stand among the task ones.
 */
#include "Engine/Layout/LoaderLibrary.h"
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Tasks/UICellTask.h"
#include "Logic/UI/Ctrl/Tasks/UICellTaskBag.h"
#include "Logic/UI/Ctrl/Tasks/UICellTaskProgress.h"
#include "Logic/UI/Ctrl/Tasks/UITaskBag.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"
#include "Logic/UI/Ctrl/Tasks/UITaskProgress.h"
#include "Logic/UI/Ctrl/Tasks/UITaskReward.h"
#include "Logic/UI/Guide/UIGuideHint.h"
#include "Logic/UI/Guide/UIUnlock.h"
#include "Logic/UI/Wnd/Tasks/UIPlotDialog.h"
#include "Logic/UI/Wnd/Tasks/UITasks.h"

namespace qelvo {

void add_tasks_classes(engine::LoaderLibrary& library) {
    library.add<UICellTask>("UICellTask");
    library.add<UICellTaskBag>("UICellTaskBag");
    library.add<UICellTaskProgress>("UICellTaskProgress");
    // A type of its own beside UICellTaskProgress, with its own string. Like UITaskBubble below,
    // it has no include of its name and relies on another header.
    library.add<UICellTaskProgressInMission>("UICellTaskProgressInMission");
    library.add<UIGuideHint>("UIGuideHint");
    library.add<UIPlotDialog>("UIPlotDialog");
    library.add<UITaskBag>("UITaskBag");
    library.add<UITaskBubble>("UITaskBubble");
    library.add<UITaskHintIcon>("UITaskHintIcon");
    library.add<UITaskProgress>("UITaskProgress");
    library.add<UITaskReward>("UITaskReward");
    library.add<UITasks>("UITasks");
    library.add<UIUnlock>("UIUnlock");
}

} // namespace qelvo
