/*
 * Fetches a mission's list of recorded fights and plays single ones from the server.
 * updateStrayegyVideo() fills the list and raises listUpdatedEvent. updateFightVideo() turns a
 * reply into a FightPlan, keeps it in impl->video and starts it through playVideo(). The plan
 * stays there afterwards, so playVideo() can show the same fight again without a new request. The
 * mission id set by the list request also serves planOf() when it looks for the map.
 */
#include "Logic/Fight/StrategyVideoManager.h"

#include "Core/Protocols/Messages/Fights/Videos.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <optional>

namespace qelvo {

struct StrategyVideoManager::Impl {
    FightPlan planOf(const ResponsePlayVideo& reply) const;

    std::vector<StrategyVideo> videos;
    int missionId = 0;
    bool listReady = false;
    int maxStrategy = 5;

    std::optional<FightPlan> video; // the one asked for last, unless that had expired
};

StrategyVideoManager::StrategyVideoManager() : impl(std::make_unique<Impl>()) {}
StrategyVideoManager::~StrategyVideoManager() = default;

// The previous list stays in videos until the reply comes, so isListReady() tells whether it
// belongs to the mission asked for.
void StrategyVideoManager::updateStrayegyVideo(int missionId) {
    // By then another mission's may have been asked for.
    const auto askAgain = [this] {
        // Nothing to do once a list has arrived. Otherwise the mission stored last is asked for,
        // not the one of the request that was lost.
        if (!impl->listReady)
            updateStrayegyVideo(impl->missionId);
    };
    impl->missionId = missionId;
    impl->listReady = false;
    post<ResponseStrategyList>("/video/request_mission_strategy_list",
        RequestMissionStrategy().set_mission_id(missionId), LogPlace("StrategyVideoManager"),
        [this](ResponseStrategyList& reply) {
            // The flag and the list are set before the event, so its listeners already read the
            // new state.
            impl->listReady = true;
            impl->videos = reply.get_strategy_list();
            listUpdatedEvent();
        },
        {}, {.onEnd = after_loss(askAgain)});
}

std::vector<StrategyVideo> StrategyVideoManager::getStrategyVideo() const {
    return impl->videos;
}

bool StrategyVideoManager::isListReady() const {
    return impl->listReady;
}

int StrategyVideoManager::getMissionID() const {
    return impl->missionId;
}

void StrategyVideoManager::setMaxStrategy(int most) {
    impl->maxStrategy = most;
}

int StrategyVideoManager::getMaxStrategy() const {
    return impl->maxStrategy;
}

void StrategyVideoManager::updateFightVideo(long long videoId, int videoType) {
    request_fight<ResponsePlayVideo>("/video/request_play_video",
        RequestPlayVideo().set_video_id(videoId).set_video_type(videoType), LogPlace("StrategyVideoManager"),
        [this, videoType](ResponsePlayVideo& reply) {
            // Cleared first, so that after an expired reply playVideo() returns false instead of
            // showing the fight before it.
            impl->video.reset();
            if (reply.get_ret() == ResponsePlayVideo::expired) {
                toast("VIDEO_EXPIRED");
                videoExpiredEvent();
                return false;
            }

            impl->video = impl->planOf(reply);
            if (videoType == strategyVideo) {
                // Set by the type that was asked for. The window is opened before the event, which
                // then announces the list already held; nothing is fetched again.
                impl->video->onReturn = [this] {
                    client().getWorldBroadcast()->onStrategyVideoReturn();
                    client().uiSystem.openWnd("strategy_video");
                    listUpdatedEvent();
                };
            } else if (videoType == messageVideo) {
                impl->video->onReturn = [] { client().uiSystem.openWnd("social"); };
            }
            videoReadyEvent();
            return playVideo();
        });
}

// Goes by the type in the reply. A message's fight begins with a random map, which getMapId() is
// then handed; its title joins both names, so A and B become AVSB. For other types the mission
// gives the map, and the title is the first player's name alone.
FightPlan StrategyVideoManager::Impl::planOf(const ResponsePlayVideo& reply) const {
    FightPlan plan{.script = reply.get_fight(), .info = {.freeSpeed = true}};
    if (reply.get_video_type() == messageVideo) {
        plan.mapId = random_fight_map();
        client().taskManager.getMapId(missionId, plan.mapId);
        plan.info.title = as_typed(reply.get_offence_player_name() + "VS" + reply.get_defence_player_name());
    } else {
        plan.mapId = client().missionManager.getMissionMapInfo(missionId).mapId;
        plan.info.title = as_typed(reply.get_offence_player_name());
    }
    return plan;
}

bool StrategyVideoManager::playVideo() {
    // Without a kept plan the fight manager isn't asked at all.
    return impl->video && client().getFightManager()->start(*impl->video, LogPlace("StrategyVideoManager"));
}

} // namespace qelvo
