/*
 * Answers the game's shaking: a shake may find a partner from the roster, and the first of a day
 * also wins a prize. One count of the day's shakes, kept with the account, decides both how a
 * shake ends and how many draws are left. `match` raises that count, `tell_draws_left` only reads
 * it, and a new day sets it back to zero.
 */
#include "Core/Protocols/Messages/Streets/Papa.h"
#include "desktop/Server/World/Carnival/Inbox.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Streets.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

/// In the order of the game's table of prizes.
const Reward prizes[] = {{.coin = 500}, {.diamond = 10}, {.vp = 5}, {.pets = {{2021}}}, {.coin = 2000},
    {.diamond = 50}, {.pets = {{2001, 1, 3}}}, {.vp = 20}, {.coin = 1000}, {.diamond = 20}, {.coin = 10'000}};
constexpr AwardReason forShaking{1, 5};

/// The shakes of a day end in this order; all later ones like the last.
enum Turn { prize, blank, nobody, noDrawsLeft };
// Covers the turns `prize` and `blank`: after the first shake one draw is left, from the second on
// none.
constexpr int drawsADay = 2;

struct Shakes {
    static constexpr char key[] = "shaking";
    int today = 0;

    int drawsLeft() const { return std::max(drawsADay - today, 0); }
    void keep(Archive& archive) { archive("today", today); }
};

ResponsePapaUploadPosition upload_position(Account&, const RequestPapaUploadPosition&) {
    return ResponsePapaUploadPosition().set_ret(ResponsePapaUploadPosition::accepted);
}

ResponsePapaLeftAwardTimes tell_draws_left(Account& account, const RequestPapaLeftAwardTimes&) {
    return ResponsePapaLeftAwardTimes().set_left_times(account.record<Shakes>().drawsLeft());
}

ResponsePapaResult match(Account& account, const RequestPapaResult&) {
    Shakes& shakes = account.record<Shakes>();
    // The old count is the turn, so a day's first shake is 0, `prize`. The count rises before any
    // return, so a shake that meets nobody uses up its turn too.
    const int turn = shakes.today++;
    did(account, {Deed::shaken});
    if (turn == nobody)
        return ResponsePapaResult().set_ret(ResponsePapaResult::nobody);

    const MadeUpPlayer& partner = one_of(roster());
    auto reply = ResponsePapaResult().set_player_id(partner.id).set_character_type_id(partner.gender + 1);
    reply.set_left_times(shakes.drawsLeft());
    if (turn >= noDrawsLeft)
        return reply.set_ret(ResponsePapaResult::noDrawsLeft);

    // Counted from 1, as `reward_id` is sent: 1 is 500 coins, 11 is 10,000 coins, and 0 says that
    // nothing was won.
    const int drawn = turn == prize ? dice().between(1, static_cast<int>(std::size(prizes))) : 0;
    if (drawn > 0)
        post_award(account, forShaking, prizes[drawn - 1]);
    return reply.set_ret(ResponsePapaResult::drawn).set_reward_id(drawn);
}

} // namespace

void add_shaking(World& world) {
    world.answer("/papa/upload_position", upload_position);
    world.answer("/papa/request_papa_left_try_times", tell_draws_left);
    world.answer("/papa/request_papa_result", match);
    world.dayBegan += [](Account& account) { account.record<Shakes>().today = 0; };
}

} // namespace qelvo::desktop
