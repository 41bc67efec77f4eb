// The loop over the script, and every command but the cast. Commands that only change state follow each other
// within a frame; one that animates holds the loop until all that it started has reported back.
#include "Core/Skill/SkillModule.h"
#include "Engine/Actions/Actions.h"
#include "Foundation/Values.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Playback/FightControllerImpl.h"
#include "Logic/Fight/Playback/FightTrace.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

using engine::Point;

namespace {

// The index is the command's number, so a new fc_ constant needs its label at the same position.
// The trace alone reads them.
constexpr std::array commandLabels = {"", "fc_StageBegin", "fc_StageEnd", "fc_RoundBegin", "fc_RoundEnd",
    "fc_CastSkill", "fc_BuffAction", "fc_Revive", "fc_RmvNpc", "fc_MoveTo", "fc_MoveBack",
    "fc_NextOffenseTeam", "fc_PetAddPassiveBuffs", "fc_DropSoul"};

constexpr bool atOnce = true, whenReported = false; // when the next command follows

// Seconds that the end of a stage is held back while souls are still about.
constexpr float timeForLastSouls = 2.5f;
constexpr int dismissalSound = 30102;

} // namespace

// Works through the script until a command has to be waited for. The loop keeps no state of its
// own: tryNextCommandAfterSkillCmd schedules a fresh call, which carries on with the script's next
// command.
void FightControllerImpl::fightLogic() {
    while (const ResponseCommandBody* next = script.nextCommand()) {
        if (is_fight_traced())
            fight_trace("------------------------\n", next->write(), "\n",
                value_at(commandLabels, next->get_cmd(), "unknown command"));
        if (!processCmd(*next))
            return;
    }

    // The script breaks off in the middle of a stage. Nothing can follow, so this is the end of the fight.
    scriptSpent = true;
    // Ends the stage on the next frame, without the cleaning up and the wait for souls that
    // cmdStageEnd has.
    later(0, [this] { onStageEnd(); });
}

bool FightControllerImpl::processCmd(const ResponseCommandBody& body) {
    // Each command starts with a new guard, an empty context and a cleared flag. The guard is
    // renewed first, so that a late callback of the previous command can't reach the new context.
    command.renew();
    context = {};
    nextScheduled = false;

    switch (body.get_cmd()) {
    case fc_StageBegin:
        return cmdStageBegin();
    case fc_StageEnd:
        return cmdStageEnd();
    case fc_RoundBegin:
        return cmdRoundBegin();
    case fc_RoundEnd:
        later(0, [this] { roundEndEvent(); });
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

void FightControllerImpl::finishEvent(SkillContext::SKILL_EVENT kind, const char* from) {
    // The event has to go before the question is asked, or it would itself hold the command back.
    context.removeEvent(kind);
    tryNextCommandAfterSkillCmd(from);
}

void FightControllerImpl::tryNextCommandAfterSkillCmd(const char* from) {
    // A cast may have its animation, bullets and bombs pending together. Each of them asks here
    // when it ends, and only the last gets past this line.
    if (context.pending.any()) { // the last of them will ask again
        fight_trace("tryNextCommandAfterSkillCmd from ", from, " failed ");
        return;
    }
    // Lets one request through for each command. Two would start the loop twice, and a command
    // would be passed over.
    if (std::exchange(nextScheduled, true)) {
        fight_trace("[ERROR] : try next command");
        return;
    }

    fight_trace("tryNextCommandAfterSkillCmd from ", from, " OK ");
    // From here on nothing guarded by this command can run, so what showCasterAgain does is not
    // undone by a timer that is still waiting.
    command.renew();
    showCasterAgain();
    // Waiting a frame keeps the loop from being entered from within itself, as a buff command
    // finishes while the loop is still running it.
    later(0, [this] { fightLogic(); });
    skillFinishEvent();
}

bool FightControllerImpl::cmdStageBegin() {
    // The speed is restored before the event, so that listeners already find it in force. The loop
    // doesn't wait for either and goes on in this frame.
    later(0, [this] {
        restoreSpeed();
        stageBeginEvent();
    });
    return atOnce;
}

bool FightControllerImpl::cmdStageEnd() {
    stageFinished = true;
    for (const int side : {SIDE_OFFENSE, SIDE_DEFENSE}) {
        foreachTeam(side, [this, side](Figure& figure, int slot) {
            // A slot may be empty, so the pointer is tested first.
            if (figure && figure->isDead())
                removeFighter({side, slot});
        });
    }
    if (isFinished())
        getScene()->onFightFinished();

    // With souls still on the field the stage ends 2.5 seconds later, otherwise on the next frame.
    // No event is pending, so the loop doesn't resume from here and onStageEnd has to take over.
    later(souls.getCurNodeCount() > 0 ? timeForLastSouls : 0, [this] { onStageEnd(); });
    return whenReported;
}

bool FightControllerImpl::cmdRoundBegin() {
    // The first beginning only clears the flag and leaves the index alone; each later one adds 1.
    // Three beginnings thus raise it by 2.
    if (!std::exchange(firstRound, false))
        ++roundIndex;
    later(0, [this] { roundBeginEvent(); });
    return atOnce;
}

bool FightControllerImpl::cmdBuffAction(const ResponseCmdBuffActionBody& body) {
    const FightSlot owner = body.get_p();
    const std::vector<ResponseBuffBody> buffs = body.get_bs();
    if (!fighterAt(owner) || buffs.empty()) {
        fight_trace(fighterAt(owner) ? "empty buff list" : "not find player");
        return atOnce;
    }

    // This event covers the time in which the hits are started one by one. Without it the first to
    // finish could end the command for all.
    context.addEvent(SkillContext::buffAction);
    for (const ResponseBuffBody& buff : buffs) {
        // The target is optional in a buff, and the owner stands in for it.
        const FightSlot place = buff.___exist("t") ? FightSlot(buff.get_t()) : owner;
        HitContext hit{.place = place, .target = fighterAt(place), .buffId = buff.get_i()};
        fillContextActionsByCmd(hit, buff.get_as());
        processHitActions(hit);
    }
    finishEvent(SkillContext::buffAction, "buffAction");
    return whenReported;
}

bool FightControllerImpl::cmdPetAddPassiveBuffs(const ResponseCmdPetAddPassiveBuffsBody& body) {
    HitContext hit{.place = body.get_f(), .target = fighterAt(body.get_f())};
    if (!hit.target)
        return atOnce;

    // Added before the hits and ended after them, so finishEvent is certain to ask for the next
    // command even if no hit leaves anything pending.
    context.addEvent(SkillContext::passiveBuffs);
    fillContextActionsByCmd(hit, body.get_as());
    processHitActions(hit);
    finishEvent(SkillContext::passiveBuffs, "PetAddPassiveBuffs");
    return whenReported;
}

bool FightControllerImpl::cmdRevive(const ResponseCmdReviveBody& body) {
    const ResponseNpcBody pet = body.get_n();
    addFighterToTeam(
        body.get_p(), {pet.get_type_id(), pet.get_level(), pet.get_hp(), pet.get_cur_hp()}, true);
    return atOnce;
}

bool FightControllerImpl::cmdRmvNpc(FightSlot place) {
    const Figure figure = fighterAt(place);
    if (!figure)
        return atOnce;
    // A dead figure is simply taken away. Only a living one gets the fade, the sound and the
    // effect below.
    if (figure->isDead()) {
        removeFighter(place);
        return atOnce;
    }

    // Its slot is free from now on: the fade may last into later commands, which may put somebody else there.
    leaving.push_back(std::exchange(figureAt(place), nullptr));
    // Bound to the fight and not to the command, because the fade may outlast the command. It is
    // set before die(), so the end can't come unnoticed.
    figure->setDieCallback(whileLoaded([this](NpcFigure& gone) {
        // The figure leaves its parent first: erasing it from `leaving` may drop the last
        // reference, and `gone` must not be used after that.
        gone.removeFromParent();
        std::erase_if(leaving, [&gone](const Figure& each) { return each.get() == &gone; });
    }));
    figure->die();
    client().playSound(dismissalSound, false);

    const SkillRepresent* look = client().skillModule.getSkillRepresent(dismissalRepresent);
    showBulletBombEffect(0, look, figure->getFigureCenter(), place.side == SIDE_DEFENSE);
    // The fade is not waited for, only the effect, and that only if it has noted an event.
    return context.pending.any() ? whenReported : atOnce;
}

bool FightControllerImpl::cmdMove(const ResponseMoveBody& body, bool back) {
    constexpr float offset = 50, moveTime = 0.3f;

    const FightSlot from = body.get_f(), to = body.get_t();
    const Figure mover = fighterAt(from);
    // A figure that already stands at its goal would have nothing to play, so the next command
    // follows at once.
    if (!mover || !to.exists() || positionOf(to) == mover->getPosition())
        return atOnce;

    Point destination = positionOf(to);
    const bool leftwards = destination.x < mover->getPosition().x;
    mover->faceTo(leftwards);

    if (!back) { // it stops short of whoever stands there, and is drawn behind them
        // The gap is measured from the middle of the place. A mover 100 wide keeps 200 from an
        // empty place, and 50 + (60 + 100) / 2 = 130 from a figure 60 wide, on the side it comes
        // from.
        float gap = offset + mover->getFigureWidth() + offset;
        if (const Figure other = fighterAt(to)) {
            gap = offset + (other->getFigureWidth() + mover->getFigureWidth()) / 2;
            mover->setZOrder(other->getZOrder() - 10);
        }
        destination.x += leftwards ? gap : -gap;
    }

    auto arrive = [this, walker = mover.get(), side = from.side, back] {
        // Only the way back restores direction and depth. After an advance the figure stays turned
        // to its goal and behind the one it has walked up to.
        if (back) {
            walker->faceTo(side != SIDE_OFFENSE);
            walker->setZOrder(zOrderAt(walker->getPosition()));
        }
        tryNextCommandAfterSkillCmd("moveCallBack");
    };
    // The callback is bound to the command, so a movement that is overtaken by a reset of
    // `command` can't push the loop on.
    mover->moveToByDuration(destination, moveTime, false, !back, engine::call(command.only(arrive)));
    return whenReported;
}

bool FightControllerImpl::cmdNextOffenseTeam() {
    // Without a further team in the script the offense is left as it is.
    if (ResponseTeamBody team; script.getNextOffenseTeamBody(team))
        buildTeam(SIDE_OFFENSE, team, true);
    return atOnce;
}

bool FightControllerImpl::cmdDropSoul(const ResponseCmdDropSoulBody& body) {
    // The orb is placed by the figure in that slot, so an empty slot yields none. The loop doesn't
    // wait for its flight; cmdStageEnd allows for orbs that are left.
    if (const Figure figure = fighterAt(body.get_p())) {
        const ResonseSoulBody orb = body.get_s();
        souls.createSoul(
            figure->getFigureCenter(), zOrderAt(figure->getPosition()), orb.get_c(), orb.get_t());
    }
    return atOnce;
}

} // namespace qelvo
