#pragma once

#include "Engine/Input/TouchHandler.h"
#include "Engine/Nodes/Node.h"

namespace qelvo {

/// Decides about touches before any window sees them. It stands aside where a window above its own takes
/// them, and while what it hangs under is hidden.
class BlockLayer : public engine::Node, public engine::TouchHandler {
public:
    /// On for one that watches over the message box: it stands aside for no other window.
    void setIsMessageBox(bool on) { isMessageBox = on; }
    /// Whether a touch there goes no further.
    virtual bool isBlock(engine::Point) const { return false; }

    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch&) override {}
    void onTouchEnded(engine::Touch&) override {}
    void onTouchCancelled(engine::Touch&) override {}
    engine::Node* touchNode() override { return this; }

private:
    bool isMessageBox = false;
};

/// Lets touches through only where a chosen node is, as the guide does to show the player one button.
class BlockNodeLayer : public BlockLayer {
public:
    /// Without a node, or once it is in no window any more, all touches pass.
    void setBlockNode(engine::Node* node) { open = node; }
    bool isBlock(engine::Point point) const override;

private:
    engine::Ref<engine::Node> open;
};

} // namespace qelvo
