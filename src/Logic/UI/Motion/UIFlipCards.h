#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo {

/// Turns a card with two faces about its upright axis: the front turns away, the back turns in, and they
/// change roles for the next flip.
class UIFlipCards : public engine::Counted {
public:
    ~UIFlipCards() override;

    // One face at a time, between flips. Call `initCamera` when both are set.
    void setPositiveNode(engine::Node* node) { front.node = node; }
    void setOppositeNode(engine::Node* node) { back.node = node; }
    /// Does nothing without both. A flip that is running ends.
    void initNode(engine::Node* frontNode, engine::Node* backNode);
    /// Where their cameras stand now is where they will rest.
    void initCamera();
    /// False while a flip is running, and without nodes.
    bool runAction(float seconds);
    /// Ends a flip where it is; both faces look straight again.
    void stopAction();

private:
    struct Face {
        engine::Ref<engine::Node> node;
        engine::CameraEye eye;
    };

    bool hasFaces() const { return front.node && back.node; }
    bool isFlipping() const;
    void resetCamera();
    // Half way through a flip: the first for the face that goes, the second for the one that comes.
    static void callFunc1(engine::Node* node);
    static void callFunc2(engine::Node* node) { node->setVisible(true); }
    /// Ends a flip: the back is the front now.
    void switchNode();

    Face front, back;
};

} // namespace qelvo
