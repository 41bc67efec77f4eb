/*
 * Keeps the power ranking, the sizes of its titles and the offers of the credit shop, and asks the
 * server for each. Replies and notifications are first copied into this object and the player, and
 * then events tell the windows, so a listener already reads the new state. Title sizes decide how
 * a place in the whole ranking translates into a place within a title. The age of the last ranking
 * reply decides whether a new request is due, and a change of the charts resets it.
 */
#include "Logic/Managers/Ranks/RankManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Ranks/Ranks.h"
#include "Core/Protocols/Post.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Vip/PetAndMaterialShow.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr const char* source = "Logic/Managers/RankManager";
constexpr int rankingLifetime = 600; // seconds
// The most places one title may have, so that the sum over all titles stays within an int: with
// four titles, 250,000,000 each and 1,000,000,000 together.
constexpr int mostPlaces = 1'000'000'000 / rankTitleCount;

using PowerRankNotificationProcessor = NotificationHandler<ResponseNotificationPowerRank>;

// Needs the player's own id and conqueror to work out the relationship to the entry. The place
// within the title stays 0 here, and storeRanking fills it in for the list.
PowerRankInfo rank_info(const ResponsePowerRank& entry) {
    NearbyPlayerManager& players = client().nearbyPlayerManager;
    const auto me = static_cast<long long>(client().player.getPlayerId());
    return {
        .playerId = entry.get_player_id(),
        .isMine = entry.get_player_id() == me,
        .name = entry.get_name(),
        .rank = entry.get_rank(),
        .avatar = entry.get_avatar(),
        .desc = entry.get_desc(),
        .power = entry.get_power(),
        .gender = entry.get_gender(),
        .male = entry.get_male(),
        .female = entry.get_female(),
        .totalCredit = entry.get_total_credit(),
        .deltaCredit = entry.get_delta_credit(),
        .title = entry.get_title_id(),
        .relationship = players.getSuperiorSubordinateRealtionship(
            entry.get_player_id(), entry.get_conqueror_id(), me, players.getConquerorID()),
    };
}

// Type 0 stands for an offer without a pet, so its stars come from the unknown type instead of a
// lookup.
CreditExchangeInfo offer_info(const ResponseCreditExchangeItem& item) {
    const int petType = item.get_pet_type_id();
    return {
        .exchangeId = item.get_exchange_id(),
        .needCredit = item.get_need_credit(),
        .maxTimes = item.get_max_times(),
        .leftTimes = item.get_left_times(),
        .endDate = item.get_end_date(),
        .desc = item.get_desc(),
        .title = item.get_title(),
        .icon = item.get_icon(),
        .petTypeId = petType,
        .star = (petType == 0 ? NpcType::unknown() : client().npcModule.getNpcTypeById(petType)).star_level,
        .activity = item.get_activity(),
        .minTitle = item.get_min_power_title_id(),
    };
}

} // namespace

bool RankManager::init() {
    on_notification<PowerRankNotificationProcessor>("power_rank", LogPlace(source), [this](auto& news) {
        client().player.setPowerPoint(news.get_power());
        client().player.setPowerRank(news.get_rank());
        // This and the next call write into the player's own entry, which the next ranking reply
        // replaces as a whole.
        setRankDesc(news.get_desc());
        setDeltaCredit(news.get_delta_credit());
        if (news.get_update_charts())
            powerChartsChangedEvent();
    });
    // Before any window listens: it then finds that it has to ask again.
    subscriptions.listen(powerChartsChangedEvent, [this] { lastReplyTime = Seconds(0); });
    subscriptions.listen(client().player.onNameChanged, [this] { renameOwnEntries(); });

    TabFile awards, descriptions;
    if (!check(awards.open("client/settings/rank/rank_award_desc.txt"), LogPlace(source)) ||
        !check(descriptions.open("client/settings/rank/rank_desc.txt"), LogPlace(source)))
        return false;
    // Kept in a variable so that the descriptions are loaded even when the award table is empty.
    const bool hasAwards = texts.initRankAward(awards);
    return texts.initRankDescription(descriptions) && hasAwards;
}

// Titles

void RankManager::setPowerRankSize(const std::vector<int>& sizes) {
    totalPlaces = 0;
    // Sizes beyond the last title are ignored. After {5, 20} the total is 25, and the titles from
    // the third on keep their old sizes.
    for (size_t i = 0; i < std::min(sizes.size(), places.size()); ++i) {
        places[i] = std::clamp(sizes[i], 0, mostPlaces); // so that their sums fit
        totalPlaces += places[i];
    }
}

int RankManager::getPowerRankSize(RankTitle title) const {
    // Titles count from 1, the array from 0. The long long keeps the subtraction from overflowing
    // for an extreme title.
    return value_at(places, title - 1LL);
}

void RankManager::getPowerRankRange(RankTitle title, int& from, int& to) const {
    from = to = 0;
    // Each round starts right behind the title before. With sizes 10, 10, 10 and 70, title 3 gets
    // 21 to 30. A title below 1 leaves both at 0, one above the last gets the range of the last,
    // and a title without places ends with a start one above its end.
    for (RankTitle each = 1; each <= std::min(title, rankTitleCount); ++each) {
        from = to + 1;
        to += getPowerRankSize(each);
    }
}

int RankManager::convertTotalRankToTitleRank(RankTitle& title, int rank) const {
    // Takes off the places of each higher title until the rest fits. With sizes 10, 10, 10 and 70,
    // place 25 becomes 15, then 5, which is place 5 of title 3.
    for (RankTitle each = 1; each <= rankTitleCount; ++each) {
        title = each;
        if (rank <= getPowerRankSize(each))
            break;
        rank -= getPowerRankSize(each);
    }
    return rank;
}

int RankManager::convertTitleRankToTotalRank(RankTitle title, int rank) const {
    // Adds the places of all higher titles: place 5 of title 3 becomes 5 + 10 + 10 = 25 with sizes
    // of 10 each.
    for (RankTitle each = 1; each <= rankTitleCount && each != title; ++each)
        rank += getPowerRankSize(each);
    return rank;
}

// The ranking

bool RankManager::needRequestPowerRank() const {
    // At exactly 600 seconds the ranking still counts as fresh.
    return Application::getSingleton().getCurrentSeconds().value() - lastReplyTime.value() > rankingLifetime;
}

void RankManager::requestPowerRankList(int from) {
    post<ResponsePowerRankList>("/rank/power_rank_infos", RequestPowerRankList().set_from(from),
        LogPlace(source), [this](ResponsePowerRankList& reply) { storeRanking(reply); }, {},
        {.onEnd = after_loss([this, from] { requestPowerRankList(from); })});
}

void RankManager::storeRanking(const ResponsePowerRankList& reply) {
    // Set for an empty reply as well, which otherwise leaves the old ranking in place and fires no
    // event. Without this, needRequestPowerRank would stay true after such an answer.
    lastReplyTime = Application::getSingleton().getCurrentSeconds();
    const std::vector<ResponsePowerRank> entries = reply.get_ranks();
    if (entries.empty())
        return;

    // The server puts the player's own entry first. The others follow from index 1 and make up the
    // list.
    myRank = rank_info(entries.front());
    ranks.clear();
    for (size_t i = 1; i < entries.size(); ++i) {
        PowerRankInfo& info = ranks.emplace_back(rank_info(entries[i]));
        // Only filled because the conversion demands it. The title shown is the one that the
        // server sent.
        RankTitle band = 0;
        info.rankInTitle = convertTotalRankToTitleRank(band, info.rank);
    }
    powerRankListEvent();
}

int RankManager::getAllPowerRankSize() const {
    // Entries behind the last title don't count: 120 entries with 100 places give 100.
    return std::min(static_cast<int>(ranks.size()), totalPlaces);
}

void RankManager::renameOwnEntries() {
    // Corrects the names in the list on the spot, so that a new name needs no new request.
    const Player& player = client().player;
    for (PowerRankInfo& info : ranks)
        if (info.playerId == static_cast<long long>(player.getPlayerId()))
            info.name = player.getPlayerName();
}

// Credit

void RankManager::requestCreditExchangeList() {
    post<ResponseCreditExchangeList>("/power/credit_exchange_list", RequestCreditExchangeList(),
        LogPlace(source),
        [this](ResponseCreditExchangeList& reply) {
            offers.clear();
            for (const ResponseCreditExchangeItem& item : reply.get_exchange_rewards())
                offers.push_back(offer_info(item));
            // Credit and reset time are set before the event, because its listeners may read them
            // along with the offers.
            client().player.setCredit(reply.get_credit());
            nextResetTime = reply.get_next_reset_exchange();
            creditExchangeListEvent();
        },
        {"credit"});
}

void RankManager::requestCreditExchange(int exchangeId) {
    client().busyManager.waitForRest();
    post<ResponseCreditExchange>("/power/credit_exchange",
        RequestCreditExchange().set_exchange_id(exchangeId), LogPlace(source),
        [this](ResponseCreditExchange& reply) {
            // Credit is taken over whatever the result code says, as long as the reply has it.
            // Offers and rewards change only when the exchange is done, and the result event goes
            // out for every code.
            if (reply.___exist("remain_credit"))
                client().player.setCredit(reply.get_remain_credit());
            if (reply.get_ret() == ResponseCreditExchange::done)
                applyExchange(reply);
            creditExchangeResultEvent(reply.get_ret());
        });
}

void RankManager::applyExchange(const ResponseCreditExchange& reply) {
    const CreditExchangeInfo changed = offer_info(reply.get_exchange_reward());
    // Updates the offer in place, so the order of the list stays. An offer that the list doesn't
    // hold is not added.
    for (CreditExchangeInfo& offer : offers)
        if (offer.exchangeId == changed.exchangeId)
            offer = changed;

    std::vector<PetAndMaterialShow> rewards;
    // Each pet is an entry of its own with a count of 1, while a material is one entry with its
    // amount.
    for (const ResponseCreditExchangePet& pet : reply.get_pets())
        rewards.push_back({gain_pet(pet.get_id(), pet.get_type_id(), pet.get_level()), 1});
    // Only to be shown: the player's materials follow their own notification.
    for (const MaterialInfo& material : reply.get_material())
        rewards.push_back({display_pet(material.get_type_id()), material.get_count()});

    // An exchange that brought nothing to show fires only the result event.
    if (!rewards.empty())
        creditExchangeRewardsEvent(rewards);
}

bool RankManager::canExchange(const CreditExchangeInfo& offer) const {
    Player& player = client().player;
    // A lower number is a higher title, hence the comparison: a minimum of 2 admits title 1 and 2,
    // but not 3.
    return offer.leftTimes >= 1 && offer.needCredit <= player.getCredit() &&
           (offer.minTitle == 0 || player.getCharacter().titleId <= offer.minTitle);
}

void RankManager::requestLookCreditGift() {
    post<ResponseLookCreditGift>("/power/credit_gift", RequestLookCreditGift(), LogPlace(source),
        [this](ResponseLookCreditGift& reply) { lookCreditGiftEvent(reply); });
}

void RankManager::requestGetCreditGift(bool useDiamond) {
    client().busyManager.waitForRest();
    post<ResponseGetCreditGift>("/power/get_credit_gift", RequestGetCreditGift().set_use_diamond(useDiamond),
        LogPlace(source), [this](ResponseGetCreditGift& reply) {
            // Done before the event, so that listeners find the new credit in the player. A reply
            // without a total leaves the credit as it is.
            if (reply.___exist("total_credit"))
                client().player.setCredit(reply.get_total_credit());
            getCreditGiftEvent(reply);
        });
}

} // namespace qelvo
