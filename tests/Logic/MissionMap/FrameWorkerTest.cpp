/*
 * Feeds a worker with tasks that each write a letter, and reads from the log which frame ran what:
 * a bar closes a frame, an exclamation mark is the finish callback.
 */
#include "Logic/MissionMap/FrameWorker.h"

#include <gtest/gtest.h>
#include <string>

using namespace qelvo;

namespace {

struct FrameWorkerTest : testing::Test {
    void add(const std::string& letters) {
        for (const char letter : letters)
            worker.addTask([this, letter] { log += letter; });
        worker.finishCallback = [this] { log += '!'; };
    }
    /// What ran in each of these frames.
    std::string run(std::initializer_list<float> frames) {
        for (const float dt : frames) {
            worker.update(dt);
            log += '|';
        }
        return log;
    }

    FrameWorker worker;
    std::string log;
};

} // namespace

TEST_F(FrameWorkerTest, runs_a_batch_a_frame_and_reports_the_end_once) {
    worker.setPerTaskNum(3);
    // Zero is ignored and the batch stays at three.
    worker.setPerTaskNum(0);
    add("abcde");
    EXPECT_EQ(run({0, 0, 0}), "abc|de!||");
}

TEST_F(FrameWorkerTest, a_long_frame_is_made_up_for_one_batch_at_a_time) {
    worker.setWorkInterval(0.5f);
    add("abcdef");
    // The third frame reaches 0.6 and leaves 0.1; with 1.5 more, three batches are due, and b, c
    // and d take a frame each.
    EXPECT_EQ(run({0.2f, 0.2f, 0.2f, 1.5f, 0, 0, 0}), "||a|b|c|d||");
}

TEST_F(FrameWorkerTest, a_task_may_reset_its_worker) {
    worker.setPerTaskNum(5);
    // The reset drops a and b from the running batch, and the finish callback with them.
    worker.addTask([this] { worker.reset(); });
    add("ab");
    EXPECT_EQ(run({0, 0}), "||");
}
