// What casts and buffs do to a fighter, and the wait until the fighter has shown it.
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Skill/ActiveSkill.h"
#include "Foundation/Values.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/CommandPlayer.h"
#include "Logic/Fight/Playback/FightTeams.h"
#include "Logic/Shortcuts.h"

#include <climits>

namespace qelvo {

namespace {

/// Changes the pet's hit points, and says how that is shown.
DamageInfo apply_hit(Npc& pet, const FightAction& action) {
    // Index 0 is the amount, 1 the critical flag, 2 the hit points left. With 50 hit points and
    // {80, 0, 0} the change is |0 - 50| = 50, while the figure is still told 80. With {80} alone
    // the change is 80, and a negative amount changes nothing. 0LL widens the difference so that
    // it can't overflow an int.
    const std::vector<int>& numbers = action.numbers;
    const DamageInfo shown{.amount = value_at(numbers, 0),
        .damage = action.code == fa_Damage,
        .critical = value_at(numbers, 1) != 0};

    // Where the server says what is left, that counts; the amount may have been more than the pet had.
    const long long change =
        numbers.size() >= 3 ? std::abs(0LL + numbers[2] - pet.getCurrentHP()) : std::max(shown.amount, 0);
    if (shown.damage)
        pet.decrHP(static_cast<unsigned>(change));
    else
        pet.incrHP(static_cast<unsigned>(change));
    return shown;
}

} // namespace

// Appends and clears nothing. The order of the command is kept, since processHitActions plays the
// actions one after another.
void CommandPlayer::fillContextActionsByCmd(HitContext& hit, const std::vector<ResponseActionBody>& actions) {
    for (const ResponseActionBody& action : actions)
        hit.actions.push_back({action.get_a(), action.get_p(), action.get_sp()});
}

// Returns the delay of the last hit shown, not a sum, and 0 when there was none. If a summon puts
// B where the dead A stood, a damage action after it in the same list is skipped: the target is
// still A, and B stands there now.
float CommandPlayer::processHitActions(const HitContext& hit) {
    float delay = 0;
    for (const FightAction& action : hit.actions) {
        if (action.code == fa_Summon)
            summonNpc(hit.place, action);
        // A summon may just have taken the target's place.
        if (!hit.target || hit.target != teams.at(hit.place))
            continue;

        NpcFigure& figure = *hit.target;
        Npc& pet = *figure.getNpc();
        const auto number = [&action](int index) { return value_at(action.numbers, index); };
        switch (action.code) {
        case fa_Miss:
            delay = processHitContext(hit, {.miss = true});
            break;
        case fa_Heal:
        case fa_Damage:
            delay = processHitContext(hit, apply_hit(pet, action));
            break;
        case fa_AddBuff:
            figure.addBuff(number(0), number(1), number(2), number(3) != 0, value_at(action.texts, 0));
            break;
        case fa_RemoveBuff:
            figure.removeBuff(number(0));
            break;
        case fa_SetBuffRound:
            figure.setBuffRound(number(0), number(1), number(2));
            break;
        case fa_RaiseBaseHP:
            // The bounds here and in the next case keep the base from overflowing or falling below
            // zero. With a base of 100, lowering by 150 takes off 100; a negative number counts as
            // 0.
            client().npcModule.incBaseHP(pet, std::clamp(number(0), 0, INT_MAX - pet.getBaseHP()));
            break;
        case fa_LowerBaseHP:
            client().npcModule.decBaseHP(pet, std::clamp(number(0), 0, pet.getBaseHP()));
            break;
        case fa_ActivateBuff:
            figure.activeBuff(hit.buffId);
            break;
        default:
            break;
        }
    }
    return delay;
}

float CommandPlayer::processHitContext(const HitContext& hit, DamageInfo damage) {
    float delay = 0;
    bool flinches = false;
    if (context.skill) {
        const SkillRepresent& look = *context.skill->represent;
        delay = look.hit_delay_show;
        damage.bloodSplit = look.blood_split;
        damage.bloodInterval = look.blood_interval;
        flinches = look.show_hit_action && !hit.self;
    }

    // The hit is booked before its delay starts, so that the command stays pending meanwhile. A
    // figure hit twice is entered twice and has to report twice.
    context.waitingFigures.push_back(hit.target);
    context.addEvent(SkillContext::hits);
    later(delay, command.only([target = hit.target, damage, flinches] {
        if (target->getParent())
            target->hit(damage, {}, flinches);
    }));
    return delay;
}

// The numbers are type, hit points, level: {7, 300, 5} gives type 7 at level 5 with 300 of 300. A
// living pet keeps its place, a dead one is replaced.
void CommandPlayer::summonNpc(FightSlot place, const FightAction& action) {
    const Figure present = teams.at(place);
    if (!place.isPetSlot() || (present && present->isAlive()))
        return;

    const int hp = value_at(action.numbers, 1);
    teams.addFighterToTeam(place, {value_at(action.numbers, 0), value_at(action.numbers, 2), hp, hp}, true);
}

/// A figure also calls when it was dismissed, maybe commands later. Only awaited reports count.
void CommandPlayer::hitCallBack(NpcFigure& figure) {
    std::vector<Figure>& waiting = context.waitingFigures;
    const auto found =
        std::ranges::find_if(waiting, [&figure](const Figure& each) { return each.get() == &figure; });
    if (found == waiting.end())
        return;

    waiting.erase(found);
    if (waiting.empty()) {
        showCasterAgain();
        finishEvent(SkillContext::hits, "hitCallBack");
    }
}

/// It has left the field, and will report nothing any more.
void CommandPlayer::stopWaitingFor(NpcFigure& figure) {
    // Each pass below takes off at most one entry, so counting down from the size at the start
    // reaches all entries of this figure, and passes without a match do nothing. The caller must
    // keep the figure alive meanwhile, since the erased entries may have been its other owners.
    if (context.caster.get() == &figure)
        context.removeEvent(SkillContext::castAnimation);
    for (size_t open = context.waitingFigures.size(); open > 0; --open)
        hitCallBack(figure);
}

void CommandPlayer::showCasterAgain() {
    if (context.caster && context.skill->represent->hide_cast && context.caster->isAlive())
        context.caster->setFigureVisible(true);
}

} // namespace qelvo
