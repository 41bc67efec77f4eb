#pragma once

#include <string>
#include <vector>

namespace qelvo {

class TabFile;

struct RankAwardDesc {
    std::string rank, award;
};

struct RankDescription {
    std::string number, description;
};

/// The texts that explain the power ranking, in the order of their tables.
class RankAwardModule {
public:
    // False for a table without rows.
    bool initRankAward(const TabFile& table);
    bool initRankDescription(const TabFile& table);

    const std::vector<RankAwardDesc>& getRankAwardDescVector() const { return awards; }
    const std::vector<RankDescription>& getRankDescriptionVector() const { return descriptions; }

private:
    std::vector<RankAwardDesc> awards;
    std::vector<RankDescription> descriptions;
};

} // namespace qelvo
