/*
 * Plays the whole desktop game in a process of its own, each time with a script of steps, and
 * judges it by exit code and output. Tests that need something to last from one run to the next,
 * or that prepare files for the game, pass a home or content folder of their own. One test puts a
 * server of its own in place of the usual one, and the last looks at the built library instead of
 * playing.
 */
#include "BuildPaths.h"
#include "Foundation/Crypto/Ciphers.h"
#include "Support/Files/TempDir.h"
#include "desktop/Application/Play.h"
#include "desktop/Server/GameServer.h"

#include <fcntl.h>
#include <filesystem>
#include <gtest/gtest.h>
#include <sstream>
#include <sys/file.h>
#include <unistd.h>

namespace fs = std::filesystem;

TEST(Application, ends_well_from_every_scene) {
    for (const char* steps :
        {"wait 1", "until selectedCell", "play ways/camp; tap onClickBtnSettings; wait 1",
            "play ways/camp; tap onClickBtnWorld; scene world; wait 1"}) {
        const Outcome game = play(steps);
        EXPECT_EQ(game.code, 0) << game.output;
    }
}

TEST(Application, asks_before_the_back_key_ends_it) {
    // The first answer must leave the game running, or the second `back` would not be reached.
    // After the second the game ends, so the last wait is cut short, and that complaint is the
    // proof.
    const Outcome game = play("play ways/camp; back; answer 1; wait 1; back; answer 0; wait 5");
    EXPECT_TRUE(game.says("run: the game ended before: wait 5")) << game.output;
}

TEST(Application, bears_whatever_is_tapped_dragged_and_typed) {
    const Outcome game = play("play ways/camp; monkey 2 120");
    EXPECT_EQ(game.code, 0) << game.output;
}

TEST(Application, bears_a_server_that_talks_nonsense) {
    for (const std::string start :
        {"tap island:1; wait 3", "play ways/neighbours", "tap onClickBtnMenu; tap onClickBtnArena"}) {
        const Outcome game =
            play("play ways/camp; " + start + "; server nonsense 7; monkey 7 60; server well; escape 7");
        // The server answers properly again before `escape`, so what is tested is whether the
        // player gets out afterwards. The "spoilt" line proves that some reply really was garbled;
        // without it a quiet run would pass for nothing.
        EXPECT_EQ(game.code, 0) << start << '\n' << game.output;
        EXPECT_TRUE(game.says("spoilt: /")) << game.output;
    }
}

TEST(Application, tells_a_window_that_cannot_be_left) {
    // Here failure is the right result: the script must end with code 1 and name the windows that
    // hold the player.
    const Outcome game = play("until selectedCell; try; tap nothing; quit; anyway; open network; escape 1");
    EXPECT_EQ(game.code, 1);
    EXPECT_TRUE(game.says("run: escape 1: locked in apple_login network")) << game.output;
}

TEST(Application, is_played_from_a_package_and_past_a_proxy) {
    // Names a proxy that nothing is expected to answer, so requests sent through it would fail. It
    // is unset again because the environment is shared with the tests that follow.
    setenv("http_proxy", "http://127.0.0.1:9", 1);
    const Outcome game = play("play ways/camp", "--packed --strict");
    unsetenv("http_proxy");
    EXPECT_EQ(game.code, 0) << game.output;
}

TEST(Application, keeps_its_home_to_one_game_and_its_servers_key_to_one_user) {
    const TempDir home;
    home.write("cache/lock", "");
    // Holding the lock here plays the part of another game. The lock belongs to this open file,
    // and O_CLOEXEC keeps the started processes from inheriting it, so close() really releases it.
    const int other = open(home.path("cache/lock").c_str(), O_RDWR | O_CLOEXEC);
    ASSERT_EQ(flock(other, LOCK_EX), 0);
    EXPECT_TRUE(play("wait 1", "", home.path()).says("is running already"));
    close(other);

    // A restart must get past the lock that its own home has just held.
    EXPECT_EQ(play("wait 1; restart; wait 1", "", home.path()).code, 0);
    // Exact equality: the owner has all rights, group and others have none.
    EXPECT_EQ(fs::status(home.path("cache")).permissions(), fs::perms::owner_all);
}

TEST(Application, ended_by_its_process_id_leaves_neither_game_nor_home) {
    const TempDir homes;
    // TMPDIR makes the fresh home appear in `homes`. The shell waits for the first file there, so
    // the game is up before it is killed, and notes the Java child while its parent still lives.
    // The chain succeeds only if the kill worked, the game ended with a failure code, and the Java
    // process is gone.
    const Outcome game =
        run("export TMPDIR=" + homes.path() +
            "; " SOURCE_DIR "/tools/play " BUILD_DIR " --offscreen --fresh --speed 1 "
            "--do 'wait 99' >/dev/null & "
            "timeout 60 sh -c 'until ls $TMPDIR/*/files/*; do sleep 0.1; done' >/dev/null 2>&1; "
            "java=$(pgrep -P $! java) && kill $! && ! wait $! && ! kill -0 $java");
    EXPECT_EQ(game.code, 0) << game.output;
    EXPECT_TRUE(fs::is_empty(homes.path()));
}

TEST(Application, says_why_it_could_not_be_played) {
    const TempDir pictures;
    const std::pair<const char*, const char*> cases[] = {
        {"wait 1; dance", "run: dance: no such step\n"},
        {"play nowhere", "run: play nowhere: no such step\n"},
        {"tap onClickBtnQuick", "nothing for 60 seconds\nOn the screen, topmost first:\n  apple_login: "},
        {"expect coin is 5", "run: expect coin is 5: it shows \"0\""},
        {"until selectedCell; open nowhere", "the log says:\n  No window nowhere"},
    };
    // Each script must fail, and for its own reason: the complaint is compared too, since code 1
    // alone would also fit any other mishap.
    for (const auto& [steps, complaint] : cases) {
        const Outcome game = play(steps, "--strict --pictures " + pictures.path());
        EXPECT_EQ(game.code, 1) << steps;
        EXPECT_TRUE(game.says(complaint)) << game.output;
    }
    EXPECT_TRUE(fs::exists(pictures.path("failed.png")));
    // Folders can't be made under /proc, even by root, so this home fails for every user.
    EXPECT_TRUE(play("wait 1", "", "/proc/none").says("run: can't write to /proc/none"));
}

TEST(Application, puts_a_damaged_world_aside) {
    const TempDir home;
    // Half a JSON object, as if writing had broken off. The game must start all the same and keep
    // these bytes unchanged under another name.
    home.write("files/world.json", "{\"time\": 17");
    const Outcome game = play("play ways/camp", "", home.path());
    EXPECT_EQ(game.code, 0) << game.output;
    EXPECT_TRUE(game.says("world.json was damaged")) << game.output;
    EXPECT_EQ(home.read("files/world.json.damaged1"), "{\"time\": 17");
}

TEST(Application, a_linked_account_logs_in_by_itself_and_a_switched_one_does_not) {
    const TempDir home;
    // The order counts, as all three runs share one home. The first links the account and sees the
    // button gone, the second gets in and switches the account, and the third must still be at the
    // login after 5 s.
    for (const char* steps : {
             "play ways/camp; tap onClickBtnSettings; tap @SETTING_BIND; gone setting; "
             "tap onClickBtnSettings; wait 1; no @SETTING_BIND",
             "play ways/arrive; tap onClickBtnSettings; tap @SETTING_SWITCH; tap @BUTTON_OK; wait 1",
             "until selectedCell; wait 5; scene login",
         }) {
        const Outcome game = play(steps, "", home.path());
        EXPECT_EQ(game.code, 0) << game.output;
    }
}

TEST(Application, plays_content_of_ones_own_against_the_server_that_it_names) {
    const TempDir content;
    const std::string options = "--content " + content.path();
    const char settings[] = "client/properties/settings.properties",
               key[] = "client/settings/crypto/rsa_public.key";
    EXPECT_TRUE(play("wait 1", options + "/none").says("run: there is no folder"));
    EXPECT_TRUE(play("wait 1", options).says(std::string("run: the content lacks ") + settings));

    fs::copy(BUILD_DIR "/content", content.path(), fs::copy_options::recursive);
    // The unchanged copy has to work first, so that a failure further down can only come from the
    // changes made there.
    const Outcome alone = play("play ways/camp", options);
    EXPECT_EQ(alone.code, 0) << alone.output;

    qelvo::desktop::GameServer server;
    server.on("/update/update", qelvo::desktop::GameReply{.body = R"({"ret":4})"});
    // Without options fs::copy throws if the target exists, so this works only as long as the
    // game's content brings no such key.
    fs::copy(server.publicKeyPath(), content.path(key));
    std::string password = content.read("client/settings/crypto/resource.key");
    // The password is the first line alone. The key file must have a line end, or resize() throws.
    password.resize(password.find('\n'));
    // The settings are put together in plain text with the new address in front, then encrypted
    // with the content's own key and closed with the marker.
    const std::string own = "update_server = " + server.address() + '\n' + content.read(settings);
    content.write(settings, qelvo::crypto::EncodeAESPro(password, own) + "@#*crypto*#@");
    const Outcome game = play("answer 0", options);
    EXPECT_EQ(game.code, 0) << game.output;
    // Exactly one call shows both that the game found the server named in the settings and that it
    // asked nothing more after this reply.
    EXPECT_EQ(server.calls().size(), 1u);

    fs::remove(content.path("client/settings/crypto/resource.key"));
    EXPECT_TRUE(play("wait 1", options).says("resource.key is missing"));
}

TEST(Application, the_core_library_shows_only_its_entry_points) {
    const Outcome symbols = run("nm -D --defined-only --format=just-symbols " BUILD_DIR "/libtovik.so");
    ASSERT_EQ(symbols.code, 0) << symbols.output;
    EXPECT_TRUE(symbols.says("JNI_OnLoad\n"));
    EXPECT_TRUE(symbols.says("crashcat_setup\n"));
    std::istringstream lines(symbols.output);
    // The eof test leaves out a last piece without a line end, so only whole lines are judged as
    // names.
    for (std::string name; std::getline(lines, name) && !lines.eof();)
        EXPECT_TRUE(name == "JNI_OnLoad" || name.starts_with("Java_com_qelvo_tovik_") ||
                    name.starts_with("crashcat_"))
            << name;
}
