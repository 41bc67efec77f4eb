/*
 * Loads the table of legions and keeps what the server tells about the war between them. The table
 * comes first, because names in the ranking, in toasts and in the question about a change are
 * looked up there by id. The general info then sets the player's present and possible new legion,
 * the pairs at war and whether a change is allowed, and requestResetLegion relies on that. Replies
 * are stored before their event is raised, so listeners can read the new state through the
 * manager.
 */
#include "Logic/Managers/Arena/LegionWarManager.h"

#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Arena/StarDiagramManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Common/Windows.h"

namespace qelvo {

namespace {

constexpr RetText detailTexts[] = {{ResponseLegionWarDetail::noSuchLegion, "LEGION_WAR_LEGION_NOT_EXIST"},
    {ResponseLegionWarDetail::notBegun, "LEGION_WAR_LEGION_NOT_BEGIN"}};

constexpr RetText refusedChangeTexts[] = {{CHANGE_HAS_FOUGHT, "LEGION_WAR_HAS_FIGHT"},
    {CHANGE_IS_LEADER, "LEGION_WAR_LEADER_CAN_NOT_CHANGE"}, {CHANGE_IMPOSSIBLE, "LEGION_WAR_CANNOT_CHANGE"}};

constexpr RetText resetTexts[] = {
    {ResponseLegionWarResetLegion::changed, "LEGION_WAR_CHANGE_LEGION_SUCCESS"},
    {ResponseLegionWarResetLegion::noSuchLegion, "LEGION_WAR_LEGION_NOT_EXIST"},
    {ResponseLegionWarResetLegion::hasFought, "LEGION_WAR_CANNOT_CHANGE_A"},
    {ResponseLegionWarResetLegion::isLeader, "LEGION_WAR_CANNOT_CHANGE_B"},
};

} // namespace

bool LegionWarManager::init() {
    // Built once and used for every load. The screen position and radius have no column, as they
    // are worked out below.
    static const auto fields = RowFields<LegionInfo>()
                                   .col("legion_id", &LegionInfo::legionId)
                                   .col("name", &LegionInfo::name)
                                   .col("latitude", &LegionInfo::latitude)
                                   .col("longitude", &LegionInfo::longitude)
                                   .col("radius_latitude", &LegionInfo::radiusLatitude)
                                   .col("map_id", &LegionInfo::mapId);

    TabFile table;
    // Opened before the old legions are cleared, so a failed load leaves them in place.
    if (!table.open("common/settings/legion_war/legion.txt"))
        return false;

    const StarDiagramManager& diagram = client().starDiagramManager;
    legions.clear();
    read_rows(table, fields, [&](LegionInfo& legion) {
        legion.screenPosition = diagram.convertToScreenPoint(legion.latitude, legion.longitude);
        // The radius column holds the latitude of the edge, not a length. Centre and edge share a
        // longitude, so the distance lies in y alone: a centre at 300 and an edge at 340 give a
        // radius of 40.
        const engine::Point edge = diagram.convertToScreenPoint(legion.radiusLatitude, legion.longitude);
        legion.screenRadius = static_cast<int>(edge.y - legion.screenPosition.y);
        legions.push_back(std::move(legion));
    });
    return true;
}

// Null for an unknown id. The pointer leads into the list and must not be kept across another
// init, which refills it.
const LegionInfo* LegionWarManager::findLegion(int legionId) const {
    return find_by(legions, legionId, &LegionInfo::legionId);
}

std::string LegionWarManager::getLegionName(int legionId) const {
    const LegionInfo* legion = findLegion(legionId);
    return legion ? legion->name : "";
}

int LegionWarManager::getEnemyLegionId(int legionId) const {
    // A pair has no order: for 3 and 7, asking for 3 gives 7 and asking for 7 gives 3. A legion
    // without a war gets -1.
    for (const auto& [first, second] : warPairs) {
        if (first == legionId)
            return second;
        if (second == legionId)
            return first;
    }
    return -1;
}

void LegionWarManager::requestLegionWarGeneralInfo() {
    const LocationCoordinate& place = client().player.getLocation();
    post<ResponseLegionWarGeneralInfo>("/legion_war/request_legion_war_general_info",
        RequestLegionWarGeneralInfo()
            .set_latitude(place.latitudeInMillionths())
            .set_longitude(place.longitudeInMillionths()),
        {"LegionWarManager", 158},
        [this](ResponseLegionWarGeneralInfo& reply) {
            setGeneralInfo(reply);
            generalInfoEvent();

            // Greets the player only on the first visit, and only if the table knows the legion's
            // name.
            if (const std::string name = getLegionName(currentLegionId); firstTime && !name.empty())
                toast("LEGION_WAR_LOCATION", name);
        },
        {"ret"}, {.onEnd = after_loss([this] { requestLegionWarGeneralInfo(); })});
}

void LegionWarManager::setGeneralInfo(const ResponseLegionWarGeneralInfo& reply) {
    currentLegionId = reply.get_current_legion_id();
    newLegionId = reply.get_new_legion_id();
    canChangeLocation = reply.get_can_change();
    firstTime = reply.get_first_time();

    const int ret = reply.get_ret();
    // The range check comes before the cast, so no number outside the enum gets in. For such a
    // number, and for CHANGE_NEEDLESS, the earlier reason stays.
    if (ret >= CHANGE_ALLOWED && ret <= CHANGE_IMPOSSIBLE && ret != CHANGE_NEEDLESS)
        failChangeReason = static_cast<FailChangeReason>(ret);

    // It is the presence of the field that counts, so an empty list also means that the war has
    // begun. Without the field the old pairs are kept.
    warBegun = reply.___exist("legions");
    if (warBegun) {
        warPairs.clear();
        // An entry with fewer than two ids is passed over, and ids after the second are ignored:
        // 4, 9, 2 becomes the pair 4 and 9.
        for (const ResponseLegionPair& pair : reply.get_legions())
            if (const std::vector<int> ids = pair.get_legion_pair(); ids.size() >= 2)
                warPairs.emplace_back(ids[0], ids[1]);
    }

    // Names are looked up now and stored with the ranks; an id missing from the table gives an
    // empty name. A reply without ranks leaves the old ones.
    if (reply.___exist("legion_ranks")) {
        legionRanks.clear();
        for (const ResponseLegionRanks& rank : reply.get_legion_ranks())
            legionRanks.push_back(
                {getLegionName(rank.get_legion_id()), rank.get_win(), rank.get_lose(), rank.get_fight()});
    }
}

void LegionWarManager::requestResetLegion() {
    // Decided from the last general info, without asking the server, so a refusal costs no
    // request.
    if (failChangeReason != CHANGE_ALLOWED) {
        toast_ret(failChangeReason, refusedChangeTexts);
        return;
    }

    confirm(text("LEGION_WAR_CHANGE_LEGION", getLegionName(newLegionId)), [this] { resetLegion(); });
}

void LegionWarManager::resetLegion() {
    post<ResponseLegionWarResetLegion>("/legion_war/request_reset_legion",
        RequestLegionWarResetLegion().set_new_legion_id(newLegionId), {"LegionWarManager", 647},
        [this](ResponseLegionWarResetLegion& reply) {
            toast_ret(reply.get_ret(), resetTexts);
            // The legion changes only on success and only to the id that the server names, not to
            // the one that was asked for.
            if (reply.get_ret() == ResponseLegionWarResetLegion::changed &&
                reply.___exist("current_legion_id"))
                currentLegionId = reply.get_current_legion_id();
            // Raised after a refusal as well, so listeners learn in either case that the request
            // is over.
            resetLegionEvent();
        },
        {"ret"}, {.onEnd = after_loss([this] { requestLegionWarGeneralInfo(); })});
}

void LegionWarManager::requestEnterLegionWar(const std::function<void()>& onRefused) {
    post<ResponseLegionWarDetail>("/legion_war/request_legion_war_detail",
        RequestLegionWarDetail().set_legion_id(selectedLegionId), {"LegionWarManager", 439},
        [onRefused](ResponseLegionWarDetail& reply) {
            toast_ret(reply.get_ret(), detailTexts);
            if (reply.get_ret() != ResponseLegionWarDetail::told)
                call_copy(onRefused);
        },
        {"ret"}, {.onEnd = after_loss([this, onRefused] { requestEnterLegionWar(onRefused); })});
}

void LegionWarManager::requestLegionWarAwards() {
    const auto onReply = [this](ResponseLegionWarAwards& reply) {
        awards = reply.get_legion_war_rank_award();
        // The award for winning goes to the front, so the server's first rank award moves to index
        // 1. The list was replaced just before, so repeated replies don't pile up.
        awards.insert(awards.begin(), LegionWarAward().set_award(reply.get_legion_war_win_award()));
        awardsEvent();
    };
    post<ResponseLegionWarAwards>("/legion_war/request_legion_war_award_settings", RequestLegionWarAward(),
        {"LegionWarManager", 255}, onReply, {}, {.onEnd = after_loss([this] { requestLegionWarAwards(); })});
}

} // namespace qelvo
