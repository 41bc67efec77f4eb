/*
 * Runs shell commands for the tests and hands back their exit code and output, with play building
 * the game's command line on top of run.
 */
#include "desktop/Application/Play.h"
#include "BuildPaths.h"

#include "Support/Files/TempDir.h"

#include <array>
#include <cstdio>
#include <sys/wait.h>

Outcome run(const std::string& command) {
    FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    Outcome outcome;
    std::array<char, 4096> buffer;
    while (const size_t count = std::fread(buffer.data(), 1, buffer.size(), pipe))
        outcome.output.append(buffer.data(), count);
    const int status = pclose(pipe);
    // A command that a signal ended has no exit status, so -1 stands in for it.
    outcome.code = WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    outcome.output += "in: " + command;
    return outcome;
}

Outcome play(const std::string& steps, const std::string& options, const std::string& home) {
    const TempDir fresh;
    return run("TOVIK_HOME=" + (home.empty() ? fresh.path() : home) +
               " timeout 500 " SOURCE_DIR "/tools/play " BUILD_DIR " --offscreen --seed 1 " + options +
               " --do '" + steps + "'");
}
