/*
 * Makes up a fight from nothing but a seed and the skill table. All choices come from one
 * generator in a fixed order, so adding, removing or moving a draw changes the fights that the
 * seeds stand for. The teams are plain setups, which compute_fight takes like those of real
 * players.
 */
#include "desktop/Server/World/Fights/Exhibition.h"

#include "Core/Skill/SkillModule.h"
#include "Foundation/Random.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Fights/Moves.h"

namespace qelvo::desktop {

namespace {

constexpr int lines = 10, stagesOfEvolution = 3; // a pet's type is its line × 100 + its stage
constexpr int lastSkillId = 999;

std::vector<int> character_skills() {
    std::vector<int> ids;
    for (int id = 1; id <= lastSkillId; ++id) {
        // Ids may have gaps, and skills without a look can't be cast.
        const ActiveSkillType* skill = client().skillModule.getActiveSkillType(id);
        if (skill && skill->represent && skill->represent->represent_id >= firstCharacterMove)
            ids.push_back(id);
    }
    return ids;
}

int any_type(RandomNumberGenerator& random) {
    const int line = random.between(1, lines);
    return line * 100 + random.between(1, stagesOfEvolution);
}

FightTeam player_team(RandomNumberGenerator& random, int level) {
    FightTeam team{.character = FightCharacter{random.between(1, 4), level}};
    const std::vector<int> skills = character_skills();
    for (int groove = 0; groove < 4 && !skills.empty(); ++groove) {
        // The same skill may be drawn for two grooves. At level 30 it has level 1 + 30 / 4 = 8.
        const int which = random.between(0, static_cast<int>(skills.size()) - 1);
        team.character->skills.push_back({skills[static_cast<size_t>(which)], 1 + level / 4});
    }
    for (int position = 0; position < 3; ++position)
        team.add(any_type(random), level);
    return team;
}

FightTeam wild_team(RandomNumberGenerator& random, int level) {
    FightTeam team;
    for (int slot = 0; slot < FIGHT_SLOTS; ++slot) {
        // Slot 1 is filled without a draw, so no wild team is empty.
        if (slot == 1 || random.event(55))
            team.pets.push_back({any_type(random), level, slot});
    }
    return team;
}

} // namespace

FightSetup exhibition(int seed) {
    RandomNumberGenerator random(seed * 7919LL); // neighbouring seeds would begin alike
    const int level = random.between(15, 45);

    FightSetup setup{
        .offense = {player_team(random, level)}, .souls = FightSouls{random.between(0, 60), 100}};
    if (random.event(40))
        setup.offense.push_back(player_team(random, level));

    const int stages = random.between(1, 3);
    if (stages == 1 && random.event(50))
        setup.stages.push_back(player_team(random, level));
    // A duel has filled its one stage already. More stages mean weaker enemies: at level 30, one
    // stage has level 20, each of three has 12.
    while (std::ssize(setup.stages) < stages)
        setup.stages.push_back(wild_team(random, level * 2 / (stages + 2)));
    return setup;
}

} // namespace qelvo::desktop
