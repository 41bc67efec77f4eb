#pragma once

#include <string>

/// How a command ended, and what it wrote.
struct Outcome {
    int code = -1;
    std::string output;

    bool says(const std::string& words) const { return output.find(words) != output.npos; }
};

Outcome run(const std::string& command);

/// The game as a player would start it, without a display, played by steps. `options` are those of ./run.
/// With a `home` it keeps what it writes.
Outcome play(const std::string& steps, const std::string& options = {}, const std::string& home = {});
