// The five notifications of the world boss.
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"

namespace qelvo {

namespace {

using SetingNotificationProcessor = NotificationHandler<ResponseWorldBossSeting>;
using ConquerorNotificationProcessor = NotificationHandler<ResponseWorldBossConqueror>;
using HelpPlayerNotificationProcessor = NotificationHandler<ResponseWorldBossPlayer>;
using EasyChangeDataNotificationProcessor = NotificationHandler<ResponseEasyChangeData>;
using RankRewardNotificationProcessor = NotificationHandler<ResponseRankReward>;

} // namespace

// Each handler captures this manager, which therefore has to outlive the registrations. The
// conqueror, the helpers and the numbers are stored first and announced afterwards, so listeners
// read the new record through the getters.
void WorldBossManager::addNotificationProcessor() {
    const LogPlace place{"WorldBossManager", __LINE__, "processNotificationValue"};
    on_notification<SetingNotificationProcessor>("abyss_invasion_setting", place, [this](auto& news) {
        // Windows close on this, while all that they show is still there.
        if (news.get_data_version() != seting.get_data_version())
            setingChanged();
        // Runs for an unchanged version as well: such a push still replaces the settings, only
        // without an event.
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
    // Raises no event; getRankReward gives the new list from the next read on.
    on_notification<RankRewardNotificationProcessor>(
        "abyss_invasion_rank_reward_info", place, [this](auto& news) { setRankReward(news); });
}

void WorldBossManager::setBossInfoList(const ResponseWorldBossSeting& news) {
    seting = news;
    // The marker's position is worked out from the settings, so it has to be redone after they are
    // replaced.
    initWorldBossEnter();
}

void WorldBossManager::setConqueror(const ResponseWorldBossConqueror& news) {
    // Id -1 stands for no conqueror. A blank record is stored then, so nothing else that came with
    // the message is kept.
    conqueror = news.get_player_id() == -1 ? WorldBossConqueror().set_player_id(-1) : news;
}

} // namespace qelvo
