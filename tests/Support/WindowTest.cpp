/*
 * Stands the window system on the test stage, with timers that tick along with the frames and a
 * folder for files of the test's own. Tables and layouts are written into that folder, and the
 * file lookup is reset after each, so that the next read finds them.
 */
#include "Support/WindowTest.h"

#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Foundation/Time/Application.h"
#include "Logic/UI/ImagePathConfig.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace qelvo {

namespace {

/// As in the game, timers run at the end of each frame.
struct Timers : engine::Node {
    void visit() override { Application::getSingleton().tick(); }
};

} // namespace

WindowTest::WindowTest() {
    engine::Director::instance().setNotificationNode(engine::create<Timers>());
    // The first folder wins, so a test's file hides the content file of the same path.
    engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});
    start();
}

WindowTest::~WindowTest() {
    engine::Director::instance().shutDown();
    ui.removeAll();
    engine::empty_autorelease_pool();
    engine::Files::instance().setSearchPaths({"."});
}

void WindowTest::start() {
    Client::getSingleton().imagePathConfig.init();
    ui.init();
    scene->addChild(ui.getUIRootNode());
}

void WindowTest::useWindows(std::string table) {
    writeTable("client/settings/ui/windows.txt", std::move(table));
    start();
}

void WindowTest::writeTable(const std::string& path, std::string table) {
    // Each blank becomes a column break: two in a row make an empty column, and no cell can
    // contain one.
    std::replace(table.begin(), table.end(), ' ', '\t');
    files.write(path, table);
    engine::Files::instance().forgetFound();
}

void WindowTest::writeLayout(const std::string& path, const std::string& json) {
    const auto bytes = nlohmann::ordered_json::to_cbor(nlohmann::ordered_json::parse(json));
    files.write(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    engine::Files::instance().forgetFound();
}

} // namespace qelvo
