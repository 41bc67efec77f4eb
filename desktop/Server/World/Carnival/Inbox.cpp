/*
 * Keeps a list of entries on the account, each with a reward or a letter, until the player
 * collects or deletes them. Entries come in through post, which numbers them and raises hasNews;
 * news then gives out the whole list once and lowers the flag. A request goes to collect, where
 * judge decides, and only then is the entry removed and its reward granted. Logging in and syncing
 * raise the flag again, so that the game gets the list anew.
 */
#include "desktop/Server/World/Carnival/Inbox.h"

#include "Logic/Award/Award.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

using Item = ResponseAwardListItem;

constexpr AwardReason apology{1, 2}, welcome{1, 3}, snack{1, 4};
// Award types, the first half of an AwardReason. For forLevel, the param is the level to reach.
constexpr int forLevel = 2, forDays = 4, withOwnWords = 5, forTitle = 10;

/// A damaged file can have left anything of it.
void mend(Item& item) {
    constexpr int mostVitality = 1'000, mostPets = 100;
    // open_what_is_due takes the first param without asking whether there is one.
    if (item.get_params().empty())
        item.set_params({0});
    item.set_coin(std::clamp(item.get_coin(), 0, Account::mostCoin))
        .set_diamond(std::clamp(item.get_diamond(), 0, Account::mostDiamond))
        .set_vp(std::clamp(item.get_vp(), 0, mostVitality));
    // The pet is written back only if the entry had one, or each mended entry would end up with a
    // pet.
    if (ResponseAwardListItemPet pet = item.get_pet(); item.___exist("pet"))
        item.set_pet(pet.set_level(std::clamp(pet.get_level(), 1, Account::highestLevel))
                         .set_count(std::clamp(pet.get_count(), 1, mostPets)));
}

struct Inbox {
    static constexpr char key[] = "inbox";

    std::vector<Item> items;
    // Saved as well, so that the number of a collected entry isn't given out again.
    long long lastId = 0;
    // Not saved, as logging in raises it anyway.
    bool hasNews = false; // the game strikes out what it has collected by itself

    void keep(Archive& archive) {
        archive("items", items)("last_id", lastId);
        if (archive.isReading())
            std::ranges::for_each(items, mend);
    }
};

Item item_for(AwardReason reason, AwardOpenState state = AwardOpenState::open) {
    return Item()
        .set_award_type(reason.type)
        .set_params({reason.param})
        .set_is_open(static_cast<int>(state))
        .set_coin(0)
        .set_diamond(0)
        .set_vp(0)
        .set_vip_day(0)
        .set_desig_id(0);
}

// Ids go up by one, starting from 1.
void post(Account& account, Item item) {
    Inbox& inbox = account.record<Inbox>();
    inbox.items.push_back(item.set_award_id(++inbox.lastId));
    inbox.hasNews = true;
}

// The state is look and not open, and judge answers a request for a letter with deleted, so
// nothing is paid for it.
void post_letter(Account& account, const std::string& title, const std::string& words) {
    const AwardReason letter{static_cast<int>(AwardType::information), 1};
    post(account, item_for(letter, AwardOpenState::look).set_title(title).set_desc(words));
}

// A new player gets a single entry: 100 diamonds, which open at level 5. For a veteran that one
// waits for level 30, and the others follow.
void fill(Account& account) {
    const int nextLevel = account.isVeteran() ? 30 : 5;
    post(account, item_for({forLevel, nextLevel}, AwardOpenState::notOpen).set_diamond(100));
    if (!account.isVeteran())
        return;

    post_letter(account, "@Str{LETTER_FAIR}", "@Str{LETTER_FAIR_TEXT}");
    // Type 401 at level 5, in the order in which reward_of fills a gift too; the count is left at
    // its default.
    post_award(account, welcome, {.pets = {{401, 5}}});
    post_award(account, apology, {.coin = 8'000});
    post_award(account, snack, {.vp = 5});
    post(account, item_for({withOwnWords, 1})
                      .set_title("@Str{INBOX_MAP}")
                      .set_desig_exp(ResponseAwardDesigExp().set_series_id(1).set_exp(20)));

    // Two to look forward to. This world never gets that far.
    post(account, item_for({forDays, 365}, AwardOpenState::notOpen).set_vip_day(7));
    post(account, item_for({forTitle, 1}, AwardOpenState::notOpen).set_desig_id(3));
}

// Goes by the level at the moment of the call, so a player who jumps from 4 to 6 still gets the
// reward for 5.
void open_what_is_due(Account& account) {
    Inbox& inbox = account.record<Inbox>();
    for (Item& item : inbox.items) {
        if (item.get_award_type() == forLevel && item.get_is_open() == 0 &&
            account.character->getLevel() >= item.get_params().front()) {
            item.set_is_open(static_cast<int>(AwardOpenState::open));
            inbox.hasNews = true;
        }
    }
}

// Opening comes before the flag is read, so that a reward that has just become due goes out with
// this very list. Without news there is no list at all, rather than an empty one.
std::optional<JsonObject> news(Account& account) {
    open_what_is_due(account);
    Inbox& inbox = account.record<Inbox>();
    if (!std::exchange(inbox.hasNews, false))
        return std::nullopt;
    return ResponseAwardList().set_awards(inbox.items);
}

// Leaves out the designation experience, which collect pays by itself.
Reward reward_of(const Item& item) {
    Reward reward{.coin = item.get_coin(), .diamond = item.get_diamond(), .vp = item.get_vp()};
    if (const ResponseAwardListItemPet pet = item.get_pet(); item.___exist("pet"))
        reward.pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_count()});
    return reward;
}

ResponseAward::Ret judge(const Account& account, const Item& item) {
    // Letters go first: they aren't in the open state, so the next check would refuse to delete
    // them.
    if (item.get_award_type() == static_cast<int>(AwardType::information))
        return ResponseAward::deleted;
    if (item.get_is_open() != static_cast<int>(AwardOpenState::open))
        return ResponseAward::notOpen;
    // Refused only when vitality is already full; with one point missing, the whole amount is let
    // through.
    if (item.get_vp() > 0 && account.vp >= account.mostVp)
        return ResponseAward::vitalityFull;
    // Materials pass without a check for room, while other pets need room for their full count.
    if (item.___exist("pet") && !is_material(item.get_pet().get_type_id()) &&
        !account.hasRoomFor(item.get_pet().get_count()))
        return ResponseAward::tooManyPets;
    return ResponseAward::collected;
}

ResponseAward collect(Account& account, const RequestAward& request) {
    ResponseAward reply;
    reply.set_award_id(request.get_award_id());

    std::vector<Item>& items = account.record<Inbox>().items;
    const auto found = std::find_if(items.begin(), items.end(),
        [&request](const Item& item) { return item.get_award_id() == request.get_award_id(); });
    if (found == items.end())
        return reply.set_ret(ResponseAward::unknown);

    // A copy, since the erase below invalidates found and the reward is paid after it.
    const Item item = *found;
    const ResponseAward::Ret ret = judge(account, item);
    // A refused entry stays and can be asked for again, for instance once there is room for its
    // pets.
    if (ret == ResponseAward::collected || ret == ResponseAward::deleted)
        items.erase(found);

    if (ret == ResponseAward::collected) {
        reply.set_pets(grant(account, reward_of(item)).petsAs<ResponseAwardPet>());
        if (const ResponseAwardDesigExp gain = item.get_desig_exp(); item.___exist("desig_exp"))
            gain_series_exp(account, gain.get_series_id(), gain.get_exp());
    }
    return reply.set_ret(ret);
}

} // namespace

// Each gift gets an entry of its own, since an entry holds one pet. Amounts of 0 make none, so an
// empty reward posts nothing.
void post_award(Account& account, AwardReason reason, const Reward& reward) {
    for (const PetGift& gift : reward.pets)
        post(account, item_for(reason).set_pet(ResponseAwardListItemPet()
                                                   .set_type_id(gift.typeId)
                                                   .set_level(gift.level)
                                                   .set_count(gift.count)));
    if (reward.diamond > 0)
        post(account, item_for(reason).set_diamond(reward.diamond));
    if (reward.coin > 0)
        post(account, item_for(reason).set_coin(reward.coin));
    if (reward.vp > 0)
        post(account, item_for(reason).set_vp(reward.vp));
}

void add_inbox(World& world) {
    world.accountCreated += fill;
    const auto tellAnew = [](Account& account, auto&) { account.record<Inbox>().hasNews = true; };
    world.loggingIn += tellAnew;
    world.syncing += tellAnew;
    world.tell("award_list", news);
    world.answer("/award/request_award", collect);
}

} // namespace qelvo::desktop
