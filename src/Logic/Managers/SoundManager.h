#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/FinalClass.h"

#include <deque>
#include <map>
#include <set>
#include <string>

namespace qelvo {

class TabFile;

/// Plays short sounds by id. Queued ones start one a frame, so that a burst of them doesn't sound like one.
/// The player's switch wins: what he has muted, no other caller can turn on.
class SoundManager : public engine::Counted, private virtual FinalClass<SoundManager, true> {
public:
    ~SoundManager() override;

    bool init(TabFile& table);

    /// False for an unknown id. The table knows the volume; the one given here counts for nothing.
    bool playSound(int id, bool atOnce, float volume);
    void playSound(const std::string& path, bool atOnce, float volume);
    void preLoadSound(const std::string& path);
    /// Unloads what was played since the last call, but for the sounds that the table retains.
    void clearSoundCache();

    /// For trying all sounds: queues the table's next one, or with `restart` its first. True once all are
    /// through.
    bool playNextTestSound(bool restart);
    /// This platform doesn't vibrate.
    void playSystemSoundShock() {}

    /// What is queued or sounds already isn't cut off.
    void mute(bool byUser);
    void unMute(bool byUser);

    /// Plays the next queued sound.
    void update(float dt) override;

private:
    struct SoundInfo {
        std::string path;
        float volume = 1;
    };

    void play(const SoundInfo& sound, bool atOnce);
    void start(const SoundInfo& sound);

    std::map<int, SoundInfo> sounds;
    std::set<std::string> retained, loaded; // paths
    std::deque<SoundInfo> queue;
    size_t nextTestSound = 0;
    bool muted = false;
    bool mutedByUser = false;
};

} // namespace qelvo
