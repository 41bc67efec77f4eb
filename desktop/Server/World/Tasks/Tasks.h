#pragma once

#include <vector>

/// What other features may ask of the tasks. The game is told by itself.
namespace qelvo::desktop {

struct Account;

/// Gives the player a task, already accepted. False for an unknown one, and for one that the player has.
bool open_task(Account& account, int taskId);
/// Has accepted or finished any.
bool has_begun_tasks(const Account& account);
bool is_task_under_way(const Account& account, int taskId);
/// The player finishes this task once more: all that follow on it are open again.
void turn_back_story(Account& account, int taskId);
/// The teams that an open step puts in place of a mission's own; mostly none.
std::vector<int> task_enemies(const Account& account, int missionId);

} // namespace qelvo::desktop
