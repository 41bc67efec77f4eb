#include "Engine/Audio/Audio.h"

#include "Engine/Audio/SilentAudio.h"

namespace qelvo::engine {

namespace {

std::unique_ptr<Audio>& current() {
    // Never destroyed: the game's own objects use it until the process ends.
    static auto& audio = *new std::unique_ptr<Audio>(std::make_unique<SilentAudio>());
    return audio;
}

} // namespace

Audio& Audio::instance() {
    return *current();
}

void Audio::use(std::unique_ptr<Audio> audio) {
    if (!audio)
        audio = std::make_unique<SilentAudio>();
    current() = std::move(audio);
}

} // namespace qelvo::engine
