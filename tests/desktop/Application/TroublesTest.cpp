// What happens to phones and servers while somebody plays.

#include "Engine/Textures/Image.h"
#include "Support/Files/TempDir.h"
#include "Support/Files/UpdatePackage.h"
#include "desktop/Application/Play.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

/// How many pixels an eye could tell apart; -1 for pictures that can't be compared.
int different_pixels(const std::string& one, const std::string& other) {
    // Pictures come as the raw bytes of a PNG file, which a string can hold, zero bytes included.
    const auto read = [](const std::string& png) {
        return qelvo::engine::decode_image({reinterpret_cast<const uint8_t*>(png.data()), png.size()});
    };
    const auto a = read(one), b = read(other);
    // Equal byte counts keep the loop below within both pictures.
    if (!a || !b || a->rgba.size() != b->rgba.size())
        return -1;
    int count = 0;
    for (size_t i = 0; i < a->rgba.size(); i += 4) {
        const auto apart = [&](size_t channel) {
            return std::abs(a->rgba[i + channel] - b->rgba[i + channel]);
        };
        // Red, green and blue differences are added up and alpha is left out. Differences of 5, 4
        // and 3 make 12 and pass as equal; 5, 5 and 3 make 13 and count.
        count += apart(0) + apart(1) + apart(2) > 12;
    }
    return count;
}

/// Plays the way twice, and the second time the phone takes the GL context while the game is in the
/// background.
void expect_same_picture_after_lost_context(const std::string& way, const std::string& onward) {
    const TempDir folder;
    // Both rounds start a new game and differ before their shot only in the step "lose", so a
    // difference between the pictures comes from the lost context. The onward steps are played in
    // the second round alone, after its shot.
    for (const std::string& rest : {std::string("leave; return; repeat 4: shot kept"),
             "leave; lose; return; repeat 4: shot lost; " + onward}) {
        const Outcome game = play(way + "; shot before; " + rest, "--strict --pictures " + folder.path());
        EXPECT_EQ(game.code, 0) << game.output;
    }
    // Pictures that can't be decoded give -1 and fail here too.
    EXPECT_EQ(different_pixels(folder.read("kept.png"), folder.read("lost.png")), 0);
}

/// Where a player can be when the phone rings.
struct Place {
    // Becomes the end of the test's name, so it has to be unique and made of letters, digits and
    // underscores.
    const char* name;
    const char* way;    // from the start of the game
    const char* onward; // what has to work afterwards
    const char* again;  // from the start of a game that was ended there
};

// GoogleTest finds this by the type of its argument, and PrintToStringParamName below makes the
// test names from what it writes.
void PrintTo(const Place& place, std::ostream* out) {
    *out << place.name;
}

const Place places[] = {
    {"fight",
        "play ways/camp; tap island:1; until section:102; gone missionNameCard; tap section:102; "
        "tap btnFight; until sprVS; until DamageLabel",
        "until sprWin; till btnReturn: tap 568 150 then wait 0.5; tap btnReturn; until mission_chapter",
        "play ways/arrive; tap island:1; gone missionNameCard; tap section:101; play ways/win"},
    {"island_map", "play ways/camp; wait 2", "tap island:1; until section:101",
        "play ways/arrive; until island:1"},
    {"chapter_map", "play ways/camp; tap island:1; until section:102; gone missionNameCard; wait 2",
        "tap section:102; until mission_detail", "play ways/arrive; tap island:1; until section:102"},
    {"street_map", "play ways/camp; play ways/neighbours; wait 4", "tap player:20099; until player_detail",
        "play ways/arrive; play ways/neighbours; until player:20099"},
    {"dialogue", "play ways/newcomer; until \"Wake up, lass!\"; tap btnAutoPlay; wait 3",
        "tap btnAutoPlay; until \"Stolen?\"; gone plot_dialog; until guide:0",
        "until \"Wake up, lass!\"; gone plot_dialog; until guide:0"},
    {"star_diagram",
        "play ways/camp; tap onClickBtnWorld; until star_diagram; wait 2; tap onBtnThroneClicked; wait 6",
        "tap 568 320; gone star_diagram; until boss:0", "play ways/arrive; play ways/streets"},
};

// Each test of this suite runs once for each place: two tests and six places make twelve runs.
class Interrupted : public testing::TestWithParam<Place> {};

} // namespace

TEST(Troubles, the_game_goes_on_after_errors_that_it_knows) {
    // Makes the request once under each fault and closes the message that follows. For a request
    // "tap x" the steps begin with "server 1; tap x; answer 0; server 2; tap x; answer 0;" and end
    // with "server well;", so that the caller can make the request once more and succeed.
    const auto each_error = [](const std::string& request) {
        std::string steps;
        for (const char* fault : {"1", "2", "3", "4", "5", "6", "7", "8", "status 502", "cut"})
            steps += std::string("server ") + fault + "; " + request + "; answer 0; ";
        return steps + "server well; ";
    };
    // No tap stands between the fault and the answer: the game has to send its request by itself
    // during the wait.
    const std::string next_sync = "server 8; wait 59; answer 0; server well; ";
    // Errors at the start, at login and entry, and during play. Each session is a game of its own
    // with a fresh home.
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
    // The step "wait 9" is added to be missed: the message naming it shows that the game had ended
    // by then, after the steps before it.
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

TEST(Troubles, the_login_looks_the_same_after_the_phone_took_its_pictures_away) {
    // After the shot the login still has to lead into the camp, which shows that it works as well
    // as looks right.
    expect_same_picture_after_lost_context("until selectedCell; wait 2", "play ways/camp");
}

TEST_P(Interrupted, the_game_looks_the_same_and_goes_on_after_the_background) {
    const Place& place = GetParam();
    // The onward steps begin with a second stay in the background, this time with the context kept
    // and 300 skipped, before the place's own steps are tried.
    expect_same_picture_after_lost_context(
        place.way, std::string("leave; skip 300; return; wait 0.5; ") + place.onward);
}

TEST_P(Interrupted, the_game_ends_in_order_and_starts_again) {
    const Place& place = GetParam();
    // Both lives of the game are played in one run with one home, so the second finds what the
    // first has written. That is why `again` may differ from `way`: a newcomer, for one, doesn't
    // have to begin anew.
    const Outcome game = play(place.way + std::string("; restart; ") + place.again, "--strict");
    EXPECT_EQ(game.code, 0) << game.output;
}

INSTANTIATE_TEST_SUITE_P(Troubles, Interrupted, testing::ValuesIn(places), testing::PrintToStringParamName());

TEST(Troubles, a_native_fault_in_a_frame_becomes_a_java_error) {
    // Signal 11 is SIGSEGV. The report has to name the native library as well as the Java method
    // that called into it.
    const Outcome game = play("wait 1; crash; wait 5");
    EXPECT_EQ(game.code, 1);
    for (const char* words : {"java.lang.Error: signal 11", "libtovik.so", "GameRenderer.drawFrame"})
        EXPECT_TRUE(game.says(words)) << game.output;
}

TEST(Troubles, two_updates_in_turn_are_applied_and_stay) {
    // Both folders outlive the loop, so the second run starts from the home that the first one
    // updated.
    const TempDir versions, home;
    // The file both.txt is in both packages and one.txt only in the first. Reading "1" and "2"
    // therefore shows that both were applied, and in the right order.
    versions.write("1.0.1.zip", update_package({{"client/one.txt", "1"}, {"client/both.txt", "1"}}));
    versions.write("1.0.2.zip", update_package({{"client/both.txt", "2"}}));
    // The second run has no question to answer, because the updates are already in place.
    for (const std::string steps : {"answer 0; until selectedCell", "until selectedCell"}) {
        // Downloads take real time.
        const Outcome game = play("offer " + versions.path() + "; " + steps, "--speed 4", home.path());
        EXPECT_EQ(game.code, 0) << game.output;
        EXPECT_EQ(home.read("cache/update/client/one.txt"), "1");
        EXPECT_EQ(home.read("cache/update/client/both.txt"), "2");
    }
}
