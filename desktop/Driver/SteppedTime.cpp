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
    const auto hasPatience = [world, began = RealClock::now()] {
        // A server that is late or silent on purpose takes real time, and so does the game's.
        return RealClock::now() - began < (!world || world->getServer().isStalling() ? 16ms : 60s);
    };
    while ((HttpQueue::instance().isSending() || Textures::instance().isLoading()) && hasPatience()) {
        if (world)
            world->answerWaitingCalls();
        std::this_thread::sleep_for(100us);
    }
    const auto awaitJava = jni::static_method("com/qelvo/tovik/desktop/GameThread", "awaitBackground", "()V");
    awaitJava.call();
    Audio::instance().awaitCalls();
    overlay::await_video();

    Clock::instance().advance(stepSeconds);
}

} // namespace desktop
