#pragma once

#include "Foundation/Log.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/FightPlan.h"

#include <functional>
#include <memory>
#include <vector>

namespace qelvo {

class FightControllerImpl;
class FightScene;

/// Every fight starts and ends here; `request_fight` shows how. Owns the controller, and the plan of the last
/// fight, which also serves its replays.
class FightManager {
public:
    FightManager();
    ~FightManager();

    void init();
    /// The scene in which all fights are played. False when there can be no fights.
    bool initWithScene(FightScene* scene);

    /// Plays a fight. One that can't be played leads out of the fight scene, with its reward taken and a line
    /// in the log, and the answer is false. While another one runs, that goes on undisturbed.
    bool start(FightPlan plan, const LogPlace& place);
    /// The first half of `start`; the fight begins with the controller's `enterFight`. Answers FIGHT_OK,
    /// FIGHT_STILL_RUNNING or FIGHT_NO_TEAM.
    int createFight(FightPlan plan);
    /// Plays the last fight again, and then opens "battle_result" with these arguments. False when there is
    /// none.
    bool replay(const std::vector<long long>& args);
    /// Hands in the souls of the last fight and takes its reward, unless that has been done.
    void settle();

    /// From `createFight` to the end of the last stage.
    bool isRunning() const;

    const FightBaseInfo& getFightBaseInfo() const { return plan.info; }

    /// Never null, also between fights.
    FightController* getFightController() const;
    /// 1 when the player wins.
    int getFightResult() const;
    bool isReplay() const;

    /// An enemy's fight point against the player's: 0 stronger, 1 within a tenth of it, 2 weaker.
    int getFightCompareColorByEnemyFight(int enemyFight) const;

    /// No fight was entered since the game started.
    void setIsFirstFight(bool first) { firstFight = first; }
    bool getIsFirstFight() const { return firstFight; }

    /// Enters the last mission once more, for diamonds or not. Empty until a mission was entered.
    std::function<void(bool useDiamond)> fightAgainHook;

private:
    bool initFightPositions();
    bool load(bool isReplay);
    void installHooks();
    void playMusicAtStageEnds();
    void finish();
    void leave();

    std::unique_ptr<FightControllerImpl> controller;
    FightPlan plan;
    bool firstFight = true;
    Subscriptions subscriptions;
};

bool is_in_fight_scene();
/// Closes the result of the fight that is over, if the player is still in its scene.
void leave_finished_fight();
/// Tells why no fight begins: in a toast, or, to somebody who is still in the scene of a fight that is over,
/// in a box that leads out.
void refuse_fight(const std::string& message);

/// A map id for a fight that has no place of its own: one of those that all fights share.
constexpr int firstSharedMap = 1, lastSharedMap = 10;
int random_fight_map();

} // namespace qelvo
