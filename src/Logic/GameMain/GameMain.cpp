/*
 * Hooks the game up to the device's events and carries out its start. ApplicationMain registers
 * the handlers and then fires the init event itself. The launch event leads to gameStart, which
 * sets the search paths, hands over the package name, installs the node that runs once a frame and
 * switches to the loading scene. Going to the background and running low on memory both end in
 * freeMemory, which works on the running scene.
 */
#include "Logic/GameMain/GameMain.h"

#include "Core/Package/ZpackManager.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Nodes/Node.h"
#include "Foundation/Device/Device.h"
#include "Foundation/Time/Application.h"
#include "Logic/Scenes/LoadingScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "platform/Application/Applications.h"
#include "platform/Publisher/Vensolix.h"

#include <memory>
#include <string>

namespace qelvo {

namespace {

constexpr char crashReportUrl[] = "https://crash.tovik.example/ios/pop/crash_report.do";

/// Runs the game's timers once a frame, after the scene has been drawn.
struct TickNode : engine::Node {
    void visit() override {
        Node::visit();
        Application::getSingleton().tick();
        ScriptCalculator::getSingleton().beginFrame();
    }
};

/// The application's own files come first, then those beside it, then the resource package's folder.
void setSearchPath() {
    engine::Files& files = engine::Files::instance();
    auto paths = files.searchPaths();
    const auto external = applications::get_external_resources_dirs();
    paths.insert(paths.end(), external.begin(), external.end());
    if (const std::string package = applications::get_expansion_apk_file_path(); !package.empty())
        paths.push_back(package);
    // With engine paths E, external folders B and C and package P the list is E, B, C, P. The own
    // folder goes in front afterwards, because this call hands over a whole list.
    files.setSearchPaths(paths);
    if (const std::string own = applications::get_resources_dir(); !own.empty())
        files.searchFirst(own);
}

void freeMemory() {
    // The shared pointer keeps the scene alive while it cleans up. Without a running scene nothing
    // is freed.
    std::shared_ptr<Scene> scene;
    if (client().sceneManager.getRunningScene(scene))
        scene->clearAllUnusedResource();
}

} // namespace

void ApplicationMain() {
    // Static, so that the handlers can use it without a capture and after this function has
    // returned.
    static GameMain game;
    Device& device = *Device::getCurrentDevice();
    device.setCrashDumpUrl(crashReportUrl);
    device.onInit += [] { return game.gameInit(); };
    device.onLaunch += [] { return game.gameStart(); };
    device.onEnterBackground += [] { game.gamePause(); };
    device.onEnterForeground += [] { game.gameResume(); };
    device.onLowMemory += [] { game.gameNeedFreeMemory(); };
    device.onViewWillAppear += [](void* nativeView) { game.gameViewWillAppear(nativeView); };
    // Fired only after the handlers are attached, or gameInit would be missed.
    device.onInit();
}

bool GameMain::gameInit() {
    Device::getCurrentDevice()->setAutoRotate(true);
    return true;
}

bool GameMain::gameStart() {
    setSearchPath();
    ZpackManager::getSingleton().init(applications::get_expansion_apk_file_name());
    engine::Director::instance().setNotificationNode(engine::create<TickNode>());
    SceneManager& scenes = client().sceneManager;
    scenes.insert<LoadingScene>("loading");
    scenes.switchTo("loading");
    return true;
}

void GameMain::gamePause() {
    freeMemory();
}

void GameMain::gameNeedFreeMemory() {
    freeMemory();
}

void GameMain::gameViewWillAppear(void* nativeView) {
    Vensolix::getSingleton().setViewController(nativeView);
}

} // namespace qelvo
