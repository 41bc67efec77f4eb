/*
 * Holds the table of arenas and the awards of their layers, and asks the server for seats, seat
 * holders and awards. init() fills the groups, while the awards are replaced as a whole by each
 * award reply. Seats and holders go to the caller's callback; awards are stored and then announced
 * by eventAwardsLoaded. When the reply about seats or awards is lost, after_loss has it followed
 * up, for the seats through eventChallengeFailed.
 */
#include "Logic/Managers/Arena/ArenaManager.h"

#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Core/Protocols/Post.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

using AwardList = std::vector<ArenaAward::LayerAward>;

void add_layer_awards(AwardList& list, const ResponseArenaAward& arena) {
    for (const ResponseArenaLayreAward& layer : arena.get_layer_award_settings())
        list.push_back({.layerIndex = layer.get_layer_index(),
            .coin = layer.get_coin(),
            .petTypeId = layer.get_pet_type_id(),
            .petCount = layer.get_pet_count(),
            .randomPet = layer.get_random_pet()});
    // Sorts the whole list, not just the new entries. Should a reply name an arena twice, its
    // layers end up in one list that is still in order.
    std::ranges::sort(list, {}, &ArenaAward::LayerAward::layerIndex);
}

} // namespace

bool ArenaManager::init() {
    TabFile table;
    // When the table can't be opened, groups stays as it was.
    if (!table.open("common/settings/arena/arena_restriction.txt"))
        return false;
    parseTabFile(table);
    return true;
}

void ArenaManager::parseTabFile(const TabFile& table) {
    static const auto fields = RowFields<ArenaGroupInfo>()
                                   .col("arena_id", &ArenaGroupInfo::arenaId)
                                   .col("simple_name", &ArenaGroupInfo::simpleName)
                                   .col("name", &ArenaGroupInfo::name)
                                   .col("min_fight_point", &ArenaGroupInfo::minFightPoint)
                                   .col("max_fight_point", &ArenaGroupInfo::maxFightPoint)
                                   .col("show_npc", &ArenaGroupInfo::showNpc);
    // Cleared first, so that reading the table again doesn't list each arena twice.
    groups.clear();
    read_rows(table, fields, [this](ArenaGroupInfo& group) { groups.push_back(std::move(group)); });
}

bool ArenaManager::getArenaGroupInfo(int arenaId, ArenaGroupInfo& group) const {
    const ArenaGroupInfo* found = find_by(groups, arenaId, &ArenaGroupInfo::arenaId);
    if (found)
        group = *found;
    return found;
}

void ArenaManager::requestSeats(int arenaId, std::function<void(const ResponseArenaCatalog&)> onSeats) {
    post<ResponseArenaCatalog>("/arena/request_arena_group", RequestArenaGroup().set_arena_id(arenaId),
        {"UIArena"},
        [onSeats = std::move(onSeats)](ResponseArenaCatalog& reply) {
            // An unknown arena gets a text and then leaves at the next check, as does each code
            // other than listed. onSeats isn't called then, and the standing stays as it was.
            if (reply.get_ret() == ResponseArenaCatalog::noSuchArena)
                toast("ARENA_ID_NOT_EXIST");
            if (reply.get_ret() != ResponseArenaCatalog::listed)
                return;

            const ResponseArenaAvatar own = reply.get_avatar();
            // A challenge has taken place whose reply was lost. The seat may be the player's own by now.
            if (own.get_challenge_times() < client().player.getArenaInfo().challengeTimes)
                closeOpponent();
            // Has to come after the comparison, which needs the old count. With 5 kept and 4 in
            // the reply the window is closed, and 4 is kept from here on. It comes before onSeats,
            // so that the callback already finds the new standing in the Player.
            client().player.setArenaInfo(
                {own.get_challenge_times(), own.get_arena_id(), own.get_layer_index()});
            onSeats(reply);
        },
        {"ret"}, {.onEnd = after_loss([this] { eventChallengeFailed(); })});
}

void ArenaManager::requestHolder(int arenaId, long long nodeId, long long playerId,
    std::function<void(const ResponseArenaNodeDetail&)> onHolder) const {
    RequestArenaNodeDetail request;
    // The message takes the node id as an int, so the id has to fit into one.
    request.set_arena_id(arenaId).set_node_id(static_cast<int>(nodeId)).set_target_player_id(playerId);
    post<ResponseArenaNodeDetail>("/arena/request_arena_node_detail", request, {"UITeamDetail"},
        [onHolder = std::move(onHolder)](ResponseArenaNodeDetail& reply) {
            // Any other answer is dropped without a text, so a caller can't count on onHolder
            // being called.
            if (reply.get_ret() == ResponseArenaNodeDetail::shown)
                onHolder(reply);
        });
}

void ArenaManager::requestAward() {
    const auto onReply = [this](ResponseArenaTotalAward& reply) {
        // Stored before the event, so that listeners can read the new awards with getArenaAward.
        setAwards(reply);
        eventAwardsLoaded();
    };
    post<ResponseArenaTotalAward>("/arena/request_arena_award", RequestArenaAward(), {"ArenaManager"},
        onReply, {}, {.onEnd = after_loss([this] { requestAward(); })});
}

void ArenaManager::setAwards(const ResponseArenaTotalAward& reply) {
    const auto entryOf = [this](const ResponseArenaAward& arena) -> ArenaAward& {
        // Creates the entry when it is first asked for. An arena that is in just one of the two
        // lists of the reply still gets one, with its other list empty.
        ArenaAward& entry = awards[arena.get_arena_id()];
        entry.arenaId = arena.get_arena_id();
        return entry;
    };

    awards.clear();
    for (const ResponseArenaAward& arena : reply.get_arena_award_settings())
        add_layer_awards(entryOf(arena).layerAwards, arena);
    // Despite its key, this is the list that the player sees as first-time awards.
    for (const ResponseArenaAward& arena : reply.get_arena_daily_award_settings())
        add_layer_awards(entryOf(arena).firstTimeAwards, arena);
}

const ArenaAward* ArenaManager::getArenaAward(int arenaId) const {
    return find_in(awards, arenaId);
}

} // namespace qelvo
