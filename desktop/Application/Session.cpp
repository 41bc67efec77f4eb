#include "desktop/Application/Session.h"

#include "Engine/Base/Clock.h"
#include "Engine/Base/LogWatch.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Host/Desktop/Window.h"
#include "Engine/Host/Jni.h"
#include "Engine/Rendering/Renderer.h"
#include "Foundation/IO/File/Files.h"
#include "Foundation/Log.h"
#include "desktop/Application/Overlay.h"
#include "desktop/Driver/SteppedTime.h"
#include "desktop/Driver/Troubles.h"
#include "desktop/Server/World/World.h"

#include <GLES2/gl2.h>
#include <SDL_events.h>
#include <chrono>
#include <cstdio>
#include <thread>

using namespace qelvo;
using namespace qelvo::engine;
using RealClock = std::chrono::steady_clock;

namespace desktop {

namespace {

constexpr double longestFrame = 0.05;

std::string setting(const std::string& name) {
    const auto get =
        jni::static_method("java/lang/System", "getProperty", "(Ljava/lang/String;)Ljava/lang/String;");
    return get.call<std::string>("tovik." + name);
}

constexpr char serverKey[] = "client/settings/crypto/rsa_public.key";

/// Whether the content can tell its servers' addresses. Reading an enciphered file says itself when the
/// password is missing.
bool has_settings() {
    constexpr char name[] = "client/properties/settings.properties";
    if (Files::instance().exists(name)) {
        unsigned long size = 0;
        return !files::getFileData(name, "rb", &size).empty();
    }
    std::fprintf(stderr, "run: the content lacks %s\n", name);
    return false;
}

/// "key NAME" and "wheel TURNS", which come in through the window as those of a real keyboard and mouse.
Step read_desktop_step(const std::string& verb, const Words& words) {
    const std::string rest = join_words(words);
    SDL_Event event{};
    if (const SDL_Keycode key = SDL_GetKeyFromName(rest.c_str()); verb == "key" && key != SDLK_UNKNOWN) {
        event.type = SDL_KEYDOWN;
        event.key.keysym.sym = key;
    } else if (const auto turns = to_number(rest); verb == "wheel" && turns) {
        event.type = SDL_MOUSEWHEEL;
        event.wheel.y = static_cast<int>(*turns);
    } else {
        return {};
    }
    return Step::once([event]() mutable { SDL_PushEvent(&event); });
}

} // namespace

Session::Session(Window& window) : window(window), speed(to_number(setting("speed")).value_or(1)) {
    Clock::instance().setSpeed(speed);
    if (const auto seed = to_number(setting("seed")))
        fix_chances_and_date(static_cast<long long>(*seed));
    if (!setting("strict").empty()) {
        Logger::getSingleton().addLevel(ERROR);
        watch_log([this](const std::string& line) { driver.hearLogLine(line); });
    }
    if (!setting("measure").empty())
        times = std::make_unique<FrameTimes>();
    offerHands();
}

Session::~Session() {
    watch_log(nullptr);
    window.onKey = nullptr;
    window.onWheel = nullptr;
}

void Session::offerHands() {
    const auto make = [this](const std::string& step) {
        if (hands.isIdle())
            hands.add({{step, ""}});
    };
    window.onWheel = [make](int turns) { make(turns > 0 ? "zoom 2" : "zoom 0.5"); };
    window.onKey = [make](int key) {
        static const std::map<int, const char*> steps = {{SDLK_F2, "shake"}, {SDLK_UP, "walk 0.01 0"},
            {SDLK_DOWN, "walk -0.01 0"}, {SDLK_LEFT, "walk 0 -0.01"}, {SDLK_RIGHT, "walk 0 0.01"}};
        if (const auto found = steps.find(key); found != steps.end())
            make(found->second);
        // A phone's dialog takes the keys, and goes with the back key.
        const bool isTaken = overlay::shows_dialog();
        if (key == SDLK_ESCAPE)
            overlay::cancel_dialog();
        return isTaken;
    };
}

bool Session::begin(const std::filesystem::path& caches, const std::filesystem::path& files) {
    const bool isOwnContent = setting("server") == "own";
    if (isOwnContent && !has_settings())
        return false;
    // Content without a server's key is played as the sample content is.
    if (!isOwnContent || !Files::instance().exists(serverKey)) {
        world = std::make_unique<qelvo::desktop::World>(files / "world.json");
        if (!world->introduce(caches / "server")) {
            std::fprintf(stderr, "run: can't write to %s\n", caches.c_str());
            return false;
        }
        world->getServer().rememberCalls(100);
        if (!isStepped())
            world->letPaymentsTake(std::chrono::milliseconds(400));
        Files::instance().searchFirst(caches / "server");
    }

    lastFrame = Clock::instance().seconds();
    rememberedFile = caches / "remembered";
    recall_remembered(rememberedFile);
    driver.pictures = setting("pictures");
    driver.readOthers = [this](const std::string& verb, const Words& words) {
        for (Step step : {read_desktop_step(verb, words), read_phone_step(verb, words, &window)})
            if (step)
                return step;
        return world ? read_world_step(verb, words, *world) : Step();
    };
    return driver.add(
        read_script(setting("steps"), setting("tours")), std::atoi(setting("restarts").c_str()));
}

bool Session::beforeFrame() {
    if (isStepped())
        step_time(world.get());
    // Without what long frames take too much, so that animations come as far as a player would see them.
    const double now = Clock::instance().seconds();
    const double seconds = isStepped() ? stepSeconds : std::min(now - lastFrame, longestFrame * speed);
    lastFrame = now;

    const bool goesOn = hands.beforeFrame(seconds) && (driver.beforeFrame(seconds) || driver.wantsPicture());
    Director::instance().renderer().setWindowSeen(!isStepped() || driver.wantsPicture());
    if (times)
        times->begin();
    return goesOn;
}

void Session::afterFrame() {
    if (times)
        times->end([this] { return driver.presentStep(); });
    driver.afterFrame();
    if (isStepped()) {
        glFinish(); // no swap holds the game back, and GL would heap up the work of dozens of frames
    } else {
        window.swap();
        awaitNextPicture();
    }
}

Driver::Outcome Session::end() {
    if (times)
        std::fputs(times->report().c_str(), stderr);
    const Driver::Outcome outcome = driver.end();
    if (outcome == Driver::Outcome::restart)
        store_remembered(rememberedFile);
    return outcome;
}

/// Not every display waits for the time of the next picture by itself.
void Session::awaitNextPicture() const {
    static RealClock::time_point last;
    // A little early, so that displays which do wait aren't missed.
    const std::chrono::duration<double> interval(0.9 * Director::instance().getAnimationInterval() / speed);
    std::this_thread::sleep_until(last + interval);
    last = RealClock::now();
}

} // namespace desktop
