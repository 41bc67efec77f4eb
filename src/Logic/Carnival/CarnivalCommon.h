#pragma once

#include "Foundation/Event.h"
#include "Logic/Award/AwardInfo.h"
#include "Logic/Carnival/CarnivalBase.h"

#include <map>
#include <string>
#include <utility>
#include <vector>

namespace qelvo {

/// A target of a common carnival, and what it pays.
struct CarnivalCommonCellInfo {
    std::string desc = {};
    int progress = 0;
    int target = 0;
    bool flag = false;
    std::vector<AwardUIInfo> awards = {};
};

struct CarnivalCommonInfo {
    int type_id = 0;
    long long id = 0;
    std::string left_pic, title_pic, time;
    std::vector<int> unreceived; // targets
    std::vector<CarnivalCommonCellInfo> cells;

    /// Whether so much progress reaches a target that isn't claimed.
    bool hasAwardAt(int progress) const;
};

/// Carnivals that the server makes up: count something, and be paid at each target. Several run at once.
class CarnivalCommon : public CarnivalBase {
public:
    static constexpr CarnivalType type = CarnivalType::common;

    using Key = std::pair<int, long long>; // the server's type id, and the id within that type
    using Infos = std::map<Key, CarnivalCommonInfo>;

    /// Null when unknown.
    const CarnivalCommonInfo* getCarnivalCommonInfoById(int typeId, long long id) const;
    /// The targets that are still to be claimed.
    std::vector<CarnivalCommonCellInfo> getCarnivalCommonCellInfosById(int typeId, long long id) const;

    void addCarnivalCommonInfo(Key key, CarnivalCommonInfo info) { infos[key] = std::move(info); }
    void setCarnivalCommonInfos(Infos all) { infos = std::move(all); }
    const Infos& getCarnivalCommonInfos() const { return infos; }
    void removeCell(int typeId, long long id, int target);
    void clearCarnivalCells();

    void onAwardResponse(const ResponseCarnivalAward& reply) override;

    Event<> progressChanged;
    Event<> awardTaken;

private:
    Infos infos;
};

} // namespace qelvo
