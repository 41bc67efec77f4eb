/*
 * Drives a window of recorded fights. It hands its list, team view and capacity label to
 * VideoTableView and redraws when the manager announces a new list. onLoaded has to run before the
 * first refresh, since it gives the table view its pointers. onShow draws a list that has already
 * arrived; otherwise listUpdatedEvent brings it in later.
 */
#include "Logic/UI/Wnd/Fights/UIStrategyVideo.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Team/UITeamVideo.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

UIStrategyVideo::UIStrategyVideo() {
    bind("teamVideo", teamVideo);
    bind("lblCapacity", lblCapacity);
    bind("tabviewVideo", tabviewVideo);
    bindOptional("lblNoVideos", lblNoVideos);
    bind("layerLeft", layerLeft);
    bind("layerTable", layerTable);
    bind("layerButtons", layerButtons);
    on("onClickBtnExit", [this] { panels.hideAction([this] { hide(); }); });
    on("onClickBtnPlay", [this] { videos.playVideo(); });
}

void UIStrategyVideo::onLoaded() {
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerButtons, UIWndAction::right);
    panels.add(layerTable, UIWndAction::right);
    videos.init(*tabviewVideo, *teamVideo, *lblCapacity);

    StrategyVideoManager& manager = client().strategyVideoManager;
    registerListenEvent(
        manager.videoExpiredEvent, [&manager] { manager.updateStrayegyVideo(manager.getMissionID()); });
    registerListenEvent(manager.listUpdatedEvent, [this] {
        refreshVideos();
        tabviewVideo->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    });
}

void UIStrategyVideo::onShow() {
    // After a lost fight the list is asked for before the scene changes, and may be here first.
    const StrategyVideoManager& manager = client().strategyVideoManager;
    teamVideo->show();
    if (manager.isListReady())
        refreshVideos();
    panels.showAction();
}

void UIStrategyVideo::refreshVideos() {
    // refresh() ends in select(0), which returns early when row 0 is already chosen. The separate
    // call below shows the new first team in that case too, and clears the old team when the list
    // is empty.
    videos.refresh();
    videos.refreshPlayerInfor();
    if (lblNoVideos)
        lblNoVideos->setVisible(videos.empty());
}

} // namespace qelvo
