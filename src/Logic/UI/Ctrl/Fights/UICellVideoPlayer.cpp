#include "Logic/UI/Ctrl/Fights/UICellVideoPlayer.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/Layer.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Time/Calendar.h"
#include "Logic/Fight/StrategyVideo.h"
#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"

namespace qelvo {

namespace {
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
    if (portrait) {
        portrait->setAvatar(static_cast<RankTitle>(video.titleId), video.avatar, video.gender);
        portrait->setLevel(video.playerLevel);
        portrait->setAvatarScale(0.85f);
    }
    if (lblName)
        lblName->setString(as_typed(video.playerName));
    if (lblUploadTime) {
        const Calendar time{MilliSeconds(video.time)};
        lblUploadTime->setString(
            text("MISSION_PASS_TIME", time.getMonth(), time.getDay(), time.getHour(), time.getMinute()));
    }
}

void UICellVideoPlayer::setCheck(bool animated) {
    showChosen(true, animated);
    sprFade->runAction(
        engine::repeat_forever(engine::sequence({engine::fade_in(0.6f), engine::fade_out(1)})));
}

void UICellVideoPlayer::disCheck(bool animated) {
    showChosen(false, animated);
}

void UICellVideoPlayer::showChosen(bool chosen, bool animated) {
    sprBcgDark->setVisible(!chosen);
    sprBcgLight->setVisible(chosen);
    sprFade->setVisible(chosen);
    sprFade->stopAllActions();

    const engine::Point place = chosen ? chosenPlace : engine::Point();
    layerAll->stopAllActions();
    if (animated)
        layerAll->runAction(engine::move_to(moveSeconds, place));
    else
        layerAll->setPosition(place);
}

} // namespace qelvo
