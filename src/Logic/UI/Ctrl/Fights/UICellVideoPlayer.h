#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UIPlayerPortrait;
struct ResponseStrategy;

/// One strategy video: who recorded it, and when. The chosen one steps to the right and glows.
class UICellVideoPlayer : public UICellBase {
public:
    UICellVideoPlayer();
    const char* getName() const override { return "cell_video_player"; }

    void setVideoInfor(const ResponseStrategy& video);
    void setCheck(bool animated);
    void disCheck(bool animated);

private:
    void showChosen(bool chosen, bool animated);

    engine::Layer* layerAll = nullptr;
    engine::Sprite* sprFade = nullptr;
    engine::Sprite* sprBcgLight = nullptr;
    engine::Sprite* sprBcgDark = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblUploadTime = nullptr;
    UIPlayerPortrait* portrait = nullptr;
};

} // namespace qelvo
