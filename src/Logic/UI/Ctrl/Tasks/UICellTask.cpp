/*
 * Draws one line of the task list either as a book or as a page, each with a layer of its own.
 * setBookMode picks the layer, and setContent then fills what is visible and applies the
 * selection, so the mode has to be set first. A cell can be filled again with another task, which
 * is why pictures, motion and positions are set anew each time. A click on the button hands the id
 * of the latest task to the handler.
 */
#include "Logic/UI/Ctrl/Tasks/UICellTask.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

// In degrees; a closed book's arrow stands at 0.
constexpr float arrowSeconds = 0.15f, openArrow = -90;
constexpr engine::Point closedSeries{205, 42}, openSeries{235, 42};

void set_fitted(engine::LabelTTF& label, const std::string& words, float room) {
    label.setString(words);
    shrink_to_fit(label, {room, anyLength});
}

} // namespace

UICellTask::UICellTask() {
    bind("layerBook", layerBook);
    bind("sprType", sprType);
    bind("lblSeries", lblSeries);
    bind("sprStateBook", sprStateBook);
    bind("sprArrow", sprArrow);
    bind("layerDarkBook", layerDarkBook);
    bind("layerPage", layerPage);
    bind("sprFade", sprFade);
    bind("sprBcgPageDark", sprBcgPageDark);
    bind("sprBcgPageLight", sprBcgPageLight);
    bind("sprStatePage", sprStatePage);
    bind("sprDifficulty", sprDifficulty);
    bind("lblTitle", lblTitle);
    bind("btnAction", btnAction);
    // taskId is read at the click, not when the handler is bound, so a refilled cell reports its
    // current task.
    on("onClickBtnAction", [this] { call_copy(onClick, taskId); });
}

void UICellTask::onLoaded() {
    // Taken once from the layout. Measured later, a label's size could be that of a text already
    // set or shrunk, and the room would be wrong for the next one.
    seriesWidth = lblSeries->getContentSize().width;
    titleWidth = lblTitle->getContentSize().width;
}

void UICellTask::setBookMode(bool on) {
    bookMode = on;
    layerBook->setVisible(on);
    layerPage->setVisible(!on);
}

void UICellTask::setButtonTouchPriority(int priority) {
    btnAction->setTouchPriority(priority);
}

void UICellTask::setButtonVisible(bool visible) {
    btnAction->setVisible(visible);
}

void UICellTask::setContent(const std::shared_ptr<VisibleTask>& task, bool selected) {
    // Without a task the cell keeps its former content and id.
    if (!task)
        return;
    taskId = task->getId();
    if (layerBook->isVisible())
        setBookContent(*task);
    if (layerPage->isVisible())
        setPageContent(*task);
    // Filling a cell is no user action, so the arrow jumps to its place without turning.
    setSelected(selected, false);
}

void UICellTask::setBookContent(const VisibleTask& task) {
    show_picture_key(sprType, task.getType().icon_path_key);
    show_picture_key(sprStateBook, task.getStatePathId());
    set_fitted(*lblSeries, task.getBook().name, seriesWidth);
}

void UICellTask::setPageContent(const VisibleTask& task) {
    const TaskDifficulty& difficulty =
        client().taskManager.getTaskModule().getTaskDifficulty(task.getInfo().difficulty_id);
    load_picture(sprBcgPageDark, difficulty.image_path_dark);
    load_picture(sprBcgPageLight, difficulty.image_path_light);
    show_picture_key(sprStatePage, task.getStatePathId());
    show_picture_key(sprDifficulty, difficulty.icon_path_key);
    set_fitted(*lblTitle, task.getName(), titleWidth);
    moveStateSprite(task);
}

void UICellTask::moveStateSprite(const VisibleTask& task) {
    using namespace engine;
    constexpr Point drawnBack{-10, 0};
    // Undoes what the former task's state left behind; the states under default rely on this to
    // stand still at full size.
    sprStatePage->stopAllActions();
    sprStatePage->setPosition(0, 0);
    sprStatePage->setScale(1);

    switch (task.getDisplayState()) {
    case TaskState::acceptable:
    case TaskState::completed:
    case TaskState::choice:
    case TaskState::handIn:
        // Grows to 1.2 and back within a second, then rests for one, so the cycle takes 2 seconds.
        run_endless(sprStatePage, sequence({scale_to(0.5f, 1.2f), scale_to(0.5f, 1), delay(1)}));
        break;
    case TaskState::gotoPerformed:
    case TaskState::gotoCompleted:
        // The start matches the end of the cycle: from 10 left of its place the sprite moves to
        // the origin, springs back to -10 and rests, so the loop has no jump.
        sprStatePage->setScale(0.8f);
        sprStatePage->setPosition(drawnBack);
        run_endless(
            sprStatePage, sequence({move_to(1, {}), ease_elastic_out(move_to(1, drawnBack)), delay(1)}));
        break;
    default:
        break;
    }
}

void UICellTask::setSelected(bool selected, bool animated) {
    if (bookMode) {
        const float angle = selected ? openArrow : 0;
        sprArrow->stopAllActions();
        // An animated turn starts from the opposite state's angle. Opening gives -90 - (-90) = 0
        // and turns to -90; closing gives -90 - 0 = -90 and turns to 0.
        sprArrow->setRotation(animated ? openArrow - angle : angle);
        if (animated)
            sprArrow->runAction(engine::rotate_to(arrowSeconds, angle));
        layerDarkBook->setVisible(selected);
        // An open book hides its own state and moves its name 30 to the right.
        sprStateBook->setVisible(!selected);
        lblSeries->setPosition(selected ? openSeries : closedSeries);
        return;
    }

    show_blinking(sprFade, selected, 0.6f, 1);
    sprBcgPageDark->setVisible(!selected);
    sprBcgPageLight->setVisible(selected);
}

} // namespace qelvo
