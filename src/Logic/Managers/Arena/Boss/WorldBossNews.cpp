// The five notifications of the world boss, and how the WorldBossManager stores them.
#include "Core/Map/LocationCoordinate.h"
#include "Core/Protocols/Messages/Arena/WorldBoss.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"

namespace qelvo {

namespace {

using SetingNotificationProcessor = NotificationHandler<ResponseWorldBossSeting>;
using ConquerorNotificationProcessor = NotificationHandler<ResponseWorldBossConqueror>;
using HelpPlayerNotificationProcessor = NotificationHandler<ResponseWorldBossPlayer>;
using EasyChangeDataNotificationProcessor = NotificationHandler<ResponseEasyChangeData>;
using RankRewardNotificationProcessor = NotificationHandler<ResponseRankReward>;

std::vector<RewardDesigExps> read_exps(const std::vector<ResponseRewardDesigExp>& messages) {
    std::vector<RewardDesigExps> exps;
    for (const ResponseRewardDesigExp& exp : messages)
        exps.push_back({exp.get_series_id(), exp.get_exp()});
    return exps;
}

std::vector<RewardPets> read_pets(const std::vector<ResponseRewardPets>& messages) {
    std::vector<RewardPets> pets;
    for (const ResponseRewardPets& pet : messages)
        pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_count()});
    return pets;
}

} // namespace

void WorldBossManager::addNotificationProcessor() {
    const LogPlace place{"WorldBossManager", __LINE__, "processNotificationValue"};
    on_notification<SetingNotificationProcessor>("abyss_invasion_setting", place, [this](auto& news) {
        // Windows close on this, while all that they show is still there.
        if (news.get_data_version() != seting.data_version)
            setingChanged();
        setBossInfoList(news);
    });
    on_notification<ConquerorNotificationProcessor>(
        "abyss_invasion_conqueror_info", place, [this](auto& news) {
            setConqueror(news);
            conquerorChanged();
        });
    on_notification<HelpPlayerNotificationProcessor>(
        "abyss_invasion_players_info", place, [this](auto& news) {
            setHelpPlayer(news);
            helpPlayerChanged();
        });
    on_notification<EasyChangeDataNotificationProcessor>(
        "abyss_invasion_num_info", place, [this](auto& news) {
            setEasyChangeData(news);
            easyChangeDataChanged();
        });
    on_notification<RankRewardNotificationProcessor>(
        "abyss_invasion_rank_reward_info", place, [this](auto& news) { setRankReward(news); });
}

void WorldBossManager::setBossInfoList(const ResponseWorldBossSeting& news) {
    seting.reset();
    seting.data_version = news.get_data_version();
    // The fractions are meant to go: the star diagram knows whole degrees only.
    const auto place = LocationCoordinate::fromMillionths(news.get_latitude(), news.get_longitude());
    seting.longitude = static_cast<int>(place.longitude);
    seting.latitude = static_cast<int>(place.latitude);
    seting.start_time = news.get_start_time();
    seting.end_time = news.get_end_time();
    seting.icon_show_level = news.get_icon_show_level();
    setBoss(news);

    seting.total_fight_num = news.get_total_fight_num();
    seting.total_conqueror_num = news.get_total_conqueror_num();
    seting.total_player_num = news.get_total_player_num();
    seting.total_buy_fight_num = news.get_total_buy_fight_num();
    seting.buy_fight_num = news.get_buy_fight_num();
    setBuyFightNumSpendList(news);

    seting.player_refresh_num = news.get_player_refresh_num();
    seting.total_diamond_refresh_num = news.get_total_diamond_refresh_num();
    setDiamondRefreshSpendList(news);

    initWorldBossEnter();
}

void WorldBossManager::setBoss(const ResponseWorldBossSeting& news) {
    for (const ResponseBossInfo& message : news.get_boss_list()) {
        BossInfo& boss = seting.bosses.emplace_back();
        boss.id = message.get_id();
        boss.mapId = message.get_map_id();
        boss.showImageId = message.get_show_image_id();
        boss.require = message.get_require();
        for (const ResponseBossTeamMember& enemy : message.get_enemy_list())
            boss.enemies.push_back({enemy.get_pos(), enemy.get_type_id(), enemy.get_level()});

        const ResponseBossReward reward = message.get_require_reward();
        boss.coin = reward.get_coin();
        boss.round = reward.get_round();
        boss.diamond = reward.get_diamond();
        boss.sp = reward.get_sp();
        boss.credit = reward.get_credit();
        boss.randomPet = reward.get_random_pet();
        boss.desigExp = read_exps(reward.get_desig_exp());
        boss.pets = read_pets(reward.get_pets());
    }
}

void WorldBossManager::setBuyFightNumSpendList(const ResponseWorldBossSeting& news) {
    for (const ResponseBuyFightSpend& price : news.get_buy_fight_num_spend())
        seting.buy_fight_num_spend.push_back({price.get_time(), price.get_spend()});
}

void WorldBossManager::setDiamondRefreshSpendList(const ResponseWorldBossSeting& news) {
    for (const ResponseDiamondRefreshSpend& price : news.get_diamond_refresh_spend())
        seting.diamond_refresh_spend.push_back({price.get_time(), price.get_spend()});
}

void WorldBossManager::setConqueror(const ResponseWorldBossConqueror& news) {
    conqueror = {};
    if (news.get_player_id() == -1)
        return;

    conqueror.playerId = news.get_player_id();
    conqueror.name = news.get_name();
    for (const ResponseWorldBossConquerorTeamMember& pet : news.get_conqueror_pet_list())
        conqueror.pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_pet_id()});
}

void WorldBossManager::setHelpPlayer(const ResponseWorldBossPlayer& news) {
    helpPlayer = {};
    helpPlayer.curPlayerRefreshNum = news.get_cur_player_refresh_num();
    helpPlayer.curDiamondRefreshNum = news.get_cur_diamond_refresh_num();

    for (const ResponseWorldBossPlayerInfo& message : news.get_player_list()) {
        HelpPlayerInfo& helper = helpPlayer.players.emplace_back();
        helper.playerId = message.get_player_id();
        helper.name = message.get_name();
        helper.curPlayerNum = message.get_cur_player_num();
        for (const ResponseWorldBossPlayerTeamMember& pet : message.get_pet_list())
            helper.pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_pet_id(), pet.get_spend()});
    }
}

void WorldBossManager::setEasyChangeData(const ResponseEasyChangeData& news) {
    easyChangeData = {};
    easyChangeData.totalFightNum = news.get_total_fight_num();
    easyChangeData.curConquerorNum = news.get_cur_conqueror_num();
    easyChangeData.ranking = news.get_ranking();
    easyChangeData.curBuyFightNum = news.get_cur_buy_fight_num();
    for (const ResponseEasyChangeDataBossList& boss : news.get_boss_meet())
        easyChangeData.bosses.push_back({boss.get_id(), boss.get_is_meet(), boss.get_round_num()});
}

void WorldBossManager::setRankReward(const ResponseRankReward& news) {
    rankReward.clear();
    for (const ResponseRankRewardInfo& band : news.get_reward_list())
        rankReward.push_back({.ranking = band.get_ranking(),
            .desc = band.get_desc(),
            .coin = band.get_coin(),
            .diamond = band.get_diamond(),
            .vp = band.get_vp(),
            .pets = read_pets(band.get_pets()),
            .randomPet = band.get_random_pet(),
            .desigExp = read_exps(band.get_desig_exp())});
}

} // namespace qelvo
