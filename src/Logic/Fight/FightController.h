#pragma once

#include "Foundation/Alive.h"
#include "Foundation/Event.h"

#include <functional>
#include <memory>
#include <string>

namespace qelvo {

class NpcFigure;

/// What starting or going on with a fight can answer.
enum FightRetCode : int {
    FIGHT_OK = 0,
    FIGHT_STILL_RUNNING = 1,
    FIGHT_ALREADY_OVER = 2,
    FIGHT_NO_TEAM = 7,
};

/// Plays the script of the present fight. There is one for all fights; FightManager has it.
///
/// Each stage goes: `prepare` builds the defense, `transit` walks the offense up to it, `fight` plays the
/// commands, and the stage ends. The controller does this by itself, except where a hook takes over.
class FightController {
public:
    virtual ~FightController() = default;

    // Hooks replace what the controller would do next. Every new fight begins without them.
    std::function<void()> enterHook;    // for the first `prepare` and `transit`
    std::function<void()> transitHook;  // for `fight`
    std::function<void()> stageEndHook; // for `goOn`
    std::function<void()> finishHook;   // after the last stage

    // Every new fight begins without listeners to these: subscribe after it was created.
    Event<> enterEvent;
    Event<> prepareEvent;
    Event<> transitFinishEvent;
    Event<> fightBeginEvent;
    Event<> stageBeginEvent;
    /// First with false, then with true when the fight goes on or ends.
    Event<bool> stageEndEvent;
    Event<> roundBeginEvent;
    Event<> roundEndEvent;

    // Listeners to these stay from fight to fight.
    Event<const std::string&> speedLabelEvent;
    /// Before `stageEndEvent`.
    Event<> stageEndingEvent;
    /// The souls held, and the most that can be.
    Event<int, int> soulCountEvent;
    Event<> castEvent;
    /// Around the show that may open a cast; for casts without one too.
    Event<> skillShowBeginEvent;
    Event<> skillShowEndEvent;
    /// All that a command has set in motion has ended.
    Event<> skillFinishEvent;

    /// Goes to the fight scene and begins.
    virtual void enterFight() = 0;
    /// FIGHT_NO_TEAM when the script has no further defense; the fight is finished then.
    virtual int prepare() = 0;
    virtual int transit() = 0;
    /// For whoever has taken over with `transitHook`.
    virtual int fight() = 0;
    /// For whoever has taken over with `stageEndHook`: raises `stageEndEvent(true)`, and begins the next
    /// stage or calls `finishHook`.
    virtual void goOn() = 0;
    /// Clears the field and forgets the fight, wherever it stands.
    virtual void reset() = 0;

    /// The number of stages, as of the last `prepare`.
    virtual int mode() const = 0;
    /// Stages and rounds count from 0.
    virtual int currentStage() const = 0;
    virtual int getMaxStageCount() const = 0;
    virtual int currentRound() const = 0;
    /// Also between fights.
    virtual bool isFinished() const = 0;
    /// 1 when the offense wins, known from the start.
    virtual int lastResult() const = 0;
    virtual std::string getFightEndReason() const = 0;
    virtual bool isReplay() const = 0;
    virtual bool isPlayResultSoundEffect() const = 0;

    virtual bool isSoulCollectorValid() const = 0;
    virtual void setSoulCollectorValid(bool valid) = 0;
    virtual void getSoulCount(int& current, int& maximum) const = 0;
    /// Gained in this fight, less those spent; never below 0.
    virtual int getSoulCollected() const = 0;

    /// Characters don't count.
    virtual bool isAllOffenseTeamDie() const = 0;
    virtual bool isAllDefenseTeamDie() const = 0;

    /// The next speed that is open to the player.
    virtual void acceFightSpeed() = 0;
    virtual void setFightSpeed(float speed) = 0;
    virtual float getFightSpeed() const = 0;
    virtual std::string getSpeedShowLevel() const = 0;

    /// Null for an empty slot. Side 1 is the offense; a negative slot is the character.
    virtual std::shared_ptr<NpcFigure> getFighterFromTeam(int side, int slot) const = 0;
    /// The character with slot -1, then all six slots, empty ones too.
    virtual void foreachTeam(
        int side, const std::function<void(std::shared_ptr<NpcFigure>&, int slot)>& visit) = 0;

    /// For timers and replies: the function does nothing once the present fight was reset.
    template<class F> auto whileLoaded(F function) const { return loaded.only(std::move(function)); }

protected:
    Alive loaded;
};

} // namespace qelvo
