#include "Support/TempDir.h"
#include "desktop/Application/Play.h"

#include <gtest/gtest.h>

#include <string>
#include <string_view>
#include <sys/wait.h>
#include <utility>

TEST(Application, starts_in_a_java_machine_has_a_dialog_answered_and_ends) {
    int status = -1;
    const std::string output = run_java(
        loose_files + std::string(SOURCE_DIR "/tests/desktop/Application/AnswerDialog.java"), status);
    EXPECT_EQ(status, 0) << output;
    EXPECT_NE(output.find("answered 1\n"), output.npos) << output;
}

TEST(Application, is_played_and_ends_well_from_every_scene) {
    for (const std::string& steps : {std::string("wait 1; quit"), std::string("until selectedCell; quit"),
             way_to_camp + "tap onClickBtnSettings; until currentServer; wait 1; quit",
             way_to_camp + "tap onClickBtnWorld; until onClickBtnCastle; wait 1; quit"}) {
        int status = -1;
        const std::string output = play(steps, status);
        EXPECT_EQ(status, 0) << steps << '\n' << output;
    }
}

TEST(Application, bears_whatever_is_tapped_dragged_and_typed) {
    int status = -1;
    const std::string output = play(way_to_camp + "monkey 2 90; quit", status);
    EXPECT_EQ(status, 0) << output;
}

TEST(Application, is_played_from_a_package_too) {
    const TempDir folder;
    int status = -1;
    run(BUILD_DIR "/pack " BUILD_DIR "/content " + folder.path("game.zpak"), status);
    ASSERT_EQ(status, 0);
    const std::string output =
        play(way_to_camp + "quit", status, "-Dtovik.package=" + folder.path("game.zpak") + " ");
    EXPECT_EQ(status, 0) << output;
}

TEST(Application, says_in_one_line_why_it_could_not_be_played) {
    const std::pair<const char*, const char*> cases[] = {
        {"wait 1; dance", "run: dance: no such step\n"},
        {"until nothing", "run: until nothing: nothing for 60 seconds\n"},
    };
    for (const auto& [steps, complaint] : cases) {
        int status = 0;
        const std::string output = play(steps, status);
        EXPECT_EQ(WEXITSTATUS(status), 1) << steps;
        EXPECT_NE(output.find(complaint), output.npos) << output;
    }
}

TEST(Application, the_core_library_shows_only_its_entry_points) {
    int status = -1;
    const std::string names =
        run("nm -D --defined-only --format=just-symbols " BUILD_DIR "/libtovik.so", status);
    ASSERT_EQ(status, 0) << names;
    EXPECT_NE(names.find("JNI_OnLoad\n"), names.npos);
    EXPECT_NE(names.find("crashcat_setup\n"), names.npos);
    for (size_t start = 0, end; (end = names.find('\n', start)) != names.npos; start = end + 1) {
        const std::string_view name = std::string_view(names).substr(start, end - start);
        EXPECT_TRUE(name == "JNI_OnLoad" || name.starts_with("Java_com_qelvo_tovik_") ||
                    name.starts_with("crashcat_"))
            << name;
    }
}
