#pragma once

#include "Logic/Fight/FightCommand.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/Playback/CommandPlayer.h"
#include "Logic/Fight/Playback/FightResource.h"
#include "Logic/Fight/Playback/FightTeams.h"
#include "Logic/Fight/Souls/SoulCollector.h"

namespace qelvo {

/// The way through a fight's stages, and its speed; only FightManager knows it by this name.
class FightControllerImpl final : public FightController {
public:
    FightControllerImpl();
    ~FightControllerImpl() override;

    void init();
    /// False without a scene, and while it has one already.
    bool initWithScene(FightScene* fightScene);
    /// Null before `initWithScene`, and when the scene has been taken down.
    FightScene* getScene() const;
    void setFightPositions(const FightPositions& row) { teams.positions = row; }
    bool initWithFightCommand(const ResponseFightBody& body, bool asReplay, bool withResultSound);

    void enterFight() override;
    int prepare() override;
    int transit() override;
    int fight() override;
    void goOn() override;
    void reset() override;

    void setFightMode(int stages) { stageCount = stages; }
    int mode() const override { return stageCount; }
    int currentStage() const override { return teams.stage; }
    int getMaxStageCount() const override { return script.getMaxStageCount(); }
    int currentRound() const override { return commands.currentRound(); }
    bool isFinished() const override;
    /// Loaded, and the first stage isn't prepared yet. One of a single stage counts as finished until then.
    bool isBeginning() const { return firstStage && script.getValidStageCount() > 0; }
    int lastResult() const override { return script.getFightResult(); }
    std::string getFightEndReason() const override { return script.getFightEndReason(); }
    bool isReplay() const override { return replay; }
    bool isPlayResultSoundEffect() const override { return playResultSound; }

    bool isSoulCollectorValid() const override { return souls.isValid(); }
    void setSoulCollectorValid(bool valid) override { souls.setValid(valid); }
    void getSoulCount(int& current, int& maximum) const override;
    int getSoulCollected() const override { return souls.getSoulCollected(); }

    /// False when the script has none.
    bool createOffenseTeam();
    bool isAllOffenseTeamDie() const override { return teams.areAllDead(SIDE_OFFENSE); }
    bool isAllDefenseTeamDie() const override { return teams.areAllDead(SIDE_DEFENSE); }
    std::shared_ptr<NpcFigure> getFighterFromTeam(int side, int slot) const override {
        return teams.at({side, slot});
    }
    void foreachTeam(int side, const std::function<void(std::shared_ptr<NpcFigure>&, int)>& visit) override {
        teams.forEach(side, visit);
    }

    // Speed.cpp

    void acceFightSpeed() override;
    void setFightSpeed(float speed) override;
    float getFightSpeed() const override;
    std::string getSpeedShowLevel() const override;

private:
    static constexpr float usualSpeed = 1.2f;
    struct FightSpeed {
        std::string text = "x1";
        float speed = usualSpeed;
    };

    // FightControllerImpl.cpp
    void clearField();
    /// On the fight's clock, unless the fight is reset first. 0 seconds is the next frame.
    void later(float seconds, std::function<void()> step);
    void beginStage();
    void fadeInTeam(int side);
    void onTransitFinished();
    void startCommands();
    void onStageOver(bool complete);
    void onStageEnd();

    // Speed.cpp
    bool isFreeSpeed() const;
    void applyDefaultSpeed();
    void restoreSpeed();
    void applySpeed(const FightSpeed& chosen);

    /// Runs the timers, so that they follow the fight's speed. It hangs in the scene, and goes with it.
    engine::Ref<engine::Node> clock;
    FightTeams teams;
    FightCommand script;
    FightResource resource{*this};
    SoulCollector souls;
    CommandPlayer commands{*this, teams, script, souls};

    bool replay = false, playResultSound = true;
    int stageCount = 0;
    bool firstStage = true, stageFinished = true;
    bool scriptSpent = false; // it promised more stages than it has

    // What the player chose last; it lasts from fight to fight.
    FightSpeed freeSpeed, vipSpeed;
};

} // namespace qelvo
