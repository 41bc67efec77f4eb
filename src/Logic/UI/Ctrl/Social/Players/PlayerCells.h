#pragma once

#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo::engine {
class ColorNode;
} // namespace qelvo::engine

namespace qelvo {

class UIPlayerPortrait;
struct ResponseFollowInfo;
struct ResponseNearbyPlayerDetail;
struct ResponseSubordinate;

/// A row in a list of other players. Its portrait opens their card.
class PlayerCell : public UICellBase {
public:
    /// Which of NearbyPlayerManager's lists the player is from.
    enum class CellType { none, followed, subordinate, nearby };

    void setFollowInfo(const ResponseFollowInfo& player);
    void setSubordinateInfo(const ResponseSubordinate& player);
    void setNearbyPlayerInfo(const ResponseNearbyPlayerDetail& player);

    /// A checked row lights up and steps aside.
    virtual void setCheck(bool on);
    bool isCheck() const { return checked; }

    UIPlayerPortrait* getPortrait() const { return portrait; }
    engine::LabelTTF* getLblName() const { return lblName; }
    engine::LabelTTF* getLblDistance() const { return lblDistance; }

    void onLoaded() override;

protected:
    PlayerCell();

    CellType cellType = CellType::none;
    long long playerId = 0;

private:
    /// The records of the three lists have the same keys, but for the level.
    template<class Record> void fill(CellType type, long long id, const Record& player, int level);

    engine::Node* layerAll = nullptr;
    UIPlayerPortrait* portrait = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblConquerorName = nullptr;
    engine::LabelTTF* lblDistance = nullptr;
    engine::Node* sprConqueror = nullptr;
    engine::Node* sprNoConqueror = nullptr;
    engine::Node* sprBcgDark = nullptr;
    engine::Node* sprBcgLight = nullptr;
    engine::ColorNode* sprFlash = nullptr;
    engine::Sprite* sprRankTitle = nullptr;

    bool checked = false;
};

/// The row of the friend window, with a button that follows a nearby player.
class UICellFriend : public PlayerCell {
public:
    UICellFriend();

    const char* getName() const override { return "cell_friend"; }

private:
    void onClickBtn();

    UIControlButton* btn = nullptr;
};

/// The row of all other lists.
class UICellPlayer : public PlayerCell {
public:
    UICellPlayer();

    const char* getName() const override { return "cell_player"; }
    void setCheck(bool on) override;

private:
    UIControlButton* buttons[2] = {};
};

} // namespace qelvo
