/*
 * Leads a fight from its plan to the exit, using one controller for all fights. `createFight`
 * settles the previous plan, loads the script and installs hooks that put the plan's interludes
 * between the controller's steps; `finish` opens the result or sets a timer for the exit. The exit
 * goes through the broadcast's onFightExit, which ends in `leave`. The shared state is `plan` and
 * the controller, and what is owed from them must be collected before either is replaced or reset.
 */
#include "Logic/Fight/FightManager.h"

#include "Core/Scripts/ScriptCalculator.h"
#include "Engine/Director/Director.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Random.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/Playback/FightControllerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <optional>

namespace qelvo {

namespace {

constexpr int defeatMusic = 2, victoryMusic = 3, lastStageMusic = 4;
constexpr int secondsBeforeLeaving = 3;

struct PositionsRow : FightPositions {
    std::string device;
};

RowFields<PositionsRow> position_fields() {
    RowFields<PositionsRow> fields;
    fields.col("device", &PositionsRow::device)
        .col("stage_distance", &PositionsRow::stageDistance)
        .col("move_speed", &PositionsRow::moveSpeed);
    for (size_t i = 0; i < FightPositions::Points().size(); ++i) {
        // The index is captured by value, because the readers run long after this loop has ended.
        fields.col(text_format("offense%d", i), [i](PositionsRow& record, const TabRow& row, unsigned at) {
            read_cell(row, at, record.offense[i]);
        });
        fields.col(text_format("defense%d", i), [i](PositionsRow& record, const TabRow& row, unsigned at) {
            read_cell(row, at, record.defense[i]);
        });
    }
    return fields;
}

/// Calls the function once the interlude has gone by.
std::function<void()> after(const FightPlan::Interlude& wait, std::function<void()> goOn) {
    // Without an interlude the function itself becomes the hook, and the fight goes on with no
    // pause.
    if (!wait)
        return goOn;
    return [wait, goOn = std::move(goOn)] { wait(goOn); };
}

} // namespace

FightManager::FightManager() : controller(std::make_unique<FightControllerImpl>()) {}
FightManager::~FightManager() = default;

void FightManager::init() {
    controller->init();

    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    subscriptions.listen(broadcast.onBattleResultClosed, [this, &broadcast] {
        if (isRunning())
            return; // it was about another fight
        // A plan with `afterResult` decides itself what comes next; the fight isn't left from here
        // then.
        if (plan.afterResult)
            call_once(plan.afterResult);
        else
            broadcast.onFightExit();
    });
    subscriptions.listen(broadcast.onFightExit, [this] { leave(); });
}

bool FightManager::initWithScene(FightScene* scene) {
    const auto at = [](int line) { return LogPlace("FightManager", line, "initWithScene"); };
    // Stops at the first failure, so the positions are read only for a scene that the controller
    // has accepted, and the script is loaded last.
    return scene && check(controller->initWithScene(scene), at(199)) &&
           check(initFightPositions(), at(200)) &&
           check(ScriptCalculator::getSingleton().loadScript("common/scripts/skill.js"), at(201));
}

bool FightManager::initFightPositions() {
    // Only this exact size counts as wide; a window of 1334 x 750 gets the iPhone4 row as well.
    const bool isWide = engine::Director::instance().getWinSize() == engine::Size{1136, 640};
    const std::string device = isWide ? "iPhone5" : "iPhone4";

    // Of several rows for one device, the first gives the places and the last the way between the stages.
    std::optional<FightPositions> positions;
    const auto take = [&](const PositionsRow& row) {
        if (row.device != device)
            return;
        if (!positions)
            positions = row;
        positions->stageDistance = row.stageDistance;
        positions->moveSpeed = row.moveSpeed;
    };
    read_rows("client/settings/fight/positions.txt", position_fields(), take,
        {"FightManager", 66, "initFightPositions"});

    if (positions)
        controller->setFightPositions(*positions);
    return positions.has_value();
}

bool FightManager::start(FightPlan next, const LogPlace& place) {
    // Taken out first, since `next` is moved away in the next line.
    const std::function<void()> onReturn = std::move(next.onReturn);
    const int code = createFight(std::move(next));
    // Returns without onFightExit: that would reach leave() and end the fight that is still
    // running.
    if (code == FIGHT_STILL_RUNNING) {
        LOG_LINE(ERROR, place, "战斗还在进行中\n\n");
        return false;
    }
    if (code != FIGHT_OK) {
        LOG_LINE(ERROR, place, "createFight retCode = %d\n\n", code);
        // Here no fight is left to protect, and the exit clears the failed plan and ends the hold
        // on title news.
        client().getWorldBroadcast()->onFightExit();
        return false;
    }

    // Must come before enterFight(), while the scene to return to is still the running one. If the
    // fight scene is already open, `onReturn` is dropped.
    if (std::shared_ptr<Scene> scene;
        onReturn && !is_in_fight_scene() && client().sceneManager.getRunningScene(scene))
        scene->pushEnterSceneEvent(onReturn);
    controller->enterFight();
    return true;
}

int FightManager::createFight(FightPlan next) {
    if (isRunning()) {
        // The refused plan is never stored, so settle() couldn't take its reward later.
        call_once(next.takeReward);
        return FIGHT_STILL_RUNNING;
    }

    // Has to precede both the new plan and load(): the first overwrites the old callbacks, the
    // second resets the controller that knows the souls collected.
    settle();
    plan = std::move(next);
    if (FightScene* scene = controller->getScene())
        scene->setMapInfo(plan.mapId, plan.mapMask);
    if (!load(false))
        return FIGHT_NO_TEAM;
    // Only after load(), because every new fight begins without hooks.
    installHooks();
    return FIGHT_OK;
}

// Plays the script of the plan that is still held, so it has to come before leave() empties the
// plan. The plan's interludes and finish() take no part.
bool FightManager::replay(const std::vector<long long>& args) {
    settle();
    if (!load(true))
        return false;

    // Stands in for goOn(): it begins the next stage itself, and opens the result with `args` when
    // the fight is over or has no further defense.
    controller->stageEndHook = [this, args] {
        if (!controller->isFinished() && controller->prepare() == FIGHT_OK)
            controller->transit();
        else
            client().uiSystem.openWnd("battle_result", args);
    };
    plan.info.freeSpeed = true;
    controller->enterFight();
    return true;
}

void FightManager::settle() {
    // Emptied before the call, so the same souls can't be handed in twice. If the collector isn't
    // valid, the function is dropped uncalled.
    const auto handIn = std::exchange(plan.handInSouls, nullptr);
    if (handIn && controller->isSoulCollectorValid())
        handIn(controller->getSoulCollected());
    call_once(plan.takeReward);
}

bool FightManager::load(bool isReplay) {
    controller->reset();
    if (!controller->initWithFightCommand(plan.script, isReplay, true) || !controller->createOffenseTeam()) {
        controller->reset(); // else it would count as running, and refuse every later fight
        return false;
    }
    // With the collector off, settle() hands in nothing for this fight.
    if (!plan.souls)
        controller->setSoulCollectorValid(false);
    // Subscribed for each fight anew and after the script is loaded, since a new fight drops the
    // listeners to this event.
    playMusicAtStageEnds();
    return true;
}

void FightManager::installHooks() {
    const FightControllerImpl& fight = *controller;
    // The guard is on the innermost function: an interlude may outlast a reset, but what it calls
    // at its end then does nothing. If fight() refuses, goOn() keeps the fight from standing
    // still.
    controller->transitHook = after(plan.beforeStage, fight.whileLoaded([this] {
        if (controller->fight() != FIGHT_OK)
            controller->goOn();
    }));
    controller->stageEndHook = after(plan.afterStage, fight.whileLoaded([this] { controller->goOn(); }));
    controller->finishHook = after(plan.beforeResult, fight.whileLoaded([this] { finish(); }));
}

void FightManager::playMusicAtStageEnds() {
    controller->stageEndEvent += [&fight = *controller](bool goesOn) {
        // The event comes twice for each stage, and only the second time, with true, may start
        // music.
        if (!goesOn)
            return;
        if (fight.isFinished()) {
            if (fight.isPlayResultSoundEffect())
                client().playBG(fight.lastResult() == 1 ? victoryMusic : defeatMusic, false, false);
        } else if (fight.currentStage() + 1 == fight.mode()) {
            // Stages count from 0: of three, the last is 2, as 2 + 1 == 3.
            client().playBG(lastStageMusic, false, false);
        }
    };
}

void FightManager::finish() {
    // With no result to show, the fight is left after 3 seconds. The guard matters if it was reset
    // earlier: the old timer would otherwise end whatever fight came next.
    if (plan.result.empty())
        Application::getSingleton().setTimeout(Seconds(secondsBeforeLeaving),
            controller->whileLoaded([] { client().getWorldBroadcast()->onFightExit(); }));
    else
        client().uiSystem.openWnd("battle_result", plan.result);
    call_once(plan.takeReward);
}

void FightManager::leave() {
    // First, as it needs both the plan and the controller's soul count. The release after it
    // doesn't show the held news; it only ends the hold. The scene is popped last, and not at all
    // if the fight scene was never entered.
    settle();
    release_title_news();
    controller->reset();
    plan = {};
    if (is_in_fight_scene())
        client().sceneManager.popToPrevScene();
}

bool FightManager::isRunning() const {
    // isFinished() is true between fights too, so a fight that is just beginning has to be asked
    // about separately.
    return controller->isBeginning() || !controller->isFinished();
}

FightController* FightManager::getFightController() const {
    return controller.get();
}

int FightManager::getFightResult() const {
    return controller->lastResult();
}

bool FightManager::isReplay() const {
    return controller->isReplay();
}

int FightManager::getFightCompareColorByEnemyFight(int enemyFight) const {
    const long long own = client().player.getFightPoint();
    // Rounded down, and both bounds belong to the middle. With 1000 points of one's own the margin
    // is 100: 899 gives 2, 900 to 1100 give 1, and 1101 gives 0.
    const auto margin = static_cast<long long>(static_cast<float>(own) * 0.1f);
    return enemyFight < own - margin ? 2 : enemyFight <= own + margin ? 1 : 0;
}

bool is_in_fight_scene() {
    return client().sceneManager.getRunningSceneName() == "fight";
}

void leave_finished_fight() {
    // Goes the same way as closing the result, so the plan's `afterResult` is respected. Outside
    // the fight scene it does nothing.
    if (is_in_fight_scene())
        client().getWorldBroadcast()->onBattleResultClosed();
}

void refuse_fight(const std::string& message) {
    if (is_in_fight_scene() && !client().getFightManager()->isRunning())
        inform(message, leave_finished_fight); // a toast would go with the scene
    else
        toast_text(message);
}

int random_fight_map() {
    // Static, so each call draws the next number instead of starting a new generator.
    static RandomNumberGenerator random;
    return random.between(firstSharedMap, lastSharedMap);
}

FightPlan::Interlude fight_pause(int seconds) {
    // The timer can't be cancelled from here; installHooks() passes a guarded `goOn`, which covers
    // a fight that is reset during the pause.
    return [seconds](const std::function<void()>& goOn) {
        Application::getSingleton().setTimeout(Seconds(seconds), goOn);
    };
}

} // namespace qelvo
