#pragma once

#include "Foundation/Random.h"
#include "Foundation/Subscriptions.h"

#include <string>
#include <vector>

namespace qelvo {

/// Shows that the game waits for the server. The window "network" opens with the first request and keeps
/// touches from the others; only when the wait lasts does it show a picture, which then stays for a moment.
/// After a payment the window stays until the hand rests.
class BusyManager {
public:
    /// Loads the pictures and texts. Without them the window shows none.
    bool init();

    /// Once for each request. `atOnce` brings the picture without delay.
    void showLoading(bool atOnce);
    /// Once for each reply. The last one closes the window.
    void hideLoading();

    /// Call this before posting a request that costs something without a question. Whoever taps on until the
    /// reply comes would else pay again, since the next price may stand under the finger by then. Fingers
    /// that are down press nothing any more.
    void waitForRest();
    /// A finger has come down on the window.
    void noteTap();

    struct LoadingContent {
        std::string path, desc;
    };
    /// Any row of the table; null when it has none.
    const LoadingContent* getContent();

private:
    void showContent();
    void closeOnceRested();

    std::vector<LoadingContent> contents;
    RandomNumberGenerator random;
    int waiting = 0; // requests
    bool needsRest = false;
    // By the engine's clock:
    double shownAt = -1e9;              // the picture
    double repliedAt = 0, tappedAt = 0; // the last ones
    Subscriptions pictureTimer, closeTimer;
};

} // namespace qelvo
