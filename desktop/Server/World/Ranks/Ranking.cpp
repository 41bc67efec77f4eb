/*
 * Builds the rank list a player asks for and the short news of their own place. Both take power
 * and places from the roster's functions, so the list, the news and the goal text agree. The
 * made-up players come already sorted, and the account is slotted in among them by its rank. Only
 * the rank last told is kept with the account.
 */
#include "Core/Protocols/Messages/Ranks/Ranks.h"
#include "Foundation/TextFormat.h"
#include "desktop/Server/World/Ranks/Ranks.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

struct Ranking {
    static constexpr char key[] = "ranking";

    // 0 is no place, so the first news asks for new charts.
    int toldRank = 0;

    void keep(Archive& archive) { archive("told_rank", toldRank); }
};

std::string next_goal(const Account& account) {
    const int rank = rank_of(account);
    if (rank == 1)
        return "Nobody is stronger than you.";
    // The list counts from 0, so rank - 2 is the player one place ahead. Equal power leaves the
    // other in front, hence the 1 more: 500 against 520 needs 21.
    const int gap = roster()[rank - 2].power - ranking_power(account) + 1;
    return text_format("%d more rank points, and you climb a place.", gap);
}

/// Accounts and made-up players have these alike.
template<class Trainer>
ResponsePowerRank entry_of(const Trainer& trainer, int rank, int power, long long conqueror) {
    ResponsePowerRank entry;
    entry.set_player_id(trainer.id)
        .set_name(trainer.name)
        .set_avatar(trainer.avatar)
        .set_gender(trainer.gender);
    entry.set_rank(rank).set_title_id(title_of(rank)).set_power(power).set_conqueror_id(conqueror);
    entry.set_delta_credit(daily_credit(title_of(rank))).set_total_credit(0);
    return entry.set_male(0).set_female(0).set_desc("");
}

ResponsePowerRankList list_ranks(Account& account, const RequestPowerRankList& request) {
    auto own = entry_of(account, rank_of(account), ranking_power(account), conqueror_of(account).id);
    own.set_desc(next_goal(account)).set_total_credit(account.credit);

    std::vector<ResponsePowerRank> all;
    for (const MadeUpPlayer& other : roster())
        all.push_back(entry_of(other, rank_of(other, account), other.power, conqueror_of(other, account).id));
    // Others behind the account already have their ranks moved down by one, so nothing needs
    // renumbering.
    all.insert(all.begin() + own.get_rank() - 1, own);

    // The player's own entry comes first whatever range was asked for, and again at its place if
    // the range holds it.
    auto reply = ResponsePowerRankList().add_ranks(own);
    for (const ResponsePowerRank& entry : all)
        if (entry.get_rank() >= request.get_from())
            reply.add_ranks(entry);
    return reply;
}

JsonObject rank_news(Account& account) {
    const int rank = rank_of(account);
    // The exchange stores the new rank while comparing, so a change is flagged in one news only.
    return ResponseNotificationPowerRank()
        .set_power(ranking_power(account))
        .set_rank(rank)
        .set_update_charts(std::exchange(account.record<Ranking>().toldRank, rank) != rank)
        .set_desc(next_goal(account))
        .set_delta_credit(daily_credit(title_of(rank)));
}

} // namespace

void add_ranking(World& world) {
    world.answer("/rank/power_rank_infos", list_ranks);
    world.tell("power_rank", rank_news);
}

} // namespace qelvo::desktop
