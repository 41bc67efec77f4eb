#pragma once

#include "Foundation/Random.h"
#include "Foundation/Subscriptions.h"

#include <string>
#include <vector>

namespace qelvo {

/// Shows that the game waits for the server. The window "network" opens with the first request and keeps
/// touches from the others; only when the wait lasts does it show a picture, which then stays for a moment.
class BusyManager {
public:
    /// Loads the pictures and texts. Without them the window shows none.
    bool init();

    /// Once for each request. `atOnce` brings the picture without delay.
    void showLoading(bool atOnce);
    /// Once for each reply. The last one closes the window.
    void hideLoading();

    struct LoadingContent {
        std::string path, desc;
    };
    /// Any row of the table; empty when it has none.
    LoadingContent getContent();

private:
    void showContent();

    std::vector<LoadingContent> contents;
    RandomNumberGenerator random;
    int waiting = 0;       // requests
    double shownAt = -1e9; // the picture, by the engine's clock
    Subscriptions pictureTimer, closeTimer;
};

} // namespace qelvo
