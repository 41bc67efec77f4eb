// gallery [--narrow] [--offscreen FOLDER]: shows what engine and windows can do, or writes each page as a
// picture. Screens are 1136 points wide; --narrow shows what is left of the pages on those with 960.

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Base/Log.h"
#include "Engine/Controls/Control.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Files/Files.h"
#include "Engine/Host/Desktop/JavaMachine.h"
#include "Engine/Host/Desktop/OffscreenView.h"
#include "Engine/Host/Desktop/Screenshot.h"
#include "Engine/Host/Desktop/Window.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Engine/Nodes/SceneNode.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Client.h"
#include "Logic/GameMain/GameLogic.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/UISystem.h"
#include "Pages.h"

#include <filesystem>
#include <string>
#include <vector>

using namespace qelvo::engine;

namespace {

constexpr float pageWidth = 1136;
// main may narrow this before anything reads it. Pages stay laid out for pageWidth, while the bar
// and the screen follow this size.
Size design{pageWidth, 640};

// Builds a new scene and makes it the current one. The index is taken modulo the number of pages,
// so it may run past the end, provided there is at least one page.
void show(size_t index) {
    const auto pages = gallery::all_pages();
    const gallery::Page& page = pages[index % pages.size()];

    auto* scene = create<SceneNode>();
    scene->addChild(create<ColorLayer>(Color4{24, 34, 52, 255}));
    Node* content = page.make();
    // This is 0 at full width. With 960 it is (960 - 1136) / 2 = -88, so the page stays centred
    // and loses 88 points on each side.
    const float left = (design.width - pageWidth) / 2;
    content->setPosition(left, 0);
    // Windows find the middle of the screen by themselves.
    qelvo::Client::getSingleton().uiSystem.getUIRootNode()->setPosition(-left, 0);
    scene->addChild(content);
    auto* bar = create<ColorLayer>(Color4{14, 20, 32, 255}, Size{design.width, 80});
    bar->setPosition(0, design.height - 80);
    scene->addChild(bar);
    gallery::add_text(bar, page.title, {design.width / 2, 40}, 30);

    // The handler keeps target by value, because it runs after show has returned. It ignores the
    // other events, so a finger that slides off the button before lifting changes nothing.
    const auto add_way = [bar](const char* title, float x, size_t target) {
        gallery::add_button(bar, title, {x, 40}, [target](unsigned event) {
            if (event == Control::touchUpInside)
                show(target);
        });
    };
    // Adding the page count first keeps the unsigned index from dropping below 0: with five pages,
    // Back from index 0 gives 4.
    add_way("Back", 80, index + pages.size() - 1);
    add_way("Next", design.width - 80, index + 1);
    Director::instance().replaceScene(scene);
}

int write_pages(const std::filesystem::path& folder) {
    // Has to stay alive until the end of the function, as the pages are drawn into it.
    const auto view = OffscreenView::create(int(design.width), int(design.height));
    if (!view)
        return 1;
    std::filesystem::create_directories(folder);
    Director& director = Director::instance();
    // The counter runs along with the pages, because show wants an index while the file name comes
    // from the page.
    for (size_t i = 0; const gallery::Page& page : gallery::all_pages()) {
        show(i++);
        // 80 steps of 1/60 second let about 1.3 seconds pass, so actions can move on before the
        // picture is taken. The fixed step keeps this independent of the machine's speed.
        for (int frame = 0; frame < 80; ++frame)
            director.step(1 / 60.f);
        if (!write_screenshot(design, folder / (std::string(page.file) + ".png"))) {
            log("Can't write to %s", folder.c_str());
            return 1;
        }
    }
    director.shutDown();
    return 0;
}

int run_window() {
    const auto window = Window::create("Gallery", int(design.width), int(design.height));
    if (!window)
        return 1;
    Audio::use(open_audio_device());
    Director& director = Director::instance();
    // Replaces the frame size set in main with that of the real window, which may differ; the
    // design resolution stays as it was.
    director.setFrameSize(window->getFrameSize());
    show(0);
    while (window->handleEvents()) {
        director.frame();
        window->swap();
    }
    // Runs while the window still exists and before the audio device is taken away.
    director.shutDown();
    Audio::use(nullptr);
    return 0;
}

} // namespace

int main(int argc, char** argv) {
    std::vector<std::string> arguments(argv + 1, argv + argc);
    // Removed wherever it stands, so the checks below count only the remaining arguments.
    if (std::erase(arguments, "--narrow"))
        design.width = 960;

    // Has to come before content is read, such as the dictionary below.
    Files::instance().setSearchPaths({CONTENT_DIR});
    Director::instance().setFrameSize(design);
    Director::instance().setDesignResolution(design, Director::Fit::showAll);
    // It draws the styled texts and runs the formulas.
    start_java_machine(JVM_LIBRARY, {"-Djava.class.path=" JAVA_CLASS_PATH, "-Djava.awt.headless=true"});

    qelvo::Client& client = qelvo::Client::getSingleton();
    client.dictionary.open("client/settings/dictionary.txt", 0, 2);
    qelvo::initGameLogics();
    // What a login would bring.
    qelvo::NpcSetting::getSingleton().max_npc_levels = {0, 40, 50, 60, 80, 100, 120};
    client.player.getCharacter().setNpc(client.npcModule.createNpc(1, 2, 25, 0));
    client.player.setPlayerName("Wren");
    if (arguments.empty())
        return run_window();
    if (arguments.size() == 2 && arguments[0] == "--offscreen")
        return write_pages(arguments[1]);
    log("usage: gallery [--narrow] [--offscreen FOLDER]");
    return 2;
}
