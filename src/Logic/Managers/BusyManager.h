#pragma once

namespace qelvo {

/// Shows that the game waits for the server. The player has to guess so far.
class BusyManager {
public:
    void init() {}
    void showLoading(bool /*atOnce*/) {}
    void hideLoading() {}
};

} // namespace qelvo
