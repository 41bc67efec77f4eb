#pragma once

#include "Engine/Nodes/Node.h"
#include "Foundation/Alive.h"
#include "Logic/Fight/Figure/HitInfo.h"
#include "Logic/Fight/Playback/SkillContext.h"

#include <array>
#include <functional>
#include <memory>
#include <optional>

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class Bullet;
class FightCommand;
class FightController;
class FightScene;
class FightTeams;
class Rampage;
class SoulCollector;
struct SkillRepresent;

/// Plays the script's commands one after the other, up to the end of each stage. Each idea has a source file.
///
/// A fight that waits for a callback that never comes has no way out, and one that gets a callback twice
/// skips a command. Hence two rules. A command waits only for what has really started and will report back;
/// that is noted in `context`. And every callback is guarded: by the controller's `whileLoaded`, which ends
/// with the fight, or by `command`, which ends with the command.
class CommandPlayer {
public:
    CommandPlayer(FightController& fight, FightTeams& teams, FightCommand& script, SoulCollector& souls);
    ~CommandPlayer();

    /// A frame after the script has said so.
    std::function<void()> onStageBegin;
    /// False when the script breaks off in the middle of the stage. Nothing can follow then.
    std::function<void(bool complete)> onStageOver;

    /// Builds what commands show. The clock runs the timers, so that they follow the fight's speed.
    void build(FightScene& scene, engine::Node& clock);
    void beginStage() { roundsBegun = 0; }
    void fightLogic();
    /// Counts from 0, in each stage anew.
    int currentRound() const { return std::max(roundsBegun - 1, 0); }
    /// Breaks off the present command.
    void reset();
    /// Hides all that it shows. Only while the scene is there.
    void clearField();

private:
    using Figure = std::shared_ptr<NpcFigure>;

    /// Unless the fight is reset first. 0 seconds is the next frame.
    void later(float seconds, std::function<void()> step);

    // CommandPlayer.cpp. Each command answers whether the next follows at once.
    bool processCmd(const ResponseCommandBody& body);
    void finishEvent(SkillContext::SKILL_EVENT kind, const char* from);
    void tryNextCommandAfterSkillCmd(const char* from);
    bool cmdBuffAction(const ResponseCmdBuffActionBody& body);
    bool cmdPetAddPassiveBuffs(const ResponseCmdPetAddPassiveBuffsBody& body);
    bool cmdRevive(const ResponseCmdReviveBody& body);
    bool cmdRmvNpc(FightSlot place);
    bool cmdMove(const ResponseMoveBody& body, bool back);
    bool cmdNextOffenseTeam();
    bool cmdDropSoul(const ResponseCmdDropSoulBody& body);

    // Hits.cpp
    static void fillContextActionsByCmd(HitContext& hit, const std::vector<ResponseActionBody>& actions);
    float processHitActions(const HitContext& hit);
    float processHitContext(const HitContext& hit, DamageInfo damage);
    void summonNpc(FightSlot place, const FightAction& action);
    void hitCallBack(NpcFigure& figure);
    void stopWaitingFor(NpcFigure& figure);
    void showCasterAgain();

    // Casts.cpp
    bool cmdCastSkill(const ResponseCmdCastSkillBody& body);
    void addTarget(const ResponseSkillTargetBody& target);
    void playShow();
    void shoot();
    void showSkillNameAboveFighter(const NpcFigure& figure, const ActiveSkillType& skill);
    void fireBullets();
    std::optional<engine::Point> calcBulletPos(const HitContext& first) const;
    void bulletHitCallback(int group, engine::Point place);
    float showBulletBombEffect(int bomb, const SkillRepresent* look, engine::Point place, bool flip);
    void bombCallback(int bomb);
    void clearBomb(engine::Sprite& sprite);

    FightController& fight;
    FightTeams& teams;
    FightCommand& script;
    SoulCollector& souls;

    FightScene* scene = nullptr;
    engine::Node* clock = nullptr;
    std::array<std::shared_ptr<Bullet>, FIGHT_SLOTS> bullets;
    std::array<engine::Sprite*, FIGHT_SLOTS> bombSprites{};
    engine::LabelTTF* skillNameLabel = nullptr;
    Rampage* rampage = nullptr;

    int roundsBegun = 0;
    SkillContext context;
    bool nextScheduled = false;
    Alive command;
};

} // namespace qelvo
