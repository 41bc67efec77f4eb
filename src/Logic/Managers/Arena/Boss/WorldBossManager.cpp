/*
 * Keeps the server's records of the world boss and answers questions that need more than one of
 * them, such as the uses left or the next price. Requests carry the data version of the settings
 * held here, so the settings have to arrive before a request can name the right one. Purchases and
 * refreshes only toast their result; the new numbers come in by notification. The check at the
 * door and the ranking do store what their replies bring.
 */
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Saturated.h"
#include "Foundation/TextFormat.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr size_t longestToast = 127, longestPetText = 49; // bytes

// None of these three tables has a row for notRunning, because toast_result answers that code
// itself.
constexpr RetText buyFightsTexts[] = {
    {ResponseBuyBossFightTimes::bought, "SHOP_BUY_SUCCESS"},
    {ResponseBuyBossFightTimes::outdated, "WORLD_BOSS_DATA_TIME_OUT"},
    {ResponseBuyBossFightTimes::tooFewDiamonds, "NOT_ENOUGH_DIAMOND"},
    {ResponseBuyBossFightTimes::soldOut, "SHOP_BUY_LIMIT"},
};
constexpr RetText freeRefreshTexts[] = {
    {ResponseFreeRefreshPlayer::refreshed, "WORLD_BOSS_REFRESH_PLAYER"},
    {ResponseFreeRefreshPlayer::outdated, "WORLD_BOSS_DATA_TIME_OUT"},
    {ResponseFreeRefreshPlayer::noneLeft, "SHOP_BUY_LIMIT"},
};
constexpr RetText diamondRefreshTexts[] = {
    {ResponseDiamondRefreshPlayer::bought, "WORLD_BOSS_REFRESH_PLAYER"},
    {ResponseDiamondRefreshPlayer::outdated, "WORLD_BOSS_DATA_TIME_OUT"},
    {ResponseDiamondRefreshPlayer::tooFewDiamonds, "NOT_ENOUGH_DIAMOND"},
    {ResponseDiamondRefreshPlayer::soldOut, "SHOP_BUY_LIMIT"},
};

/// The list's last price holds for purchases that it doesn't name.
int next_price(const std::vector<buyFightSpend>& prices, int bought) {
    // The search runs from the back, so of two entries for the same purchase the later one wins.
    // With prices 10, 20 and 30 for purchases 1, 2 and 3, one already bought looks for number 2
    // and gives 20; seven bought finds no number 8 and falls through to the last price, 30. The
    // sum is made in 64 bits, so even the largest int can't overflow.
    const auto named = std::find_if(prices.rbegin(), prices.rend(),
        [bought](const buyFightSpend& price) { return price.get_time() == bought + 1LL; });
    if (named != prices.rend())
        return named->get_spend();
    return prices.empty() ? -1 : prices.back().get_spend();
}

/// A handler for a reply that has only a result.
template<class Reply> auto toast_result(std::span<const RetText> texts) {
    // The handler keeps only a span, so the table behind it must still exist when the reply comes;
    // the tables above are static and do. A closed event is dealt with first, since its text needs
    // the hours from the settings and can't be a fixed row.
    return [texts](const Reply& reply) {
        if (reply.get_ret() == Reply::notRunning)
            toast_text(world_boss_hours());
        else
            toast_ret(reply.get_ret(), texts);
    };
}

} // namespace

// Gives the marker its fixed look at once, with the position of the still empty settings.
// setBossInfoList calls the same method again when real ones arrive.
WorldBossManager::WorldBossManager() {
    initWorldBossEnter();
}

void WorldBossManager::init() {
    addNotificationProcessor();
}

void WorldBossManager::initWorldBossEnter() {
    // The fractions are meant to go: the star diagram knows whole degrees only.
    const auto wholeDegrees = [](int millionths) { return static_cast<float>(millionths / 1'000'000); };
    // The division is done in integers and cuts toward zero before the cast: 39'904'211 becomes 39
    // and -1'500'000 becomes -1.
    enter.position = {wholeDegrees(seting.get_latitude()), wholeDegrees(seting.get_longitude())};
    enter.zorder = 10000;
    enter.animationId = 500;
    enter.scale = 1;
    enter.touchType = 1;
    enter.touchMultiple = 1.5f;
}

void WorldBossManager::requestCheckEnter() {
    post<ResponseChenkEnter>("/abyss_invasion/request_check",
        RequestCheckEnter().set_data_version(seting.get_data_version()), {"WorldBossManager"},
        [this](ResponseChenkEnter& reply) {
            // Taken before the switch, because the text for levelTooLow quotes it. getEnterLevel
            // gives it after any kind of reply.
            enterLevel = reply.get_level();
            switch (const int ret = reply.get_ret()) {
            // Both answers open the window, so the bosses can be looked at outside the hours too;
            // only the flag differs.
            case ResponseChenkEnter::running:
            case ResponseChenkEnter::notRunning:
                isTimeStart = ret == ResponseChenkEnter::running;
                client().uiSystem.openWnd("boss_selection");
                break;
            case ResponseChenkEnter::outdated:
                toast("WORLD_BOSS_DATA_TIME_OUT");
                break;
            case ResponseChenkEnter::levelTooLow:
                toast_text(cut_utf8(text("WORLD_BOSS_DATA_LEVEL_OUT", enterLevel), longestToast));
                break;
            }
        });
}

// Gives a copy, which stays as it is when a notification replaces the settings. The lower bound
// matters because the selected index is -1 before the first choice.
std::optional<BossInfo> WorldBossManager::findBoss(int index) const {
    const std::vector<BossInfo> bosses = seting.get_boss_list();
    return index >= 0 && index < std::ssize(bosses) ? std::optional(bosses[index]) : std::nullopt;
}

std::optional<EasyChangedataBossList> WorldBossManager::findProgress(int index) const {
    // Matched by id and not by place in the list, so the server may send the bosses in any order
    // or leave some out. Index 0 finds id 1.
    for (const EasyChangedataBossList& boss : easyChangeData.get_boss_meet())
        if (boss.get_id() == index + 1)
            return boss;
    return std::nullopt;
}

// Also false when the server has told nothing about this boss.
bool WorldBossManager::isBossMeet(int index) const {
    return std::ranges::any_of(easyChangeData.get_boss_meet(),
        [index](const auto& boss) { return boss.get_id() == index + 1 && boss.get_is_meet(); });
}

// The order of the entries is fixed: plain amounts, the random pet, title experience, then named
// pets.
std::vector<StarReward> WorldBossManager::getStarReward(int index) const {
    const std::optional<BossInfo> boss = findBoss(index);
    if (!boss)
        return {};

    const ResponseBossReward promised = boss->get_require_reward();
    const std::pair<const char*, int> amounts[] = {{"AWARD_ICON_COIN", promised.get_coin()},
        {"AWARD_ICON_POUND", promised.get_round()}, {"AWARD_ICON_DIAMOND", promised.get_diamond()},
        {"AWARD_ICON_SP", promised.get_sp()}, {"ICON_CREDIT_INCREASE", promised.get_credit()}};

    std::vector<StarReward> rewards;
    // Amounts of zero or less get no entry, so a boss that gives 500 coins and nothing else yields
    // a single one.
    for (const auto& [icon, amount] : amounts)
        if (amount >= 1)
            rewards.push_back({icon, std::to_string(amount)});
    if (promised.get_random_pet())
        rewards.push_back({"TASK_REWARD_ICON_PET", text("TASK_RANDOM_PET")});
    for (const RewardDesigExps& exp : promised.get_desig_exp())
        rewards.push_back({title_exp_icon(exp), std::to_string(exp.get_exp())});
    for (const RewardPets& pets : promised.get_pets()) {
        const NpcType& type = client().npcModule.getNpcTypeById(pets.get_type_id());
        // The icon comes from the figure, so a type without one is left out. A pet called Wolf
        // with a count of 2 reads "Wolfx2"; the text is cut to 49 bytes, while the name is handed
        // on uncut.
        if (type.figure)
            rewards.push_back({type.figure->icon,
                cut_utf8(text_format("%sx%d", type.name, pets.get_count()), longestPetText), type.name});
    }
    return rewards;
}

int WorldBossManager::getConquerorTimesLeft() const {
    // The leading 0LL makes the whole subtraction 64 bits wide, so it can't overflow before the
    // result is brought back to an int.
    return saturated(0LL + seting.get_total_conqueror_num() - easyChangeData.get_cur_conqueror_num());
}

int WorldBossManager::getHelperTimesLeft(long long playerId) const {
    // Starts from the full allowance and takes off what this helper has already given: 5 allowed
    // and 2 used leave 3. A player who isn't in the list keeps the full number.
    long long left = seting.get_total_player_num();
    for (const HelpPlayerInfo& helper : helpPlayer.get_player_list())
        if (helper.get_player_id() == playerId)
            left -= helper.get_cur_player_num();
    return saturated(left);
}

int WorldBossManager::getNextFightPrice() const {
    // The count of fights bought is in the number record, whereas the count of paid refreshes
    // below comes with the list of helpers.
    return next_price(seting.get_buy_fight_num_spend(), easyChangeData.get_cur_buy_fight_num());
}

int WorldBossManager::getNextRefreshPrice() const {
    return next_price(seting.get_diamond_refresh_spend(), helpPlayer.get_cur_diamond_refresh_num());
}

void WorldBossManager::requestBuyFights() const {
    post<ResponseBuyBossFightTimes>("/abyss_invasion/request_buy_fight_num",
        RequestBuyBossFightTimes().set_data_version(seting.get_data_version()), {"UIBossSelection", 467},
        toast_result<ResponseBuyBossFightTimes>(buyFightsTexts));
}

void WorldBossManager::requestFreeRefresh() const {
    client().busyManager.waitForRest();
    post<ResponseFreeRefreshPlayer>("/abyss_invasion/request_player_refresh",
        RequestFreeRefreshPlayer().set_data_version(seting.get_data_version()),
        {"UIWorldBossPlayerInfo", 210}, toast_result<ResponseFreeRefreshPlayer>(freeRefreshTexts));
}

void WorldBossManager::requestDiamondRefresh() const {
    client().busyManager.waitForRest();
    post<ResponseDiamondRefreshPlayer>("/abyss_invasion/request_diamond_player_refresh",
        RequestDiamondRefreshPlayer().set_data_version(seting.get_data_version()),
        {"UIWorldBossPlayerInfo", 173}, toast_result<ResponseDiamondRefreshPlayer>(diamondRefreshTexts));
}

void WorldBossManager::requestRankInfo() {
    const auto onReply = [this](ResponseWroldBossRank& reply) {
        // The list is replaced before the event, so listeners already read the new ranking.
        rankList = reply.get_player_list();
        rankInfoChanged();
    };
    post<ResponseWroldBossRank>("/abyss_invasion/request_rank",
        RequestWroldBossRank().set_data_version(seting.get_data_version()), {"WorldBossManager"}, onReply, {},
        {.onEnd = after_loss([this] { requestRankInfo(); })});
}

const worldBossRankPlayerList& WorldBossManager::getRankListAtindex(int index) const {
    // Static, because the method returns a reference and a local one would be gone by then. A
    // reference into the list itself lasts only until the next ranking reply replaces it.
    static const auto nobody = worldBossRankPlayerList().set_player_id(-1);
    return index >= 0 && index < getRankListSize() ? rankList[index] : nobody;
}

std::string world_boss_hours() {
    const WorldBossSeting& seting = client().worldBossManager.getWorldBossSeting();
    return cut_utf8(
        text("WORLD_BOSS_BEGIN_TIME", seting.get_start_time(), seting.get_end_time()), longestToast);
}

} // namespace qelvo
