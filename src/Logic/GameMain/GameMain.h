#pragma once

namespace qelvo {

/// Makes the game follow what happens to the device: start, background, foreground. Called once, before the
/// engine runs.
void ApplicationMain();

/// The game as a whole, from the device's point of view.
class GameMain {
public:
    // True: each happens once.
    bool gameInit();
    /// Finds the game's files, lets its timers run and shows the first scene.
    bool gameStart();

    void gamePause();
    void gameResume() {}
    void gameNeedFreeMemory();
    void gameViewWillAppear(void* nativeView);
};

} // namespace qelvo
