#pragma once

#include "Logic/UI/Ctrl/Carnival/AwardRow.h"

namespace qelvo {

struct LegionWarAward;
struct RankRewardInfo;

/// What a band of ranks gets for its fights against the world boss.
class UICellWorldBossRankAward : public AwardRow {
public:
    const char* getName() const override { return "cell_world_boss_rank_award"; }

    void setContent(const RankRewardInfo& reward);
    static std::vector<AwardUIInfo> convertAward(const RankRewardInfo& reward);
};

/// What winning the legion war brings, or a rank in it.
class UICellLegionWarAward : public AwardRow {
public:
    const char* getName() const override { return "cell_legion_war_award"; }

    void setContent(const LegionWarAward& award, const std::string& title) {
        showAwards(title, convertAward(award));
    }
    static std::vector<AwardUIInfo> convertAward(const LegionWarAward& award);
};

} // namespace qelvo
