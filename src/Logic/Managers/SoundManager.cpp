/*
 * Plays sound effects, at once or through a queue. Both playSound overloads lead to play(), which
 * drops, starts or queues the sound; queuing schedules update(), which unschedules itself once the
 * queue is empty. Started and preloaded paths gather in `loaded`, from which clearSoundCache
 * works.
 */
#include "Logic/Managers/SoundManager.h"

#include "Engine/Base/LogWatch.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/EngineShortcuts.h"

#include <utility>

namespace qelvo {

// Otherwise the scheduler could call update() on a destroyed object.
SoundManager::~SoundManager() {
    scheduler().unscheduleAll(this);
}

bool SoundManager::init(TabFile& table) {
    struct Row {
        int id = 0;
        std::string path;
        float volume = 1;
        bool retain = false;
    };
    static const auto fields = RowFields<Row>()
                                   .col("sound_id", &Row::id)
                                   .col("sound_file", &Row::path)
                                   .col("volume", &Row::volume)
                                   .col("retain", &Row::retain);

    read_rows(table, fields, [this](Row& row) {
        // Has to copy the path before the next statement moves it away.
        if (row.retain)
            retained.insert(row.path);
        // For a repeated id emplace keeps the first row.
        sounds.emplace(row.id, SoundInfo{std::move(row.path), row.volume});
    });
    return true;
}

bool SoundManager::playSound(int id, bool atOnce, float /*volume*/) {
    const auto* found = find_in(sounds, id);
    if (!found) {
        engine::note_missing("sound", id);
        return false;
    }
    // True means only that the id is known: while muted, play() drops the sound and the result is
    // still true.
    play(*found, atOnce);
    return true;
}

void SoundManager::playSound(const std::string& path, bool atOnce, float volume) {
    play({path, volume}, atOnce);
}

bool SoundManager::playNextTestSound(bool restart) {
    if (restart)
        nextTestSound = 0;
    // With three sounds, three calls queue one each, in order of id, and return false; the fourth
    // queues nothing and returns true.
    if (nextTestSound >= sounds.size())
        return true;
    playSound(std::next(sounds.begin(), static_cast<long>(nextTestSound++))->second.path, false, 1);
    return false;
}

void SoundManager::play(const SoundInfo& sound, bool atOnce) {
    // What comes while muted is dropped, not kept for later.
    if (muted || sound.path.empty())
        return;
    if (atOnce)
        return start(sound);
    queue.push_back(sound);
    scheduler().scheduleUpdate(this);
}

void SoundManager::start(const SoundInfo& sound) {
    // playEffect takes no volume here, so it has to be set before each start.
    audio().setEffectsVolume(sound.volume);
    audio().playEffect(sound.path);
    loaded.insert(sound.path);
}

void SoundManager::update(float /*dt*/) {
    if (!queue.empty()) {
        start(queue.front());
        queue.pop_front();
    }
    if (queue.empty())
        scheduler().unscheduleUpdate(this);
}

void SoundManager::preLoadSound(const std::string& path) {
    if (path.empty())
        return;
    audio().preloadEffect(path);
    loaded.insert(path);
}

void SoundManager::clearSoundCache() {
    // The exchange empties `loaded` first. Retained paths leave the set too, but stay in the audio
    // engine.
    for (const std::string& path : std::exchange(loaded, {}))
        if (!retained.contains(path))
            audio().unloadEffect(path);
}

void SoundManager::mute(bool byUser) {
    // Without this, mute(false) would clear mutedByUser, and a later unMute(false) could turn on
    // what the player had switched off.
    if (mutedByUser && !byUser)
        return;
    mutedByUser = byUser;
    muted = true;
}

void SoundManager::unMute(bool byUser) {
    if (mutedByUser && !byUser)
        return;
    mutedByUser = false;
    muted = false;
}

} // namespace qelvo
