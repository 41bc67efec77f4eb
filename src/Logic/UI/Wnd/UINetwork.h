#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The window "network", which is open while the game waits for the server. `BusyManager` opens it.
class UINetwork : public UIWndBase {
public:
    UINetwork();

    /// Until then there is nothing to see. Picture and text are chosen once.
    void showContent();

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    engine::Node* layerContent = nullptr;
    engine::Node* nodeContentSize = nullptr; // the room for the picture
    engine::Sprite* sprPicture = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
};

} // namespace qelvo
