/*
 * Plays a fight stage by stage, on timers that hang in the scene. initWithScene has to come before
 * initWithFightCommand, and both before enterFight. From there prepare builds the defence, transit
 * brings the teams into place, the command player runs the stage, and onStageOver, onStageEnd and
 * goOn lead to the next stage or to the finish hook. The enter, transit and stage-end hooks, where
 * set, replace the automatic next step, and the fight then waits for a call from outside.
 */
#include "Logic/Fight/Playback/FightControllerImpl.h"

#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/Figure/DamageLabel.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

// Seconds.
constexpr float enterDelay = 0.1f;
// restAfterFade counts from the start of the fade. In the first stage both teams start to fade in
// at 0.2 and are done at 0.8, and the transit ends at about 1.4.
constexpr float firstFadeDelay = 0.2f, laterFadeDelay = 0.6f, fadeTime = 0.6f, restAfterFade = 1.2f;
constexpr float delayBeforeCommands = 1;
constexpr float timeForLastSouls = 2.5f;

} // namespace

FightControllerImpl::FightControllerImpl() {
    commands.onStageBegin = [this] {
        restoreSpeed();
        stageBeginEvent();
    };
    commands.onStageOver = [this](bool complete) { onStageOver(complete); };
}
FightControllerImpl::~FightControllerImpl() = default;

void FightControllerImpl::init() {
    souls.init();
    resource.init();
    script.init();
}

bool FightControllerImpl::initWithScene(FightScene* fightScene) {
    if (!fightScene || getScene())
        return false;

    clock = engine::create<engine::Node>();
    fightScene->addChild(clock.get());
    teams.field = fightScene->getMap().getNearLayer();
    commands.build(*fightScene, *clock);
    souls.setRootNode(teams.field);
    souls.setSoulCallback([this] { soulCountEvent(souls.getCurCount(), souls.getMaxCount()); });
    return true;
}

FightScene* FightControllerImpl::getScene() const {
    // The clock's parent is the only record of the scene. initWithScene hangs it into a
    // FightScene, which is what makes the cast valid.
    return clock ? static_cast<FightScene*>(clock->getParent()) : nullptr;
}

bool FightControllerImpl::initWithFightCommand(
    const ResponseFightBody& body, bool asReplay, bool withResultSound) {
    if (!getScene() || !script.setCommand(body))
        return false;

    // The loader reads the body with a script of its own, so its reading ahead doesn't move the
    // position in this one.
    resource.setFightCommand(body);
    replay = asReplay;
    playResultSound = withResultSound;

    const FightCommand::SoulInfo soulInfo = script.getSoulInfo();
    souls.setValid(soulInfo.valid && !replay);
    souls.setMaxCount(soulInfo.max);
    souls.setCurCount(soulInfo.current);
    souls.notifyChangedEvent();
    return true;
}

void FightControllerImpl::getSoulCount(int& current, int& maximum) const {
    current = souls.getCurCount();
    maximum = souls.getMaxCount();
}

bool FightControllerImpl::isFinished() const {
    const int stages = script.getValidStageCount();
    // With 3 valid stages the fight is over once stage 2 is finished, or earlier when the script
    // runs out. No valid stage at all counts as finished too.
    return scriptSpent || stages < 1 || (teams.stage >= stages - 1 && stageFinished);
}

void FightControllerImpl::later(float seconds, std::function<void()> step) {
    clock->after(seconds, whileLoaded(std::move(step)));
}

void FightControllerImpl::enterFight() {
    if (!getScene())
        return;

    FightManager& manager = *client().getFightManager();
    if (manager.getIsFirstFight())
        applyDefaultSpeed();
    else
        restoreSpeed();
    manager.setIsFirstFight(false);
    client().sceneManager.switchTo("fight");

    // Those of the fight before. At once: the result's buttons would lead out of this one, and the overlay
    // says who won, and has lost its listeners.
    for (const char* window : {"battle_result", "fight_scene"})
        client().uiSystem.closeWnd(window);
    later(enterDelay, [this] {
        client().uiSystem.openWnd("fight_scene");
        setFightSpeed(usualSpeed);
        getScene()->playMusic();
        enterEvent();

        // reset() clears the hooks, so one that resets the fight would be destroyed while it runs;
        // hence the copy.
        if (enterHook)
            call_copy(enterHook);
        else
            beginStage();
    });
}

void FightControllerImpl::beginStage() {
    if (prepare() == FIGHT_OK)
        transit();
    else
        onStageEnd(); // the fight is finished now, and whoever waits for that must hear of it
}

bool FightControllerImpl::createOffenseTeam() {
    ResponseTeamBody team;
    if (!script.getNextOffenseTeamBody(team))
        return false;
    // Built hidden, for the first transit to fade in.
    teams.build(SIDE_OFFENSE, team, false);
    return true;
}

int FightControllerImpl::prepare() {
    // Successive calls give stages 0, 1, 2. A call that finds no team has moved the number on as
    // well.
    if (!std::exchange(firstStage, false))
        ++teams.stage;
    stageFinished = false;
    commands.beginStage();

    ResponseTeamBody team;
    if (!script.getNextDefenseTeamBody(team)) {
        scriptSpent = true;
        return FIGHT_NO_TEAM;
    }
    teams.build(SIDE_DEFENSE, team, false);

    stageCount = script.getMaxStageCount();
    // Has to follow the building of the defence, because the loader looks up the figures of both
    // sides on this event.
    prepareEvent();
    restoreSpeed();
    return FIGHT_OK;
}

int FightControllerImpl::transit() {
    if (!getScene())
        return FIGHT_OK;

    const FightPositions& positions = teams.positions;
    FightMap& map = getScene()->getMap();
    float untilFade = firstFadeDelay;
    if (teams.stage == 0) {
        map.moveCameraImmediately({0, 0});
        later(untilFade, [this] { fadeInTeam(SIDE_OFFENSE); });
    } else {
        const auto speed = static_cast<float>(positions.moveSpeed);
        foreachTeam(SIDE_OFFENSE, [this, speed](FightTeams::Figure& figure, int slot) {
            if (figure)
                figure->moveToBySpeed(teams.positionOf({SIDE_OFFENSE, slot}), speed);
        });
        // Where the ground ends the camera stops early, but no command may meet a figure that still walks.
        const float camera = map.moveCameraGradually({positions.stageOffset(teams.stage), 0}, speed);
        // If stageOffset(1) is 600 and the speed 300, the walk takes 2 seconds. With a camera that
        // needs 1.5, the defence fades in at 2.6 and the transit ends at about 3.8. A speed of 0
        // would divide by zero, so the usual walking speed steps in.
        const float walk =
            std::abs(positions.stageOffset(1)) / (speed > 0 ? speed : NpcFigure::usualWalkingSpeed);
        untilFade = std::max(camera, walk) + laterFadeDelay;
    }

    later(untilFade, [this] { fadeInTeam(SIDE_DEFENSE); });
    later(untilFade + restAfterFade, [this] { later(0, [this] { onTransitFinished(); }); });
    return FIGHT_OK;
}

void FightControllerImpl::fadeInTeam(int side) {
    foreachTeam(side, [](FightTeams::Figure& figure, int) {
        if (figure) {
            figure->stand();
            figure->fadeIn(fadeTime);
        }
    });
}

void FightControllerImpl::onTransitFinished() {
    setFightSpeed(usualSpeed);
    transitFinishEvent();
    // With a hook set, the commands wait until fight() is called.
    if (transitHook)
        call_copy(transitHook);
    else
        startCommands();
}

int FightControllerImpl::fight() {
    if (!getScene() || (teams.stage == mode() && isFinished()))
        return FIGHT_ALREADY_OVER;
    startCommands();
    return FIGHT_OK;
}

void FightControllerImpl::startCommands() {
    later(delayBeforeCommands, [this] { commands.fightLogic(); });
    fightBeginEvent();
}

// A stage that isn't complete marks the script as spent, which finishes the fight whatever stage
// it is in.
void FightControllerImpl::onStageOver(bool complete) {
    (complete ? stageFinished : scriptSpent) = true;
    if (isFinished())
        getScene()->onFightFinished();
    // Even without orbs this goes through the clock, so onStageEnd doesn't run inside the command
    // player's callback.
    later(souls.getCurNodeCount() > 0 ? timeForLastSouls : 0, [this] { onStageEnd(); });
}

void FightControllerImpl::onStageEnd() {
    const auto isGone = loaded.watch(); // any listener may reset the fight, or start the next

    setFightSpeed(usualSpeed);
    if (isFinished())
        souls.removeOrbs(); // they would take the taps that are meant for the result
    stageEndingEvent();
    // Sent twice for a stage: false when it has ended, true from goOn when the fight moves on.
    stageEndEvent(false);
    if (isGone())
        return;
    if (stageEndHook)
        call_copy(stageEndHook);
    else
        goOn();
}

void FightControllerImpl::goOn() {
    const auto isGone = loaded.watch();
    stageEndEvent(true);
    if (isGone())
        return;
    if (isFinished())
        call_copy(finishHook);
    else
        beginStage();
}

void FightControllerImpl::reset() {
    // Comes first, so that steps still waiting on the clock and the watches in onStageEnd and goOn
    // know at once that their fight is gone.
    loaded.renew();
    commands.reset();
    teams.clear();

    teams.stage = 0;
    firstStage = stageFinished = true;
    scriptSpent = false;

    enterHook = transitHook = stageEndHook = finishHook = nullptr;
    for (Event<>* event : {&enterEvent, &prepareEvent, &transitFinishEvent, &fightBeginEvent,
             &stageBeginEvent, &roundBeginEvent, &roundEndEvent})
        event->removeAllEventListeners();
    // resource.reset() below subscribes to this and other events again, so the removal has to come
    // before it.
    stageEndEvent.removeAllEventListeners();

    script.reset();
    resource.reset();
    souls.reset();

    if (getScene())
        clearField();
}

void FightControllerImpl::clearField() {
    clock->stopAllActions();
    commands.clearField();

    // A shake may have been broken off, and numbers outlive their figures.
    teams.field->stopAllActions();
    teams.field->setPositionY(0);
    // Walks a copy, since removing a child changes the field's own list.
    for (engine::Node* child : std::vector(teams.field->getChildren())) {
        if (dynamic_cast<DamageLabel*>(child))
            child->removeFromParent();
    }

    FightScene& scene = *getScene();
    scene.reset();
    if (!scene.isRunning())
        engine::Director::instance().scheduler().setTimeScale(1);
    scene.clearAllUnusedResource();
}

} // namespace qelvo
