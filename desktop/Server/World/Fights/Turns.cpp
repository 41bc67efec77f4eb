/*
 * Carries out a single turn: buffs act, the fighter casts a skill or not, and dropped souls are
 * shown. cast() chooses targets, works out the power, and lets affect() change each target through
 * hurt(), heal() and addBuff(), which return the actions for the script. Fighters are thus changed
 * before their command is written. The draws from `random` are part of the result, so their order
 * must stay the same for a seed to repeat its fight.
 */
#include "desktop/Server/World/Fights/Battle.h"

#include <algorithm>
#include <utility>

namespace qelvo::desktop {

namespace {

constexpr int slotsInRow = 3;
constexpr int criticalPercent = 160;

// The stat at which a chance would be one in two, and the most that it gets, in percent.
constexpr int evenCriticalStrike = 1700, mostCritical = 35;
constexpr int evenEvasion = 3000, mostEvasion = 20;

constexpr int helperTurns = 3;
constexpr FightBonus helperBonus{.hp = -75}; // it draws a blow or two
// For each summoning skill in turn.
constexpr int firstSummoningSkill = 500;
constexpr int helperTypes[] = {101, 701, 201, 301, 402, 802, 602, 503, 703, 903, 1003};

constexpr int soulsForSuperSkill = 2, percentWithSouls = 120;
enum Orb { large, middle, small, rare };
// Indexed by Orb, whose value also goes into the script as the type, so both lists must keep their
// order.
constexpr int soulsInOrb[] = {5, 3, 1, 10};

int opponent_of(int side) {
    return side == SIDE_OFFENSE ? SIDE_DEFENSE : SIDE_OFFENSE;
}

int chance(int stat, int even, int most) {
    // A critical strike of 300 gives 30000 / 2000 = 15 percent; 1700 would give 50 and is held at
    // 35. Stats of 0 or less give no chance.
    return stat > 0 ? std::min(static_cast<int>(100LL * stat / (stat + even)), most) : 0;
}

bool is_hurt(const Fighter& pet) {
    // At 800 of 1000 a pet doesn't count as hurt, at 799 it does.
    return pet.hp < percent_of(pet.maxHP, 80);
}

ResponseMoveBody way(const Fighter& mover, const Fighter& to) {
    return ResponseMoveBody().set_f(mover.reference()).set_t(to.reference());
}

} // namespace

void Battle::takeTurn(Fighter& fighter) {
    // Comes first, so a poisoned pet may fall before it can act.
    letBuffsAct(fighter);
    if (fighter.isCharacter())
        characterTurn(fighter);
    else if (fighter.isAlive())
        petTurn(fighter);
    ++fighter.turns;
    // hurt() runs before the command that shows the blow is written, so orbs are collected there
    // and written here, after it.
    dropSouls();

    // Checked after the count, so a helper leaves at the end of its third turn.
    if (fighter.summonedForTurns && fighter.turns >= *fighter.summonedForTurns)
        dismiss(fighter);
}

void Battle::letBuffsAct(Fighter& fighter) {
    ResponseCmdBuffActionBody acting;
    acting.set_p(fighter.reference());

    // The fighter may fall midway, and loses its buffs then.
    for (size_t i = 0; i < fighter.buffs.size(); ++i) {
        // A copy, because hurt() empties the list when the fighter falls.
        const Buff buff = fighter.buffs[i];
        Actions actions;
        // Healing is skipped at full health, but the turn still counts below.
        if (buff.tick < 0 || (buff.tick > 0 && fighter.hp < fighter.maxHP)) {
            actions.push_back(action(fa_ActivateBuff));
            actions.push_back(buff.tick > 0 ? heal(fighter, buff.tick) : hurt(fighter, -buff.tick, false));
        }
        // After a fall the list is empty, so buffs[i] mustn't be touched; the loop then ends by
        // itself.
        if (fighter.isAlive()) {
            if (--fighter.buffs[i].turnsLeft > 0) {
                // The copy still has the old count, hence the 1 less.
                actions.push_back(action(fa_SetBuffRound, {buff.id, buff.turnsLeft - 1, 0}));
            } else {
                actions.push_back(action(fa_RemoveBuff, {buff.id}));
                // Takes back what the buff added, or returns what a curse took.
                changeMaxHP(fighter, -buff.maxHP, actions);
            }
        }
        acting.add_bs(ResponseBuffBody().set_i(buff.id).set_as(actions));
    }

    // Removed after the loop, so that no index shifts within it.
    std::erase_if(fighter.buffs, [](const Buff& buff) { return buff.turnsLeft == 0; });
    if (acting.___exist("bs"))
        write(fc_BuffAction).set_buff_action(acting);
}

/// The super skill comes at every third turn, from the second on.
void Battle::petTurn(Fighter& pet) {
    // `turns` counts the turns already taken, so 1, 4 and 7 are the second, fifth and eighth.
    // Helpers keep to their regular skill.
    const bool isDue = pet.arts.size() > 1 && pet.turns % 3 == 1 && !pet.summonedForTurns;
    // When the super skill is of no use, such as healing with nobody hurt, the turn goes to the
    // regular one.
    if (!isDue || !cast(pet, pet.arts.back()))
        cast(pet, pet.arts.front());
}

/// At every second turn, the next skill that is of use.
void Battle::characterTurn(Fighter& character) {
    if (character.turns % 2 != 0)
        return;
    // Tries each skill once at most. nextArt also moves past the useless ones and stays where it
    // is between casts, so the next cast goes on from there. Without skills the loop doesn't run,
    // which also avoids a division by zero.
    for (size_t tries = character.arts.size(); tries > 0; --tries) {
        if (cast(character, character.arts[character.nextArt++ % character.arts.size()]))
            return;
    }
}

bool Battle::cast(Fighter& caster, const Art& art) {
    const Move& move = *art.move;
    if (move.aim == Aim::freeSlot)
        return summon(caster, art);
    // May already revive a pet and write that down, so it has to come before the cast is written.
    const Fighters targets = chooseTargets(caster, move);
    if (targets.empty())
        return false;

    ResponseCmdCastSkillBody body;
    body.set_si(art.skillId).set_f(caster.reference());
    // An attack of 400, enraged to 448, with an art of 120 percent makes 537. A character's power
    // is in hit points already.
    int power = caster.isCharacter() ? art.power
                                     : percent_of(caster.buffed(caster.attack, &BuffKind::attack), art.power);
    // Paid after targets are found, so a useless cast costs nothing. The 537 become 644.
    if (const int souls = spendSouls(caster, art)) {
        body.set_ds(souls);
        power = percent_of(power, percentWithSouls);
    }
    for (const Ref& target : targets)
        body.add_ts(ResponseSkillTargetBody()
                        .set_t(target->reference())
                        .set_as(affect(caster, *target, move, power)));

    // The targets were hit above; the script shows running up, casting and going back in that
    // order.
    const bool runs = move.melee && !caster.isCharacter();
    if (runs)
        write(fc_MoveTo).set_move_to(way(caster, *targets.front()));
    write(fc_CastSkill).set_cast_skill(body);
    if (runs)
        write(fc_MoveBack).set_move_back(way(caster, caster));
    return true;
}

bool Battle::summon(Fighter& caster, const Art& art) {
    // The front first. Where one of the team lies, it may yet be revived.
    auto& pets = sideOf(caster.side).pets;
    // A player's own pets stand at 0, 2 and 4, so the slots between are tried first.
    for (const int slot : {1, 3, 5, 0, 2, 4}) {
        Ref& place = pets[static_cast<size_t>(slot)];
        // The place of a fallen helper may be taken over.
        if (place && (place->isAlive() || !place->summonedForTurns))
            continue;

        // Starts over after the last type: skill 503 calls 301, and 511 calls 101 again.
        const int type =
            helperTypes[static_cast<size_t>(art.skillId - firstSummoningSkill) % std::size(helperTypes)];
        place =
            std::make_shared<Fighter>(Fighter::ofPet(caster.side, {type, caster.level, slot}, helperBonus));
        place->summonedForTurns = helperTurns;
        // For a move of 120 percent the factor is 10000 / 120 = 83: a power of 600 gives an attack
        // of 498, of which the blow makes 597, before its level bonus and chance. The move's
        // percent must be above 0.
        place->attack =
            percent_of(art.power, 10000 / place->arts.front().move->percent); // so that it deals that

        const auto target = ResponseSkillTargetBody()
                                .set_t(place->reference())
                                .add_as(action(fa_Summon, {type, place->maxHP, place->level}));
        write(fc_CastSkill)
            .set_cast_skill(
                ResponseCmdCastSkillBody().set_si(art.skillId).set_f(caster.reference()).add_ts(target));
        return true;
    }
    // All places are held, so the character goes on to its next skill.
    return false;
}

Battle::Fighters Battle::chooseTargets(const Fighter& caster, const Move& move) {
    Fighters pets = living(move.isHostile() ? opponent_of(caster.side) : caster.side);
    // Also ends a revival when nobody of the own side stands.
    if (pets.empty())
        return {};

    const auto keep_first_row = [&pets] {
        // The pets go by slot, so the first one tells whether the front row is held. If it isn't,
        // the back row is open.
        if (pets.front()->slot < slotsInRow)
            std::erase_if(pets, [](const Ref& pet) { return pet->slot >= slotsInRow; });
    };
    const auto keep_any = [&](size_t count) {
        // Removes at random until enough are gone; with few enough pets nothing is drawn.
        while (pets.size() > count)
            pets.erase(pets.begin() + random.between(0, static_cast<int>(pets.size()) - 1));
    };
    const bool anyHurt = std::ranges::any_of(pets, [](const Ref& pet) { return is_hurt(*pet); });

    switch (move.aim) {
    case Aim::oneEnemy:
        keep_first_row();
        keep_any(1);
        return pets;
    case Aim::threeEnemies:
        keep_any(3);
        return pets;
    case Aim::enemyRow:
        keep_first_row();
        return pets;
    case Aim::allFriends:
        // Healing alone needs somebody hurt, while a buff is of use at any time.
        return move.buff || anyHurt ? pets : Fighters{};
    case Aim::fallenFriend:
        if (const Ref revived = revive(caster.side))
            return {revived};
        // With nobody to revive, the spell heals the weakest instead.
        [[fallthrough]];
    case Aim::weakestFriend:
        if (!anyHurt)
            return {};
        // Goes by share, not by points: 300 of 1000 comes before 200 of 500.
        return {std::ranges::min(pets, {}, [](const Ref& pet) { return 1.0 * pet->hp / pet->maxHP; })};
    default:
        return pets;
    }
}

/// Each pet gets up once, barely alive: the cast that follows heals it.
Battle::Ref Battle::revive(int side) {
    for (const Ref& pet : sideOf(side).pets) {
        // The exchange must stay last: it marks a pet as revived, and is reached just for one that
        // is about to get up.
        if (!pet || pet->isAlive() || pet->summonedForTurns || std::exchange(pet->wasRevived, true))
            continue;

        // At least 1, since 0 would still be fallen.
        pet->hp = std::max(percent_of(pet->maxHP, 10), 1);
        // record() gives the full health, so the present one is set apart.
        write(fc_Revive).set_revive(
            ResponseCmdReviveBody().set_p(pet->reference()).set_n(pet->record().set_cur_hp(pet->hp)));
        return pet;
    }
    return nullptr;
}

Battle::Actions Battle::affect(const Fighter& caster, Fighter& target, const Move& move, int power) {
    Actions actions;
    const int amount = std::max(percent_of(power, move.percent), 1);

    if (move.isHostile()) {
        // A character's spell neither misses nor varies.
        const bool byChance = !caster.isCharacter();
        // A miss leaves out the buff as well.
        if (byChance && random.event(chance(target.evasion, evenEvasion, mostEvasion)))
            return {action(fa_Miss)};

        const bool critical =
            byChance && random.event(chance(caster.criticalStrike, evenCriticalStrike, mostCritical));
        // Varies first, then come the critical strike and the target's buffs, each rounded down:
        // 600 becomes 960 when critical, and 624 on a shielded pet.
        int damage = percent_of(amount, byChance ? random.between(90, 110) : 100);
        damage = target.buffed(percent_of(damage, critical ? criticalPercent : 100), &BuffKind::damageTaken);
        actions.push_back(hurt(target, std::max(damage, 1), critical));
        // A fallen pet has lost its buffs and mustn't get a new one. The buff takes the whole
        // power, not the move's share of it.
        if (move.buff && target.isAlive())
            addBuff(target, *move.buff, power, actions);
        return actions;
    }

    // The buff first: it may make room for the healing.
    if (move.buff)
        addBuff(target, *move.buff, power, actions);
    // A move of 0 percent must be kept out here, as its amount was raised to 1.
    if (move.percent > 0 && target.hp < target.maxHP)
        actions.push_back(heal(target, amount));
    return actions;
}

ResponseActionBody Battle::hurt(Fighter& target, int amount, bool critical) {
    // The target must be alive, or its fall would count twice. A blow of 500 on 300 points shows
    // 500 in the script, but adds 300 to the damage dealt.
    const int lost = std::min(amount, target.hp);
    target.hp -= lost;
    if (!target.isAlive()) {
        // Puts maxHP back to what it was without buffs, because reviving and the final percentage
        // go by it.
        for (const Buff& buff : std::exchange(target.buffs, {}))
            target.maxHP -= buff.maxHP;
    }

    const bool fell = !target.isAlive() && !target.summonedForTurns;
    if (target.side == SIDE_OFFENSE) {
        outcome.petsFallen += fell;
    } else {
        outcome.damageDealt += lost;
        outcome.enemiesDefeated += fell;
        // A fallen enemy drops a rare orb in 10 percent of cases, a large one in 27 (30 of the
        // other 90) and a middle one in 63.
        if (fell)
            soulsToDrop.emplace_back(target.slot, random.event(10)   ? rare
                                                  : random.event(30) ? large
                                                                     : middle);
        else if (critical)
            soulsToDrop.emplace_back(target.slot, small);
    }
    return action(fa_Damage, {amount, critical, target.hp});
}

ResponseActionBody Battle::heal(Fighter& target, int amount) {
    // Stops at maxHP, though the script shows the whole amount.
    target.hp += std::min(amount, target.maxHP - target.hp);
    return action(fa_Heal, {amount, 0, target.hp});
}

/// One that the target has already only lasts longer.
void Battle::addBuff(Fighter& target, const BuffKind& kind, int power, Actions& actions) {
    if (const auto known = std::ranges::find(target.buffs, &kind, &Buff::kind); known != target.buffs.end()) {
        // Strength and id stay those of the first cast, even if a stronger caster renews it.
        known->turnsLeft = kind.turns;
        actions.push_back(action(fa_SetBuffRound, {known->id, kind.turns, 0}));
        return;
    }

    // Both amounts are fixed now: poison from a power of 500 takes 125 a turn, and vigorous on a
    // maximum of 1000 adds 120, kept here to be taken back later.
    const Buff buff{
        ++lastBuffId, &kind, kind.turns, percent_of(power, kind.tick), percent_of(target.maxHP, kind.maxHP)};
    target.buffs.push_back(buff);
    actions.push_back(action(fa_AddBuff, {buff.id, kind.representId, kind.turns, 1})
                          .add_sp("@Str{" + std::string(kind.name) + "}"));
    changeMaxHP(target, buff.maxHP, actions);
}

void Battle::changeMaxHP(Fighter& target, int change, Actions& actions) {
    if (change == 0)
        return;
    target.maxHP += change;
    // More room doesn't heal, but less room cuts: a cursed pet at 1000 of 1000 falls to 880 of
    // 880, and has 880 of 1000 when the curse ends.
    target.hp = std::min(target.hp, target.maxHP);
    actions.push_back(action(change > 0 ? fa_RaiseBaseHP : fa_LowerBaseHP, {std::abs(change)}));
}

/// The super skills of the player's pets feed on souls, while there are any.
int Battle::spendSouls(const Fighter& caster, const Art& art) {
    // Compares addresses, so the art must be the caster's own entry and not a copy.
    const bool isSuperSkill = !caster.isCharacter() && &art != &caster.arts.front();
    if (caster.side != SIDE_OFFENSE || !isSuperSkill || soulsHeld < soulsForSuperSkill)
        return 0;
    soulsHeld -= soulsForSuperSkill;
    outcome.soulsSpent += soulsForSuperSkill;
    return soulsForSuperSkill;
}

void Battle::dropSouls() {
    // Empties the list first, so nothing is left over when the fight has no souls.
    for (const auto& [slot, orb] : std::exchange(soulsToDrop, {})) {
        if (!setup.souls)
            return;
        const auto from = ResponseTargetBody().set_c(SIDE_DEFENSE).set_i(slot);
        write(fc_DropSoul)
            .set_drop_soul(ResponseCmdDropSoulBody().set_p(from).set_s(
                ResonseSoulBody().set_c(soulsInOrb[orb]).set_t(orb)));
        // Counted for the outcome, but not added to soulsHeld.
        outcome.soulsDropped += soulsInOrb[orb];
    }
}

} // namespace qelvo::desktop
