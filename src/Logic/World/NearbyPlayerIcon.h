#pragma once

#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/UI/UIBase.h"

namespace qelvo {

class UISuperiorSubordinateTag;

/// How a player, or a group of them, looks on the street map: the avatar in a frame, a tag and a count.
class NearbyPlayerIcon : public engine::Node, public UIBase {
public:
    NearbyPlayerIcon();
    /// From its layout, autoreleased. Null when there is none.
    static NearbyPlayerIcon* autoCreate();

    engine::Sprite* getAvatar() const { return sprAvatar; }
    void setRelationship(SuperiorSubordinateRelationship relationship);
    /// `place` counts within the title; `count` is how many players the icon stands for.
    void setRankTitleCount(RankTitle title, int place, int count);

    void updateBadgeNum(int count);
    void updateTitleFrame(RankTitle title, bool single);
    void updateTitleIcon(RankTitle title, int place);

    void onNodeLoaded(engine::Node*, engine::NodeLoader*) override {}

private:
    /// Null hides the sprite. Merging asks again and again for the pictures that are there already.
    static void showPicture(engine::Sprite* sprite, const char* key, const char*& shown);

    engine::Sprite* bgFrame = nullptr;
    engine::Sprite* bgTitleFrame = nullptr;
    engine::Sprite* sprAvatar = nullptr;
    engine::Sprite* sprTitleIcon = nullptr;
    engine::Node* groupBadge = nullptr;
    engine::NineSlice* sprBadgeBg = nullptr;
    engine::LabelTTF* lblBadgeNum = nullptr;
    UISuperiorSubordinateTag* superiorSubordinateTag = nullptr;

    const char *frameKey = nullptr, *titleFrameKey = nullptr, *titleIconKey = nullptr;
};

} // namespace qelvo
