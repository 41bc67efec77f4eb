#pragma once

#include "Foundation/FinalClass.h"
#include "Logic/Award/AwardInfo.h"
#include "Logic/Carnival/CarnivalBase.h"
#include "Logic/Carnival/CarnivalEnter.h"

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

struct RequestCarnivalAward;
struct ResponseCarnivalCDKey;

struct CarnivalPet {
    int type_id = 0;
    int count = 0;
    int level = 0;
};

/// What a box holds.
struct CarnivalAward {
    int carnival_award_id = 0;
    int coin = 0;
    int diamond = 0;
    int vip_day = 0;
    int sp = 0;
    int vp = 0;
    int cp = 0;
    int credit = 0;
    std::vector<CarnivalPet> pets;
};

struct CarnivalBoxImg {
    int box_type_id = 0;
    std::string closed_image, opened_image;
};

/// The events that the server runs: sign-in, tasks of the day, gifts, targets to reach. It holds one object
/// for each kind and the entries that lead to them, and sends every claim.
class CarnivalManager : private virtual FinalClass<CarnivalManager, true> {
public:
    CarnivalManager();

    /// Reads all carnival tables. The result is that of the last one alone.
    bool init() { return initCarnivalData(); }

    /// Null for a number that is no kind.
    CarnivalBase* getCarnivalObject(CarnivalType type);
    /// The same by class: `get<CarnivalDaily>()`.
    template<class Kind> Kind& get() { return static_cast<Kind&>(*getCarnivalObject(Kind::type)); }
    CarnivalData getCarnivalData(CarnivalType type);
    bool isFinishDailyCarnival();

    /// The reply shows the award or a toast, and then goes to the kind that it names. Then `onEnd` gets it,
    /// or null when no usable one came.
    void requestAward(
        const RequestCarnivalAward& request, std::function<void(const ResponseCarnivalAward*)> onEnd = {});
    /// Tells the player whether the code was any good; what it brings comes as news. Then `onEnd` gets the
    /// reply, or null when no usable one came.
    void redeemGiftCode(
        const std::string& code, std::function<void(const ResponseCarnivalCDKey*)> onEnd) const;

    /// False, with `award` unchanged, for an unknown id.
    bool getCarnivalAwardByID(CarnivalAward& award, int id) const;
    /// Replaces `preview` by what the award holds.
    void getAwardInfos(int awardId, std::vector<AwardUIInfo>& preview) const;
    /// Without pictures for an unknown type.
    const CarnivalBoxImg& getCarnivalBoxImg(int boxType) { return boxImages[boxType]; }
    /// Where a daily task's button leads. False, with `name` unchanged, for an unknown jump.
    bool getCarnivalJumpWndName(std::string& name, int jumpId) const;

    /// Never null.
    CarnivalEnter* getCarnivalEnterInstance() { return &entries; }
    const CarnivalEnterFigure& getCarnivalEnterFigure(int enterId) {
        return entries.getCarnivalEnterFigure(enterId);
    }
    bool isEnterHaveAward(int enterId) const { return entries.isEnterHaveAward(enterId); }
    /// Remembers an entry's badge and tells those who show it.
    void setCarnivalEnterAwardState(int enterId, bool hasAward);

private:
    bool initCarnivalData();
    bool loadAwardTable();
    bool loadAwardBox();
    bool loadJumpWndName();

    void onAwardResponse(const ResponseCarnivalAward& reply);
    CarnivalBase* carnivalOfServerType(int typeId);

    std::array<std::unique_ptr<CarnivalBase>, 6> carnivals; // by CarnivalType
    CarnivalEnter entries;
    std::map<int, CarnivalAward> awards;
    std::map<int, CarnivalBoxImg> boxImages;
    std::map<int, std::string> jumpWindows;
};

} // namespace qelvo
