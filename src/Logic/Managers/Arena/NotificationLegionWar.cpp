#include "Logic/Managers/Arena/NotificationLegionWar.h"

#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

LegionBuff read_buff(const LegionWarBuff& buff) {
    return {buff.get_buff_type(), buff.get_value()};
}

LegionWarDetail read_side(const LegionWarLegions& legion) {
    LegionWarDetail side;
    side.legionId = legion.get_legion_id();
    side.score = legion.get_score();
    side.rank = legion.get_rank();
    side.buff = read_buff(legion.get_buff());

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

    int rank = 0;
    for (const LegionWarRankList& player : legion.get_rank_list())
        side.rankList.push_back({++rank, player.get_name(), player.get_score()});
    return side;
}

LegionWarSelf read_self(const LegionWarSelfInfo& info) {
    LegionWarSelf self;
    self.win = info.get_win();
    self.lose = info.get_lose();
    self.remain = info.get_remain();
    self.score = info.get_score();
    self.fightType = static_cast<LegionFightType>(info.get_fight_type());
    for (const LegionWarBossCost& offer : info.get_boss_cost()) {
        const LegionBuff buff = read_buff(offer.get_buff());
        self.bossCosts.push_back({buff.buffType, buff.value, offer.get_cost_diamond(), offer.get_buff_id()});
    }
    if (info.___exist("buff"))
        self.buff = read_buff(info.get_buff());
    return self;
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

    if (news.___exist("self")) {
        war.setLegionWarSelfInfo(read_self(news.get_self()));
        war.setLegionFightType(war.getLegionWarSelfInfo().fightType);
    }
    war.detailEvent();
}

} // namespace qelvo
