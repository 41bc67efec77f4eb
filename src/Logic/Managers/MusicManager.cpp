/*
 * Drives the background music in phases: a request puts a track in `next` and starts a phase, and
 * `update` moves the volume frame by frame until that phase ends. A change of track goes from
 * fadeOut through hold to fadeIn, while a start out of silence begins at hold with the volume at
 * 0. A fading mute uses the same fadeOut with `next` empty, so that the music is paused instead of
 * replaced. Ids can be played once `init` has filled the table.
 */
#include "Logic/Managers/MusicManager.h"

#include "Engine/Base/LogWatch.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/EngineShortcuts.h"

#include <algorithm>
#include <utility>

namespace qelvo {

namespace {

// Seconds.
constexpr float fadeOutTime = 1.4f, fadeInTime = 0.6f, holdTime = 0.02f;
constexpr float nothing = 0.000001f; // as a volume

} // namespace

MusicManager::~MusicManager() {
    scheduler().unscheduleAll(this);
}

bool MusicManager::init() {
    struct Row {
        int id = 0;
        std::string path = "client/sounds/battle/battle_grass.mp3";
    };
    static const auto fields = RowFields<Row>().col("music_id", &Row::id).col("music_path", &Row::path);

    // Of several rows with one id the first stays, since emplace leaves an existing entry alone.
    return read_rows(
        "client/settings/represent/music.txt", fields,
        [this](Row& row) { paths.emplace(row.id, std::move(row.path)); },
        LogPlace("MusicManager", 86, "loadMusicInfos"));
}

void MusicManager::playBG(int id, bool loop, bool remember) {
    const auto* found = find_in(paths, id);
    if (!found)
        engine::note_missing("music", id);
    else if (!found->empty())
        playBG(*found, loop, remember);
}

void MusicManager::playBG(const std::string& path, bool loop, bool remember) {
    if (remember)
        lastPath = path;
    // Also leaves a mute alone that is still fading out.
    if (muted || path.empty())
        return;

    if (audio().isMusicPlaying() && !interlude)
        switchMusic({path, loop});
    else
        immediatelyPlayMusic({path, loop});
    // Set after the choice above, which asks about the track before this one.
    interlude = !remember;
}

void MusicManager::playLastBG(bool loop) {
    if (muted || lastPath.empty())
        return;

    if (audio().isMusicPlaying())
        switchMusic({lastPath, loop});
    else
        immediatelyPlayMusic({lastPath, loop});
}

void MusicManager::switchMusic(Track track) {
    next = std::move(track);
    fadeOutMusic();
}

void MusicManager::immediatelyPlayMusic(Track track) {
    next = std::move(track);
    audio().setMusicVolume(0);
    keepMusicVolume();
}

void MusicManager::mute(bool immediately, bool byUser) {
    if (mutedByUser && !byUser)
        return;
    mutedByUser = byUser;
    muted = true;
    // A track left waiting would start at the end of the fade out, in spite of the mute.
    next.reset();
    if (!immediately)
        return fadeOutMusic();
    // Without this a running fade would go on changing the volume set below.
    resetState();
    audio().pauseMusic();
    audio().setMusicVolume(0);
}

void MusicManager::unMute(bool immediately, bool byUser) {
    if (mutedByUser && !byUser)
        return;
    mutedByUser = false;
    muted = false;
    next.reset();
    if (!immediately)
        return fadeInMusic();
    resetState();
    audio().resumeMusic();
    audio().setMusicVolume(1);
}

void MusicManager::start(Phase begun) {
    phase = begun;
    held = 0;
    scheduler().scheduleUpdate(this);
}

void MusicManager::resetState() {
    phase = Phase::idle;
    scheduler().unscheduleUpdate(this);
}

void MusicManager::update(float dt) {
    const float volume = audio().getMusicVolume();
    switch (phase) {
    case Phase::idle:
        break;

    case Phase::fadeOut:
        // A frame of 0.14 seconds takes off 0.1, so a fade from full volume lasts 1.4 seconds and
        // one from 0.5 lasts 0.7.
        audio().setMusicVolume(std::max(0.f, volume - dt / fadeOutTime));
        if (audio().getMusicVolume() > nothing)
            break;
        // Must come before keepMusicVolume, which starts the next phase and schedules the updates
        // again; afterwards it would cancel both.
        resetState();
        if (muted)
            audio().pauseMusic();
        if (next) {
            playNext();
            keepMusicVolume();
        }
        break;

    case Phase::hold:
        held += dt;
        if (held <= holdTime)
            break;
        // A track that followed a fade out is already playing by now. One from
        // immediatelyPlayMusic is still waiting and starts here.
        fadeInMusic();
        if (next)
            playNext();
        break;

    case Phase::fadeIn:
        audio().setMusicVolume(std::min(1.f, volume + dt / fadeInTime));
        if (audio().getMusicVolume() >= 1 - nothing)
            resetState();
        break;
    }
}

void MusicManager::playNext() {
    // Callers check that `next` holds a track.
    audio().playMusic(next->path, next->loop);
    next.reset();
}

} // namespace qelvo
