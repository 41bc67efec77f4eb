#pragma once

#include "Engine/Nodes/Layer.h"
#include "Logic/UI/UIBase.h"

#include <memory>
#include <string>
#include <vector>

namespace qelvo {

/// A window, or a control inside one. Both come from a layout file; a window is also in the window table and
/// is opened by its name there, `uiSystem.openWnd("pet_detail", {petId})`.
///
/// A window may close itself anywhere, also in the middle of its own button's handler: it lives until the
/// frame ends. One that the table keeps hears events and timers also while it is closed.
class UIWndBase : public engine::Layer, public UIBase {
public:
    ~UIWndBase() override;

    /// Puts the window on top of its hierarchy, also when it is open already.
    virtual void show(std::vector<long long> args = {});
    virtual void hide();
    /// Back to the look of a fresh control.
    virtual void reset() { onReset(); }

    /// Of the last `show`.
    const std::vector<long long>& getWndArgs() const { return wndArgs; }
    void setWndArgs(std::vector<long long> args) { wndArgs = std::move(args); }

    /// Whether a touch that the window claims stops here. On at first.
    virtual void setTouchShield(bool on);
    /// For the window and everything in it.
    void setWndTouchPriority(int priority) { set_ui_touch_priority(this, priority); }
    bool isTouchInside(const engine::Touch& touch) const;
    /// A touch there gets no further than this window.
    bool isShielding(engine::Point place) const;
    /// The window's box on the screen, all scales counted.
    engine::Rect getViewRect() const;

    // Given by the window manager.

    /// What the window hangs under while it is open. It can't change meanwhile.
    void setWndParent(std::shared_ptr<engine::Node> parent);
    const std::string& getWndName() const { return wndName; }
    void setWndName(std::string name) { wndName = std::move(name); }
    int getHierarchy() const { return hierarchy; }
    void setHierarchy(int value) { hierarchy = value; }
    bool getIsFullWnd() const { return isFullWnd; }
    void setIsFullWnd(bool on) { isFullWnd = on; }
    /// By the sound table; -1 is silent.
    void setOpenSound(int id) { openSound = id; }
    void setCloseSound(int id) { closeSound = id; }
    std::function<void()> showBeginHandler, showFinishedHandler, hideFinishedHandler;

    /// Claims touches inside the window's box while all it hangs under is visible. Windows with an interest
    /// in touches ask this first: `if (!UIWndBase::onTouchBegan(touch)) return false;`
    bool onTouchBegan(engine::Touch& touch) override;
    void registerWithTouchDispatcher() override;
    void onNodeLoaded(engine::Node* node, engine::NodeLoader* loader) override;
    void visit() override;

protected:
    // In the order of a window's life, after onLoaded:

    /// The window isn't on the stage yet.
    virtual void onShowBegin();
    virtual void onShow() {}
    virtual void onShowFinished();
    /// The window has left the stage.
    virtual void onHide() {}
    virtual void onHideFinished();

    virtual void onReset() {}

    /// For what a new day changes and no news tell: runs after each return from the background, once the
    /// game has caught up. Failures of what it asks for show no popups.
    void afterEachReturn(std::function<void()> ask);

private:
    void beginShow();
    void adjustPos();
    void playOpenSound() const;
    void playCloseSound() const;

    std::string wndName;
    std::vector<long long> wndArgs;
    std::shared_ptr<engine::Node> wndParent;
    int hierarchy = 0;
    int openSound = -1;
    int closeSound = -1;
    bool isFullWnd = false;
    bool touchShield = true;
    bool loaded = false;
};

} // namespace qelvo
