/*
 * Turns reported payments into diamonds and VIP levels, and tells the game about both. A payment
 * waits in a queue that belongs to no account until the next request comes in; that request's
 * account then gets the whole queue credited. Crediting adds to the account's total of charged
 * diamonds, and this total, not the balance, decides the VIP level. A higher level brings gift
 * bags and new maxima. The VIP tables are read once and shared with the exchanges.
 */
#include "desktop/Server/World/Shop/Shop.h"

#include "Core/Protocols/Messages/PlayerNews.h"
#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Managers/Shop/IAPManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Vip/VipModule.h"
#include "desktop/Server/World/Carnival/Inbox.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

constexpr AwardReason firstCharge{1, 1};
constexpr int forVipLevel = 3;

std::vector<std::string> payments; // product ids, not yet credited

struct Charges {
    static constexpr char key[] = "charges";

    int diamonds = 0;
    int times = 0;

    void keep(Archive& archive) { archive("diamonds", diamonds)("times", times); }
};

bool sells_diamonds(const Account& account) {
    return account.zone != Zone::offSeason;
}

// Coins, diamonds and pets go out as an award, while credit is granted directly. The award carries
// the account's VIP level, so the level must have risen before this call. A bag id without a row
// gives nothing.
void send_gift_bag(Account& account, int bagId) {
    TabFile bags;
    bags.open("client/settings/vip/vip_gift_bag.txt");
    bags.forEach([&account, bagId](const TabRow& bag) {
        if (bag.getInt("id", -1) != bagId)
            return;

        Reward reward{.coin = bag.getInt("coin", 0), .diamond = bag.getInt("diamond", 0)};
        for (const auto& [typeId, count] : bag.getParis<int, int>("certain_pet", 1))
            reward.pets.push_back({typeId, 1, count});
        post_award(account, {forVipLevel, account.vipLevel}, reward);
        grant(account, {.credit = bag.getInt("credit", 0)});
    });
}

// Walks down from the highest level to the first whose threshold is met. If levels 1 to 3 began at
// 100, 500 and 1000, a total of 600 would fail level 3 and stop at 2. Level 0 needs no threshold.
int level_for(int chargedDiamonds) {
    int level = vip_tables().getMaxVipLevel();
    while (level > 0 && chargedDiamonds < vip_tables().getVipPrivilege(level).charged_diamonds)
        --level;
    return level;
}

void credit(Account& account, const std::string& productId) {
    int index = 0;
    if (!sells_diamonds(account) || !client().iapManager.findProduct(productId, index))
        return;

    const int diamonds = client().iapManager.getDiamondProducts()[static_cast<size_t>(index)].diamonds;
    Charges& charges = account.record<Charges>();
    // The total ever charged, which spending doesn't lower. It stops at the same maximum as a
    // balance.
    charges.diamonds = std::min(charges.diamonds + diamonds, Account::mostDiamond);
    grant(account, {.diamond = diamonds});
    // Counts the charge and spots the first one in the same step, so the extra award goes out once
    // per account.
    if (++charges.times == 1)
        post_award(account, firstCharge, {.coin = 5'000, .pets = {{901}, {2002}}});

    raise_vip_level(account, level_for(charges.diamonds));
    did(account, {Deed::charged, 0, diamonds});
}

} // namespace

const VipModule& vip_tables() {
    // Initialised by the first call and kept until the program ends, so callers may hold the
    // reference, but later changes to the table files go unseen.
    static const VipModule tables = [] {
        VipModule read;
        read.initTabFile();
        return read;
    }();
    return tables;
}

void report_payment(const std::string& productId) {
    payments.push_back(productId);
}

bool has_charged(const Account& account) {
    return account.record<Charges>().times > 0;
}

void follow_vip_level(Account& account) {
    const int highest = vip_tables().getMaxVipLevel();
    if (highest == 0) // the content lacks the table, at least at present
        return;
    // Brings a level that the table doesn't know back into its range before it is used for a
    // lookup.
    account.vipLevel = std::clamp(account.vipLevel, 0, highest);
    const VipPrivilege& rules = vip_tables().getVipPrivilege(account.vipLevel);
    account.mostVp = rules.max_vp;
    account.mostCp = rules.max_cp;
    account.mostPets = rules.max_pet;
}

void raise_vip_level(Account& account, int level) {
    // Goes up one level at a time, so that a jump from 0 to 3 hands out the bags of levels 1, 2
    // and 3. Privileges without a bag have -1.
    while (account.vipLevel < level) {
        for (const int id : vip_tables().getVipPrivilege(++account.vipLevel).privileges)
            if (const int bag = vip_tables().getVipPrivilegeUIData(id).gift_bag; bag != -1)
                send_gift_bag(account, bag);
        follow_vip_level(account);
    }
}

void add_shop(World& world) {
    world.accountCreated += follow_vip_level;
    world.requestCame += [](Account& account) {
        // Empties the queue before the first credit, so no payment counts twice and the loop runs
        // over a list that nothing else can change.
        for (const std::string& productId : std::exchange(payments, {}))
            credit(account, productId);
    };

    world.tell("diamond", [](const Account& account) {
        return ResponseNotificationDiamond()
            .set_diamond(account.diamond)
            .set_total_diamond(account.record<Charges>().diamonds)
            .set_charge_times(account.record<Charges>().times);
    });
    world.tell("switches", [](const Account& account) {
        return ResponseNotificationSwitches().set_charge_switch(sells_diamonds(account));
    });
    world.tell(
        "vip", [](const Account& account) { return ResponseNotificationVip().set_level(account.vipLevel); });
    world.tell("fight", [](const Account& account) {
        return ResponseNotificationFight().set_speed(
            vip_tables().getVipPrivilege(account.vipLevel).fight_speed);
    });

    add_draws(world);
    add_exchanges(world);
}

} // namespace qelvo::desktop
