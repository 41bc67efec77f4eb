#pragma once

#include "Engine/Base/Geometry.h"

#include <string>
#include <vector>

/// The rows of the task tables. Members are named after their columns; -1 is "none" throughout.
namespace qelvo {

struct TaskInfo {
    int id = -1;
    std::vector<int> relyon_task_id, accept_reward_id; // the server's business
    int accomplish_reward_id = -1;
    int display_time_id = -1;
    int accept_time_id = -1;
    std::vector<int> accept_condition_id;
    std::vector<int> accomplish_condition_id; // the steps, in order
    int accept_chapter_id = -1;
    int accomplish_chapter_id = -1;
    std::string name;
    std::string accept_condition_desc; // shown while it can't be accepted
    std::string desc;
    int min_level_to_hide = -1; // from this level on the offer has no mark on the map
    int book_id = -1;
    int page_id = -1;
    int difficulty_id = -1;
};

struct TaskType {
    int id = -1;
    std::string icon_path_key;
    bool hint_style = false; // offers get the daily mark
};

/// One step of a task. A VisibleTask has its own copies, and only those have progress.
struct TaskProgress {
    /// The types that the client knows something about. The server counts many more.
    enum Type : int {
        handInCoins = 4,
        handInDiamonds = 5,
        threshold = 8,
        handInPets = 9, // `param` is a PetLimits
        counted = 10,
        visitChapter = 11, // `param` is the task chapter
        seekPerson = 13,   // `param` is a SeekPerson
        otherThreshold = 14,
        matched = 15,
        choice = 17,
        gained = 18,
        visitMission = 19, // `param` is the mission
        changeAvatar = 21,
    };

    int id = -1;
    int type = 0;
    int param = -1;
    std::string desc, desc_short;
    int progress = 0;
    int dest_progress = 0;
    int record = 0;   // the progress that the story has already reacted to
    int addition = 0; // gained by the latest news
    bool shown = true;
    std::vector<int> exclusive_mission_ids; // missions that belong to this step alone
    std::vector<int> task_mission_ids;      // missions in which it can be advanced
    std::vector<int> change_fight_team_ids; // a ChangeFight for each exclusive mission
    std::vector<int> relative_chapter_ids;  // where the task is listed meanwhile; empty for everywhere

    bool isDone() const { return progress >= dest_progress; }
    /// "(2/5)", or the word for done.
    std::string getState() const;
};

struct TicketReward {
    int type_id = -1;
    int count = -1;
    int limited = -1; // 0 gives tickets, 1 raises their limit
};

struct TaskReward {
    int id = -1;
    int coin = -1, diamond = -1, exp = -1, sp = -1, vp = -1;
    int reward_id = -1; // a pet drawn by chance
    int unlock_mission_id = -1, unlock_plot_id = -1;
    int mission_buff_id = -1;
    std::vector<int> certain_pet; // empty, or type, count and a third number
    std::vector<TicketReward> tickets;
};

/// The task point of the mission chapter with the same id.
struct TaskChapter {
    int chapter_id = -1;
    engine::Point position{-1, -1}; // on the detail map
    int npc = -1;
    std::string smallImage, bigImage; // files
    std::string name;
    engine::Point offset;
    engine::Size rectSize;
};

struct AcceptCondition {
    enum Type : int {
        level,
        never,
        fightPoint,
        power,
        coins,
        diamonds,
        boughtDiamonds,
        vipDays,
        pets,
        reputation
    };

    int id = -1;
    int type = -1;
    std::vector<int> params;
};

/// Which pets a task asks for, and how many.
struct PetLimits {
    int id = -1;
    int npc_type_id = -1, camp = -1, profession = -1, star_level = -1, evolve_level = -1;
    int level = -1; // at least
    int num = -1;
    std::string kind;
    std::vector<int> pet_type;
};

/// The time of day at which a task can be accepted.
struct TimeLimits {
    int id = -1;
    int begin_hour = -1, begin_min = -1, end_hour = -1, end_min = -1;
};

/// Enemies and map that a step puts in place of a mission's own.
struct ChangeFight {
    int id = -1;
    std::vector<int> enemy_teams_id;
    int map_id = -1;
};

struct SeekPerson {
    int id = -1;
    std::vector<int> mission_ids;
};

struct MissionBuffReward {
    int buff_id = -1;
    int buff_type = -1;
    int percentage = -1;
    int count = -1;
};

/// A series of tasks.
struct TaskBook {
    int id = -1;
    int type = -1; // a TaskType
    std::string name;
};

struct TaskDifficulty {
    static constexpr int elite = 2;

    int id = -1;
    std::string image_path_light, image_path_dark, icon_path_key;
};

struct Ticket {
    int type_id = -1;
    std::string name, name_limit, image_path, image_path_small;
};

} // namespace qelvo
