// What happens to phones and servers while somebody plays.

#include "Engine/Textures/Image.h"
#include "Support/TempDir.h"
#include "Support/UpdatePackage.h"
#include "desktop/Application/Play.h"

#include <cmath>
#include <future>
#include <gtest/gtest.h>
#include <sys/wait.h>

namespace {

struct Session {
    std::string steps;
    int status = -1;
    std::string output = {};
};

/// All at the same time.
std::vector<Session> play_all(const std::vector<std::string>& scripts) {
    std::vector<std::future<Session>> running;
    for (const std::string& steps : scripts)
        running.push_back(std::async(std::launch::async, [steps] {
            Session session{steps};
            session.output = play(steps, session.status);
            return session;
        }));
    std::vector<Session> ended;
    for (auto& session : running)
        ended.push_back(session.get());
    return ended;
}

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
    for (const Session& session : play_all({
             "server 1; answer 0; server cut; answer 1; answer 1; server well; until selectedCell; quit",
             "until selectedCell; " + each_error("tap onClickBtnQuickLogin") + "tap onClickBtnQuickLogin; " +
                 "until btnWomen; " + each_error("tap onClickBtnBeginGame") +
                 "tap onClickBtnBeginGame; until uibasecamp; quit",
             way_to_camp + next_sync + "open setting; tap onClickBtnClose; tap onClickBtnWorld; until btnCastle; " + next_sync +
                 "tap onClickBtnCastle; until btnWorld; quit",
         })) {
        EXPECT_EQ(session.status, 0) << session.steps << '\n' << session.output;
        EXPECT_EQ(session.output.find("secret"), std::string::npos) << session.output;
    }
}

TEST(Troubles, the_game_ends_in_order_after_errors_and_replies_that_it_does_not_know) {
    for (const Session& session : play_all({
             "server rubbish; answer 0",
             "until selectedCell; server 9; tap onClickBtnQuickLogin; answer 0",
             "until selectedCell; tap onClickBtnQuickLogin; until btnWomen; server rubbish; "
             "tap onClickBtnBeginGame; answer 0",
             way_to_camp + "server rubbish; wait 59; answer 0",
         }))
        EXPECT_EQ(session.status, 0) << session.steps << '\n' << session.output;
}

TEST(Troubles, every_scene_looks_the_same_after_the_phone_took_its_pictures_away) {
    const TempDir folder;
    const auto lose = [&folder](const std::string& scene) {
        return "wait 2; shot " + folder.path(scene + "1.png") + "; leave; lose; return; shot " +
               folder.path(scene + "2.png") + "; ";
    };
    int status = -1;
    const std::string output = play("until selectedCell; " + lose("login") + "tap onClickBtnQuickLogin; " +
                                        "until btnWomen; " + lose("hero") + "tap onClickBtnWomen; " +
                                        "tap onClickBtnBeginGame; until uibasecamp; " + lose("camp") +
                                        "tap onClickBtnWorld; until btnCastle; " + lose("streets") + "quit",
        status);
    EXPECT_EQ(status, 0) << output;
    for (const std::string scene : {"login", "hero", "camp", "streets"})
        EXPECT_LT(difference(folder.read(scene + "1.png"), folder.read(scene + "2.png")), 5) << scene;
}

TEST(Troubles, a_native_fault_in_a_frame_becomes_a_java_error) {
    int status = 0;
    const std::string output = play("wait 1; crash; wait 5; quit", status);
    EXPECT_EQ(WEXITSTATUS(status), 1);
    EXPECT_NE(output.find("java.lang.Error: signal 11"), output.npos) << output;
    EXPECT_NE(output.find("libtovik.so"), output.npos) << output;
    EXPECT_NE(output.find("GameRenderer.drawFrame"), output.npos) << output;
}

TEST(Troubles, two_updates_in_turn_are_applied_and_stay) {
    const TempDir versions, home;
    versions.write("1.0.1.zip", update_package({{"client/one.txt", "1"}, {"client/both.txt", "1"}}));
    versions.write("1.0.2.zip", update_package({{"client/both.txt", "2"}}));
    const std::string settings = loose_files + ("-Dtovik.home=" + home.path()) + " ",
                      offer = "offer " + versions.path() + "; ";
    for (const std::string steps : {"answer 0; until selectedCell; quit", "until selectedCell; quit"}) {
        int status = -1;
        const std::string output = play(offer + steps, status, settings);
        EXPECT_EQ(status, 0) << output;
        EXPECT_EQ(home.read("cache/update/client/one.txt"), "1");
        EXPECT_EQ(home.read("cache/update/client/both.txt"), "2");
    }
}
