#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/Fight/FightCommand.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/FightPositions.h"
#include "Logic/Fight/Figure/HitInfo.h"
#include "Logic/Fight/Playback/FightResource.h"
#include "Logic/Fight/Playback/SkillContext.h"
#include "Logic/Fight/Souls/SoulCollector.h"

#include <array>
#include <optional>

namespace qelvo::engine {
class LabelTTF;
class Layer;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class Bullet;
class FightScene;
class Rampage;
struct SkillRepresent;

/// The playback of fights; only FightManager knows it by this name. Each of its ideas has a source file.
///
/// A fight that waits for a callback that never comes has no way out, and one that gets a callback twice
/// skips a command. Hence two rules. A command waits only for what has really started and will report back;
/// that is noted in `context`. And every callback is guarded: by `loaded`, which ends with the fight, or by
/// `command`, which ends with the command.
class FightControllerImpl final : public FightController {
public:
    FightControllerImpl();
    ~FightControllerImpl() override;

    // FightControllerImpl.cpp: the field, and the way through the stages.

    void init();
    /// False without a scene, and while it has one already.
    bool initWithScene(FightScene* fightScene);
    /// Null before `initWithScene`, and when the scene has been taken down.
    FightScene* getScene() const;
    void setFightPositions(const FightPositions& row) { positions = row; }
    bool initWithFightCommand(const ResponseFightBody& body, bool asReplay, bool withResultSound);

    void enterFight() override;
    int prepare() override;
    int transit() override;
    int fight() override;
    void goOn() override;
    void reset() override;

    void setFightMode(int stages) { stageCount = stages; }
    int mode() const override { return stageCount; }
    int currentStage() const override { return stageIndex; }
    int getMaxStageCount() const override { return script.getMaxStageCount(); }
    int currentRound() const override { return roundIndex; }
    bool isFinished() const override;
    int lastResult() const override { return script.getFightResult(); }
    std::string getFightEndReason() const override { return script.getFightEndReason(); }
    bool isReplay() const override { return replay; }
    bool isPlayResultSoundEffect() const override { return playResultSound; }

    bool isSoulCollectorValid() const override { return souls.isValid(); }
    void setSoulCollectorValid(bool valid) override { souls.setValid(valid); }
    void getSoulCount(int& current, int& maximum) const override;
    int getSoulCollected() const override { return souls.getSoulCollected(); }

    // Teams.cpp

    /// False when the script has none.
    bool createOffenseTeam();
    bool isAllOffenseTeamDie() const override { return isAllDead(SIDE_OFFENSE); }
    bool isAllDefenseTeamDie() const override { return isAllDead(SIDE_DEFENSE); }
    std::shared_ptr<NpcFigure> getFighterFromTeam(int side, int slot) const override;
    void foreachTeam(int side, const std::function<void(std::shared_ptr<NpcFigure>&, int)>& visit) override;

    // Speed.cpp

    void acceFightSpeed() override;
    void setFightSpeed(float speed) override;
    float getFightSpeed() const override;
    std::string getSpeedShowLevel() const override;

private:
    using Figure = std::shared_ptr<NpcFigure>;
    using Team = std::array<Figure, 1 + FIGHT_SLOTS>; // the character first

    struct Fighter {
        int typeId = 0, level = 1;
        int baseHP = 0, currentHP = 0;
        int designationId = 0;
    };

    static constexpr float usualSpeed = 1.2f;
    struct FightSpeed {
        std::string text = "x1";
        float speed = usualSpeed;
    };

    // FightControllerImpl.cpp
    void buildField();
    void clearField();
    engine::Layer* field() const;
    /// On the fight's clock, unless the fight is reset first. 0 seconds is the next frame.
    void later(float seconds, std::function<void()> step);
    void beginStage();
    void fadeInTeam(int side);
    void onTransitFinished();
    void startCommands();
    void onStageEnd();

    // Teams.cpp
    Figure& figureAt(FightSlot place);
    Figure fighterAt(FightSlot place) const { return getFighterFromTeam(place.side, place.slot); }
    engine::Point positionOf(FightSlot place) const;
    static int zOrderAt(engine::Point position);
    void buildTeam(int side, const ResponseTeamBody& team, bool visible);
    void addFighterToTeam(FightSlot place, const Fighter& fighter, bool visible);
    Figure createFigure(FightSlot place, const Fighter& fighter, bool visible);
    void removeFighter(FightSlot place);
    void removeTeam(int side);
    bool isAllDead(int side) const;

    // Speed.cpp
    bool isFreeSpeed() const;
    void applyDefaultSpeed();
    void restoreSpeed();
    void applySpeed(const FightSpeed& chosen);

    // Commands.cpp. Each command answers whether the next follows at once.
    void fightLogic();
    bool processCmd(const ResponseCommandBody& body);
    void finishEvent(SkillContext::SKILL_EVENT kind, const char* from);
    void tryNextCommandAfterSkillCmd(const char* from);
    bool cmdStageBegin();
    bool cmdStageEnd();
    bool cmdRoundBegin();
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

    // The field. All of it hangs in the scene, and is there while `clock` is.
    engine::Ref<engine::Node> clock; // runs the timers, so that they follow the fight's speed
    FightPositions positions;
    std::array<std::shared_ptr<Bullet>, FIGHT_SLOTS> bullets;
    std::array<engine::Sprite*, FIGHT_SLOTS> bombSprites{};
    engine::LabelTTF* skillNameLabel = nullptr;
    Rampage* rampage = nullptr;
    Team offense, defense;
    std::vector<Figure> leaving; // dismissed, and still fading

    // The fight.
    FightCommand script;
    FightResource resource{*this};
    SoulCollector souls;
    bool replay = false, playResultSound = true;
    int stageCount = 0, stageIndex = 0, roundIndex = 0;
    bool firstStage = true, firstRound = true, stageFinished = true;
    bool scriptSpent = false; // it promised more stages than it has

    // The command.
    SkillContext context;
    bool nextScheduled = false;
    Alive command;

    // What the player chose last; it lasts from fight to fight.
    FightSpeed freeSpeed, vipSpeed;
};

} // namespace qelvo
