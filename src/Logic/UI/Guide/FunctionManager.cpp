/*
 * Keeps the functions that are still locked, or open but not yet tapped, grouped by id as read
 * from a table. A window that is created gets the marks of its entries, and a tap on a cover comes
 * back to onClick. A level change opens functions visibly, while login drops those in reach
 * without a word. A released function is gone from `locks` and counts as open.
 */
#include "Logic/UI/Guide/FunctionManager.h"

#include "Core/Npc/Npc.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Guide/FunctionInfo.h"
#include "Logic/UI/Guide/UIUnlock.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

void FunctionManager::init() {
    load();

    // A second init would otherwise leave every listener registered twice.
    subscriptions.clear();
    subscriptions.listen(client().uiSystem.wndCreatedEvent, [this](engine::Node* window) {
        // The cover's handler shares ownership of the entry, which thus outlives its removal from
        // `locks`.
        for (const Entry& entry : entriesOf(window))
            entry->addMarks([this, entry] { onClick(entry); });
    });
    subscriptions.listen(client().uiSystem.wndZOrderEvent, [this](engine::Node* window) {
        for (const Entry& entry : entriesOf(window))
            entry->raiseCover();
    });
    subscriptions.listen(client().player.onLoginLoaded, [this] { onLogin(); });
}

void FunctionManager::load() {
    // Emptied before the file is opened, so after a failed load no function counts as locked.
    locks.clear();
    TabFile table;
    if (!table.open("common/settings/function/function.txt")) {
        LOG_LINE(ERROR, LogPlace("FunctionManager"), "load function file failed");
        return;
    }

    static const auto fields = RowFields<FunctionInfo>()
                                   .col("function_id", &FunctionInfo::function_id)
                                   .col("content", &FunctionInfo::content)
                                   .col("success_desc", &FunctionInfo::success_desc)
                                   .col("node_type", &FunctionInfo::node_type)
                                   .col("ui_name", &FunctionInfo::ui_name)
                                   .col("child_tag", &FunctionInfo::child_tag)
                                   .col("level", &FunctionInfo::level)
                                   .col("lock_path", &FunctionInfo::lock_path)
                                   .col("unlocked_path", &FunctionInfo::unlocked_path)
                                   .col("without_animate", &FunctionInfo::silent)
                                   .col("vertical_alignment", &FunctionInfo::vertical_alignment)
                                   .col("horizontal_alignment", &FunctionInfo::horizontal_alignment)
                                   .col("offset", &FunctionInfo::offset);
    read_rows(table, fields, [this](FunctionInfo& entry) {
        // Rows with the same id form one function, which can lock several buttons and opens as a
        // whole.
        locks[entry.function_id].push_back(std::make_shared<FunctionInfo>(entry));
    });
}

// Leaves out silent entries that are already open, so a window created later gets no marks for
// them.
std::vector<FunctionManager::Entry> FunctionManager::entriesOf(engine::Node* window) const {
    std::vector<Entry> found;
    if (const auto* wnd = dynamic_cast<UIWndBase*>(window))
        for (const auto& [id, entries] : locks)
            for (const Entry& entry : entries)
                if (entry->ui_name == wnd->getWndName() && (entry->locked || !entry->silent))
                    found.push_back(entry);
    return found;
}

// One locked entry is enough. An id that is not in the table, or was released, is not locked.
bool FunctionManager::isFunctionLocked(int functionId) const {
    const auto* found = find_in(locks, functionId);
    return found &&
           std::any_of(found->begin(), found->end(), [](const Entry& entry) { return entry->locked; });
}

// Unlocking

std::vector<int> FunctionManager::functionsInReach() const {
    // The ids are copied because the callers go on to release functions, which changes `locks`.
    // The level in a function's first row decides for all its rows; without a hero nothing is in
    // reach.
    std::vector<int> ids;
    if (const auto& hero = client().player.getCharacter().npc)
        for (const auto& [id, entries] : locks)
            if (entries.front()->level <= hero->getLevel())
                ids.push_back(id);
    return ids;
}

void FunctionManager::onLogin() {
    for (const int id : functionsInReach())
        release(id);

    // Drops the listener on the hero of an earlier login before the present one gets its own.
    heroSubscriptions.clear();
    if (const auto& hero = client().player.getCharacter().npc)
        heroSubscriptions.listen(hero->levelChangeEvent, [this](Npc&, int, int) {
            // Functions that are open but not yet tapped come up again here, which only shows
            // their open state anew.
            for (const int id : functionsInReach())
                unlockFunction(id, false);
        });
}

void FunctionManager::unlockFunction(int functionId, bool silent) {
    const auto* found = find_in(locks, functionId);
    if (!found)
        return;
    // The first row decides whether the whole function goes at once, without a mark to tap.
    if (silent || found->front()->silent)
        return release(functionId);

    // The function stays in `locks` until onClick releases it. Silent rows lose their marks now;
    // the others show the open lock until then.
    for (const Entry& entry : *found) {
        entry->locked = false;
        if (entry->silent)
            entry->resetMarks();
        else
            entry->showState();
    }
}

void FunctionManager::resumeActions() {
    const std::string& scene = client().sceneManager.getRunningSceneName();
    if (scene != "basecamp" && scene != "world")
        return;

    // Starts the blinking and sparkles of open, untapped functions afresh.
    for (const auto& [id, entries] : locks)
        for (const Entry& entry : entries)
            if (!entry->locked)
                entry->showState();
}

// The entry comes by value, as release takes it out of `locks` and removes the cover whose handler
// holds it.
void FunctionManager::onClick(Entry entry) {
    if (entry->locked)
        return toast_text(entry->content);

    if (auto* window = client().uiSystem.getWnd<UIUnlock>("unlock")) {
        window->setDesc(entry->success_desc);
        window->show();
    }
    // Happens even without the window. The covers go from all the function's buttons, so the next
    // tap reaches the button itself.
    release(entry->function_id);
}

void FunctionManager::release(int functionId) {
    // Taken out of the map first; the extracted node keeps the entries alive while their marks are
    // removed. An unknown id does nothing.
    if (const auto function = locks.extract(functionId))
        for (const Entry& entry : function.mapped())
            entry->resetMarks();
}

} // namespace qelvo
