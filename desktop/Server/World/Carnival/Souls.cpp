/*
 * Lets the player collect souls from two senders a day, and send some to three followed players.
 * The senders aren't stored: waiting_souls works them out from the day, the followed ones and what
 * was collected, and both the list and the collecting go by it. SoulExchange holds what was done
 * today and is emptied when a day begins, while the count in Souls carries over and is changed
 * through gain_souls.
 */
#include "desktop/Server/World/Carnival/Souls.h"

#include "Core/Protocols/Messages/Carnival/Souls.h"
#include "Foundation/Values.h"
#include "desktop/Server/World/Carnival/Carnival.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

constexpr int sendsEachDay = 3, soulsInAGift = 10;

/// Of today.
struct SoulExchange {
    static constexpr char key[] = "soul_exchange";

    // Ids of players.
    std::vector<long long> sentTo;
    // Holds two at most in a day, since receive adds only senders that waiting_souls still names.
    std::set<long long> collectedFrom;

    void keep(Archive& archive) { archive("sent_to", sentTo)("collected_from", collectedFrom); }
};

/// Two think of the player each day: one who is followed, if there is any, and one who is not. A soul's id is
/// its sender's.
std::vector<long long> waiting_souls(const Account& account) {
    const Relations& known = relations(account);
    const auto day = static_cast<size_t>(account.day);

    std::vector<long long> senders;
    // On day 10 with 3 followed, this is the one at index 1, and the day after the one at index 2.
    if (!known.followed.empty())
        senders.push_back(known.followed[day % known.followed.size()]);
    // Starts at the day's place in the roster and goes round it, past those who are followed. With
    // nobody followed, both senders are found here.
    for (size_t i = day; senders.size() < 2; ++i)
        if (const long long id = roster()[i % roster().size()].id; !known.follows(id))
            senders.push_back(id);

    const std::set<long long>& collected = account.record<SoulExchange>().collectedFrom;
    // Collected ones are taken out only after the picking, or the loop above would put others in
    // their place.
    std::erase_if(senders, [&collected](long long id) { return collected.contains(id); });
    // Following somebody else brings no third one.
    senders.resize(std::min(senders.size(), 2 - collected.size()));
    return senders;
}

ResponseExchangeSoulList describe(Account& account, const RequestExchangeSoulList&) {
    const std::vector<long long>& sentTo = account.record<SoulExchange>().sentTo;
    // With one sent, 2 of 3 remain.
    auto reply = ResponseExchangeSoulList()
                     .set_ret(ResponseExchangeSoulList::listed)
                     .set_total(sendsEachDay)
                     .set_remain(sendsEachDay - static_cast<int>(sentTo.size()))
                     .set_send_list(sentTo);

    for (const long long id : waiting_souls(account)) {
        const MadeUpPlayer& sender = *made_up_player(id);
        reply.add_receive_soul_list(ResponseReceiveSoulList()
                                        .set_id(id)
                                        .set_player_id(id)
                                        .set_soul_count(soulsInAGift)
                                        .set_player_name(sender.name)
                                        .set_character_type_id(sender.character->getType().type_id)
                                        .set_level(sender.character->getLevel())
                                        .set_avatar(sender.avatar)
                                        .set_gender(sender.gender)
                                        .set_title_id(title_of(rank_of(sender, account))));
    }
    return reply;
}

ResponseReceiveSoul receive(Account& account, const RequestReceiveSoul& request) {
    const std::vector<long long> waiting = waiting_souls(account);
    // The id comes with the request, so it has to be one of today's senders. One that was
    // collected is no longer among them, which also stops a second claim.
    if (!contains(waiting, request.get_id()))
        return ResponseReceiveSoul().set_ret(ResponseReceiveSoul::unknown);
    // Refused before the sender is marked, so the gift still waits once some souls are spent. At
    // 95 it is let through: 10 come in and the count stops at 100.
    if (account.record<Souls>().current >= Souls::most)
        return ResponseReceiveSoul().set_ret(ResponseReceiveSoul::full);

    account.record<SoulExchange>().collectedFrom.insert(request.get_id());
    gain_souls(account, soulsInAGift);
    return ResponseReceiveSoul().set_ret(ResponseReceiveSoul::received);
}

// A refusal changes nothing, so the player can follow somebody and then try again.
ResponseSendSoul send(Account& account, const RequestSendSoul& request) {
    const long long target = request.get_target_player_id();
    auto reply = ResponseSendSoul().set_target_player_id(target);

    std::vector<long long>& sentTo = account.record<SoulExchange>().sentTo;
    if (std::ssize(sentTo) >= sendsEachDay)
        return reply.set_ret(ResponseSendSoul::noneLeft);
    if (contains(sentTo, target))
        return reply.set_ret(ResponseSendSoul::sentBefore);
    if (!relations(account).follows(target))
        return reply.set_ret(ResponseSendSoul::notFollowed);

    sentTo.push_back(target);
    // The daily tasks count this deed.
    did(account, {Deed::soulSent, target});
    return reply.set_ret(ResponseSendSoul::sent);
}

} // namespace

// Spending 30 out of 20 leaves 0 without any sign of it, so a caller that takes souls as a price
// has to look at the current count first.
void gain_souls(Account& account, int count) {
    int& current = account.record<Souls>().current;
    current = std::clamp(current + count, 0, Souls::most);
}

void add_souls(World& world) {
    world.accountCreated += [](Account& account) { gain_souls(account, account.isVeteran() ? 40 : 0); };
    // A fresh record clears both lists at once, which gives back the three sends and lets both
    // senders be collected from again.
    world.dayBegan += [](Account& account) { account.record<SoulExchange>() = {}; };
    world.tell("soul", [](const Account& account) {
        return ResponseNotificationSoul().set_current(account.record<Souls>().current).set_max(Souls::most);
    });

    world.answer("/soul/request_soul_carnival_info", describe);
    world.answer("/soul/request_receive_soul", receive);
    world.answer("/soul/request_send_soul", send);
}

} // namespace qelvo::desktop
