/*
 * Alternates between running the main queue and asking `done`, on the calling thread, with 200
 * microseconds of sleep between rounds and a deadline on the steady clock.
 */
#include "Support/MainLoop.h"

#include "Engine/Base/MainQueue.h"

#include <chrono>
#include <thread>

bool run_until(const std::function<bool()>& done) {
    using namespace std::chrono;
    for (const auto end = steady_clock::now() + 60s; steady_clock::now() < end;) {
        qelvo::engine::MainQueue::instance().run();
        if (done())
            return true;
        std::this_thread::sleep_for(200us);
    }
    return false;
}
