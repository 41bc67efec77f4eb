// How far the player has come. Nothing here closes a section again.

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Core/Protocols/Post.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

// Ids that the mission table doesn't know are skipped, and sections that the list doesn't name
// keep what they had.
void MissionManager::processMissionList(const ResponseNotificationMissionList& list) {
    for (const ResponseMission& mission : list.get_missions()) {
        if (const auto section = impl->sectionOf(mission.get_mission_id())) {
            section->isOpen = true;
            section->starLevel = Impl::checkedStars(mission.get_star());
            section->vpCost = mission.get_vp();
        }
    }

    // Both lists must have come once before missionListEvent is raised, so the second of them
    // raises it, whichever that is. From then on each further list of either kind raises it again.
    impl->missionListReceived = true;
    if (impl->activityListReceived)
        missionListEvent();
}

void MissionManager::processActivityMissionList(const ResponseActivityMissionList& list) {
    for (const ResponseActivityMission& mission : list.get_missions()) {
        if (const auto section = impl->sectionOf(mission.get_mission_id())) {
            // An activity list can open a section but not close it: one that processMissionList
            // has opened stays open though its row here says false.
            section->isOpen = section->isOpen || mission.get_is_open();
            section->starLevel = Impl::checkedStars(mission.get_star());
            section->remainTime = mission.get_remain_time();
            section->completeNum = Impl::checkedCount(mission.get_complete());
            section->totalNum = Impl::checkedCount(mission.get_total());
            section->vpCost = mission.get_vp();
        }
    }

    impl->activityListReceived = true;
    if (impl->missionListReceived)
        missionListEvent();
    activityMissionListEvent();
}

bool MissionManager::requestActivityMissionList() {
    // The reply takes the same path as the list that the server sends unasked, so the same events
    // follow.
    post<ResponseActivityMissionList>("/mission/request_activity_mission", RequestActivityMissionList(),
        Impl::at(294), [this](ResponseActivityMissionList& list) { processActivityMissionList(list); }, {});
    // True doesn't tell whether the server has answered well; the list comes through the callback.
    return true;
}

void MissionManager::processEndlessMission(const ResponseNotificationEndlessMission& news) {
    EndlessMission& endless = impl->endless;
    endless.setCostVP(news.get_vp());
    endless.setRemainTimes(news.get_remain_times());
    // Without this field the count known so far stays.
    if (news.___exist("mission_count"))
        endless.setMissionCount(Impl::checkedCount(news.get_mission_count()));
    endless.setCanSlaughter(news.get_can_slaughter());
    endless.setSlaughtMax(news.get_slaughter_max());
    endless.setHistoricalMax(news.get_max());
}

void MissionManager::processTicketMissionData(const TicketMissionNotification& news) {
    // News with neither field raises no event.
    if (!news.___exist("tickets") && !news.___exist("missions"))
        return;

    for (const MissionTickets& tickets : news.get_tickets())
        client().player.getMissionTicketManager().pushMissionTicket(
            {tickets.get_type(), tickets.get_count(), tickets.get_max()});

    for (const TicketMissions& mission : news.get_missions()) {
        int chapterId = 0, sectionId = 0;
        // An id that the row lacks already fails as -1; the two comparisons also stop an id of 0.
        if (!getChapterAndSectionID(mission.get_mission_id(), chapterId, sectionId) || chapterId < 1 ||
            sectionId < 1)
            continue;

        // A row without its section ends the list, and nobody is told. That is meant.
        const auto section = impl->chapters.getMissionSection(chapterId, sectionId);
        // Tickets pushed above and rows handled before this one stay in force.
        if (!section)
            return;

        section->isOpen = true;
        section->starLevel = Impl::checkedStars(mission.get_star());
        section->vpCost = mission.get_vp();
        section->ticketType = mission.get_ticket_type();
        section->ticketCost = mission.get_ticket_cost();
    }
    ticketMissionEvent();
}

void MissionManager::openMission(int missionId, int vpCost) {
    const auto section = impl->sectionOf(missionId);
    if (!section) {
        LOG_LINE(ERROR, Impl::at(1800), "assert null");
        return;
    }

    // The section must change before the summary is fetched, because getMissionSummary copies
    // isOpen and the cost from it. The other way round, listeners of missionOpenEvent would get
    // the mission as still closed.
    section->isOpen = true;
    section->vpCost = vpCost;
    if (const MissionSummary* summary = getMissionSummary(missionId))
        missionOpenEvent(*summary);
}

} // namespace qelvo
