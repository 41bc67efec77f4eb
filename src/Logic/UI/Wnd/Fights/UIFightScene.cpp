/*
 * Shows the state of a running fight over its scene: stage, round, speed, buffs, souls and the
 * final outcome. It decides nothing about the fight itself but follows the controller's events,
 * which onLoaded subscribes to, so a controller must exist before the window loads. Entering the
 * fight fills the parts that depend on FightBaseInfo, stage and round starts rewrite the counters,
 * and a skill show hides the controls until it ends. Touched souls come in through the world
 * broadcast and go back out through it as collected.
 */
#include "Logic/UI/Wnd/Fights/UIFightScene.h"

#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Fights/UISoulBar.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

// In this file merely the second number of the round label; the controller's rounds are not
// limited by it here.
constexpr int mostRounds = 15;
constexpr int soulParticleId = 204;
constexpr float soulFlightTime = 0.5f;

FightController& fight() {
    return *client().getFightManager()->getFightController();
}

const FightBaseInfo& base_info() {
    return client().getFightManager()->getFightBaseInfo();
}

} // namespace

UIFightScene::UIFightScene() {
    bind("avatarPortrait", avatarPortrait);
    bind("opponentPortrait", opponentPortrait);
    bind("layerInfo", layerInfo);
    bind("layerDesc", layerDesc);
    bind("lblDesc", lblDesc);
    bind("lblStage", lblStage);
    bind("lblRound", lblRound);
    bind("sprVS", sprVS);
    bind("sprWin", sprWin);
    bind("sprLose", sprLose);
    bind("nodeSpeed", nodeSpeed);
    // Members bound as optional may stay null when the layout lacks them, so test them before use.
    bindOptional("btnAcceSpeed", btnAcceSpeed);
    bind("lblSpeed", lblSpeed);
    bind("layerAwardBox", layerAwardBox);
    bind("sprBoxBack", sprBoxBack);
    bindOptional("sprBox", sprBox);
    bind("sprBoxShadow", sprBoxShadow);
    bind("soulBar", soulBar);
    bind("buffGroup", buffBar.buffGroup);
    bind("buffIcon%d", buffBar.buffIcons);
    bindOptional("scale9BuffBcg", buffBar.scale9BuffBcg);
    on("onBtnAcceSpeed", [] { fight().acceFightSpeed(); });
}

void UIFightScene::onLoaded() {
    reset();
    registerEvent();
}

void UIFightScene::onReset() {
    set_visible({avatarPortrait, opponentPortrait, sprVS, sprWin, sprLose}, false);
    lblStage->setString("");
    lblRound->setString("");
    soulBar->setVisible(fight().isSoulCollectorValid());
}

void UIFightScene::registerEvent() {
    registerListenEvent(fight().enterEvent, [this] { refreshUI(); });
    registerListenEvent(fight().fightBeginEvent, [this] { onStageStart(); });
    registerListenEvent(fight().roundBeginEvent, [this] { onRoundStart(); });
    registerListenEvent(fight().stageEndEvent, [this](bool goesOn) { onStageEnd(goesOn); });

    const bool withSouls = fight().isSoulCollectorValid();
    registerListenEvent(fight().skillShowBeginEvent, [this, withSouls] { showControls(false, withSouls); });
    registerListenEvent(fight().skillShowEndEvent, [this, withSouls] { showControls(true, withSouls); });

    registerListenEvent(fight().speedLabelEvent, [this](const std::string& speed) {
        if (is_in_fight_scene())
            lblSpeed->setString(speed);
    });
    registerListenEvent(client().getWorldBroadcast()->onSoulTouched,
        [this](int value, const engine::Point& world) { flySoulParticle(value, world); });
}

void UIFightScene::refreshUI() {
    reset();

    const FightBaseInfo& info = base_info();
    lblDesc->setString(info.title);
    if (info.selfBuff)
        buffBar.updateSelfBuff();
    else if (info.missionBuff)
        buffBar.updateMissionBuff(false);
    else if (info.legionBuff)
        buffBar.updateLegionBuff(false);
    // Has to follow the update above, since buffGroupVisible reads the visibility that the update
    // leaves behind.
    buffBar.buffGroup->setVisible(buffGroupVisible());
    lblSpeed->setString(fight().getSpeedShowLevel());
}

/// A row that has hidden itself for want of buffs stays hidden.
bool UIFightScene::buffGroupVisible() const {
    // An endless mission counts even where canUseBuff is false, but free speed hides the row in
    // any case. As the row's present visibility is part of the result, setting it from here can
    // turn the row off, not on.
    const FightBaseInfo& info = base_info();
    const bool buffsCount =
        info.canUseBuff || client().missionManager.getCurMissionType() == MissionType::endless;
    const bool hasRow = info.selfBuff || info.missionBuff || info.legionBuff;
    return buffsCount && hasRow && !info.freeSpeed && buffBar.buffGroup->isVisible();
}

void UIFightScene::showControls(bool show, bool withSouls) {
    // Without this check, the end of a skill show would bring up the bar in a fight that collects
    // no souls.
    if (withSouls)
        soulBar->setVisible(show);
    layerInfo->setVisible(show);
    layerDesc->setVisible(show);
    nodeSpeed->setVisible(show);
    buffBar.buffGroup->setVisible(buffGroupVisible());
}

void UIFightScene::onStageStart() {
    // Stages count from 0, so the first of three reads "1/3". The round label is refreshed along
    // with it and does not wait for a round event.
    lblStage->setString(text_format("%d/%d", fight().currentStage() + 1, fight().getMaxStageCount()));
    onRoundStart();

    sprVS->setVisible(true);
    sprVS->setOpacity(0);
    sprVS->runAction(engine::sequence({engine::fade_in(0.5f), engine::delay(0.3f), engine::fade_out(0.5f)}));
}

void UIFightScene::onRoundStart() {
    lblRound->setString(text_format("%d/%d", fight().currentRound() + 1, mostRounds));
}

void UIFightScene::onStageEnd(bool goesOn) {
    if (!goesOn || !fight().isFinished())
        return;

    // Only a result of 1 is a win; whatever else comes shows the picture of a loss.
    const bool won = fight().lastResult() == 1;
    sprWin->setVisible(won);
    sprLose->setVisible(!won);

    release_title_news(true);
}

// The soul is reported as collected in either case: after the flight, or at once if there is no
// particle. The report holds only the value, so it needs neither the window nor the particle.
void UIFightScene::flySoulParticle(int value, engine::Point world) {
    const auto collect = [value] { client().getWorldBroadcast()->onSoulCollected(value); };
    const auto trail = client().particleManager.createParticle(soulParticleId);
    if (!trail) {
        collect();
        return;
    }

    // The touch comes in world coordinates, while the particle becomes a child of this window and
    // needs local ones.
    trail->setPosition(convertToNodeSpace(world));
    addChild(trail.get());
    trail->runAction(engine::sequence({engine::move_to(soulFlightTime, soulBar->getPosition()),
        engine::remove_self(), engine::call(collect)}));
}

void UIFightScene::hideFightResultImage() {
    sprWin->setVisible(false);
    sprLose->setVisible(false);
}

void UIFightScene::hideStageReward() {
    layerAwardBox->setVisible(false);
    sprBoxShadow->setVisible(false);
    // Hiding is not enough: an animation left running could carry over into the next showing of
    // the box.
    sprBoxBack->stopAllActions();
    layerAwardBox->stopAllActions();
}

} // namespace qelvo
