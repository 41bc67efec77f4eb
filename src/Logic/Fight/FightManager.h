#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Fight/FightController.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

class FightControllerImpl;
class FightScene;

/// What the screen over a fight shows of it.
struct FightBaseInfo {
    std::string title = {};
    // Whose buffs the row shows; the first that is set counts.
    bool selfBuff = false;
    bool missionBuff = false;
    bool legionBuff = false;
    bool canUseBuff = false;
    /// Every speed is open, as in replays.
    bool freeSpeed = false;
};

/// Every fight starts here, mostly through ServerFight. Owns the controller, and keeps the last script for
/// replays.
class FightManager {
public:
    FightManager();
    ~FightManager();

    void init();
    /// The scene in which all fights are played. False when there can be no fights.
    bool initWithScene(FightScene* scene);

    /// Loads a script and hands out the controller; the fight begins with its `enterFight`. Answers FIGHT_OK,
    /// FIGHT_STILL_RUNNING with nothing changed, or FIGHT_NO_TEAM. The base information is empty afterwards.
    int createFight(FightController** controller, int mapId, int kind, const ResponseFightBody& body,
        bool playResultSound, bool mapMask);
    /// Plays the last fight again, and then opens "battle_result" with these arguments. False when there is
    /// none.
    bool replay(const std::vector<long long>& args);

    void setFightBaseInfo(const FightBaseInfo& info) { baseInfo = info; }
    const FightBaseInfo& getFightBaseInfo() const { return baseInfo; }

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
    friend class ServerFight;

    bool initFightPositions();
    bool load(bool isReplay, bool playResultSound);
    void playMusicAtStageEnds();

    std::unique_ptr<FightControllerImpl> controller;
    FightBaseInfo baseInfo;
    ResponseFightBody fightBody;
    bool firstFight = true;

    // Of whoever started the last fight. They outlast its replays, and end when the next fight is created.
    Subscriptions starterListeners;
    std::function<void()> resultClosedHandler, settlement;
};

} // namespace qelvo
