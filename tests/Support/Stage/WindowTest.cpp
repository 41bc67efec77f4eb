/*
 * Adds the window system to the bare stage: styled texts become plain boxes, timers tick with the
 * frames, and files are looked up in the test's own folder before the game's content. A test may
 * write tables and layouts at any time; a new window table also needs the window system started
 * again, which useWindows does.
 */
#include "Support/Stage/WindowTest.h"
#include "BuildPaths.h"

#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Foundation/StyleString/UIStyleString.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Time/Application.h"
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Support/Files/TableText.h"

#include <nlohmann/json.hpp>

namespace qelvo {

namespace {

/// As in the game, timers run at the end of each frame.
struct Timers : engine::Node {
    void visit() override { Application::getSingleton().tick(); }
};

/// Styled texts without the Java side: every letter is a box of 10 × 20 points.
UIStyleStringRenderRet draw_boxes(const UIStyleString& text, bool measureOnly) {
    const int letters = utf8_length(text.plainText);
    // Returning here also keeps `room` above zero below, where it divides.
    if (letters == 0)
        return {};
    // Letters wrap at the bound width: 10 letters within 45 points get 4 to a line, so 3 lines, 40
    // × 60 points. Without a bound they stand on one line, 100 × 20.
    const int room = text.boundWidth > 0 ? static_cast<int>(text.boundWidth) / 10 : letters;
    const int width = std::min(letters, room) * 10, height = (letters + room - 1) / room * 20;
    UIStyleStringRenderRet result{{.width = width, .height = height, .rgba = {}, .premultiplied = true}, 0,
        static_cast<float>(width), static_cast<float>(height)};
    // Measuring needs sizes only. Otherwise four zero bytes per pixel make a transparent picture.
    if (!measureOnly)
        result.picture.rgba.resize(size_t{4} * width * height);
    return result;
}

} // namespace

WindowTest::WindowTest() {
    StyledTexts::getSingleton().render = draw_boxes;
    engine::Director::instance().setNotificationNode(engine::create<Timers>());
    engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});
    start();
}

WindowTest::~WindowTest() {
    StyledTexts::getSingleton().clear();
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

void WindowTest::reopen(engine::Node* node) {
    // Leaving the parent may drop the last reference, so this one holds the node until the scene
    // takes it again.
    const engine::KeepAlive keep(node);
    node->removeFromParent();
    scene->addChild(node);
}

void WindowTest::useWindows(std::string table) {
    writeTable("client/settings/ui/windows.txt", std::move(table));
    start();
}

void WindowTest::writeTable(const std::string& path, std::string table) {
    files.write(path, with_tabs(std::move(table)));
    // Otherwise a path that was looked up before could still lead to the game's file instead of
    // this one.
    engine::Files::instance().forgetFound();
}

void WindowTest::writeLayout(const std::string& path, const std::string& json) {
    // The loader reads CBOR, and ordered_json keeps members in the order written. Malformed JSON
    // throws here, in the test that brought it.
    const auto bytes = nlohmann::ordered_json::to_cbor(nlohmann::ordered_json::parse(json));
    files.write(path, {reinterpret_cast<const char*>(bytes.data()), bytes.size()});
    engine::Files::instance().forgetFound();
}

} // namespace qelvo
