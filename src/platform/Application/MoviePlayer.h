#pragma once

#include "Foundation/Event.h"
#include "Foundation/Time/LazyDelete.h"

#include <string>

namespace qelvo {

/// Plays a video over the game. The phone has one place for videos: only the newest player hears from it.
class MoviePlayer : public LazyDelete {
public:
    MoviePlayer();
    ~MoviePlayer() override;

    void play(const std::string& path);
    void stop();
    void resume();

    Event<> onVideoTouched;
    Event<> onVideoFinished;
    Event<> onVideoBegan;
};

} // namespace qelvo
