#include "desktop/Driver/SteppedTime.h"

#include "Engine/Audio/Audio.h"
#include "Engine/Base/Clock.h"
#include "Engine/Host/Jni.h"
#include "Engine/Network/HttpQueue.h"
#include "Engine/Textures/Textures.h"
#include "desktop/Application/Overlay.h"
#include "desktop/Server/World/World.h"

#include <chrono>
#include <thread>

using namespace qelvo::engine;
using namespace std::chrono_literals;
using RealClock = std::chrono::steady_clock;

namespace desktop {

namespace {

/// Returns when the workers have finished, and the server has answered all but what it holds back.
void await_work(qelvo::desktop::World* world) {
    const auto isAnswerDue = [world] {
        return HttpQueue::instance().isSending() && !(world && world->getServer().isHoldingBack());
    };
    // Another server takes real time.
    const auto end = RealClock::now() + (world ? 60s : 16ms);
    while ((isAnswerDue() || Textures::instance().isLoading()) && RealClock::now() < end) {
        if (world)
            world->answerWaitingCalls();
        std::this_thread::sleep_for(100us);
    }
}

} // namespace

void fix_chances_and_date(long long seed) {
    qelvo::Random::seedAllFrom(seed);

    std::tm date{};
    date.tm_year = 2026 - 1900;
    date.tm_mon = 5;
    date.tm_mday = 10;
    date.tm_hour = 12;
    date.tm_isdst = -1;
    Clock::instance().pinDate(std::mktime(&date));
}

void step_time(qelvo::desktop::World* world) {
    await_work(world);
    if (world) {
        // Nothing is on its way now, so a late answer comes in the same frame every time.
        world->getServer().passTime(std::chrono::duration<double>(stepSeconds));
        await_work(world);
    }
    const auto awaitJava = jni::static_method("com/qelvo/tovik/desktop/GameThread", "awaitBackground", "()V");
    awaitJava.call();
    Audio::instance().awaitCalls();
    overlay::await_video();

    Clock::instance().advance(stepSeconds);
}

} // namespace desktop
