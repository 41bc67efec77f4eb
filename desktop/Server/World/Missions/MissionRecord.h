#pragma once

#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "desktop/Server/World/Archive.h"
#include "desktop/Server/World/Missions/MissionRules.h"
#include "desktop/Server/World/Rewards.h"

#include <map>
#include <optional>

/// What the files of this folder share.
namespace qelvo::desktop {

class World;

/// A climb of the endless tower.
struct TowerRun {
    int floors = 0; // cleared
    // Blessings, by their "addition_type": those that the pets have, and those to choose the next one from.
    std::vector<int> blessings, offers;

    void keep(Archive& archive);
};

/// A player's way through the missions.
struct MissionRecord {
    static constexpr char key[] = "missions";

    struct Tickets {
        int count = 0, most = 5;
        void keep(Archive& archive) { archive("count", count)("most", most); }
    };

    /// What begins anew each day.
    struct Today {
        std::map<int, int> entries; // used, by mission
        int sweepsUsed = 0, sweepsBought = 0, purchases = 0;
        int paidNormalVp = 0, paidActivityVp = 0, paidActivityEntries = 0;

        void keep(Archive& archive) {
            archive("entries", entries)("sweeps_used", sweepsUsed)("sweeps_bought", sweepsBought);
            archive("purchases", purchases)("paid_normal_vp", paidNormalVp);
            archive("paid_activity_vp", paidActivityVp)("paid_activity_entries", paidActivityEntries);
        }
    };

    long long createdAt = 0;
    std::map<int, int> stars; // of every open mission
    std::map<int, Tickets> tickets;
    std::map<int, int> buffs; // fights left, by type
    int highestFloor = 0;
    std::optional<TowerRun> run;
    Today today;

    // Of the present session.
    int soulsDropped = 0;       // and not handed in yet
    int soulsSpent = 0;         // in the last fight, and not taken off yet
    std::string activitiesTold; // without their times
    ResponseActivityMissionList activityNews;

    void keep(Archive& archive) {
        archive("created_at", createdAt)("stars", stars)("tickets", tickets)("buffs", buffs);
        archive("highest_floor", highestFloor)("run", run)("today", today);
    }
};

// Missions.cpp
/// An activity mission's time has come.
bool has_opened(const Account& account, const MissionRule& mission);
TicketMissionNotification ticket_news(const Account& account, bool withMissions);

// Entry.cpp
void add_mission_entry(World& world);
/// What stands in the way of any fight or sweep there, leaving aside what it costs.
using MissionRet = ResponseMissionData::Ret;
MissionRet check_entry(const Account& account, const MissionRule& mission);
/// The player's team with the bonus of the title worn.
FightTeam offense_of(const Account& account, const MissionRule& mission);
/// Also notes the souls that the player may hand in afterwards, and those that were spent.
FightOutcome fight_mission(Account& account, const MissionRule& mission, FightSetup setup);

// Sweeps.cpp
void add_sweeps(World& world);

// Endless.cpp
void add_endless(World& world);

// Loot.cpp
/// A reward of nothing, which tells how the character stands.
ResponseMissionReward no_reward(const Account& account);
/// Grants it, and adds it to the base share of `told`.
void grant_base(Account& account, const Reward& reward, ResponseMissionReward& told);
/// What the mission gives for each win or sweep, with the shares of VIP status.
void grant_win(Account& account, const MissionRule& mission, ResponseMissionReward& told);
/// The shares of the buffs held, which that uses up, and what only a real fight may bring.
void grant_fight_extras(Account& account, const MissionRule& mission, ResponseMissionReward& told);
/// The awards of the stars that are new, and the missions that they open.
void grant_stars(Account& account, const MissionRule& mission, int stars, ResponseMissionReward& told);

} // namespace qelvo::desktop
