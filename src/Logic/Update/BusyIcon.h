#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

namespace qelvo {

/// The phone's own spinner, for the time before the game's windows are there. While it shows, the scene takes
/// no touches.
class BusyIcon : public Singleton<BusyIcon, BusyIcon>, private virtual FinalClass<BusyIcon, true> {
public:
    ~BusyIcon();

    void show();
    void hide();
    /// This platform has a place of its own for it.
    void setPosition(float /*x*/, float /*y*/) {}
};

} // namespace qelvo
