#include "Logic/Fight/FightManager.h"

#include "Core/Scripts/ScriptCalculator.h"
#include "Engine/Director/Director.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Fight/Playback/FightControllerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

#include <optional>

namespace qelvo {

namespace {

constexpr int defeatMusic = 2, victoryMusic = 3, lastStageMusic = 4;

struct PositionsRow : FightPositions {
    std::string device;
};

RowFields<PositionsRow> position_fields() {
    RowFields<PositionsRow> fields;
    fields.col("device", &PositionsRow::device)
        .col("stage_distance", &PositionsRow::stageDistance)
        .col("move_speed", &PositionsRow::moveSpeed);
    for (size_t i = 0; i < FightPositions::Points().size(); ++i) {
        fields.col(text_format("offense%d", i), [i](PositionsRow& record, const TabRow& row, unsigned at) {
            read_cell(row, at, record.offense[i]);
        });
        fields.col(text_format("defense%d", i), [i](PositionsRow& record, const TabRow& row, unsigned at) {
            read_cell(row, at, record.defense[i]);
        });
    }
    return fields;
}

} // namespace

FightManager::FightManager() : controller(std::make_unique<FightControllerImpl>()) {}
FightManager::~FightManager() = default;

void FightManager::init() {
    controller->init();
}

bool FightManager::initWithScene(FightScene* scene) {
    const auto at = [](int line) { return LogPlace("FightManager", line, "initWithScene"); };
    return scene && check(controller->initWithScene(scene), at(199)) &&
           check(initFightPositions(), at(200)) &&
           check(ScriptCalculator::getSingleton().loadScript("common/scripts/skill.js"), at(201));
}

bool FightManager::initFightPositions() {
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

int FightManager::createFight(FightController** out, int mapId, int /*kind*/, const ResponseFightBody& body,
    bool playResultSound, bool mapMask) {
    if (!controller->isFinished())
        return FIGHT_STILL_RUNNING;

    fightBody = body;
    baseInfo = {};
    if (FightScene* scene = controller->getScene())
        scene->setMapInfo(mapId, mapMask);
    if (!load(false, playResultSound))
        return FIGHT_NO_TEAM;

    // Only now: when a fight again is refused, the way out of the fight scene must stay open.
    starterListeners.clear();
    resultClosedHandler = nullptr;
    *out = controller.get();
    return FIGHT_OK;
}

bool FightManager::replay(const std::vector<long long>& args) {
    if (!load(true, true))
        return false;

    controller->stageEndHook = [this, args] {
        if (!controller->isFinished() && controller->prepare() == FIGHT_OK)
            controller->transit();
        else
            client().uiSystem.openWnd("battle_result", args);
    };
    baseInfo.freeSpeed = true;
    controller->enterFight();
    return true;
}

bool FightManager::load(bool isReplay, bool playResultSound) {
    call_once(settlement);
    controller->reset();
    if (!controller->initWithFightCommand(fightBody, isReplay, playResultSound) ||
        !controller->createOffenseTeam()) {
        controller->reset(); // else it would count as running, and refuse every later fight
        return false;
    }
    playMusicAtStageEnds();
    return true;
}

void FightManager::playMusicAtStageEnds() {
    controller->stageEndEvent += [&fight = *controller](bool goesOn) {
        if (!goesOn)
            return;
        if (fight.isFinished()) {
            if (fight.isPlayResultSoundEffect())
                client().playBG(fight.lastResult() == 1 ? victoryMusic : defeatMusic, false, false);
        } else if (fight.currentStage() + 1 == fight.mode()) {
            client().playBG(lastStageMusic, false, false);
        }
    };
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
    const auto margin = static_cast<long long>(static_cast<float>(own) * 0.1f);
    return enemyFight < own - margin ? 2 : enemyFight <= own + margin ? 1 : 0;
}

} // namespace qelvo
