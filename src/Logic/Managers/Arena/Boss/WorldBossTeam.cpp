// The team with which the player faces the world boss.
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Saturated.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

int WorldBossManager::setFightTeam(FightTeam& member) {
    // Checked before the size, so a pet already in a full team reports its place without a toast.
    // Positions 0, 1 and 2 come back as -1, -2 and -3, apart from both free positions and
    // teamIsFull.
    if (const FightTeam* same = find_by(fightTeam, member.petId, &FightTeam::petId))
        return ~same->pos;
    if (std::ssize(fightTeam) >= teamSize) {
        toast("WORLD_BOSS_TEAM_FULL");
        return teamIsFull;
    }

    // Takes the lowest gap: with 0 and 2 occupied it gives 1. Fewer than three members are here,
    // so one is always found.
    int free = 0;
    while (std::ranges::count(fightTeam, free, &FightTeam::pos) > 0)
        ++free;
    member.pos = free;
    fightTeam.push_back(member);
    return free;
}

// The others keep their positions, and the gap stays until setFightTeam fills it.
void WorldBossManager::delFightTeamByPos(int pos) {
    std::erase_if(fightTeam, [pos](const FightTeam& member) { return member.pos == pos; });
}

void WorldBossManager::fightTeamSwap(int posA, int posB) {
    for (FightTeam& member : fightTeam) {
        if (member.pos == posA)
            member.pos = posB;
        else if (member.pos == posB)
            member.pos = posA;
    }
    std::ranges::sort(fightTeam, {}, &FightTeam::pos);
}

void WorldBossManager::getFightTeamByPos(FightTeam& member, int pos) const {
    if (const FightTeam* found = find_by(fightTeam, pos, &FightTeam::pos))
        member = *found;
}

int WorldBossManager::getRentnumber() const {
    long long rent = 0;
    for (const FightTeam& member : fightTeam)
        rent += member.spend;
    return saturated(rent);
}

int WorldBossManager::getFightPoint() const {
    int pets = 0;
    for (const FightTeam& member : fightTeam)
        pets += display_pet(member.typeId, member.level)->getFightPoint();

    // The title's points depend on the size and strength of the team, so the pets are summed
    // first.
    const int title =
        client().designationManager.getEquipedDesigFightPoint(static_cast<int>(fightTeam.size()), pets);
    return client().player.getCharacter().getFightPoint() + pets + title;
}

} // namespace qelvo
