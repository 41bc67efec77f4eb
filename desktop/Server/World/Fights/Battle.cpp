/*
 * Plays a fight from beginning to end and writes it down as a script of commands. run() records
 * the starting teams, then plays the stages in order until one isn't won, and sumUp() turns what
 * is left into the result. A stage plays rounds, and a round hands its fighters, fastest first, to
 * takeTurn(). The offense stays in `sides` from stage to stage with its wounds and buffs, while
 * each stage puts a new line-up in place of the defense. Commands must be written in the order in
 * which things happen.
 */
#include "desktop/Server/World/Fights/Battle.h"

#include "desktop/Server/World/World.h"

#include <climits>

namespace qelvo::desktop {

namespace {

// Counted afresh in each stage, so a fight of three stages may last 45 rounds.
constexpr int mostRounds = 15;

} // namespace

FightOutcome compute_fight(const FightSetup& setup, long long seed) {
    return Battle(setup, seed).run();
}

FightOutcome compute_fight(const FightSetup& setup) {
    return compute_fight(setup, dice().between(0, INT_MAX - 1));
}

ResponseActionBody action(FightActionCode code, const std::vector<int>& numbers) {
    ResponseActionBody body;
    body.set_a(code);
    // Without numbers the field stays unset, as for fa_ActivateBuff.
    if (!numbers.empty())
        body.set_p(numbers);
    return body;
}

// The setup is held by reference, so it must outlive the battle.
Battle::Battle(const FightSetup& setup, long long seed) : setup(setup), random(seed) {}

FightOutcome Battle::run() {
    ResponseFightBody& script = outcome.script;
    // Records all teams at their starting strength, also reserves that may not get to fight.
    // record() makes line-ups of its own, so nothing here touches the fighters in `sides`.
    for (const FightTeam& team : setup.offense)
        script.add_offense_team(record(SIDE_OFFENSE, team));
    for (const FightTeam& team : setup.stages)
        script.add_defense_team(record(SIDE_DEFENSE, team));
    if (setup.souls) {
        soulsHeld = setup.souls->current;
        script.set_soul_info(
            ResponseSoulInfoBody().set_valid(1).set_current(soulsHeld).set_max(setup.souls->max));
    }

    // With no offense at all the side stays empty, and the first stage ends as allFallen.
    if (!setup.offense.empty())
        sideOf(SIDE_OFFENSE) = lineUp(SIDE_OFFENSE, setup.offense[nextOffense++]);
    // Has to start as won for the loop to begin; a setup without stages therefore counts as won.
    StageEnd end = StageEnd::won;
    for (size_t stage = 0; stage < setup.stages.size() && end == StageEnd::won; ++stage)
        end = playStage(setup.stages[stage]);

    sumUp(end);
    return outcome;
}

void Battle::sumUp(StageEnd end) {
    long long hp = 0, maxHP = 0;
    // Fallen pets count with their full maxHP: 50 of 200 and 0 of 100 make 5000 / 300, so 16
    // percent. Helpers are gone by now, as playStage dismisses them.
    for (const Ref& pet : sideOf(SIDE_OFFENSE).pets) {
        if (pet) {
            hp += pet->hp;
            maxHP += pet->maxHP;
        }
    }
    outcome.hpLeftPercent = maxHP > 0 ? static_cast<int>(hp * 100 / maxHP) : 0;
    outcome.won = end == StageEnd::won;

    outcome.script.set_cmds(commands)
        .set_stage_valid(outcome.stagesPlayed)
        .set_stage_total(static_cast<int>(setup.stages.size()))
        .set_fight_result(outcome.won ? ResponseFightBody::won : ResponseFightBody::lost);
    if (!outcome.won)
        outcome.script.set_fight_fail_reason(end == StageEnd::allFallen ? allFallen : outOfRounds);
}

Battle::Side Battle::lineUp(int side, const FightTeam& team) {
    Side line;
    if (team.character)
        line.character = std::make_shared<Fighter>(Fighter::ofCharacter(side, *team.character));
    for (const FightPet& pet : team.pets) {
        // A pet outside the slots is left out, and of two in one slot the later stays.
        if (pet.slot < 0 || pet.slot >= FIGHT_SLOTS)
            continue;
        const auto fighter = std::make_shared<Fighter>(Fighter::ofPet(side, pet, team.bonus));
        fighter->joinContract(team.character ? team.character->skillPointsSpent : 0);
        line.pets[static_cast<size_t>(pet.slot)] = fighter;
    }
    return line;
}

ResponseTeamBody Battle::record(int side, const FightTeam& team) {
    const Side line = lineUp(side, team);
    ResponseTeamBody body;
    if (line.character) {
        body.set_character(line.character->record());
        if (team.character->designationId > 0)
            body.set_put_on_desig(ResponseFightPutOnDesigInfo().set_id(team.character->designationId));
    }
    for (const Ref& pet : line.pets) {
        if (pet)
            body.add_follow_npcs(pet->record());
    }
    return body;
}

// Goes by slot, lowest first; chooseTargets relies on that to find the front row.
Battle::Fighters Battle::living(int side) {
    Fighters pets;
    for (const Ref& pet : sideOf(side).pets) {
        if (pet && pet->isAlive())
            pets.push_back(pet);
    }
    return pets;
}

bool Battle::holdsField(int side) {
    return std::ranges::any_of(living(side), [](const Ref& pet) { return !pet->summonedForTurns; });
}

bool Battle::isInFight(const Fighter& fighter) {
    const Side& side = sideOf(fighter.side);
    const Ref& there = fighter.isCharacter() ? side.character : side.pets[static_cast<size_t>(fighter.slot)];
    // Compares the fighter itself, not just its slot, since a helper or a reserve may have taken
    // the place during the round.
    return there.get() == &fighter && fighter.isAlive();
}

ResponseCommandBody& Battle::write(FightCommandKind kind) {
    // The reference is good until the next write, which may move the vector, so fill the command
    // in at once.
    return commands.emplace_back().set_cmd(kind);
}

Battle::StageEnd Battle::playStage(const FightTeam& defense) {
    sideOf(SIDE_DEFENSE) = lineUp(SIDE_DEFENSE, defense);
    write(fc_StageBegin);
    if (outcome.stagesPlayed++ == 0) // later they still have them
        showTalents(SIDE_OFFENSE);
    showTalents(SIDE_DEFENSE);
    // Matters for an opening team without pets; after a won stage the offense still holds the
    // field.
    callReserves();

    for (int round = 0; round < mostRounds && holdsField(SIDE_OFFENSE) && holdsField(SIDE_DEFENSE); ++round)
        playRound();

    for (Side& side : sides) {
        // Goes over a copy, which keeps each helper alive while dismiss clears its slot.
        for (const Ref& pet : std::array(side.pets)) {
            if (!pet)
                continue;
            pet->turns = 0;
            if (pet->summonedForTurns)
                dismiss(*pet);
        }
    }
    write(fc_StageEnd);

    // Reserves were called after each turn, so nobody is left to step in here.
    if (!holdsField(SIDE_OFFENSE))
        return StageEnd::allFallen;
    return holdsField(SIDE_DEFENSE) ? StageEnd::outOfRounds : StageEnd::won;
}

void Battle::playRound() {
    ++outcome.rounds;
    write(fc_RoundBegin);

    Fighters order;
    for (const int side : {SIDE_OFFENSE, SIDE_DEFENSE}) {
        if (sideOf(side).character)
            order.push_back(sideOf(side).character);
        std::ranges::copy(living(side), std::back_inserter(order));
    }
    // Speed is read once, so haste or chill cast now changes the order from the next round on.
    // Equals keep the order above: offense first, a character before its pets. Whoever appears
    // during the round waits for the next.
    std::ranges::stable_sort(
        order, std::greater(), [](const Ref& each) { return each->buffed(each->speed, &BuffKind::speed); });

    for (const Ref& fighter : order) {
        if (!isInFight(*fighter))
            continue;
        takeTurn(*fighter);
        callReserves();
        if (!holdsField(SIDE_OFFENSE) || !holdsField(SIDE_DEFENSE))
            break;
    }
    write(fc_RoundEnd);
}

void Battle::showTalents(int side) {
    for (const Ref& pet : living(side)) {
        Actions shown;
        // Talents share the counter with real buffs, so their ids don't clash, but they don't
        // enter `buffs`.
        for (const Talent& talent : pet->talents)
            shown.push_back(action(fa_AddBuff, {++lastBuffId, talent.representId, 0, 1}).add_sp(talent.name));
        if (!shown.empty())
            write(fc_PetAddPassiveBuffs)
                .set_pet_add_passive_buffs(
                    ResponseCmdPetAddPassiveBuffsBody().set_f(pet->reference()).set_as(shown));
    }
}

void Battle::callReserves() {
    // A loop, because a reserve team without a usable pet is passed over. The whole side is
    // replaced, its character too.
    while (!holdsField(SIDE_OFFENSE) && nextOffense < setup.offense.size()) {
        sideOf(SIDE_OFFENSE) = lineUp(SIDE_OFFENSE, setup.offense[nextOffense++]);
        write(fc_NextOffenseTeam);
        showTalents(SIDE_OFFENSE);
    }
}

// The caller must hold a Ref of its own, since clearing the slot may otherwise destroy the helper.
void Battle::dismiss(Fighter& helper) {
    write(fc_RmvNpc).set_rmv_npc(helper.reference());
    sideOf(helper.side).pets[static_cast<size_t>(helper.slot)] = nullptr;
}

} // namespace qelvo::desktop
