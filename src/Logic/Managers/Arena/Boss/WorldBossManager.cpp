#include "Logic/Managers/Arena/Boss/WorldBossManager.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Protocols/Messages/Arena/WorldBoss.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Saturated.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr size_t longestToast = 127, longestPetText = 49; // bytes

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
    const auto named = std::find_if(prices.rbegin(), prices.rend(),
        [bought](const buyFightSpend& price) { return price.time == bought + 1LL; });
    if (named != prices.rend())
        return named->spend;
    return prices.empty() ? -1 : prices.back().spend;
}

/// A handler for a reply that has only a result.
template<class Reply> auto toast_result(std::span<const RetText> texts) {
    return [texts](const Reply& reply) {
        if (reply.get_ret() == Reply::notRunning)
            toast_text(world_boss_hours());
        else
            toast_ret(reply.get_ret(), texts);
    };
}

} // namespace

WorldBossManager::WorldBossManager() {
    initWorldBossEnter();
}

void WorldBossManager::init() {
    addNotificationProcessor();
}

void WorldBossManager::initWorldBossEnter() {
    enter.position = {static_cast<float>(seting.latitude), static_cast<float>(seting.longitude)};
    enter.zorder = 10000;
    enter.animationId = 500;
    enter.scale = 1;
    enter.touchType = 1;
    enter.touchMultiple = 1.5f;
}

void WorldBossManager::requestCheckEnter() {
    post<ResponseChenkEnter>("/abyss_invasion/request_check",
        RequestCheckEnter().set_data_version(seting.data_version), {"WorldBossManager"},
        [this](ResponseChenkEnter& reply) {
            enterLevel = reply.get_level();
            switch (const int ret = reply.get_ret()) {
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

const BossInfo* WorldBossManager::findBoss(int index) const {
    return index >= 0 && index < std::ssize(seting.bosses) ? &seting.bosses[index] : nullptr;
}

const EasyChangedataBossList* WorldBossManager::findProgress(int index) const {
    return find_by(easyChangeData.bosses, index + 1, &EasyChangedataBossList::id);
}

bool WorldBossManager::isBossMeet(int index) const {
    return std::ranges::any_of(easyChangeData.bosses,
        [index](const EasyChangedataBossList& boss) { return boss.id == index + 1 && boss.isMeet; });
}

std::vector<StarReward> WorldBossManager::getStarReward(int index) const {
    const BossInfo* boss = findBoss(index);
    if (!boss)
        return {};

    const std::pair<const char*, int> amounts[] = {{"AWARD_ICON_COIN", boss->coin},
        {"AWARD_ICON_POUND", boss->round}, {"AWARD_ICON_DIAMOND", boss->diamond}, {"AWARD_ICON_SP", boss->sp},
        {"ICON_CREDIT_INCREASE", boss->credit}};

    std::vector<StarReward> rewards;
    for (const auto& [icon, amount] : amounts)
        if (amount >= 1)
            rewards.push_back({icon, std::to_string(amount)});
    if (boss->randomPet)
        rewards.push_back({"TASK_REWARD_ICON_PET", text("TASK_RANDOM_PET")});
    for (const RewardDesigExps& exp : boss->desigExp)
        rewards.push_back({exp.iconKey(), std::to_string(exp.exp)});
    for (const RewardPets& pets : boss->pets) {
        const NpcType& type = client().npcModule.getNpcTypeById(pets.typeId);
        if (type.figure)
            rewards.push_back({type.figure->icon,
                cut_utf8(text_format("%sx%d", type.name, pets.count), longestPetText), type.name});
    }
    return rewards;
}

int WorldBossManager::getConquerorTimesLeft() const {
    return saturated(0LL + seting.total_conqueror_num - easyChangeData.curConquerorNum);
}

int WorldBossManager::getHelperTimesLeft(long long playerId) const {
    long long left = seting.total_player_num;
    for (const HelpPlayerInfo& helper : helpPlayer.players)
        if (helper.playerId == playerId)
            left -= helper.curPlayerNum;
    return saturated(left);
}

int WorldBossManager::getNextFightPrice() const {
    return next_price(seting.buy_fight_num_spend, easyChangeData.curBuyFightNum);
}

int WorldBossManager::getNextRefreshPrice() const {
    return next_price(seting.diamond_refresh_spend, helpPlayer.curDiamondRefreshNum);
}

void WorldBossManager::requestBuyFights() const {
    post<ResponseBuyBossFightTimes>("/abyss_invasion/request_buy_fight_num",
        RequestBuyBossFightTimes().set_data_version(seting.data_version), {"UIBossSelection", 467},
        toast_result<ResponseBuyBossFightTimes>(buyFightsTexts));
}

void WorldBossManager::requestFreeRefresh() const {
    post<ResponseFreeRefreshPlayer>("/abyss_invasion/request_player_refresh",
        RequestFreeRefreshPlayer().set_data_version(seting.data_version), {"UIWorldBossPlayerInfo", 210},
        toast_result<ResponseFreeRefreshPlayer>(freeRefreshTexts));
}

void WorldBossManager::requestDiamondRefresh() const {
    post<ResponseDiamondRefreshPlayer>("/abyss_invasion/request_diamond_player_refresh",
        RequestDiamondRefreshPlayer().set_data_version(seting.data_version), {"UIWorldBossPlayerInfo", 173},
        toast_result<ResponseDiamondRefreshPlayer>(diamondRefreshTexts));
}

void WorldBossManager::requestRankInfo() {
    const auto onReply = [this](ResponseWroldBossRank& reply) {
        setRank(reply);
        rankInfoChanged();
    };
    post<ResponseWroldBossRank>("/abyss_invasion/request_rank",
        RequestWroldBossRank().set_data_version(seting.data_version), {"WorldBossManager"}, onReply, {});
}

void WorldBossManager::setRank(const ResponseWroldBossRank& reply) {
    rankList.clear();
    for (const ResponseWorldBossRankPlayerList& player : reply.get_player_list())
        rankList.push_back({.playerId = player.get_player_id(),
            .playerName = player.get_player_name(),
            .characterTypeId = player.get_character_type_id(),
            .level = player.get_level(),
            .avatar = player.get_avatar(),
            .gender = player.get_gender(),
            .titleId = player.get_title_id(),
            .ranking = player.get_ranking(),
            .roundNum = player.get_round_num(),
            .winNum = player.get_win_num()});
}

const worldBossRankPlayerList& WorldBossManager::getRankListAtindex(int index) const {
    static const worldBossRankPlayerList nobody;
    return index >= 0 && index < getRankListSize() ? rankList[index] : nobody;
}

std::string world_boss_hours() {
    const WorldBossSeting& seting = client().worldBossManager.getWorldBossSeting();
    return cut_utf8(text("WORLD_BOSS_BEGIN_TIME", seting.start_time, seting.end_time), longestToast);
}

} // namespace qelvo
