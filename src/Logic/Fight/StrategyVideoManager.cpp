#include "Logic/Fight/StrategyVideoManager.h"

#include "Core/Protocols/Messages/Fights/Videos.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/DesignationSystem/WornTitle.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Fight/StrategyVideo.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <optional>

namespace qelvo {

namespace {

StrategyVideo video_of(const ResponseStrategy& record) {
    StrategyVideo video;
    video.playerId = record.get_player_id();
    video.playerName = record.get_player_name();
    video.avatar = record.get_avatar();
    video.playerLevel = record.get_player_level();
    video.gender = record.get_gender();
    video.titleId = record.get_title_id();
    video.star = record.get_star();
    video.fight = record.get_fight();
    video.videoId = record.get_video_id();
    video.time = record.get_time();

    for (const ResponsePetList& pet : record.get_pet_list())
        video.pets.push_back({pet.get_id(), pet.get_type_id(), pet.get_level()});
    video.followPetIds = record.get_follow_pet_ids();
    for (const ResponseHeroSkills& skill : record.get_hero_skills())
        video.heroSkills.push_back({skill.get_skill_id(), skill.get_level()});

    if (record.___exist("put_on_desig"))
        video.designation = worn_title(record.get_put_on_desig());
    return video;
}

} // namespace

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

void StrategyVideoManager::updateStrayegyVideo(int missionId) {
    impl->missionId = missionId;
    impl->listReady = false;
    post<ResponseStrategyList>("/video/request_mission_strategy_list",
        RequestMissionStrategy().set_mission_id(missionId), LogPlace("StrategyVideoManager"),
        [this](ResponseStrategyList& reply) {
            impl->listReady = true;
            impl->videos.clear();
            for (const ResponseStrategy& record : reply.get_strategy_list())
                impl->videos.push_back(video_of(record));
            listUpdatedEvent();
        },
        {});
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
            impl->video.reset();
            if (reply.get_ret() == ResponsePlayVideo::expired) {
                toast("VIDEO_EXPIRED");
                videoExpiredEvent();
                return false;
            }

            impl->video = impl->planOf(reply);
            if (videoType == strategyVideo) {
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
    return impl->video && client().getFightManager()->start(*impl->video, LogPlace("StrategyVideoManager"));
}

} // namespace qelvo
