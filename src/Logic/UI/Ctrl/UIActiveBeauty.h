#pragma once

#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

/// The mascot, who talks when she is tapped and now and then by herself. Any window's layout may hold her.
/// One at a time: the going of one silences them all. So the window must not be one that is kept when it
/// closes.
class UIActiveBeauty : public UIWndBase {
public:
    UIActiveBeauty();
    ~UIActiveBeauty() override;

    /// An empty line changes nothing.
    void setTalk(const std::string& line);

    void onLoaded() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    engine::Sprite* sprmm = nullptr;    // her picture
    engine::Node* layerWords = nullptr; // the bubble
    UILabelTTF* labWords = nullptr;
};

} // namespace qelvo
