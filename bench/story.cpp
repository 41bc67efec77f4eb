// An ordinary player's way through the story, from the first beach to Crystal Hall, with the game's own
// requests: who plays each mission until it is won, feeds the team whatever there is to eat, and after a
// defeat wins an easier mission once more for its food. The pets should be at the advised levels, without a
// wall of defeats before them or a stroll behind them.

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Core/Protocols/Messages/Team/CharacterSkills.h"
#include "Core/Protocols/Messages/Team/Team.h"
#include "Foundation/Values.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Support/Balance.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/Tasks/TaskBook.h"
#include "desktop/Server/World/Team/Team.h"

#include <cstdio>
#include <stdexcept>

using namespace qelvo;
using namespace qelvo::desktop;

namespace {

// Plays the story by sending requests to the game's server and prints a line of figures for every
// mission won. The tasks are sorted by book and page; each is accepted, worked through step by
// step and committed, and after them come the common missions of later chapters by advised level.
// Actions go out as requests, while their effects are read straight from the account, which all
// the methods share. The team is chosen, fed and evolved around the fights, so each result shapes
// the next attempt. Too many failures, or a task that can't be committed, end the run with an
// exception.
constexpr int firstAttack = 100;
constexpr int food = 1, forSale = 2; // as npc.txt counts the sorts of pets
constexpr int storyBooks[] = {1, 4}, storyChapters = 3;
// Indexed by the last two digits of a pet's type less one: 501 gets a blank, 502 one stroke and
// 503 two.
constexpr const char* signs[] = {" ", "'", "\""};
constexpr int patience = 100; // fights for one mission

/// The families that everybody gets, by their first forms: which to have, best first.
constexpr int families[] = {501, 401, 301, 201, 101};

class OrdinaryPlayer {
public:
    explicit OrdinaryPlayer(Game& game) : game(game), account(game.account()) {}
    void doTask(const TaskInfo& task);
    /// Plays until the mission is won, and prints how that went.
    void pass(const MissionRule& mission);

private:
    void climb(int floors);
    bool fight(const MissionRule& mission);
    void grow();
    void chooseTeam();
    void feed();
    std::vector<long long> petsOfSort(int sort) const;
    void sell();
    void evolve(Npc& pet);
    void learn();
    void pushStep(const TaskInfo& task, const TaskProgress& step);
    std::string levels() const;

    Game& game;
    Account& account;
    // The common mission won last, or null before the first. It points at the rule that was passed
    // in, which therefore has to outlive the player.
    const MissionRule* easier = nullptr;
    // A running total for the whole journey; it isn't reset between missions.
    int vitality = 0;
};

// Integer division drops the form: 503 / 100 * 100 + 1 is 501, the family's first form.
int family_of(const Npc& pet) {
    return pet.getType().type_id / 100 * 100 + 1;
}

bool OrdinaryPlayer::fight(const MissionRule& mission) {
    account.vp = std::max(account.vp, mission.vitality); // it comes back with time
    // Added before the reply is known, so an entry that is refused counts as well.
    vitality += mission.vitality;
    const auto reply = ask_server<ResponseEnterMission>(
        game, "/mission/request_enter_mission", RequestEnterMission().set_mission_id(mission.id));
    if (reply.get_mission().get_ret() != 0)
        std::printf("  mission %d: refused with %d\n", mission.id, reply.get_mission().get_ret());
    // One star is enough for a win. Anything else is a defeat to the caller.
    return reply.get_reward().get_star() > 0;
}

// Takes the pet with the highest level from each family, in the order of the families, until the
// team is full. Of two with equal levels, the one met first stays. A family without a pet takes up
// no place.
void OrdinaryPlayer::chooseTeam() {
    std::vector<long long> team;
    for (const int family : families) {
        const Npc* best = nullptr;
        for (const auto& [id, pet] : account.pets)
            if (family_of(*pet) == family && (!best || pet->getLevel() > best->getLevel()))
                best = pet.get();
        if (best && team.size() < Account::teamSize)
            team.push_back(best->id);
    }
    // Free places become 0, so the list has its full length before it is compared with the
    // account's, and an unchanged team costs no request.
    team.resize(Account::teamSize);
    if (team != account.team)
        ask_server<ResponseResetTeam>(game, "/team/reset_team", RequestResetTeam().set_follow_pets(team));
}

// Returns a list of its own, so that callers can send requests that use up pets without walking
// through account.pets at the same time.
std::vector<long long> OrdinaryPlayer::petsOfSort(int sort) const {
    std::vector<long long> ids;
    for (const auto& [id, pet] : account.pets)
        if (pet->getType().pet_type == sort)
            ids.push_back(id);
    return ids;
}

void OrdinaryPlayer::sell() {
    const std::vector<long long> ids = petsOfSort(forSale);
    if (!ids.empty())
        ask_server<ResponseSellPets>(game, "/npc/sell", RequestSellPets().set_sell_ids(ids));
}

/// Each piece goes to the weakest of the team, unless it is too large or too dear.
void OrdinaryPlayer::feed() {
    // The weakest is looked up again for each piece, since the piece before may have raised a
    // level. With levels 5 and 7, the first pet is fed until it is no longer the lowest.
    for (const long long id : petsOfSort(food)) {
        std::shared_ptr<Npc> hungry;
        for (const auto& pet : account.teamPets())
            if (pet && (!hungry || pet->getLevel() < hungry->getLevel()))
                hungry = pet;
        ask_server<ResponseNpcUpgrade>(
            game, "/npc/upgrade", RequestNpcUpgrade().set_npc_id(hungry->id).set_feed_ids({id}));
    }
}

// Does nothing for a pet without a next form or below the level that its evolution needs.
void OrdinaryPlayer::evolve(Npc& pet) {
    if (pet.getType().evolve_next < 1 || pet.getLevel() < pet.getEvolveLevel().npc_min_level)
        return;
    // Gathers feed_number pets of the required type at most and passes over busy ones. With too
    // few the request is sent all the same, and its reply isn't looked at.
    std::vector<long long> same;
    for (const auto& [id, other] : account.pets)
        if (other->getType().type_id == pet.getType().evolve_feed && !account.isBusy(id) &&
            std::ssize(same) < pet.getEvolveLevel().feed_number)
            same.push_back(id);
    ask_server<ResponseNpcEvolve>(
        game, "/npc/evolve", RequestNpcEvolve().set_npc_id(pet.id).set_feed_ids(same));
}

// Raises a single skill level by level until the server refuses: from level 3 it asks for 4, and
// with nothing in the grooves for 1. The loop ends after 30 requests in any case; the next call
// goes on from there.
void OrdinaryPlayer::learn() {
    for (int level = 0; level < 30; ++level) {
        const auto known = skills_in_grooves(account);
        const int next = known.empty() ? 1 : known.front().level + 1;
        const auto reply = ask_server<ResponseLearnAndPutOnSkill>(game, "/npc/learn_and_put_on_skills",
            RequestLearnAndPutOnSkill()
                .add_skills(SkillJsonObject().set_skill_id(firstAttack).set_level(next))
                .set_skills_in_groove({firstAttack, 0, 0, 0}));
        if (reply.get_ret() != 0)
            return;
    }
}

void OrdinaryPlayer::pushStep(const TaskInfo& task, const TaskProgress& step) {
    // A step has one place, its parameter, unless it seeks a person: then the table is asked for
    // the places, and each gets its own push.
    std::vector<int> places{step.param};
    if (step.type == TaskProgress::seekPerson)
        task_tables().getSeekPersonMission(step.param, places);

    // Filled only for a step that hands in pets, and then with just the first free one that has
    // one star and is of sort 0.
    std::vector<long long> pets;
    if (step.type == TaskProgress::handInPets)
        for (const auto& [id, pet] : account.pets)
            if (pets.empty() && pet->getType().star_level == 1 && pet->getType().pet_type == 0 &&
                !account.isBusy(id))
                pets.push_back(id);

    for (const int place : places)
        ask_server<ResponseTaskStepPush>(game, "/task/step_push",
            RequestTaskStepPush()
                .set_task_id(task.id)
                .set_accomplish_condition_id(step.id)
                .set_mission_id(place)
                .set_choice(1)
                .set_pet_ids(pets));
}

void OrdinaryPlayer::doTask(const TaskInfo& task) {
    std::printf("%s\n", task.name.c_str());
    ask_server<ResponseTaskAccept>(game, "/task/accept", RequestTaskAccept().set_task_id(task.id));
    // Wins and floors have to be earned in fights, and only the first mission listed for a step is
    // played. Other steps are simply reported as done.
    for (const TaskProgress& step : steps_of(task.id)) {
        if (counted_by(step.id) == "wins")
            pass(mission_rules().at(step.task_mission_ids.front()));
        else if (counted_by(step.id) == "floors")
            climb(step.dest_progress);
        else
            pushStep(task, step);
    }
    const auto reply =
        ask_server<ResponseTaskCommit>(game, "/task/commit", RequestTaskCommit().set_task_id(task.id));
    // The replies to the pushes aren't read, so a step that didn't count shows up here.
    if (reply.get_ret() != ResponseTaskCommit::done)
        throw std::runtime_error("the story stops at " + task.name);
}

// The order matters: food goes to the team just chosen, and evolving comes after feeding because
// it depends on the level reached.
void OrdinaryPlayer::grow() {
    chooseTeam();
    sell();
    feed();
    for (const auto& pet : account.teamPets())
        if (pet)
            evolve(*pet);
    learn();
}

/// With a sign for each time that a pet has evolved.
std::string OrdinaryPlayer::levels() const {
    std::string text;
    for (const auto& pet : account.teamPets())
        text +=
            pet ? text_format(" %3d%s", pet->getLevel(), signs[pet->getType().type_id % 100 - 1]) : "   - ";
    return text;
}

void OrdinaryPlayer::pass(const MissionRule& mission) {
    grow();
    const std::string before = levels();
    // Fights include those for the easier mission, defeats only those in this one. A defeat, an
    // easier win and then a win make 3 fights and 1 defeat.
    int fights = 1, defeats = 0;
    for (; !fight(mission); ++fights) {
        if (++defeats > patience)
            throw std::runtime_error(text_format("mission %d is a wall", mission.id));
        // Three tries at most, ending with the first win. Before any common mission has been won
        // there is nothing to repeat, and the team only grows from what it has.
        for (int tries = 0; easier && tries < 3; ++tries) {
            ++fights;
            if (fight(*easier))
                break;
        }
        grow();
    }
    grow();
    // Set only after the win, so that a mission is never its own easier one on the first pass.
    if (mission.type == MissionType::common)
        easier = &mission;

    const TabRow row = client().missionManager.getMissionTabFiles().mission.getRow(mission.id);
    std::printf("%5d %-18s %7d %12s %12s %9d %7d %8d %9d %7d %6d\n", mission.id, row.getString("name", ""),
        advised_level(mission), before.c_str(), levels().c_str(), account.character->getLevel(), defeats,
        fights, vitality, account.coin, skill_points_spent(account));
    // An exception that ends the program might otherwise take the buffered lines with it.
    std::fflush(stdout);
}

/// One day's climbs after the other.
void OrdinaryPlayer::climb(int floors) {
    const MissionRule& tower = *endless_rule();
    MissionRecord& record = account.record<MissionRecord>();
    int climbs = 0;
    // Floors add up over several climbs: if 10 are needed and the first climb ends after 6, the
    // next has to win 4.
    for (int won = 0; won < floors;) {
        grow();
        // No run means that a new climb begins. Only then is the day's record cleared and the
        // vitality paid; further floors of the same climb cost none here.
        if (!record.run) {
            if (++climbs > patience)
                throw std::runtime_error("the tower is a wall");
            record.today = {};
            account.vp = std::max(account.vp, tower.vitality);
            vitality += tower.vitality;
        }
        const int before = record.run ? record.run->floors : 0;
        ask_server<ResponseEnterEndlessMission>(game, "/mission/request_enter_endless_mission",
            RequestEnterEndlessMission().set_enemy_type(3)); // with the first blessing on offer
        // A run that goes from 3 floors to 4 adds 1. If the run is gone after the request, nothing
        // is added, but the floors won before still count.
        won += record.run ? record.run->floors - before : 0;
    }
    std::printf("      %d floors in %d climbs, %s\n", floors, climbs, levels().c_str());
}

} // namespace

int main(int count, char** arguments) {
    Game game("play ways/newcomer");
    // The same number gives the dice the same start, so different numbers try the story with
    // different luck.
    if (count > 1)
        dice() = RandomNumberGenerator(std::atoi(arguments[1]));
    std::puts(
        "mission              advised   pets before        after character defeats   fights  vitality   "
        "coins skills");
    OrdinaryPlayer player(game);
    // The pair sorts by book first and then by page, so all of book 1 comes before book 4.
    std::map<std::pair<int, int>, const TaskInfo*> story; // in its order
    for (const auto& [id, task] : task_tables().getAllTaskInfo())
        if (contains(storyBooks, task.book_id))
            story[{task.book_id, task.page_id}] = &task;
    for (const auto& [page, task] : story)
        player.doTask(*task);

    std::puts("What is left");
    // A multimap, because several missions may have the same advised level and none of them should
    // be dropped.
    std::multimap<int, const MissionRule*> others;
    for (const auto& [id, mission] : mission_rules())
        if (mission.type == MissionType::common && mission.chapterId > storyChapters)
            others.emplace(advised_level(mission), &mission);
    for (const auto& [level, mission] : others)
        player.pass(*mission);
}
