/*
 * Fills a video's row and marks it as chosen or not. The portrait, name and time are optional in
 * the layout, so each is filled only if it was bound. setCheck and disCheck both end in
 * showChosen, which switches the backgrounds, the blinking and the place of layerAll together.
 */
#include "Logic/UI/Ctrl/Fights/UICellVideoPlayer.h"

#include "Core/Protocols/Messages/Fights/Videos.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/Layer.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Time/Calendar.h"
#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {
// Relative to the row, since layerAll is what moves; the place of a row that isn't chosen is the
// origin.
constexpr engine::Point chosenPlace{30, 0};
constexpr float moveSeconds = 0.1f;
} // namespace

UICellVideoPlayer::UICellVideoPlayer() {
    bind("layerAll", layerAll);
    bind("sprFade", sprFade);
    bind("sprBcgLight", sprBcgLight);
    bind("sprBcgDark", sprBcgDark);
    bindOptional("lblName", lblName);
    bindOptional("lblUploadTime", lblUploadTime);
    bindOptional("portrait", portrait);
}

void UICellVideoPlayer::setVideoInfor(const StrategyVideo& video) {
    if (portrait)
        portrait->setPlayerInRow(static_cast<RankTitle>(video.get_title_id()), video.get_avatar(),
            video.get_gender(), video.get_player_level());
    if (lblName)
        lblName->setString(as_typed(video.get_player_name()));
    if (lblUploadTime) {
        // The video's time counts milliseconds.
        const Calendar time{MilliSeconds(video.get_time())};
        lblUploadTime->setString(
            text("MISSION_PASS_TIME", time.getMonth(), time.getDay(), time.getHour(), time.getMinute()));
    }
}

void UICellVideoPlayer::setCheck(bool animated) {
    showChosen(true, animated);
}

void UICellVideoPlayer::disCheck(bool animated) {
    showChosen(false, animated);
}

void UICellVideoPlayer::showChosen(bool chosen, bool animated) {
    sprBcgDark->setVisible(!chosen);
    sprBcgLight->setVisible(chosen);
    show_blinking(sprFade, chosen, 0.6f, 1);

    const engine::Point place = chosen ? chosenPlace : engine::Point();
    // A slide still under way would go on overwriting the position set below. As both places are
    // absolute, choosing a row twice doesn't move it further.
    layerAll->stopAllActions();
    if (animated)
        layerAll->runAction(engine::move_to(moveSeconds, place));
    else
        layerAll->setPosition(place);
}

} // namespace qelvo
