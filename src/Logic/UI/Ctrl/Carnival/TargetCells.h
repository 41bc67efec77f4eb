#pragma once

#include "Logic/Award/AwardInfo.h"
#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UIWndBase.h"

#include <string>
#include <vector>

namespace qelvo {

struct CarnivalCommonCellInfo;

/// One award of a target. A pet's opens its card.
class UICarnivalReward : public UIWndBase {
public:
    UICarnivalReward();

    void setAwardContent(const AwardUIInfo& info);

    void onLoaded() override;

private:
    void onBtnClicked();

    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblValue = nullptr;
    UIControlButton* btnDetail = nullptr;
    AwardInfo award;
};

/// A row with a target, up to three awards, and the button that claims them.
class UICellTarget : public UICellBase {
public:
    void onLoaded() override;

protected:
    static constexpr size_t mostAwards = 3;

    UICellTarget();

    void showTarget(const std::string& title, const std::vector<AwardUIInfo>& awards);
    /// What the button sends. Without parameters it sends nothing.
    void setClaim(int typeId, long long id, std::vector<int> params);
    /// Off, the button says that the target isn't reached.
    void enableClaim(bool reached);

    UICarnivalReward* awardIcons[mostAwards] = {};
    UIControlButton* btnAward = nullptr;

private:
    void onBtnAward();

    engine::LabelTTF* lblTitle = nullptr;
    int claimTypeId = 0;
    long long claimId = 0;
    std::vector<int> claimParams;
};

/// A target of a common carnival, with the player's progress.
class UICellCarnivalCommon : public UICellTarget {
public:
    UICellCarnivalCommon();

    const char* getName() const override { return "cell_carnival_common"; }
    void setContent(std::vector<int> params, const CarnivalCommonCellInfo& target, int typeId, long long id,
        int touchPriority);
    void setBtnEnable(bool reached, int touchPriority);

private:
    void layOutAwards(size_t count, int touchPriority);

    engine::LabelTTF* lblProgress = nullptr;
    engine::Node* nodeAward = nullptr;
};

/// A target of the carnival that opens a new server.
class UICellOpenServer : public UICellTarget {
public:
    const char* getName() const override { return "cell_open_server"; }
    void setContent(
        std::vector<int> params, const std::vector<AwardUIInfo>& awards, const std::string& title);
    void setBtnEnable(bool reached) { enableClaim(reached); }
};

} // namespace qelvo
