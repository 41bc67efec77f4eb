#pragma once

#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo {

class UISuperiorSubordinateTag;

/// A ranked player's picture in the frame of their title, crowned on the first three places. It answers taps
/// and lets the list it stands in scroll.
class UIRankAvatar : public UIWndBase {
public:
    UIRankAvatar();

    /// Of its layout file in client/ui/ctrl.
    const char* getName() const { return "rank_avatar"; }

    void setAvatar(int rankInTitle, const std::string& avatarKey, int gender, RankTitle title);
    void setSuperiorSubordinateRelationship(SuperiorSubordinateRelationship relationship);
    void setOnClickedListener(std::function<void()> listener) { onClicked = std::move(listener); }

    void onLoaded() override { setTouchShield(false); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { tap.move(touch); }
    void onTouchEnded(engine::Touch& touch) override;

private:
    engine::Sprite* sprAvatar = nullptr;
    engine::Sprite* sprNormalFrame = nullptr;
    engine::Sprite* sprRankFrame = nullptr;
    engine::Sprite* sprRankIcon = nullptr;
    UISuperiorSubordinateTag* superiorSubordinateTag = nullptr;

    std::function<void()> onClicked;
    TapTest tap;
};

} // namespace qelvo
