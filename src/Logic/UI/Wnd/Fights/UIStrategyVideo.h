#pragma once

#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Fights/VideoTableView.h"

namespace qelvo {

/// "strategy_video": how other players have won a mission. Who opens it asks the StrategyVideoManager for
/// the list.
class UIStrategyVideo : public UIWndBase {
public:
    UIStrategyVideo();

    void onLoaded() override;

private:
    void onShow() override;
    void refreshVideos();

    UITeamVideo* teamVideo = nullptr;
    engine::LabelTTF* lblCapacity = nullptr;
    UITableView* tabviewVideo = nullptr;
    engine::Node* lblNoVideos = nullptr;
    engine::Layer* layerLeft = nullptr;
    engine::Layer* layerTable = nullptr;
    engine::Layer* layerButtons = nullptr;
    UIWndAction panels;
    VideoTableView videos;
};

} // namespace qelvo
