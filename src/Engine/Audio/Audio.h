#pragma once

#include <memory>
#include <string>

namespace qelvo::engine {

/// Plays one track of music and many short effects. Names are those of `Files`, so sounds may lie in a
/// package: WAV, Ogg Vorbis and MP3. A sound that is missing or damaged is silence, with a line in the log.
///
/// The game is silent until its host puts an output in: `Audio::use(open_audio_device())`.
class Audio {
public:
    virtual ~Audio() = default;

    static Audio& instance();
    /// Null makes the game silent again. What sounded ends.
    static void use(std::unique_ptr<Audio> audio);

    /// Takes the place of the present track, at the volume set last.
    virtual void playMusic(const std::string& name, bool loop) = 0;
    virtual void pauseMusic() = 0;
    virtual void resumeMusic() = 0;
    /// False while paused.
    virtual bool isMusicPlaying() const = 0;
    /// 0 to 1.
    virtual void setMusicVolume(float volume) = 0;
    /// The very number set last.
    virtual float getMusicVolume() const = 0;

    /// Once. The first time it also loads the effect, which then stays until it is unloaded.
    virtual void playEffect(const std::string& name) = 0;
    virtual void preloadEffect(const std::string& name) = 0;
    /// One that still sounds may end first.
    virtual void unloadEffect(const std::string& name) = 0;
    /// One for all effects, also for those that sound already; 0 to 1.
    virtual void setEffectsVolume(float volume) = 0;
    virtual void pauseEffects() = 0;
    virtual void resumeEffects() = 0;

    /// Returns when all calls so far have taken effect. An output may read its files on a thread of its own.
    virtual void awaitCalls() const {}
};

/// The device's speakers. Null, with a line in the log, when there are none.
std::unique_ptr<Audio> open_audio_device();

} // namespace qelvo::engine
