/*
 * Starts the whole game against a local server, once from loose files and once from a package with
 * an update. Each start runs in a child process of a death test and reports through its exit code.
 * Game prepares clock, settings and server, launch hooks up the listeners and creates the surface,
 * and run steps frames until the login or a dialog. Updates, package hooks and search paths must
 * be set before launch. What happens on the way is noted with its frame number, and expectNext
 * then walks through these notes in order.
 */
#include "BuildPaths.h"
#include "Engine/Base/Clock.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Host/Host.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Client.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/GameMain/GameDelegate.h"
#include "Logic/GameMain/GameMain.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Update/UpdateManager.h"
#include "Support/Files/UpdatePackage.h"
#include "Support/Pets.h"
#include "Support/Phone.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/Updates.h"

#include <algorithm>
#include <chrono>
#include <gtest/gtest.h>
#include <iostream>
#include <thread>

using namespace qelvo;
using engine::Director;

namespace {

constexpr float frame = 1.f / 60;

/// The whole game on a phone, from its native entry on. A process has only one.
class Game {
public:
    Game() {
        // With speed 0 the clock stands still by itself and moves by the advance in run, so
        // durations can be counted in frames.
        engine::Clock::instance().setSpeed(0);
        Director::instance().renderer().setGLEnabled(false);
        add_up_formulas();
        phone.writeSettings(server.address());
        server.on("/zone_list", desktop::GameReply{.body = R"({"ret":0,"list":[]})"});
    }

    void launch() {
        // The listeners go on before the surface exists, so that they are in place when the game
        // begins to run.
        UpdateManager& updates = UpdateManager::getSingleton();
        updates.onVersionChanged += [this](const std::string& version) { note("version " + version); };
        updates.onUpdateFinished += [this] { note("updated"); };
        Client::getSingleton().sceneManager.sceneEntered +=
            [this](Scene& scene) { note("scene " + scene.getName()); };
        // A failed ASSERT leaves just launch, and the caller goes on. The failure is still counted
        // and turns the exit code into 1.
        ASSERT_TRUE(engine::host::surface_created(1136, 640, [] {
            ApplicationMain();
            new GameDelegate; // for the life of the process
        }));
    }

    /// Up to the login, or until a dialog shows. Frames take no time but for the server's.
    bool run() {
        using namespace std::chrono;
        SceneManager& scenes = Client::getSingleton().sceneManager;
        // The limit is real time, a guard against hanging, while the game lives on the advanced
        // clock.
        for (const auto end = steady_clock::now() + 60s; steady_clock::now() < end;) {
            engine::Clock::instance().advance(frame);
            Director::instance().step(frame);
            if (scenes.getRunningSceneName() == "login" || !phone.dialogs.empty())
                return true;
            // A frame is worth about 16.7 ms to the game but costs little more than this pause,
            // which gives the server real time to answer.
            std::this_thread::sleep_for(50us);
        }
        return false;
    }

    void note(const std::string& what) { trace.push_back({what, Director::instance().getTotalFrames()}); }

    /// The frame in which it happened; a failure if that was before `after`.
    unsigned expectNext(const std::string& what) {
        // The search begins behind the last hit and skips other entries, so a chain of calls
        // proves the order without listing everything. On a miss the position stays where it was.
        const auto found =
            std::find_if(next, trace.end(), [&](const auto& entry) { return entry.first == what; });
        EXPECT_NE(found, trace.end()) << what << " is missing, or comes too early";
        if (found == trace.end())
            return 0;
        next = found + 1;
        return found->second;
    }
    // Has to be called before the first expectNext and after the last note, because a push_back
    // may move the vector's storage and invalidate the iterator.
    void readFromStart() { next = trace.begin(); }

    desktop::GameServer server;
    Phone phone;

private:
    std::vector<std::pair<std::string, unsigned>> trace;
    std::vector<std::pair<std::string, unsigned>>::iterator next;
};

/// The content folder's own name for a file, wherever it was found.
std::string short_name(const std::string& path) {
    // A folder that does not occur gives npos, the largest size_t, so min picks the one that does:
    // "/x/client/a.txt" becomes "client/a.txt". With neither, the path comes back whole.
    const size_t at = std::min(path.rfind("client/"), path.rfind("common/"));
    return at == path.npos ? path : path.substr(at);
}

/// Ends as the real process does, so that tear-down counts as well.
[[noreturn]] void end_process() {
    // In a process like this one failures show only here.
    const auto* result = testing::UnitTest::GetInstance()->current_test_info()->result();
    for (int i = 0; i < result->total_part_count(); ++i)
        if (const auto& part = result->GetTestPartResult(i); part.failed())
            std::cerr << part.line_number() << ": " << part.message() << '\n';
    Director::instance().end();
    std::exit(testing::Test::HasFailure() ? 1 : 0);
}

void start_from_loose_files() {
    // Static, so that std::exit destroys it; objects with automatic storage are not destroyed
    // there.
    static Game game;
    offer_updates(game.server, {});
    // The hook is used as a listener: it notes the path asked for and returns no bytes, which
    // leaves the loose file to be read.
    engine::Files::instance().setPackageHooks(
        [](const std::string& path) {
            game.note(short_name(path));
            return engine::Bytes();
        },
        {});
    game.launch();
    EXPECT_TRUE(game.run());
    EXPECT_EQ(game.phone.asks(), "");

    game.readFromStart();
    const unsigned entered = game.expectNext("scene loading");
    game.expectNext("client/images/splash.jpg");
    const unsigned checked = game.expectNext("version 1.0.0");
    // Frames times 1/60 s gives game time, so between 156 and 168 frames may lie between entering
    // the scene and the version.
    EXPECT_NEAR(static_cast<float>(checked - entered) * frame, 2.7f, 0.1f);
    const unsigned updated = game.expectNext("updated");
    const unsigned loaded = game.expectNext("client/settings/dictionary.txt");
    EXPECT_GE(loaded, updated + 10);
    // The order of this list counts, and so does the frame: the tables are asked for one after
    // another in the same frame as the dictionary.
    for (const char* file : {
             "client/properties/settings.properties",
             "client/settings/represent/music.txt",
             "client/settings/ui/image_path.txt",
             "client/settings/ui/loading.txt",
             "client/settings/represent/animations.txt",
             "client/settings/represent/particles.txt",
             "client/settings/represent/sounds.txt",
             "client/settings/represent/buff_represents.txt",
             "client/settings/represent/reputation_represents.txt",
             "client/settings/represent/reputation_levels.txt",
             "client/settings/represent/reputation_box_type.txt",
             "common/settings/reputation/reputation_box.txt",
             "common/settings/reputation/reputation_box_reward.txt",
             "client/settings/represent/active_skill_represents.txt",
             "common/settings/skill/skills.txt",
             "common/settings/character/character_fight.txt",
             "common/settings/skill/character_skill_tree.txt",
             "client/settings/skill/character_skill_pos.txt",
             "common/settings/buff/buff.txt",
             "common/settings/npc/profession.txt",
             "common/settings/npc/npc_foster.txt",
             "common/settings/npc/npc.properties",
             "common/settings/npc/discharge_exp.txt",
             "common/settings/npc/discharge_product.txt",
             "common/settings/designation/designation.txt",
             "common/settings/character/character.txt",
             "client/settings/represent/title_types.txt",
             "client/settings/ui/windows.txt",
             "client/settings/ui/pet_manual.txt",
             "client/settings/fight/maps.txt",
             "client/settings/hint/hint.txt",
         })
        EXPECT_EQ(game.expectNext(file), loaded);
    EXPECT_GT(game.expectNext("scene login"), loaded);

    std::shared_ptr<Scene> scene;
    SceneManager& scenes = Client::getSingleton().sceneManager;
    for (const char* name : {"login", "world", "fight", "basecamp"})
        EXPECT_TRUE(scenes.find(scene, name)) << name;
    EXPECT_FALSE(scenes.find(scene, "loading"));
    // std::exit does not unwind this function, so a pointer still held here would keep its scene
    // alive through the tear-down.
    scene.reset();
    end_process();
}

void start_from_a_package() {
    static Game game;
    const std::string package = game.phone.dir.path("game.zpak");
    // If packing fails, the ASSERT returns from this function without ending the process, which
    // EXPECT_EXIT reports as a failure too.
    ASSERT_EQ(std::system((BUILD_DIR "/pack " BUILD_DIR "/content " + package).c_str()), 0);
    game.phone.facts["getExpansionApkFilePath"] = game.phone.dir.path();
    game.phone.facts["getExpansionAPKFileName"] = "game.zpak";
    // Without search paths the loose content cannot be found, so what the game reads has to come
    // from the package or the update.
    engine::Files::instance().setSearchPaths({});

    // An update wins over the package.
    const std::string texts = "key\tused_for\ttext\nBUTTON_OK\t\tFine\n";
    offer_updates(
        game.server, {{"1.0.1", {.body = update_package({{"client/settings/dictionary.txt", texts}})}}});
    game.launch();
    EXPECT_TRUE(game.run());
    // The run stopped at the dialog about the update, with the package's own text still in use.
    EXPECT_EQ(game.phone.dialogs.size(), 1u);
    EXPECT_EQ(text("BUTTON_OK"), "OK");
    game.phone.answer(0);

    // Goes on from the same point. The answer must have removed the dialog, or run would return at
    // once.
    EXPECT_TRUE(game.run());
    EXPECT_EQ(game.phone.asks(), "");
    EXPECT_EQ(text("BUTTON_OK"), "Fine");
    for (const char* picture : {"Default-568h@2x.png", "client/images/splash.jpg"})
        EXPECT_TRUE(engine::Textures::instance().find(picture)) << picture;
    end_process();
}

/// Each start has a process to itself.
struct GameStart : testing::Test {
    // In this style the child starts the test program anew instead of going on from a fork, so it
    // does not inherit a process whose threads are gone.
    GameStart() { GTEST_FLAG_SET(death_test_style, "threadsafe"); }
};

} // namespace

TEST_F(GameStart, leads_through_splash_update_and_loading_to_the_login) {
    // A failed expectation in the child makes end_process exit with 1, and that is what fails the
    // test here.
    EXPECT_EXIT(start_from_loose_files(), testing::ExitedWithCode(0), "");
}

TEST_F(GameStart, works_from_a_package_with_an_update_on_top) {
    EXPECT_EXIT(start_from_a_package(), testing::ExitedWithCode(0), "");
}
