#pragma once

#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

/// A chest that shines while it can be claimed; the base of those that stand along a bar of progress.
/// Its layout has the members below and a button that calls "onBtnClicked" when it is pressed and let go: see
/// "award_box".
class UIAwardBox : public UIWndBase {
public:
    void onEnter() override;

protected:
    UIAwardBox();

    /// The check mark of a box that has been emptied.
    void setReceived(bool received);
    void showBox(const std::string& picture, bool claimable);
    virtual void onClicked() = 0;

private:
    void animate();
    void onBtnClicked(engine::Control* sender, unsigned event);

    engine::Sprite* sprRotateLight = nullptr;
    engine::Sprite* sprBox = nullptr;
    engine::Sprite* sprFlashLight = nullptr;
    engine::Sprite* sprCheck = nullptr;
    engine::Node* layerParticle = nullptr;
    engine::Node* nodeParticle = nullptr;

    engine::Node* particle = nullptr; // a child of layerParticle while the box shines
    bool shining = false;
};

} // namespace qelvo
