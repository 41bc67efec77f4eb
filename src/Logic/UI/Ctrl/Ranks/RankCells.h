#pragma once

#include "Logic/UI/UICellBase.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class SpriteFrame;
} // namespace qelvo::engine

namespace qelvo {

class UIRankAvatar;
struct PowerRankInfo;

using PlayerClickListener = std::function<void(long long playerId)>;

/// One ranked player: place, picture, gender and name.
class UICellRankAvatar : public UICellBase {
public:
    UICellRankAvatar();
    ~UICellRankAvatar() override;

    const char* getName() const override { return "cell_rank_avatar"; }

    void setRankInfo(const PowerRankInfo& entry);
    /// The place within the title: a medal up to 3, a number from 4 on.
    void setRank(int rank);
    void setName(const std::string& name, bool isMine);
    void setGender(int gender);
    /// The column of the table. All but the first have a line before them.
    void setIdx(unsigned index);
    /// Centres gender and name together.
    void alignName();
    void setOnClickedListener(PlayerClickListener listener) { onClicked = std::move(listener); }

    // The two signs of gender, so that their sheet stays loaded while the table scrolls.
    void retainSpriteFrameCache();
    void releaseSpriteFrameCache();

    void onLoaded() override;

private:
    engine::LabelTTF* lblRank = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::Sprite* sprGender = nullptr;
    engine::Sprite* sprRank = nullptr;
    engine::Node* sprSeparator = nullptr;
    UIRankAvatar* avatar = nullptr;

    long long playerId = 0;
    PlayerClickListener onClicked;
    engine::Ref<engine::SpriteFrame> maleSign, femaleSign;
};

enum class RankAvatarId { top, bottom };

/// A column of the ranking: two players, one above the other.
class UICellRank : public UICellBase {
public:
    UICellRank();

    const char* getName() const override { return "cell_rank"; }

    void setRankInfo(const PowerRankInfo& entry, RankAvatarId id);
    /// Hides this half.
    void setNoUse(RankAvatarId id) { half(id).setVisible(false); }
    void setOnAvatarClickedListener(const PlayerClickListener& listener);

private:
    UICellRankAvatar& half(RankAvatarId id) { return id == RankAvatarId::top ? *topAvatar : *bottomAvatar; }

    UICellRankAvatar* topAvatar = nullptr;
    UICellRankAvatar* bottomAvatar = nullptr;
};

/// A rank and its award.
class UICellRankAward : public UICellBase {
public:
    UICellRankAward();

    const char* getName() const override { return "cell_rank_award"; }

    void setContent(const std::string& left, const std::string& right);

private:
    engine::LabelTTF* lblLeft = nullptr;
    engine::LabelTTF* lblRight = nullptr;
};

/// A numbered rule of the ranking.
class UICellRankDesc : public UICellBase {
public:
    UICellRankDesc();

    const char* getName() const override { return "cell_rank_desc"; }

    void setNumberAndDescription(const std::string& number, const std::string& description);

private:
    engine::LabelTTF* lblNumber = nullptr;
    engine::LabelTTF* lblDescription = nullptr;
};

} // namespace qelvo
