#pragma once

#include <string>
#include <vector>

namespace qelvo {

class TabFile;

/// What the inbox says about one type of award. Either text may have a place for a number.
struct AwardDesc {
    int type = 0;
    int param = 0;
    std::string desc;
    std::string advance_desc; // while the award can't be collected yet
};

/// The table of those texts.
class AwardModule {
public:
    /// False for a table without rows.
    bool init(const TabFile& table);

    /// The first row that fits; empty texts, and a line in the log, when none does.
    const AwardDesc& getAwardDesc(int type, int param) const;

private:
    std::vector<AwardDesc> descs;
};

} // namespace qelvo
