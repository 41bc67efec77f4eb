#pragma once

#include "Engine/Audio/SilentAudio.h"

#include <string>
#include <vector>

namespace qelvo::test {

/// Writes down what would have sounded, in order:
/// `HeardSounds heard; press(button); EXPECT_THAT(heard.log, ElementsAre("click.wav"));`
class HeardSounds {
public:
    HeardSounds() { engine::Audio::use(std::make_unique<Listener>(log)); }
    ~HeardSounds() { engine::Audio::use(nullptr); }

    /// Effects by name, music as "music NAME", what was unloaded as "unload NAME".
    std::vector<std::string> log;

private:
    class Listener : public engine::SilentAudio {
    public:
        explicit Listener(std::vector<std::string>& log) : log(log) {}

        void playMusic(const std::string& name, bool loop) override {
            log.push_back("music " + name);
            SilentAudio::playMusic(name, loop);
        }
        void playEffect(const std::string& name) override { log.push_back(name); }
        void unloadEffect(const std::string& name) override { log.push_back("unload " + name); }

    private:
        std::vector<std::string>& log;
    };
};

} // namespace qelvo::test
