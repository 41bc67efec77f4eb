#pragma once

#include "Logic/UI/Ctrl/Carnival/AwardRow.h"

namespace qelvo {

struct ResponseLegionWarRankAward;
struct ResponseRankRewardInfo;

/// What a band of ranks gets for its fights against the world boss.
class UICellWorldBossRankAward : public AwardRow {
public:
    const char* getName() const override { return "cell_world_boss_rank_award"; }

    void setContent(const ResponseRankRewardInfo& reward);
    static std::vector<AwardUIInfo> convertAward(const ResponseRankRewardInfo& reward);
};

/// What winning the legion war brings, or a rank in it.
class UICellLegionWarAward : public AwardRow {
public:
    const char* getName() const override { return "cell_legion_war_award"; }

    void setContent(const ResponseLegionWarRankAward& award, const std::string& title) {
        showAwards(title, convertAward(award));
    }
    static std::vector<AwardUIInfo> convertAward(const ResponseLegionWarRankAward& award);
};

} // namespace qelvo
