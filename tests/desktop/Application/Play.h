#pragma once

#include <string>

/// What the command writes, and how it ends.
std::string run(const std::string& command, int& status);

/// Where a game without a package finds its data.
constexpr char loose_files[] = "-Dtovik.content=" BUILD_DIR "/content ";

/// A Java machine with the core, without a display. `program` is what it runs, with settings before it.
std::string run_java(const std::string& program, int& status);

/// The game as a player would start it, played by steps. With a "-Dtovik.home=FOLDER " among the settings it
/// keeps what it writes.
std::string play(const std::string& steps, int& status, const std::string& settings = loose_files);

/// From the first picture to the base camp, as a new player.
const std::string way_to_camp = "until selectedCell; tap onClickBtnQuickLogin; tap onClickBtnWomen; "
                                "tap onClickBtnBeginGame; until uibasecamp; ";
