#pragma once

#include "Engine/Host/ApplicationDelegate.h"

namespace qelvo {

/// The game as the engine's application: sets the screen up and passes on what happens to it.
class GameDelegate : public engine::ApplicationDelegate {
public:
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;

private:
    bool analytics = false;
};

} // namespace qelvo
