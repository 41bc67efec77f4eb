#pragma once

#include "Foundation/Event.h"

#include <memory>
#include <string>

namespace qelvo {

class Gps;

/// How the design size follows from the window's.
enum class UserInterfaceIdiom {
    WindowSize = 0, // it is the window's
    Fixed = 1,      // 960 × 640
    Phone = 2,      // 960 × 640, or 1136 × 640 in a wide window
};

/// The phone the game runs on, and what happens to the application as a whole.
class Device {
public:
    /// Never null, always the same.
    static Device* getCurrentDevice();

    virtual ~Device() = default;

    /// Null until the platform has brought its GPS source.
    virtual Gps* getGps() const = 0;
    virtual void initGps(std::shared_ptr<Gps> gps) = 0;
    /// Positions that arrive afterwards reach nobody.
    virtual void destroyGps() = 0;

    virtual bool isUserInterfaceIdiom(UserInterfaceIdiom idiom) const = 0;
    /// The address for crash reports. It is only kept.
    virtual void setCrashDumpUrl(const std::string& url) = 0;
    virtual const std::string& getCrashDumpUrl() const = 0;
    /// The time of one frame at the normal rate. Any thread may ask.
    virtual float getSecondsPerFrame() const = 0;
    virtual void setLandscapeOrientation(bool landscape) = 0;
    virtual bool isLandscapeOrientation() const = 0;
    virtual bool isAutoRotate() const = 0;
    virtual void setAutoRotate(bool on) = 0;

    Event<> onInit;
    Event<> onLaunch;
    Event<> onEnterBackground;
    Event<> onEnterForeground;
    Event<> onLowMemory;
    Event<> onExitGame;
    Event<void*> onViewWillAppear;
};

} // namespace qelvo
