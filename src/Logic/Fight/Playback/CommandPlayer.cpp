// The loop over the script, and every command but the cast. Commands that only change state follow each other
// within a frame; one that animates holds the loop until all that it started has reported back.
#include "Logic/Fight/Playback/CommandPlayer.h"

#include "Core/Skill/SkillModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightCommand.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/Bullet.h"
#include "Logic/Fight/Playback/FightTeams.h"
#include "Logic/Fight/Playback/FightTrace.h"
#include "Logic/Fight/Show/Rampage.h"
#include "Logic/Fight/Souls/SoulCollector.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

using engine::Point;

namespace {

// Used for the trace only, with the command's number as the index, so the order has to follow the
// values of the fc_ constants.
constexpr std::array commandLabels = {"", "fc_StageBegin", "fc_StageEnd", "fc_RoundBegin", "fc_RoundEnd",
    "fc_CastSkill", "fc_BuffAction", "fc_Revive", "fc_RmvNpc", "fc_MoveTo", "fc_MoveBack",
    "fc_NextOffenseTeam", "fc_PetAddPassiveBuffs", "fc_DropSoul"};

constexpr bool atOnce = true, whenReported = false; // when the next command follows

// All of these are children of the field: bombs are drawn over bullets, and the skill's name over
// both.
constexpr int bulletZ = 30000, bombZ = 30001, skillNameZ = 50000;
// Adds the bullet's colours to what lies behind it, so it brightens the background instead of
// covering it.
constexpr engine::Blend glowing{1, 1}; // ONE, ONE

constexpr int dismissalSound = 30102;

} // namespace

CommandPlayer::CommandPlayer(
    FightController& fight, FightTeams& teams, FightCommand& script, SoulCollector& souls)
    : fight(fight), teams(teams), script(script), souls(souls) {
    // A shown hit and a removed figure both come back through the teams, so that no command goes
    // on waiting for a figure that is gone. Both callbacks hold `this` and must not be called
    // after the player's end.
    teams.onHitShown = [this](NpcFigure& figure) { hitCallBack(figure); };
    teams.onRemoved = [this](NpcFigure& figure) { stopWaitingFor(figure); };
}

CommandPlayer::~CommandPlayer() = default;

// Needs `teams.field`, the parent of the bullets, the label and the bombs. They are built once and
// used again by all casts.
void CommandPlayer::build(FightScene& fightScene, engine::Node& fightClock) {
    scene = &fightScene;
    clock = &fightClock;

    for (int group = 0; auto& bullet : bullets) {
        bullet = Bullet::create();
        bullet->setBlendFunc(glowing);
        // The bullet's index is also the key of its group, by which bulletHitCallback finds the
        // hits.
        bullet->setHitCallback(
            [this, group](Bullet&, engine::Point place) { bulletHitCallback(group, place); });
        teams.field->addChild(bullet.get(), bulletZ);
        ++group;
    }

    skillNameLabel = engine::create<engine::LabelTTF>("", "HelveticaNeue-BoldItalic", 45.f);
    skillNameLabel->enableShadow({2, -2});
    skillNameLabel->setVisible(false);
    teams.field->addChild(skillNameLabel, skillNameZ);

    for (engine::Sprite*& bomb : bombSprites) {
        bomb = engine::create<engine::Sprite>();
        teams.field->addChild(bomb, bombZ);
    }
    rampage = engine::create<Rampage>(scene);
}

// Changes state only and leaves the nodes to clearField(). Renewing `command` silences the
// callbacks still under way, and the emptied context tells playShow() and shoot() that the fight
// has been reset.
void CommandPlayer::reset() {
    command.renew();
    context = {};
    nextScheduled = false;
    roundsBegun = 0;
}

void CommandPlayer::clearField() {
    rampage->reset();
    skillNameLabel->setVisible(false);
    for (const auto& bullet : bullets) {
        // Bullet::reset() ends the flight without a hit but doesn't hide the bullet, so that is
        // done separately.
        bullet->reset();
        bullet->setVisible(false);
    }
    for (engine::Sprite* bomb : bombSprites)
        clearBomb(*bomb);
}

// The step is bound to the fight and not to the present command, because the loop and the round
// events must still run after the next command has begun. A step that belongs to one command has
// to be wrapped in `command.only` by its caller.
void CommandPlayer::later(float seconds, std::function<void()> step) {
    clock->after(seconds, fight.whileLoaded(std::move(step)));
}

// Runs commands until one answers that it will report back; tryNextCommandAfterSkillCmd then calls
// in here again. A round's beginning and the cast after it are thus handled in one call, and the
// loop stops at the cast.
void CommandPlayer::fightLogic() {
    while (const ResponseCommandBody* next = script.nextCommand()) {
        // The check spares writing out the whole command as text when nobody reads it.
        if (is_fight_traced())
            fight_trace("------------------------\n", next->write(), "\n",
                value_at(commandLabels, next->get_cmd(), "unknown command"));
        if (!processCmd(*next))
            return;
    }
    onStageOver(false);
}

bool CommandPlayer::processCmd(const ResponseCommandBody& body) {
    // Callbacks of the previous command are cut off before the context is replaced, so they can't
    // remove events that belong to the new one.
    command.renew();
    context = {};
    nextScheduled = false;

    switch (body.get_cmd()) {
    case fc_StageBegin:
        later(0, [this] { onStageBegin(); });
        return atOnce;
    case fc_StageEnd:
        // The dead leave before the stage is reported over. Nothing is pending after this, so the
        // loop rests until fightLogic() is called from outside.
        teams.removeDead();
        onStageOver(true);
        return whenReported;
    case fc_RoundBegin:
        // Counted at once, although the event goes out a frame later. After the first beginning
        // currentRound() gives 0, after the second 1.
        ++roundsBegun;
        later(0, [this] { fight.roundBeginEvent(); });
        return atOnce;
    case fc_RoundEnd:
        later(0, [this] { fight.roundEndEvent(); });
        return atOnce;
    case fc_CastSkill:
        return cmdCastSkill(body.get_cast_skill());
    case fc_BuffAction:
        return cmdBuffAction(body.get_buff_action());
    case fc_Revive:
        return cmdRevive(body.get_revive());
    case fc_RmvNpc:
        return cmdRmvNpc(body.get_rmv_npc());
    case fc_MoveTo:
        return cmdMove(body.get_move_to(), false);
    case fc_MoveBack:
        return cmdMove(body.get_move_back(), true);
    case fc_NextOffenseTeam:
        return cmdNextOffenseTeam();
    case fc_PetAddPassiveBuffs:
        return cmdPetAddPassiveBuffs(body.get_pet_add_passive_buffs());
    case fc_DropSoul:
        return cmdDropSoul(body.get_drop_soul());
    default:
        return atOnce;
    }
}

// The counterpart of `context.addEvent`. The command goes on only if this was the last event
// pending, and `from` serves the trace.
void CommandPlayer::finishEvent(SkillContext::SKILL_EVENT kind, const char* from) {
    context.removeEvent(kind);
    tryNextCommandAfterSkillCmd(from);
}

void CommandPlayer::tryNextCommandAfterSkillCmd(const char* from) {
    if (context.pending.any()) { // the last of them will ask again
        fight_trace("tryNextCommandAfterSkillCmd from ", from, " failed ");
        return;
    }
    // The first caller that finds nothing pending takes the flag, and a second one is turned away,
    // as it would skip a command. processCmd clears the flag again.
    if (std::exchange(nextScheduled, true)) {
        fight_trace("[ERROR] : try next command");
        return;
    }

    fight_trace("tryNextCommandAfterSkillCmd from ", from, " OK ");
    command.renew();
    showCasterAgain();
    // The loop must not be entered directly: commands such as cmdBuffAction get here while
    // fightLogic() is still running them. They then answer `whenReported`, which ends that loop
    // before the new one starts.
    later(0, [this] { fightLogic(); });
    // This comes after the scheduling, so a listener that resets the fight also drops the step
    // just scheduled.
    fight.skillFinishEvent();
}

bool CommandPlayer::cmdBuffAction(const ResponseCmdBuffActionBody& body) {
    const FightSlot owner = body.get_p();
    const std::vector<ResponseBuffBody> buffs = body.get_bs();
    if (!teams.at(owner) || buffs.empty()) {
        fight_trace(teams.at(owner) ? "empty buff list" : "not find player");
        return atOnce;
    }

    // Held while the buffs are worked through, so that a hit that reports at once can't end the
    // command before the others have started. If none is left pending, finishEvent schedules the
    // next command.
    context.addEvent(SkillContext::buffAction);
    for (const ResponseBuffBody& buff : buffs) {
        // A buff without a target of its own goes to the owner.
        const FightSlot place = buff.___exist("t") ? FightSlot(buff.get_t()) : owner;
        HitContext hit{.place = place, .target = teams.at(place), .buffId = buff.get_i()};
        fillContextActionsByCmd(hit, buff.get_as());
        processHitActions(hit);
    }
    finishEvent(SkillContext::buffAction, "buffAction");
    return whenReported;
}

bool CommandPlayer::cmdPetAddPassiveBuffs(const ResponseCmdPetAddPassiveBuffsBody& body) {
    HitContext hit{.place = body.get_f(), .target = teams.at(body.get_f())};
    if (!hit.target)
        return atOnce;

    // The event keeps the command open until all actions of the hit have been started, as with
    // buffs.
    context.addEvent(SkillContext::passiveBuffs);
    fillContextActionsByCmd(hit, body.get_as());
    processHitActions(hit);
    finishEvent(SkillContext::passiveBuffs, "PetAddPassiveBuffs");
    return whenReported;
}

bool CommandPlayer::cmdRevive(const ResponseCmdReviveBody& body) {
    const ResponseNpcBody pet = body.get_n();
    teams.addFighterToTeam(
        body.get_p(), {pet.get_type_id(), pet.get_level(), pet.get_hp(), pet.get_cur_hp()}, true);
    return atOnce;
}

bool CommandPlayer::cmdRmvNpc(FightSlot place) {
    // This copy keeps the figure alive after it has left its slot, since its centre is still
    // needed for the effect.
    const Figure figure = teams.at(place);
    if (!figure)
        return atOnce;
    if (figure->isDead()) {
        teams.remove(place);
        return atOnce;
    }

    teams.dismiss(place);
    client().playSound(dismissalSound, false);

    const SkillRepresent* look = client().skillModule.getSkillRepresent(dismissalRepresent);
    showBulletBombEffect(0, look, figure->getFigureCenter(), place.side == SIDE_DEFENSE);
    // The effect adds an event only if it will report back. Without one the loop has to go on by
    // itself, or the fight would stand still.
    return context.pending.any() ? whenReported : atOnce;
}

bool CommandPlayer::cmdMove(const ResponseMoveBody& body, bool back) {
    constexpr float offset = 50, moveTime = 0.3f;

    const FightSlot from = body.get_f(), to = body.get_t();
    const Figure mover = teams.at(from);
    // Without a mover, a valid goal or a distance to cover there is no movement that could report
    // back, so the command is passed over.
    if (!mover || !to.exists() || teams.positionOf(to) == mover->getPosition())
        return atOnce;

    Point destination = teams.positionOf(to);
    const bool leftwards = destination.x < mover->getPosition().x;
    mover->faceTo(leftwards);

    if (!back) { // it stops short of whoever stands there, and is drawn behind them
        // For a mover 80 wide the gap is 180 before an empty place, and 150 before a figure 120
        // wide. Coming from the left to x = 600 it then stops at 450, coming from the right at
        // 750.
        float gap = offset + mover->getFigureWidth() + offset;
        if (const Figure other = teams.at(to)) {
            gap = offset + (other->getFigureWidth() + mover->getFigureWidth()) / 2;
            mover->setZOrder(other->getZOrder() - 10);
        }
        destination.x += leftwards ? gap : -gap;
    }

    auto arrive = [this, walker = mover.get(), side = from.side, back] {
        if (back) {
            // Back at its place the figure turns to the other side again, and gets back the depth
            // that the advance may have changed.
            walker->faceTo(side != SIDE_OFFENSE);
            walker->setZOrder(FightTeams::zOrderAt(walker->getPosition()));
        }
        tryNextCommandAfterSkillCmd("moveCallBack");
    };
    // No event is noted for a move, so this callback alone lets the loop go on.
    mover->moveToByDuration(destination, moveTime, false, !back, engine::call(command.only(arrive)));
    return whenReported;
}

bool CommandPlayer::cmdNextOffenseTeam() {
    if (ResponseTeamBody team; script.getNextOffenseTeamBody(team))
        teams.build(SIDE_OFFENSE, team, true);
    return atOnce;
}

bool CommandPlayer::cmdDropSoul(const ResponseCmdDropSoulBody& body) {
    // The orb appears at the figure's centre, at the depth of the spot where it stands. Without a
    // figure there is no place for it, and none is created.
    if (const Figure figure = teams.at(body.get_p())) {
        const ResonseSoulBody orb = body.get_s();
        souls.createSoul(
            figure->getFigureCenter(), FightTeams::zOrderAt(figure->getPosition()), orb.get_c(), orb.get_t());
    }
    return atOnce;
}

} // namespace qelvo
