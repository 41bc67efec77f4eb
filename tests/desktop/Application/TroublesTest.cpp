// What happens to phones and servers while somebody plays.

#include "Engine/Textures/Image.h"
#include "Support/TempDir.h"
#include "Support/UpdatePackage.h"
#include "desktop/Application/Play.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

/// How far their colours are apart on average, from 0 to 255.
double difference(const std::string& one, const std::string& other) {
    const auto read = [](const std::string& png) {
        return qelvo::engine::decode_image({reinterpret_cast<const uint8_t*>(png.data()), png.size()});
    };
    const auto a = read(one), b = read(other);
    if (!a || !b || a->rgba.size() != b->rgba.size())
        return 255;
    double sum = 0;
    for (size_t i = 0; i < a->rgba.size(); ++i)
        sum += std::abs(a->rgba[i] - b->rgba[i]);
    return sum / static_cast<double>(a->rgba.size());
}

} // namespace

TEST(Troubles, the_game_goes_on_after_errors_that_it_knows) {
    const auto each_error = [](const std::string& request) {
        std::string steps;
        for (const char* fault : {"1", "2", "3", "4", "5", "6", "7", "8", "status 502", "cut"})
            steps += std::string("server ") + fault + "; " + request + "; answer 0; ";
        return steps + "server well; ";
    };
    const std::string next_sync = "server 8; wait 59; answer 0; server well; ";
    const std::string sessions[] = {
        "server 1; answer 0; server cut; answer 1; wait 1; server status 302; answer 1; wait 1; server well; "
        "answer 1; "
        "until selectedCell",
        "until selectedCell; " + each_error("tap onClickBtnQuickLogin") +
            "tap onClickBtnQuickLogin; until btnWomen; " + each_error("tap onClickBtnBeginGame") +
            "tap onClickBtnBeginGame; until uibasecamp",
        "play ways/camp; " + next_sync +
            "tap onClickBtnSettings; tap onClickBtnClose; tap onClickBtnWorld; " + "scene world; wait 5; " +
            next_sync,
    };
    for (const std::string& steps : sessions) {
        const Outcome game = play(steps);
        EXPECT_EQ(game.code, 0) << game.output;
        EXPECT_FALSE(game.says("secret")) << game.output;
    }
}

TEST(Troubles, the_game_ends_in_order_after_errors_and_replies_that_it_does_not_know) {
    for (const char* steps : {
             "server rubbish; answer 0",
             "until selectedCell; server 9; tap onClickBtnQuickLogin; answer 0",
             "tap onClickBtnQuickLogin; until btnWomen; server rubbish; tap onClickBtnBeginGame; answer 0",
             "play ways/camp; server rubbish; wait 59; answer 0",
         }) {
        const Outcome game = play(steps + std::string("; wait 9"));
        EXPECT_TRUE(game.says("run: the game ended before: wait 9")) << game.output;
    }
}

TEST(Troubles, every_scene_looks_the_same_after_the_phone_took_its_pictures_away) {
    const TempDir folder;
    const auto lose = [](const std::string& scene) {
        return "wait 2; shot " + scene + "1; leave; lose; return; repeat 4: shot " + scene + "2; ";
    };
    const Outcome game = play("until selectedCell; " + lose("login") + "play ways/camp; " + lose("camp") +
                                  "play ways/streets; wait 5; " + lose("streets"),
        "--pictures " + folder.path());
    EXPECT_EQ(game.code, 0) << game.output;
    for (const std::string scene : {"login", "camp", "streets"})
        EXPECT_LT(difference(folder.read(scene + "1.png"), folder.read(scene + "2.png")), 5) << scene;
}

TEST(Troubles, a_native_fault_in_a_frame_becomes_a_java_error) {
    const Outcome game = play("wait 1; crash; wait 5");
    EXPECT_EQ(game.code, 1);
    for (const char* words : {"java.lang.Error: signal 11", "libtovik.so", "GameRenderer.drawFrame"})
        EXPECT_TRUE(game.says(words)) << game.output;
}

TEST(Troubles, two_updates_in_turn_are_applied_and_stay) {
    const TempDir versions, home;
    versions.write("1.0.1.zip", update_package({{"client/one.txt", "1"}, {"client/both.txt", "1"}}));
    versions.write("1.0.2.zip", update_package({{"client/both.txt", "2"}}));
    for (const std::string steps : {"answer 0; until selectedCell", "until selectedCell"}) {
        // Downloads take real time.
        const Outcome game = play("offer " + versions.path() + "; " + steps, "--speed 4", home.path());
        EXPECT_EQ(game.code, 0) << game.output;
        EXPECT_EQ(home.read("cache/update/client/one.txt"), "1");
        EXPECT_EQ(home.read("cache/update/client/both.txt"), "2");
    }
}
