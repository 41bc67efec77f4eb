/*
 * Base for the task tests: it gives the client a known hero, loads the game's tables and lets a
 * test replace single ones. A test writes rows with taskTable, builds records with offer() or
 * accepted(), and passes them on with tell(), after which the manager can be questioned. The
 * managers belong to the client and are put back to a known state in the constructor.
 */
#pragma once

#include "BuildPaths.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Engine/Files/Files.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"
#include "Support/Files/TableText.h"
#include "Support/Pets.h"
#include "Support/Stage/WindowTest.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace qelvo {

/// A hero of level 9 without tasks. Tables that a test doesn't write are the game's.
class TaskTest : public WindowTest {
protected:
    TaskTest() {
        add_up_formulas();
        load_pets();
        // The test's own folder is searched first, so a table written there hides the game's table
        // of the same path.
        engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});
        player.getCharacter().setNpc(client().npcModule.createNpc(1, 1, 9, 0));
        player.getPets().cleanAllNpc();
        client().missionManager.init();
        manager.clearAllTasks();
        manager.setTaskPointMode(TaskManager::WindowMode::chapterTasks);
        manager.init();
    }

    /// Cells are parted by '|' here.
    void table(const std::string& path, std::string rows) {
        files.write(path, with_tabs(std::move(rows), '|'));
        // Places of files found earlier are remembered, so without this a new table could be
        // passed over for the game's one.
        engine::Files::instance().forgetFound();
    }
    void taskTable(const std::string& name, std::string rows) {
        table("common/settings/task/" + name + ".txt", std::move(rows));
        manager.getTaskModule().init();
    }

    // The empty step list is set on purpose: a record without any list is treated differently when
    // it is merged.
    static ResponseTask offer(int id) { return ResponseTask().set_task_id(id).set_task_steps({}); }
    static ResponseTask accepted(int id, const std::map<int, int>& progress = {}) {
        ResponseTask record = offer(id).set_accepted(true);
        for (const auto& [step, value] : progress)
            record.add_task_steps(ResponseTaskSteps().set_task_step_id(step).set_task_step_progress(value));
        return record;
    }
    void tell(const std::vector<ResponseTask>& records) { manager.setAllVisibleTasks(records, false); }
    // The task must be in the list, as the pointer is not checked.
    VisibleTask& task(int id) { return *manager.getVisibleTask(id); }

    static std::vector<int> ids(const TaskManager::Tasks& tasks) {
        std::vector<int> list;
        for (const auto& each : tasks)
            list.push_back(each->getId());
        return list;
    }

    TaskManager& manager = client().taskManager;
    Player& player = client().player;
    Subscriptions listeners;
};

} // namespace qelvo
