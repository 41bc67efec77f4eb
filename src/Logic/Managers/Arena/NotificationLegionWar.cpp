/*
 * Copies a pushed war message into the LegionWarManager's plain structs. The state of the war and
 * its text are taken over first; when the message has legions, the sides and the player's own part
 * follow, and detailEvent fires last, so that its listeners find the new sides in place.
 */
#include "Logic/Managers/Arena/NotificationLegionWar.h"

#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

LegionWarDetail read_side(const LegionWarLegions& legion) {
    LegionWarDetail side;
    side.legionId = legion.get_legion_id();
    side.score = legion.get_score();
    side.rank = legion.get_rank();
    side.buff = {legion.get_buff().get_buff_type(), legion.get_buff().get_value()};

    if (legion.___exist("leader")) {
        const LegionWarLeader leader = legion.get_leader();
        side.leaderPlayerId = leader.get_player_id();
        side.leaderName = leader.get_name();
        side.leaderAvatar = leader.get_avatar();
        side.leaderTitleId = leader.get_title_id();
        side.leaderGender = leader.get_gender();
        side.leaderScore = leader.get_score();
    } else {
        side.leaderName = text("LEGION_WAR_PROXY_LEADER");
    }

    // Ranks are counted from the order of the list: the first player gets 1.
    int rank = 0;
    for (const LegionWarRankList& player : legion.get_rank_list())
        side.rankList.push_back({++rank, player.get_name(), player.get_score()});
    return side;
}

} // namespace

void NotificationLegionWar::apply(LegionWarNotification& news) {
    LegionWarManager& war = client().legionWarManager;
    war.setOnGoing(news.get_on_going());
    war.setLegionWarInfo(news.get_desc());
    if (!news.___exist("legions"))
        return;

    std::vector<LegionWarDetail> sides;
    for (const LegionWarLegions& legion : news.get_legions())
        sides.push_back(read_side(legion));
    war.setLegionWarDetail(std::move(sides));

    // Without "self" the player's part from an earlier message stays.
    if (news.___exist("self")) {
        war.setLegionWarSelfInfo(news.get_self());
        war.setLegionFightType(static_cast<LegionFightType>(news.get_self().get_fight_type()));
    }
    war.detailEvent();
}

} // namespace qelvo
