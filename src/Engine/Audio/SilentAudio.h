#pragma once

#include "Engine/Audio/Audio.h"

namespace qelvo::engine {

/// For machines without speakers, and for tests: keeps track of the music as if it sounded.
class SilentAudio : public Audio {
public:
    void playMusic(const std::string&, bool) override {
        loaded_ = true;
        playing_ = true;
    }
    void pauseMusic() override { playing_ = false; }
    void resumeMusic() override { playing_ = loaded_; }
    bool isMusicPlaying() const override { return playing_; }
    void setMusicVolume(float volume) override { volume_ = volume; }
    float getMusicVolume() const override { return volume_; }

    void playEffect(const std::string&) override {}
    void preloadEffect(const std::string&) override {}
    void unloadEffect(const std::string&) override {}
    void setEffectsVolume(float) override {}
    void pauseEffects() override {}
    void resumeEffects() override {}

private:
    bool loaded_ = false;
    bool playing_ = false;
    float volume_ = 1;
};

} // namespace qelvo::engine
