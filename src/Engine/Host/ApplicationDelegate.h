#pragma once

namespace qelvo::engine {

/// What runs on the engine. Constructing it makes it the one application.
class ApplicationDelegate {
public:
    ApplicationDelegate();
    virtual ~ApplicationDelegate();
    ApplicationDelegate(const ApplicationDelegate&) = delete;
    ApplicationDelegate& operator=(const ApplicationDelegate&) = delete;

    /// Null before one was made.
    static ApplicationDelegate* instance();

    /// Calls the launch hook. The host runs the frames from then on.
    bool run() { return applicationDidFinishLaunching(); }

    /// False when the application can't start.
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
};

} // namespace qelvo::engine
