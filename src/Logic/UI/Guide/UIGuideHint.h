#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class BlockNodeLayer;

/// "guide_hint": an arrow and a few words beside what the player is to tap. It hangs in the window of its
/// target, follows that, and while it can be seen no other touch gets through.
class UIGuideHint : public UIWndBase {
public:
    UIGuideHint();

    /// The row that is meant when the target is a list.
    void setCellIndex(int index) { cellIndex = index; }
    void setContent(const std::string& words);
    /// How far the words stand above the arrow.
    void setLift(float points);
    /// Moves into the window. It doesn't keep that alive.
    void setTargetNode(UIWndBase* window, engine::Node* node);
    /// The button or the row that is to be tapped; null when there is none.
    engine::Node* getPointedNode() const;

    /// Only the guide takes it away; a change of scene doesn't.
    void hide() override {}
    void guideHide();

    void onLoaded() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;

private:
    void follow();
    void chooseDirection();

    engine::Sprite* sprArrow = nullptr;
    engine::LabelTTF* lblContent = nullptr;
    engine::Node* layerGuide = nullptr;
    BlockNodeLayer* block = nullptr; // a child

    engine::Ref<engine::Node> target;
    int cellIndex = 0;
};

} // namespace qelvo
