#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

#include <memory>

namespace qelvo::engine {

class Accelerometer;
class ActionManager;
class KeypadDispatcher;
class Node;
class Renderer;
class SceneNode;
class Scheduler;
class TextInput;
class TouchDispatcher;

/// Runs the frames and shows one scene at a time.
///
/// Every frame goes in this order, and everything above rests on it:
/// 1. the scene change asked for earlier, if any;
/// 2. what came from outside since the last frame, in order of arrival: touches, keys, accelerometer,
///    callbacks of the Java side, HTTP replies, results of the asset manager, images loaded meanwhile;
/// 3. with dt × time scale first all actions, then updates and timers;
/// 4. the running scene is drawn;
/// 5. the notification node is visited, which runs the application's timers;
/// 6. the autorelease pool is emptied, and the picture is shown.
///
/// So a change takes effect in a later frame wherever it was asked for, and updates see the positions that
/// the actions of the same frame have just set.
class Director {
public:
    static Director& instance();

    ActionManager& actions();
    Scheduler& scheduler();
    TouchDispatcher& touches();
    KeypadDispatcher& keypad();
    Accelerometer& accelerometer();
    TextInput& textInput();
    Renderer& renderer();

    /// Shows this scene, the first one too, from the start of a later frame on; only the last wish counts.
    /// The old scene is still the running one in its `onExit`, the new one already in its `onEnter`.
    /// Replacing never cleans up: a scene that its owner keeps returns with its children, and its actions go
    /// on.
    void replaceScene(SceneNode* scene);
    /// Null before the first frame.
    SceneNode* getRunningScene() const;

    /// Visited after the scene. It is never entered or added anywhere.
    void setNotificationNode(Node* node);
    Node* getNotificationNode() const;

    // The window, in points of the design resolution.
    Size getWinSize() const;
    Size getVisibleSize() const;
    Point getVisibleOrigin() const;

    enum class Fit { showAll, noBorder, exact };
    /// The size of the real surface, in its pixels.
    void setFrameSize(Size pixels);
    Size getFrameSize() const;
    void setDesignResolution(Size size, Fit fit);
    /// From the surface (y down, in pixels) to design points.
    Point convertToDesign(Point surface) const;
    /// A box in design points as x, y, width and height on the surface, y up.
    Rect convertToSurface(const Rect& design) const;

    /// Seconds from one frame to the next, as the host should call them.
    void setAnimationInterval(double seconds);
    double getAnimationInterval() const;
    /// While stopped, `frame` does nothing; the time until the start is left out.
    void stopAnimation();
    void startAnimation();

    /// One frame, with the time since the last one. Time that a scene change took is left out.
    void frame();
    /// One frame that lasts `dt` seconds.
    void step(float dt);
    /// Frames drawn since the start.
    unsigned getTotalFrames() const;

    /// Asks the host to end the program after this frame.
    void end();
    bool isEnding() const;

    /// Drops scenes and everything scheduled. Called once, before the process ends; tests start afresh with
    /// it.
    void shutDown();

private:
    Director();
    ~Director();

    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo::engine
