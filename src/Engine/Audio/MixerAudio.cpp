/*
 * Plays sounds through SDL_mixer. `open_audio_device` opens the device first and then hands a
 * MixerAudio to a thread of its own, where all its file reading happens. Every file passes through
 * SoundFile, which settles the format. Music is decoded while it plays, so its bytes stay in
 * members; effects are loaded whole, kept by name and played on a fixed set of channels.
 */
#include "Engine/Audio/Audio.h"
#include "Engine/Audio/AudioThread.h"
#include "Engine/Audio/SoundFile.h"
#include "Engine/Base/Log.h"
#include "Engine/Files/Files.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <algorithm>
#include <cmath>
#include <unordered_map>
#include <vector>

namespace qelvo::engine {

namespace {

constexpr int rate = 44100, speakers = 2, samplesAhead = 1024; // 23 ms from the call to the ear
constexpr int effectsAtOnce = 32;

// One deleter for all three SDL types: the pointer's type picks the overload.
struct Free {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
    void operator()(Mix_Music* music) const { Mix_FreeMusic(music); }
    void operator()(SDL_RWops* reader) const { SDL_RWclose(reader); }
};
using Effect = std::unique_ptr<Mix_Chunk, Free>;
using Reader = std::unique_ptr<SDL_RWops, Free>;

SoundFile read_sound(const std::string& name) {
    SoundFile file(Files::instance().read(name));
    // `log_failure` prints SDL's last error, which would otherwise be left over from something
    // else.
    if (file.format() == SoundFile::Format::none)
        SDL_SetError("missing, damaged or of another format");
    return file;
}

Mix_MusicType mixer_type(SoundFile::Format format) {
    using enum SoundFile::Format;
    return format == wav ? MUS_WAV : format == ogg ? MUS_OGG : format == mp3 ? MUS_MP3 : MUS_NONE;
}

/// The mixer would close it itself, but forgets that for some damaged files.
Reader open(const SoundFile& file) {
    // The reader points into the file's bytes without copying them, so the SoundFile must outlive
    // it.
    return Reader(SDL_RWFromConstMem(file.content().data(), static_cast<int>(file.content().size())));
}

void log_failure(const std::string& name) {
    log("Can't play %s: %s", name.c_str(), SDL_GetError());
}

int mixer_volume(float volume) {
    // SDL_mixer counts from 0 to 128: 0.5 becomes 64, and 1.5 is first cut to 1 and becomes 128.
    return static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME));
}

class MixerAudio : public Audio {
public:
    // Tracks and effects have to go before the mixer closes. Left to the members' own destructors,
    // they would be freed after it.
    ~MixerAudio() override {
        track_.reset();
        effects_.clear();
        leaving_.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }

    void playMusic(const std::string& name, bool loop) override {
        // The old track goes first, because it still reads from the file and reader that are
        // replaced below. So it ends even if the new one can't be played.
        track_.reset();
        trackFile_ = read_sound(name);
        if (trackFile_.format() != SoundFile::Format::none) {
            trackReader_ = open(trackFile_);
            // The 0 leaves closing the reader to `trackReader_`.
            track_.reset(Mix_LoadMUSType_RW(trackReader_.get(), mixer_type(trackFile_.format()), 0));
        }
        if (!track_ || Mix_PlayMusic(track_.get(), loop ? -1 : 0) != 0)
            log_failure(name);
    }
    void pauseMusic() override { Mix_PauseMusic(); }
    void resumeMusic() override { Mix_ResumeMusic(); }
    // SDL_mixer counts paused music as playing, so the pause must be asked for separately.
    bool isMusicPlaying() const override { return Mix_PlayingMusic() && !Mix_PausedMusic(); }
    void setMusicVolume(float volume) override {
        // The mixer only knows whole steps: 0.3 becomes 38 of 128, which would read back as about
        // 0.297.
        musicVolume_ = volume;
        Mix_VolumeMusic(mixer_volume(volume));
    }
    float getMusicVolume() const override { return musicVolume_; }

    // With all channels taken, SDL_mixer finds no free one and the effect is skipped.
    void playEffect(const std::string& name) override {
        if (Mix_Chunk* effect = load(name))
            Mix_PlayChannel(-1, effect, 0);
    }
    void preloadEffect(const std::string& name) override { load(name); }
    void unloadEffect(const std::string& name) override {
        // Effects that were unloaded while they sounded are freed here once they are silent, at
        // the next unload of any effect.
        std::erase_if(leaving_, [](const Effect& effect) { return !sounds(effect.get()); });
        const auto found = effects_.find(name);
        if (found == effects_.end())
            return;
        // Freeing a chunk cuts off the channels that play it, so it moves to `leaving_`. The erase
        // below then removes only an empty entry.
        if (sounds(found->second.get()))
            leaving_.push_back(std::move(found->second));
        effects_.erase(found);
    }
    void setEffectsVolume(float volume) override { Mix_Volume(-1, mixer_volume(volume)); }
    void pauseEffects() override { Mix_Pause(-1); }
    void resumeEffects() override { Mix_Resume(-1); }

private:
    // A channel remembers its last chunk after it has finished, hence the check that it is still
    // playing.
    static bool sounds(const Mix_Chunk* effect) {
        for (int channel = 0; channel < effectsAtOnce; ++channel)
            if (Mix_Playing(channel) && Mix_GetChunk(channel) == effect)
                return true;
        return false;
    }

    // A failed load leaves a null entry, so a bad name is read and logged once, however often it
    // is played. Unloading it removes the entry, and the next call tries again.
    Mix_Chunk* load(const std::string& name) {
        const auto [place, fresh] = effects_.try_emplace(name);
        if (fresh) {
            // Needed only in this block: the mixer decodes the whole effect into memory of its
            // own.
            const SoundFile file = read_sound(name);
            if (file.format() != SoundFile::Format::none)
                place->second.reset(Mix_LoadWAV_RW(open(file).get(), 0));
            if (!place->second)
                log_failure(name);
        }
        return place->second.get();
    }

    SoundFile trackFile_; // the mixer reads on while the track plays
    Reader trackReader_;
    std::unique_ptr<Mix_Music, Free> track_;
    float musicVolume_ = 1;
    std::unordered_map<std::string, Effect> effects_; // null: damaged, and said so
    std::vector<Effect> leaving_;                     // unloaded while they sounded
};

} // namespace

std::unique_ptr<Audio> open_audio_device() {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) {
        // Asked first, since drivers complain at length when there is nothing to open.
        if (SDL_GetNumAudioDevices(false) == 0)
            SDL_SetError("no device");
        else if (Mix_OpenAudio(rate, AUDIO_S16SYS, speakers, samplesAhead) == 0) {
            // Must match the count that `sounds` walks through; SDL_mixer starts with only 8
            // channels.
            Mix_AllocateChannels(effectsAtOnce);
            // Made only once the device is open, because its destructor closes the device and
            // quits SDL audio.
            return on_own_thread(std::make_unique<MixerAudio>());
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    log("No sound: %s", SDL_GetError());
    return nullptr;
}

} // namespace qelvo::engine
