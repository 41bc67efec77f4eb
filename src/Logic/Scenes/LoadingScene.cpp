/*
 * Takes the application from the splash to the login as a chain in which each step starts the
 * next. Actions carry the splash to checkUpdate; after that, subscriptions held in one member
 * carry it on. The order matters: the updated files join the search path before the dictionary and
 * the settings are opened, and the scene is removed only once the login has been requested.
 */
#include "Logic/Scenes/LoadingScene.h"

#include "Core/Profile/UserProfile.h"
#include "Core/Protocols/HttpClient.h"
#include "Core/Represent/AlphaMaskManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Font.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Files/Files.h"
#include "Engine/Input/Keypad.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Carnival/CarnivalNotifications.h"
#include "Logic/DesignationSystem/DesignationNotifications.h"
#include "Logic/GameMain/AndroidKeypadDelegate.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/GameMain/GameLogic.h"
#include "Logic/GameMain/NetworkFailures.h"
#include "Logic/GameMain/PlayerNotifications.h"
#include "Logic/Managers/Arena/NotificationLegionWar.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Managers/Ranks/NotificationReputation.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Update/UpdateLayer.h"
#include "Logic/Update/UpdateManager.h"

namespace qelvo {

namespace {

constexpr int splashZOrder = 100000000;

void setTextureCacheFunction() {
    engine::Textures& textures = engine::Textures::instance();
    // The hooks capture nothing and fetch the manager on each call, so they keep working after
    // this scene is gone.
    textures.setPathHook([](std::string& path) { return AlphaMaskManager::getSingleton().changePath(path); });
    textures.setImageHook([](const std::string& path, engine::Image& image) {
        AlphaMaskManager::getSingleton().handleImage(path, image);
    });
}

/// Updated files win over those that came with the application.
void setSearchPath() {
    engine::Files::instance().searchFirst(UpdateManager::getUpdatePath());
}

/// A missing file leaves its texts or settings empty.
void initBaseConfig(PropertiesFile& settings) {
    client().dictionary.open("client/settings/dictionary.txt", 0, 2);
    settings.open("client/properties/settings.properties");
}

void initBackBtnCallback() {
    engine::Director::instance().keypad().add(engine::autoreleased(new AndroidKeypadDelegate));
}

// The fold over the comma registers the types one by one, in the order in which the call lists
// them.
template<class... Processors> void add_processors(NotificationManager& manager) {
    (manager.addNotificationProcessor<Processors>(), ...);
}

} // namespace

void LoadingScene::initOnce() {
    setBackGroundVisible(false);
    setTextureCacheFunction();
}

void LoadingScene::destroyAll() {
    // The pending callbacks hold this, so they are dropped before the base class takes the scene
    // down.
    subscriptions.clear();
    Scene::destroyAll();
}

void LoadingScene::showSplash() {
    using namespace engine;
    IntervalAction* goOn = sequence({delay(0.2f), call([this] { checkUpdate(); })});

    auto* splash = create<Sprite>("client/images/splash.jpg");
    // Without the picture the chain must still go on, so the scene itself runs goOn and
    // checkUpdate follows after 0.2 seconds.
    if (!splash) {
        runAction(goOn);
        return;
    }
    const auto showBackground = [this] {
        setBackGroundVisible(true);
        fadeInBackground(1.6f);
    };
    splash->setOpacity(0);
    splash->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    // The background starts its fade of 1.6 seconds at 1.5 seconds, behind the fading splash. The
    // splash is gone at 2.5 and checkUpdate runs at 2.7, when the background still has 0.4 seconds
    // to go.
    splash->runAction(sequence({fade_in(1), delay(0.5f), call(showBackground), fade_out(1), goOn}));
    addChild(splash, splashZOrder);
}

void LoadingScene::checkUpdate() {
    addChild(engine::create<UpdateLayer>());
    UpdateManager& updates = UpdateManager::getSingleton();
    // Listening begins before checkUpdate is called, so an end that is reported during that call
    // isn't missed.
    subscriptions.listen(updates.onUpdateFinished, [this] {
        subscriptions.after(FPS(10), [this] {
            setSearchPath();
            tryBeginLoad();
        });
    });
    // When the check can't begin, the dialog's only button shuts the client down. Loading is
    // reached through onUpdateFinished alone.
    if (!updates.checkUpdate())
        show_choice("TITLE_OF_INFORMATION", text("UPDATE_ERROR_TRY_LATER"), {"BUTTON_OK"},
            [](int) { shutDownClient(); });
}

void LoadingScene::tryBeginLoad() {
    PropertiesFile settings;
    // Fills settings, which initOthers reads further down, and opens the dictionary before the
    // other parts are set up.
    initBaseConfig(settings);
    initBackBtnCallback();
    initGameNetwork();
    initGameLogics();
    initScenes();
    initOthers(settings);
    engine::Font::preload();

    UserProfile profile;
    // The stored profile is opened before the change, so that save writes the new mark together
    // with what was there.
    profile.open();
    profile.setPlayedCG(true);
    profile.save();
    startLogin();
}

/// Not in the frame that loaded everything.
void LoadingScene::startLogin() {
    subscriptions.after(FPS(1), [this] { login(); });
}

void LoadingScene::login() {
    // The version is read here, after the update has ended, so that the client reports the one it
    // now runs.
    HttpClient::getSingleton().setAppVersion(UpdateManager::getSingleton().getCurrentVersion());
    setBackGroundVisible(false);

    add_processors<NotificationVP, NotificationCoin, NotificationDiamond, NotificationSP,
        NotificationReputation, NotificationExpressPay, NotificationSignIn, NotificationDailyCarnival,
        NotificationSweepTimes, NotificationMaterial, NotificationSwitches, NotificationCarnivalStam,
        NotificationCarnivalList, NotificationCarnivalSettings, NotificationCarnivalProgress,
        NotificationDesigExp, NotificationDesignationChange, NotificationTicketMission,
        NotificationLegionWar>(client().notificationManager);

    client().sceneManager.switchTo("login");
    // Must stay last: the manager gives this scene up, so no member may be used afterwards.
    client().sceneManager.remove("loading");
}

} // namespace qelvo
