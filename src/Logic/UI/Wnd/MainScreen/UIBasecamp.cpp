/*
 * Runs the buttons over both maps and keeps them in step with the game. onLoaded registers
 * listeners for the conquest time, the gifts, the task list and the mission chapters; refreshUI
 * brings gifts, menu, task bag and buttons up to date whenever the window is shown. showButtonsFor
 * picks the buttons that fit the place below, and the place it stores later tells onClickBtnCastle
 * which way to lead. The chapter number, -1 while none is open, decides whether markIdleChapter
 * may put its sparkles on the way back.
 */
#include "Logic/UI/Wnd/MainScreen/UIBasecamp.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/TextFormat.h"
#include "Logic/Carnival/CarnivalEnter.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Streets/UIRadarScan.h"
#include "Logic/UI/Ctrl/Tasks/UITaskBag.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/Motion/Cues.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/MainScreen/UIMainMenu.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr char islandScene[] = "basecamp", streetScene[] = "world";
constexpr char firstChargeWindow[] = "first_recharge";
// Marks the sparkles that markIdleChapter adds to sprBack, so that they can be found and removed
// again.
constexpr int idleMarkTag = 999;
constexpr float openArrow = -90, closedArrow = 0;

constexpr struct {
    const char *selector, *window;
} windows[] = {
    {"onClickBtnHelp", "help"},
    {"onClickBtnAnnouncement", "announcement"},
    {"onClickBtnGpsSearch", "search_nearby_player"},
    {"onClickBtnAward", "awards"},
};

bool on_island() {
    return client().sceneManager.getRunningSceneName() == islandScene;
}

// Either message window counts as having seen the news, so the mark and the hint go whichever of
// the two is opened.
void open_messages(const char* window) {
    client().uiSystem.openWnd(window);
    client().messageManager.clearNewMsgMark();
    client().getHintManager()->closeHint(HintManager::newMessage);
}

/// Opens the window the next time that the scene is entered.
void sceneOpenUI(const char* sceneName, const char* window) {
    // The event keeps the bare pointer until the scene is entered, so window has to be a literal
    // or live as long. If the scene isn't found, nothing is queued.
    std::shared_ptr<Scene> scene;
    if (client().sceneManager.find(scene, sceneName))
        scene->pushEnterSceneEvent([window] { client().uiSystem.openWnd(window); });
}

} // namespace

UIBasecamp::UIBasecamp() {
    bind("lblTime", lblTime);
    bindOptional("sprTimeShade", sprTimeShade);
    bindOptional("lblFilter", lblFilter);
    bind("btnNextBatch", btnNextBatch);
    bind("btnWorld", btnWorld);
    bind("btnCastle", btnCastle);
    bind("sprCastle", sprCastle);
    bind("sprBack", sprBack);
    bind("sprWorldBack", sprWorldBack);
    bind("layerGpsSearch", layerGpsSearch);
    bind("layerTask", layerTask);
    bind("taskBag", taskBag);
    bind("sprTaskBagArrow", sprTaskBagArrow);
    bindOptional("sprWorld", sprWorld);
    bindOptional("sprNewMessage", sprNewMessage);
    bind("mainMenu", mainMenu);
    bind("nodeAward", award.group);
    bind("btnAward", award.button);
    bind("nodeRewardParticle", award.sparkles);
    bind("nodeFirstCharge", firstCharge.group);
    bind("btnFirstCharge", firstCharge.button);
    bind("nodeFirstChargeParticle", firstCharge.sparkles);
    bind("nodeBtnPosition%d", giftPlaces);

    // The lambda takes its own copy of the pointer, because the loop's binding is gone after each
    // round. The text it points to is a literal and stays.
    for (const auto& [selector, window] : windows)
        on(selector, [window = window] { client().uiSystem.openWnd(window); });
    on("onClickBtnFriend", [] { open_messages("friend"); });
    on("onClickBtnSocial", [] { open_messages("social"); });
    on("onClickBtnNextBatch", [] { client().nearbyPlayerManager.requestNearbyPlayers(true); });
    on("onClickBtnActivity", [] {}); // layouts may have the button; it leads nowhere
    on("onClickBtnTask", &UIBasecamp::chageTaskBagState);
    on("onClickBtnWorld", &UIBasecamp::onClickBtnWorld);
    on("onClickBtnCastle", &UIBasecamp::onClickBtnCastle);
    on("onClickBtnFirstCharge", &UIBasecamp::onClickBtnFirstCharge);
}

bool UIBasecamp::isMenuFold() const {
    return mainMenu->isMenuFold();
}

void UIBasecamp::onLoaded() {
    setTouchShield(false);
    addChild(engine::create<UIRadarScan>());
    if (lblFilter)
        lblFilter->setVisible(false);
    taskBag->showAdditon(false);

    registerListenEvent(client().nearbyPlayerManager.onConquerTimeChanged,
        [this](int seconds) { updateConquerTime(seconds); });
    // Either event ends the countdown: an empty time clears the label and hides the shade behind
    // it.
    for (Event<>* over :
        {&client().nearbyPlayerManager.onEnemyHasPet, &client().nearbyPlayerManager.onConquestChanged})
        registerListenEvent(*over, [this] { showConquerTime(""); });
    registerListenEvent(client().awardsManager.newAwardStateChanged, [this](bool any) { offer(award, any); });
    // Without an entrance object there is no list to follow; showFirshChargeHint then hides the
    // gift.
    if (CarnivalEnter* events = client().getCarnivalManager()->getCarnivalEnterInstance())
        registerListenEvent(events->carnivalListChanged, [this] { showFirshChargeHint(); });
    followChapters();
    // Comes last, so that the listeners above already hear whatever this sets off.
    client().getWorldBroadcast()->onBasecampLoaded();
}

// Ties the window to the life of a mission chapter: its showing, change, fading and hiding each
// move the buttons, the task bag or the idle mark.
void UIBasecamp::followChapters() {
    WorldBroadcast& news = *client().getWorldBroadcast();
    // Asked once, at loading, and kept by the listener below. Away from the island a shown chapter
    // is still noted, but the buttons stay as they are.
    const bool hasChapters = on_island();
    registerListenEvent(news.onMissionChapterShown, [this, hasChapters](int shown) {
        if (hasChapters)
            showButtonsFor(Below::chapter);
        // Has to be set before the next call, which reads it.
        chapter = shown;
        markIdleChapter();
    });
    registerListenEvent(news.onMissionChapterHidden, [this] {
        sprBack->removeChildByTag(idleMarkTag);
        // With -1 a later change of the task list can't bring the sparkles back.
        chapter = -1;
    });
    registerListenEvent(news.onMissionChapterFadeOutEnd, [this] { showButtonsFor(Below::island); });

    // The task bag opens for a chapter that has tasks, and closes with it.
    registerListenEvent(news.onMissionChapterChanged, [this](int shown) {
        // An open bag only takes in the new chapter's tasks. A closed one is toggled, and so
        // opened, only if the chapter has tasks.
        const TaskManager& tasks = client().taskManager;
        if (tasks.isTaskBagOpen())
            taskBag->refreshUI();
        else if (tasks.hasRelativeTask(shown))
            chageTaskBagState();
    });
    registerListenEvent(news.onMissionChapterFadeOutStart, [this] {
        // chageTaskBagState toggles, so a bag that is already closed must not get here or it would
        // open.
        if (client().taskManager.isTaskBagOpen())
            chageTaskBagState();
    });

    registerListenEvent(news.onTaskHintOtherChapter, [this] { missionEffect(); });
    registerListenEvent(client().taskManager.taskListChanged, [this] { markIdleChapter(); });
}

void UIBasecamp::onEnter() {
    client().functionManager.resumeActions();
    client().getHintManager()->refreshHintState(this);
    UIWndBase::onEnter();
}

void UIBasecamp::onShow() {
    mainMenu->show();
    refreshUI();
    client().showVensoMenu(true);
}

void UIBasecamp::onHide() {
    mainMenu->hide();
    client().showVensoMenu(false);
}

void UIBasecamp::refreshUI() {
    offer(award, client().awardsManager.hasNewAward());
    showFirshChargeHint();
    mainMenu->refreshUI();
    taskBag->refreshUI();
    // Zero seconds puts the arrow in place at once, without a turn.
    turnTaskArrow(0);
    // The scene decides here between island and streets; the chapter's buttons come only with
    // onMissionChapterShown.
    showButtonsFor(on_island() ? Below::island : Below::streets);
}

// On the island there is the way to the world, on the streets the way to the castle with the
// search and the next batch, and in a chapter the castle button wears sprBack instead of
// sprCastle. The task layer is there everywhere but on the streets.
void UIBasecamp::showButtonsFor(Below place) {
    below = place;
    const bool island = place == Below::island, streets = place == Below::streets;

    // The ring starts from 0 each time, whatever turn was under way, and ends at 90 on the streets
    // and at -90 elsewhere.
    sprWorldBack->stopAllActions();
    sprWorldBack->setRotation(0);
    sprWorldBack->runAction(engine::rotate_to(0.2f, streets ? 90 : -90));
    btnCastle->setVisible(!island);
    sprCastle->setVisible(streets);
    sprBack->setVisible(place == Below::chapter);
    layerGpsSearch->setVisible(streets);
    btnNextBatch->setVisible(streets);
    layerTask->setVisible(!streets);
    if (!streets) {
        btnWorld->setVisible(island);
        btnWorld->setTouchEnabled(island);
    }
}

void UIBasecamp::updateConquerTime(int seconds) {
    // Below an hour minutes and seconds, from there on whole hours, rounded down: 125 gives
    // "02:05", 3599 gives "59:59", and both 3600 and 7199 give "1h".
    showConquerTime(seconds < 3600 ? text_format("%02d:%02d", seconds / 60, seconds % 60)
                                   : text_format("%dh", seconds / 3600));
}

void UIBasecamp::showConquerTime(const std::string& time) {
    lblTime->setString(time);
    if (sprTimeShade)
        sprTimeShade->setVisible(!time.empty());
}

// Gifts

void UIBasecamp::offer(const Gift& gift, bool there) {
    // Visibility goes first, because adjustBtnPosition places only the gifts that are visible.
    gift.group->setVisible(there);
    runRewardBtnAction(gift, there);
    adjustBtnPosition();
}

void UIBasecamp::runRewardBtnAction(const Gift& gift, bool on) {
    // Clearing first keeps repeated offers from piling up sparkles and pulses, and is all that is
    // needed to switch a gift off.
    gift.sparkles->removeAllChildren();
    gift.button->stopAllActions();
    if (!on)
        return;
    pulse(gift.button, 1.08f, 1, 1.2f);
    add_sparkles(*gift.sparkles, {}, 1);
}

void UIBasecamp::showFirshChargeHint() {
    CarnivalEnter* events = client().getCarnivalManager()->getCarnivalEnterInstance();
    // A negative ID means that the list has no entrance for this window, so the gift stays away.
    offer(firstCharge, events && events->getEnterIDByWndName(firstChargeWindow) >= 0);
}

// Visible gifts take the places from the first one on, without gaps. With both there, award gets
// place 0 and firstCharge place 1; with award hidden, firstCharge moves up to place 0. There must
// be at least as many places as gifts.
void UIBasecamp::adjustBtnPosition() {
    auto place = std::begin(giftPlaces);
    for (const Gift* gift : {&award, &firstCharge})
        if (gift->group->isVisible())
            gift->group->setPosition((*place++)->getPosition());
}

void UIBasecamp::onClickBtnFirstCharge() {
    if (CarnivalEnter* events = client().getCarnivalManager()->getCarnivalEnterInstance())
        events->openEnter(events->getEnterIDByWndName(firstChargeWindow), firstChargeWindow);
}

// Tasks

void UIBasecamp::chageTaskBagState() {
    // The bag changes first, since turnTaskArrow asks the task manager whether it is open.
    taskBag->changeState();
    turnTaskArrow(0.2f);
}

void UIBasecamp::turnTaskArrow(float seconds) {
    const float angle = client().taskManager.isTaskBagOpen() ? openArrow : closedArrow;
    // A turn still under way would go on moving the arrow away from the new angle.
    sprTaskBagArrow->stopAllActions();
    if (seconds > 0)
        sprTaskBagArrow->runAction(engine::rotate_to(seconds, angle));
    else
        sprTaskBagArrow->setRotation(angle);
}

void UIBasecamp::markIdleChapter() {
    const TaskManager& tasks = client().taskManager;
    // Nothing to mark without an open chapter, or while it has visible or related tasks.
    if (chapter == -1 || !tasks.getVisibleTasks(chapter).empty() || tasks.hasRelativeTask(chapter))
        return;
    // This runs on every change of the task list, so the old mark goes before a new one comes.
    sprBack->removeChildByTag(idleMarkTag);
    if (engine::Node* sparkles = add_sparkles(*sprBack, middle_of(*sprBack), 1.5f)) {
        sparkles->setZOrder(sprBack->getZOrder());
        sparkles->setTag(idleMarkTag);
    }
}

void UIBasecamp::missionEffect() {
    point_at(*sprBack);
}

// Ways

void UIBasecamp::onClickBtnWorld() {
    // Queued before the switch, so that entering the street scene finds the event and opens the
    // window.
    sceneOpenUI(streetScene, "star_diagram");
    client().sceneManager.switchTo(streetScene);
}

void UIBasecamp::onClickBtnCastle() {
    // A chapter lies within the scene, so leaving it closes a window; from anywhere else the way
    // to the base camp is a change of scene.
    if (below == Below::chapter) {
        client().getWorldBroadcast()->onCastleClicked();
        client().uiSystem.closeWnd("mission_chapter");
    } else {
        client().sceneManager.switchTo(islandScene);
    }
    client().getHintManager()->onRefreshHint(HintManager::freeLottery);
}

} // namespace qelvo
