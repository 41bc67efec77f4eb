/*
 * Shows the player's name, level, XP, points, coins and VIP state along with the clock, and lets
 * coins fly into the coin bar. onShow registers the listeners, then refreshes everything; from
 * then on events refresh the parts they concern, and a timer moves the clock. onHide drops the
 * listeners again, so what changes meanwhile appears only with the refresh of the next onShow. XP
 * gained from tasks is animated first and then replaced by the character's real values.
 */
#include "Logic/UI/Wnd/MainScreen/UITopInfoBar.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Device/Device.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Time/Times.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"
#include "Logic/UI/Ctrl/Bars/UIResBars.h"
#include "Logic/UI/Ctrl/Icons/UILevelBar.h"
#include "Logic/UI/Ctrl/Texts/BulletinBoard.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Motion/UIExplosionEffect.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

// coinBurst is the key of the effect: onLoaded registers it with its sound, and the onAwardFly
// listener sets the target and starts the flight under the same number.
constexpr int coinBurst = 59, coinBurstSound = 2004;
constexpr float xpSeconds = 0.3f;

} // namespace

UITopInfoBar::UITopInfoBar() {
    bind("barLV", barLV);
    bind("barXP", barXP);
    bind("barVP", barVP);
    bind("barCP", barCP);
    bind("barCoin", barCoin);
    bindOptional("barDiamond", barDiamond);
    bind("sprHead", sprHead);
    bind("labName", labName);
    bind("labTime", labTime);
    bind("lblVipLevel", lblVipLevel);
    bind("spr9Vip", spr9Vip);
    bind("btnVip", btnVip);
    bind("layerNotice", layerNotice);
    on("onClickBtnPlayerInfo", [] { client().getPlayerManager()->requestMyDetail(true); });
    on("onClickBtnSettings", [] { client().uiSystem.openWnd("setting"); });
}

void UITopInfoBar::onLoaded() {
    setTouchShield(false);
    // The board is a singleton that is only placed here; onShow gets it going and onHide pauses
    // it.
    BulletinBoard::getSingleton().setParentLayer(layerNotice);
    burst = engine::create<UIExplosionEffect>();
    addChild(burst);
    burst->addEffectInfo({coinBurst, coinBurstSound, {}});
    // animateXP runs the bar on a temporary character, so at its end the bar is set to the real
    // one.
    barXP->setOnFinished([this] { refreshXP(); });
    btnVip->addTarget(btnVip, engine::Control::touchDown, ctrlCallBack);
}

void UITopInfoBar::ctrlCallBack(engine::Control*, unsigned) {
    client().uiSystem.openWnd("vip_privileges");
}

/// Closed, the bar is kept but does nothing.
void UITopInfoBar::listen() {
    // Drops what an earlier showing registered, so that showing the window twice doesn't make
    // every event arrive twice.
    removeAllRegistedEvent();
    Player& player = client().player;
    PlayerManager& server = *client().getPlayerManager();
    registerListenEvent(player.onNameChanged, [this] { refreshName(); });
    registerListenEvent(server.onPlayerDataUpdated, [this](bool) { refreshUI(); });
    registerListenEvent(client().getVipManager()->onVipLevelChanged, [this] { refreshUI(); });

    registerListenEvent(client().taskManager.taskXpGained,
        [this](int level, int xp, int gained) { animateXP(level, xp, gained); });
    // A sweep can change both level and XP; these are set directly, without the animation.
    registerListenEvent(client().missionManager.sweepRewardEvent, [this] {
        refreshLevel();
        refreshXP();
    });

    // Time spent in the background may have left the data behind the server's, so it is fetched
    // anew on return.
    registerListenEvent(Device::getCurrentDevice()->onEnterForeground, [&server] { server.syncData(); });
    registerListenEvent(client().getWorldBroadcast()->onAwardFly,
        [this](const engine::Point& from, int amount, std::function<void()> done) {
            // The target is worked out for each flight, from where the coin bar is at that moment.
            burst->setTarget(coinBurst, world_rect(barCoin).center());
            burst->showEffect(from, amount, coinBurst, std::move(done));
        });
}

void UITopInfoBar::onShow() {
    const engine::Size screen = engine::Director::instance().getWinSize();
    // Middle of the top edge: on a screen of 960 by 640 that is (480, 640).
    setPosition(screen.width / 2, screen.height);
    // Listening starts before the refresh, so no change can slip in between the two.
    listen();
    refreshUI();
    schedule("clock", 1, [this](float) { updateTimeLabel(); });
    BulletinBoard::getSingleton().prepared();
}

void UITopInfoBar::onHide() {
    removeAllRegistedEvent();
    BulletinBoard::getSingleton().pause();
}

void UITopInfoBar::refreshUI() {
    refreshLevel();
    refreshXP();
    barVP->showPoints(false);
    barCP->showPoints(false);
    barCoin->refreshCoin(false);
    refreshName();
    refreshVip();
    refreshAvatar();
    updateTimeLabel();
}

void UITopInfoBar::refreshAvatar() {
    // Zero picks the male icon and anything else the female one, in line with UILogin::Gender,
    // where male is 0.
    load_picture_key(sprHead, client().player.getCharacter().gender ? "ICON_FEMALE" : "ICON_MALE");
}

void UITopInfoBar::refreshLevel() {
    // Without a character the label keeps its last text, whereas refreshXP clears its bar.
    if (const auto& hero = client().player.getCharacter().npc)
        barLV->lblLv->setString(std::to_string(hero->getLevel()));
}

void UITopInfoBar::refreshXP() {
    if (const auto& hero = client().player.getCharacter().npc)
        barXP->setProgressByNpcXP(hero, true);
    else
        barXP->clear();
}

void UITopInfoBar::animateXP(int level, int xp, int gained) {
    // The level label jumps to the character's current level at once; only the bar takes its time.
    refreshLevel();
    const auto& hero = client().player.getCharacter().npc;
    if (!hero)
        return;
    // A temporary character of the same type, with the level and XP from before the gain, gives
    // the bar its starting point and leaves the player's own character untouched.
    const auto before = client().npcModule.createNpc(-1, hero->getType().type_id, level, xp);
    barXP->addNpcXPAnimate(before, gained, xpSeconds);
}

void UITopInfoBar::refreshVip() {
    const VipManager& vip = *client().getVipManager();
    const bool privileged = vip.hasVipPrivilege();
    lblVipLevel->setVisible(privileged);
    // Set even while the label is hidden, so the number is right as soon as the privilege shows
    // it.
    lblVipLevel->setString(std::to_string(vip.getVipLevel()));
    spr9Vip->setSpriteFrame(client().imagePathConfig.getSprFrame(privileged ? "VIP_VALID" : "VIP_INVALID"));
}

void UITopInfoBar::refreshName() {
    labName->setString(as_typed(client().player.getPlayerName()));
}

void UITopInfoBar::updateTimeLabel() {
    const Calendar now = times::get_now();
    // Padded to two digits, so five past seven reads "07:05".
    labTime->setString(text_format("%02d:%02d", now.getHour(), now.getMinute()));
}

} // namespace qelvo
