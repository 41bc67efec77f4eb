#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/FinalClass.h"

#include <map>
#include <optional>
#include <string>

namespace qelvo {

/// Plays the background music, one track at a time, and fades between tracks.
/// The player's switch wins: what he has muted, no other caller can turn on.
class MusicManager : public engine::Counted, private virtual FinalClass<MusicManager, true> {
public:
    ~MusicManager() override;

    /// Loads the table of tracks. Without it every id is silent.
    bool init();

    /// `remember` makes it the track that `playLastBG` comes back to, also while muted. A track played
    /// without it is an interlude, which the next one doesn't fade out. An unknown id changes nothing.
    void playBG(int id, bool loop, bool remember);
    void playBG(const std::string& path, bool loop, bool remember);
    void playLastBG(bool loop);

    // Fades go on from whatever the volume is.
    void fadeOutMusic() { start(Phase::fadeOut); }
    void fadeInMusic() { start(Phase::fadeIn); }
    void keepMusicVolume() { start(Phase::hold); }
    void pauseBG() { fadeOutMusic(); }
    void resumeBG() { fadeInMusic(); }

    /// At once, or fading. A track that was muted stays silent when it fades in again: `playLastBG` brings
    /// music back.
    void mute(bool immediately, bool byUser);
    void unMute(bool immediately, bool byUser);

    /// Moves the present fade on.
    void update(float dt) override;

private:
    enum class Phase { idle, fadeOut, hold, fadeIn };
    struct Track {
        std::string path;
        bool loop;
    };

    /// The present track fades out first.
    void switchMusic(Track track);
    void immediatelyPlayMusic(Track track);
    void start(Phase begun);
    void resetState();
    void playNext();

    std::map<int, std::string> paths;
    std::string lastPath;
    std::optional<Track> next; // waits for the end of the present phase
    Phase phase = Phase::idle;
    float held = 0; // seconds of silence between two tracks
    bool interlude = false;
    bool muted = false;
    bool mutedByUser = false;
};

} // namespace qelvo
