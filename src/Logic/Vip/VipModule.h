#pragma once

#include "Logic/Award/AwardInfo.h"
#include "Logic/Vip/VipTables.h"

#include <unordered_map>
#include <vector>

namespace qelvo {

/// The tables of VIP levels, of the pet market and of the exchanges. Lookups that find nothing give a record
/// whose id or level is -1.
class VipModule {
public:
    /// Stops at the first table that is missing or has no rows.
    bool initTabFile();

    const std::vector<VipDisplayData>& getVipDisplayerDataVec() const { return displayRows; }

    int getVipExchangePetTabRowDataSize() const { return static_cast<int>(petRows.size()); }
    const VipExchangePetTabRowData& getVipExchangePetTabRowData(int id) const;
    int getVipExchangeResourceTabRowDataSize() const { return static_cast<int>(resourceRows.size()); }
    const VipExchangeResourceTabRowData& getVipExchangeResourceTabRowData(int id) const;
    int getVipDayExchangeTabRowDataSize() const { return static_cast<int>(dayRows.size()); }
    const VipDayExchangeTabRowData& getVipDayExchangeTabRowData(int id) const;

    const VipPrivilegeUIData& getVipPrivilegeUIData(int id) const;
    const VipPrivilege& getVipPrivilege(int level) const;
    int getMaxVipLevel() const { return maxVipLevel; }
    /// By id.
    const std::vector<VipFightSpeed>& getVipFightSpeed() const { return fightSpeeds; }

    /// Replaces `preview` by what the bag holds. False for an unknown one.
    bool getVipGiftBagInfos(int bagId, std::vector<AwardUIInfo>& preview) const;

private:
    struct VipGiftBagInfo {
        int id = -1;
        int coin = -1;
        int diamond = -1;
        int credit = -1;
        std::vector<std::vector<int>> certain_pet; // type id, count
    };

    bool loadDisplayRows();
    bool loadPetRows();
    bool loadResourceRows();
    bool loadDayRows();
    bool loadPrivilegeRows();
    bool loadLevels();
    bool loadFightSpeeds();
    bool loadGiftBags();

    std::vector<VipDisplayData> displayRows;
    std::vector<VipExchangePetTabRowData> petRows;
    std::vector<VipExchangeResourceTabRowData> resourceRows;
    std::vector<VipDayExchangeTabRowData> dayRows;
    std::unordered_map<int, VipPrivilegeUIData> privilegeRows;
    std::unordered_map<int, VipPrivilege> levels;
    std::vector<VipFightSpeed> fightSpeeds;
    std::unordered_map<int, VipGiftBagInfo> giftBags;
    int maxVipLevel = 0;
};

} // namespace qelvo
