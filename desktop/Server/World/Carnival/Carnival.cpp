/*
 * Tells the client which carnivals are on, and pays out what the player claims in them. A claim
 * goes to `judge`, which picks the carnival by its type and returns a verdict with a prize; `pay`
 * then grants the prize and describes it in the reply, but only if the verdict is `granted`. The
 * picnic is the exception, as it gives its vitality while judging. The news is told again after a
 * charge, because the list depends on whether the player has charged.
 */
#include "desktop/Server/World/Carnival/Carnival.h"

#include "Foundation/Values.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Missions/Missions.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Shop/Shop.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

// The picnic: a basket of vitality for each quarter of the day.

constexpr int vpInBasket = 30, secondsForBasket = 6 * 60 * 60;

// Remembers the last basket by the number of its six-hour span, not by a time: 50000 seconds fall
// into span 2. A basket is ready whenever the current span has another number, so those missed
// don't add up.
struct Picnic {
    static constexpr char key[] = "picnic";

    long long lastBasket = 0;

    bool isPacked() const { return lastBasket != now() / secondsForBasket; }
    void keep(Archive& archive) { archive("last_basket", lastBasket); }
};

/// Its window has a toast of its own, so the reply names no award.
Claim claim_picnic(Account& account) {
    Picnic& picnic = account.record<Picnic>();
    if (!picnic.isPacked())
        return {ResponseCarnivalAward::claimedBefore};
    // Refused before the basket is marked as taken, so a player with full vitality can still have
    // it later in the same span.
    if (account.vp >= account.mostVp)
        return {ResponseCarnivalAward::vitalityFull};

    picnic.lastBasket = now() / secondsForBasket;
    grant(account, {.vp = vpInBasket});
    return {};
}

// The list

constexpr int mainEntry = 0, firstChargeEntry = 1;
constexpr int withoutClaims = 1; // a type that no kind of the game's listens to

CarnivalList carnival(int typeId, const char* window, const std::string& icon) {
    return CarnivalList().set_type_id(typeId).set_id(0).set_wnd_name(window).set_icon(
        "client/images/carnival/icon_" + icon + ".png");
}

CarnivalListNotification list(const Account& account) {
    std::vector<CarnivalList> carnivals = {
        carnival(carnival_type_id::daily, "carnival_daily", "daily"),
        carnival(carnival_type_id::signIn, "signin", "signin"),
        carnival(carnival_type_id::stamina, "carnival_stam", "stam"),
        carnival(withoutClaims, "exchange_soul", "soul"),
    };
    for (const CarnivalList& withTargets : target_carnivals())
        carnivals.push_back(withTargets);
    carnivals.push_back(carnival(withoutClaims, "papa_main", "shake"));

    CarnivalListNotification news;
    // Sort levels fall from 100 in the order of the vector, so an entry's place above decides its
    // level.
    for (int sortLevel = 100; CarnivalList & each : carnivals)
        news.add_carnival_list(each.set_open(1).set_enter_id(mainEntry).set_sort_level(sortLevel--));
    // Listed under an entry of its own and without a sort level, for as long as the player hasn't
    // charged.
    if (!has_charged(account))
        news.add_carnival_list(
            carnival(withoutClaims, "first_recharge", "charge").set_open(1).set_enter_id(firstChargeEntry));
    return news;
}

// Claims

ResponseAwardData pay(Account& account, const CarnivalCommonReward& prize) {
    // Filled by position, so the values must keep the order in which `Reward` declares its fields.
    Reward reward{prize.get_hero_exp(), prize.get_coin(), prize.get_diamond(), prize.get_vp(), prize.get_cp(),
        prize.get_sp(), prize.get_credit()};
    for (const CarnivalCommonRewardPet& pet : prize.get_pets())
        reward.pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_count()});
    // When the market has no pet to draw, the prize goes out without one.
    if (prize.get_random_pet() == 1)
        if (const int type = any_market_pet(dice().between(3, 4)); type != noPet)
            reward.pets.push_back({type});
    const Granted granted = grant(account, reward);

    // VIP, series exp and buffs are handed out one by one, as they are not put into the `Reward`
    // granted above.
    raise_vip_level(account, prize.get_vip());
    for (const CarnivalCommonRewardDesigExp& gain : prize.get_desig_exp())
        gain_series_exp(account, gain.get_series_id(), gain.get_exp());
    for (const CarnivalCommonRewardBuff& buff : prize.get_buffs())
        give_buff(account, buff.get_buff_type()); // each type has one row, with its number

    return ResponseAwardData()
        .set_coin(reward.coin)
        .set_diamond(reward.diamond)
        .set_sp(reward.skillPoints)
        .set_vp(reward.vp)
        .set_cp(reward.cp)
        .set_credit(reward.credit)
        .set_hero_exp(reward.xp)
        .set_cur_hero_exp(granted.xp)
        .set_cur_hero_level(granted.level)
        .set_pet_list(granted.petsAs<ResponseAwardPet>())
        .set_material(granted.materials)
        .set_desig_exp(prize.get_desig_exp())
        .set_new_buff_list(prize.get_buffs());
}

// Sign-in, the daily boxes and the targets read only the first parameter, with -1 standing for a
// missing one. Types not named here go to the targets, so a new carnival with claims of its own
// needs a case before the default.
Claim judge(Account& account, const RequestCarnivalAward& request) {
    const int param = value_at(request.get_params(), 0, -1);
    switch (request.get_type_id()) {
    case carnival_type_id::signIn:
        return request.get_id() == 0 ? claim_sign_in(account, param) : Claim{ResponseCarnivalAward::closed};
    case carnival_type_id::daily:
        return claim_daily_box(account, param);
    case carnival_type_id::stamina:
        return claim_picnic(account);
    default:
        return claim_target(account, request.get_type_id(), request.get_id(), param);
    }
}

// Type, id and parameters are sent back as they came, also when the claim is refused.
ResponseCarnivalAward claim(Account& account, const RequestCarnivalAward& request) {
    ResponseCarnivalAward reply;
    reply.set_type_id(request.get_type_id()).set_id(request.get_id()).set_params(request.get_params());

    const Claim claim = judge(account, request);
    // The prize is paid before the verdict is put into the reply; any other verdict leaves the
    // award unset.
    if (claim.ret == ResponseCarnivalAward::granted)
        reply.set_award(pay(account, claim.prize));
    return reply.set_ret(claim.ret);
}

} // namespace

void tell_list_again(Account& account) {
    for (const char* key : {"carnival_list", "carnival_settings", "carnival_progress", "stam_carnival"})
        account.tellAgain(key);
}

// Turns a row of the client's award table into the form that `pay` takes, so boxes and other
// prizes are granted the same way.
CarnivalCommonReward prize_of_box(int awardId) {
    CarnivalAward row;
    client().getCarnivalManager()->getCarnivalAwardByID(row, awardId);

    CarnivalCommonReward prize;
    prize.set_coin(row.coin).set_diamond(row.diamond).set_sp(row.sp).set_credit(row.credit);
    prize.set_vp(row.vp).set_cp(row.cp);
    for (const CarnivalPet& pet : row.pets)
        prize.add_pets(
            CarnivalCommonRewardPet().set_type_id(pet.type_id).set_count(pet.count).set_level(pet.level));
    return prize;
}

void add_carnival(World& world) {
    // In this order: a list clears the badges, and settings the progress.
    world.tell("carnival_list", list);
    add_targets(world);
    // Tells 0 once the basket of the current span is taken, and its 30 vitality otherwise.
    world.tell("stam_carnival", [](const Account& account) {
        return StamCarnivalNotification().set_vp(account.record<Picnic>().isPacked() ? vpInBasket : 0);
    });
    // A charge takes the first-charge entry off the list, so the client has to be told anew.
    world.deedDone += [](Account& account, const Deed& deed) {
        if (deed.kind == Deed::charged)
            tell_list_again(account);
    };
    world.answer("/carnival/request_carnival_award", claim);

    add_sign_in(world);
    add_daily_tasks(world);
    add_inbox(world);
    add_souls(world);
    add_gift_codes(world);
}

} // namespace qelvo::desktop
