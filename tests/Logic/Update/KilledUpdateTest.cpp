/*
 * Kills an update at several moments of its run and checks that the next start completes it. As a
 * kill ends a whole process, the test starts its own binary again, with just the disabled test
 * that performs one update. Both processes work on the same home directory and ask the same local
 * server; directory and address pass through environment variables. One undisturbed run is timed
 * first, and the moments of the kills are fractions of that time.
 */
#include "Engine/Files/UserStore.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Update/UpdateManager.h"
#include "Support/Files/UpdatePackage.h"
#include "Support/MainLoop.h"
#include "Support/Phone.h"
#include "Support/Stage/StageTest.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/Updates.h"

#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace qelvo;

namespace {

struct KilledUpdateTest : engine::StageTest {};

/// Runs the test below in a process of its own, and kills it after a while.
bool update_elsewhere(
    const std::string& home, const std::string& server, std::chrono::milliseconds killAfter) {
    // The child inherits the parent's whole state, so it does no more than redirect its output,
    // set the variables and replace itself by a fresh run of this binary.
    const pid_t process = fork();
    if (process == 0) {
        dup2(open("/dev/null", O_WRONLY), STDOUT_FILENO);
        setenv("UPDATE_HOME", home.c_str(), 1);
        setenv("UPDATE_SERVER", server.c_str(), 1);
        execl("/proc/self/exe", "update", "--gtest_also_run_disabled_tests", "--gtest_brief=1",
            "--gtest_filter=*DISABLED_one_update", nullptr);
        // Reached just when execl() failed. _exit() skips the exit handlers and buffers copied
        // from the parent, and 127 makes the caller see a failure.
        _exit(127);
    }
    int status = 0;
    const auto end = std::chrono::steady_clock::now() + killAfter;
    // Asks each millisecond whether the child has ended. After the deadline the kill may be sent
    // more than once; until waitpid() has collected the child, its number can't pass to another
    // process.
    while (waitpid(process, &status, WNOHANG) == 0) {
        if (std::chrono::steady_clock::now() > end)
            kill(process, SIGKILL);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    // A killed child didn't exit by itself, so it counts as failed, like one whose test failed.
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}

} // namespace

// The prefix keeps it out of ordinary runs, where the two variables aren't set. It must be started
// through update_elsewhere().
TEST_F(KilledUpdateTest, DISABLED_one_update) {
    const std::string home = getenv("UPDATE_HOME");
    Phone phone;
    phone.writeSettings(getenv("UPDATE_SERVER"));
    phone.facts["getCachesDir"] = home;
    // The store lies beside the downloaded files, so the next process finds both as the killed one
    // left them.
    engine::UserStore::instance().open(home + "/store.json");

    UpdateManager& updates = UpdateManager::getSingleton();
    bool finished = false;
    Subscriptions subscriptions;
    subscriptions.listen(updates.onUpdateFinished, [&] { finished = true; });
    ASSERT_TRUE(updates.checkUpdate());
    EXPECT_TRUE(run_until([&] {
        // Taking the last button works for dialogs with one button as well as with two.
        if (!phone.dialogs.empty())
            phone.answer(static_cast<int>(phone.dialogs.front().buttons.size()) - 1); // agree, or try again
        return finished;
    }));
}

TEST_F(KilledUpdateTest, an_update_killed_at_any_moment_is_made_good_by_the_next_start) {
    const std::vector<std::pair<std::string, std::string>> first = {
        {"a.txt", std::string(300'000, '1')}, {"deep/b.txt", "1"}, {"kept.txt", "1"}};
    const std::vector<std::pair<std::string, std::string>> second = {{"a.txt", "2"}, {"deep/b.txt", "2"}};
    desktop::GameServer server;
    offer_updates(
        server, {{"1.0.1", {.body = update_package(first)}}, {"1.0.2", {.body = update_package(second)}}});

    using Clock = std::chrono::steady_clock;
    // Long enough for an update to end by itself, yet a hanging process is still killed.
    constexpr std::chrono::minutes never(1);
    const auto start = Clock::now();
    TempDir undisturbed;
    ASSERT_TRUE(update_elsewhere(undisturbed.path(), server.address(), never));
    // Includes the start of the process, so the early moments may fall before the update has
    // begun.
    const auto wholeTime = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start);

    constexpr int moments = 8;
    for (int i = 1; i < moments; ++i) {
        TempDir home;
        // If the whole run took 800 ms, the kills come after 100, 200 and so on up to 700 ms. The
        // result is ignored, for a fast run may finish before its kill.
        update_elsewhere(home.path(), server.address(), wholeTime * i / moments);
        EXPECT_TRUE(update_elsewhere(home.path(), server.address(), never));
        // Both versions must be in place: "2" and "2" from the second package, and "1" from
        // kept.txt, which just the first one has. Any rest of the long first a.txt would show
        // here.
        EXPECT_EQ(
            home.read("update/a.txt") + home.read("update/deep/b.txt") + home.read("update/kept.txt"), "221")
            << "killed at moment " << i;
    }
}
