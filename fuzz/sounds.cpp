#include "Engine/Audio/Audio.h"
#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"

#include <chrono>
#include <cstdlib>
#include <cstring>
#include <thread>

using namespace qelvo::engine;

/// Any bytes are played as an effect and as music.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const bool ready = [] {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Audio::use(open_audio_device());
        return true;
    }();
    (void)ready;
    Files::instance().setPackageHooks(
        [=](const std::string&) {
            Bytes bytes(size);
            std::memcpy(bytes.data(), data, size);
            return bytes;
        },
        [](const std::string&) { return true; });

    Audio& audio = Audio::instance();
    audio.playEffect("sound");
    audio.unloadEffect("sound");
    audio.playMusic("sound", true);
    if (audio.isMusicPlaying()) // the mixer reads it on a thread of its own
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
    return 0;
}
