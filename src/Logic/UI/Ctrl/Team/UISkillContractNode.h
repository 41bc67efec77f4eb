#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class SpriteFrame;
} // namespace qelvo::engine

namespace qelvo {

/// The glowing seal of the contract, or of another bonus, as a button.
class UISkillContractNode : public UIWndBase {
public:
    /// After the callback.
    Event<> clickEvent;

    UISkillContractNode();

    void setCallbackFunction(std::function<void()> function) { callback = std::move(function); }

    // The picture in the seal. An empty path and a null frame change nothing.
    void setSprImage(const std::string& path);
    void setSprDisplayFrame(engine::SpriteFrame* frame);
    void setSprScale(float scale);
    /// The glow; on at first.
    void showEffect(bool visible);

    /// Its button goes before everything else, whatever the control's own priority is.
    void setTouchPriority(int priority) override;
    void onLoaded() override { showEffect(true); }
    void onEnter() override;

private:
    engine::Sprite* sprEffect = nullptr;
    UIControlButton* btnSkillContract = nullptr;
    engine::Sprite* sprImage = nullptr;

    std::function<void()> callback;
};

} // namespace qelvo
