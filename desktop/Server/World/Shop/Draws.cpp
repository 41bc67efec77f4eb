/*
 * Sells eggs that hatch into random pets, and tells each player the terms. draw asks judge,
 * hatches the pets, and only then takes the price and hands them out, so a refused draw costs
 * nothing. terms_of works out the price for the news, the check and the payment alike, so these
 * can't differ. Draws of the day, the free crystal's time and the first nest are kept with the
 * account.
 */
#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Shop/Shop.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <array>

namespace qelvo::desktop {

namespace {

// Stands for no price or no such term. Being below 0, it passes the checks of coins and diamonds
// by itself.
constexpr int unused = -1;
constexpr long long millisUntilFreeAgain = 24LL * 60 * 60 * 1000;
constexpr int starsOfFirstNest = 6, starsInEveryNest = 5;

/// The rows of vip_exchange_pet.txt.
enum Egg { meadow = 1, crystal, nest, royal };

struct Offer {
    int coin = unused, diamond = unused;
    std::array<int, 6> chances = {}; // in percent, of 1 to 6 stars
    int pets = 1;
    // 0 lets any rank draw.
    int worstRank = 0;
};

// Each row of chances has to add up to 100, or roll_stars could run past its end.
const std::map<int, Offer> offers = {
    {meadow, {.coin = 2'000, .chances = {50, 38, 12, 0, 0, 0}}},
    {crystal, {.diamond = 120, .chances = {0, 0, 62, 32, 6, 0}}},
    {nest, {.diamond = 900, .chances = {0, 22, 40, 26, 10, 2}, .pets = 7}},
    {royal, {.diamond = 500, .chances = {0, 0, 0, 55, 35, 10}, .worstRank = 10}},
};
/// They make a nest's ten cards full.
const std::vector<PetGift> nestMaterials = {{2031, 1, 3}, {2032, 1, 2}, {2041, 1, 1}};

struct Draws {
    static constexpr char key[] = "draws";

    std::map<int, int> today; // by offer
    long long crystalFreeAt = 0;
    bool hadNest = false;

    void keep(Archive& archive) {
        archive("today", today)("crystal_free_at", crystalFreeAt)("had_nest", hadNest);
    }
};

/// An offer as it stands for this player. While a free draw is left, its price is 0.
ResponseNotificationExchangePet terms_of(const Account& account, int egg) {
    const Offer& offer = offers.at(egg);
    Draws& draws = account.record<Draws>();
    const int free = egg == crystal && now_millis() >= draws.crystalFreeAt;
    // One free meadow egg a day for every two VIP levels: level 5 has 2, and after one draw 1 is
    // left.
    const int vipFree = egg == meadow ? std::max(account.vipLevel / 2 - draws.today[egg], 0) : 0;
    // The lower of the price and 0 makes a real price free, but leaves -1 as it is, so an unused
    // currency doesn't turn into a price of 0.
    const auto price = [isFree = free + vipFree > 0](
                           int usual) { return isFree ? std::min(usual, 0) : usual; };

    return ResponseNotificationExchangePet()
        .set_random_type(egg)
        .set_count(draws.today[egg])
        .set_normal_free_limit(free)
        .set_vip_free_limit(vipFree)
        .set_coin(price(offer.coin))
        .set_diamond(price(offer.diamond))
        .set_max_ranking(offer.worstRank)
        .set_after_cd_cost_coin(unused)
        .set_after_cd_cost_diamond(egg == crystal ? 0 : unused)
        .set_tip_count_down(egg == crystal && !free ? draws.crystalFreeAt : unused)
        .set_tip_chance_raise(unused)
        .set_tip_first_random(egg == nest && !draws.hadNest ? starsOfFirstNest : unused);
}

// The first reason found is the one told. Whether the egg exists has to be asked first, as
// offers.at throws for an unknown one.
ResponseRandom::Ret judge(const Account& account, int egg) {
    // There is one royal egg a day.
    if (!offers.contains(egg) || (egg == royal && account.record<Draws>().today[egg] > 0))
        return ResponseRandom::noDrawLeft;

    const Offer& offer = offers.at(egg);
    // Only pets count here: a nest needs room for 7, not for its materials.
    if (!account.hasRoomFor(offer.pets))
        return ResponseRandom::tooManyPets;
    if (offer.worstRank > 0 && rank_of(account) > offer.worstRank)
        return ResponseRandom::rankTooLow;

    const ResponseNotificationExchangePet terms = terms_of(account, egg);
    if (account.coin < terms.get_coin())
        return ResponseRandom::tooFewCoins;
    return account.diamond < terms.get_diamond() ? ResponseRandom::tooFewDiamonds : ResponseRandom::drawn;
}

int roll_stars(const Offer& offer) {
    int stars = 0;
    // Takes the chances off the roll until it is used up. For a crystal egg, 70 stays 70 twice,
    // drops to 8 after the 62 and below 0 after the 32, which makes 4 stars.
    for (int roll = dice().between(1, 100); roll > 0; ++stars)
        roll -= offer.chances.at(static_cast<size_t>(stars));
    return stars;
}

Reward hatch(int egg, bool isFirstNest) {
    const Offer& offer = offers.at(egg);
    std::vector<int> stars(static_cast<size_t>(offer.pets));
    for (int& each : stars)
        each = roll_stars(offer);
    // A nest saves its promise for the last pet.
    if (egg == nest)
        stars.back() = std::max(stars.back(), isFirstNest ? starsOfFirstNest : starsInEveryNest);

    Reward reward{.pets = egg == nest ? nestMaterials : std::vector<PetGift>()};
    for (const int each : stars)
        reward.pets.push_back({any_market_pet(each)});
    return reward;
}

ResponseRandom draw(Account& account, const RequestRandomPet& request) {
    const int egg = request.get_random_type();
    if (const ResponseRandom::Ret ret = judge(account, egg); ret != ResponseRandom::drawn)
        return ResponseRandom().set_ret(ret);

    Draws& draws = account.record<Draws>();
    const Reward reward = hatch(egg, !draws.hadNest);
    // When the market has no pet for one of the rolls, the whole draw is refused, still before
    // anything is paid or counted.
    if (std::ranges::count(reward.pets, noPet, &PetGift::typeId) > 0)
        return ResponseRandom().set_ret(ResponseRandom::noDrawLeft);

    // Has to be read before the draw is counted. With one free meadow egg left, counting first
    // would charge the full 2000 coins.
    const ResponseNotificationExchangePet terms = terms_of(account, egg);
    account.coin -= std::max(terms.get_coin(), 0);
    account.diamond -= std::max(terms.get_diamond(), 0);
    ++draws.today[egg];
    draws.hadNest |= egg == nest;
    // Only the crystal egg has this limit, so a paid draw doesn't move the time of the next free
    // one.
    if (terms.get_normal_free_limit() > 0)
        draws.crystalFreeAt = now_millis() + millisUntilFreeAgain;

    const Granted granted = grant(account, reward);
    // A nest counts as ten cards here, its three materials included.
    did(account, {Deed::cardsDrawn, egg, static_cast<int>(reward.pets.size())});
    return ResponseRandom()
        .set_ret(ResponseRandom::drawn)
        .set_pets(granted.petsAs<ResponseAwardPet>())
        .set_material(granted.materials);
}

// A star level gets an entry only along with its first pet, so a list that is found is never
// empty.
std::map<int, std::vector<int>> read_pets_for_sale() {
    constexpr int fromShop = 1, ordinaryPet = 0;

    std::map<int, std::vector<int>> byStars;
    TabFile types;
    types.open("common/settings/npc/npc.txt");
    types.forEach([&byStars](const TabRow& type) {
        if (type.getInt("special_obtain", 0) == fromShop && type.getInt("pet_type", 0) == ordinaryPet)
            byStars[type.getInt("star_level", 0)].push_back(type.getInt("type_id", 0));
    });
    return byStars;
}

} // namespace

int any_market_pet(int stars) {
    // The table is read at the first draw and kept for as long as the program runs.
    static const std::map<int, std::vector<int>> forSale = read_pets_for_sale();
    const auto found = forSale.find(stars);
    if (found != forSale.end())
        return one_of(found->second);
    std::fprintf(stderr, "the market sells no pet with %d stars\n", stars);
    return noPet;
}

void add_draws(World& world) {
    // A new day brings back the royal egg and the free meadow eggs. The crystal's 24 hours and the
    // first nest are not touched.
    world.dayBegan += [](Account& account) { account.record<Draws>().today.clear(); };
    world.tell("randompet", [](const Account& account) {
        ResponseNotificationExchangePets news;
        for (const auto& [egg, offer] : offers)
            news.add_limit_list(terms_of(account, egg));
        return news;
    });
    world.answer("/randompet/random", draw);
}

} // namespace qelvo::desktop
