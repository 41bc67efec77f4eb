#include "Logic/UI/Ctrl/Tasks/UITaskBag.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelProtocol.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {
constexpr float foldSeconds = 0.2f;
}

UITaskBag::UITaskBag() {
    bindOptional("lblNoTask", lblNoTask);
}

void UITaskBag::changeState() {
    TaskManager& tasks = client().taskManager;
    tasks.setTaskBagOpen(!tasks.isTaskBagOpen());
    stopAllActions();
    if (tasks.isTaskBagOpen()) {
        setVisible(true);
        runAction(engine::scale_to(foldSeconds, 1));
    } else {
        runAction(engine::sequence({engine::scale_to(foldSeconds, 0), engine::hide()}));
    }
}

void UITaskBag::refreshUI() {
    const bool open = client().taskManager.isTaskBagOpen();
    setVisible(open);
    setScale(open ? 1 : 0);
    if (lblNoTask)
        lblNoTask->setString(client().dictionary.forKey("TASK_NOT_ACCEPT_ALL"));
}

} // namespace qelvo
