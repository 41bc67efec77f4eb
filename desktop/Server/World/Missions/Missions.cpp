// What is open to the player, and the news of it.

#include "desktop/Server/World/Missions/Missions.h"

#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Fights/Videos.h"
#include "desktop/Server/World/Missions/MissionRecord.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

constexpr int firstMission = 101;

// Two islands are behind them; on the third, and on medium and hard, there is work left.
constexpr std::pair<int, int> veteransStars[] = {{101, 3}, {102, 3}, {103, 2}, {104, 3}, {105, 1}, {106, 1},
    {201, 3}, {202, 2}, {203, 1}, {204, 1}, {205, 1}, {301, 1}, {10101, 3}, {10102, 1}, {10103, 1}};

// Every account starts with the first mission open and the time from which opensIn is counted.
// Veterans then get stars, buffs and tickets on top.
void begin(Account& account) {
    MissionRecord& record = account.record<MissionRecord>();
    record.createdAt = now();
    open_mission(account, firstMission);
    if (!account.isVeteran())
        return;

    for (const auto& [missionId, stars] : veteransStars) {
        record.stars[missionId] = stars;
        // Only what the first star opens is opened here, whatever the number of stars. The order
        // of the list does no harm: open_mission leaves stars that are already set, and a mission
        // opened with 0 gets its own number when its turn comes.
        for (const int next : star_rule(missionId, 1).opens)
            open_mission(account, next);
    }
    record.buffs = {
        {static_cast<int>(MissionBuffType::characterExp), 5}, {static_cast<int>(MissionBuffType::coin), 2}};
    give_tickets(account, 1, 2);
}

/// The open missions of one type, each with its stars.
std::vector<std::pair<const MissionRule*, int>> open_missions(const Account& account, MissionType type) {
    std::vector<std::pair<const MissionRule*, int>> open;
    // The record may hold ids that the tables do not know; these are left out. The pointers stay
    // good, since the rules are kept for the whole run.
    for (const auto& [missionId, stars] : account.record<MissionRecord>().stars)
        if (const MissionRule* mission = mission_rule(missionId); mission && mission->type == type)
            open.emplace_back(mission, stars);
    return open;
}

ResponseNotificationMissionList mission_news(const Account& account) {
    ResponseNotificationMissionList news;
    for (const auto& [mission, stars] : open_missions(account, MissionType::common))
        news.add_missions(
            ResponseMission().set_mission_id(mission->id).set_star(stars).set_vp(mission->vitality));
    return news;
}

// Falls to 0 and below once the time has come: made at 1000 with opensIn 600, the mission has 400
// seconds to go at 1200 and -100 at 1700.
long long seconds_until_open(const Account& account, const MissionRule& mission) {
    return account.record<MissionRecord>().createdAt + mission.opensIn - now();
}

ResponseActivityMissionList activities(const Account& account, bool withTimes) {
    MissionRecord& record = account.record<MissionRecord>();
    ResponseActivityMissionList list;
    list.set_missions({});

    for (const auto& [mission, stars] : open_missions(account, MissionType::activity)) {
        const bool open = has_opened(account, *mission);
        // For an open mission this is the time until midnight, for the others the time until they
        // open.
        const int seconds =
            static_cast<int>(open ? next_midnight() - now() : seconds_until_open(account, *mission));
        list.add_missions(ResponseActivityMission()
                              .set_mission_id(mission->id)
                              .set_is_open(open)
                              .set_star(stars)
                              .set_remain_time(withTimes ? seconds : 0)
                              .set_complete(record.today.entries[mission->id])
                              .set_total(mission->dailyEntries)
                              .set_vp(mission->vitality));
    }
    return list;
}

/// Time that passes is no news.
ResponseActivityMissionList activity_news(Account& account) {
    MissionRecord& record = account.record<MissionRecord>();
    // The list is written without times to see whether anything else has changed. If not, the last
    // list is returned just as it was, old times included; with fresh times it would differ from
    // one second to the next.
    if (std::string state = activities(account, false).write(); state != record.activitiesTold) {
        record.activitiesTold = std::move(state);
        record.activityNews = activities(account, true);
    }
    return record.activityNews;
}

// Asked for directly, the list has fresh times, and what activity_news remembers is left as it is.
ResponseActivityMissionList list_activities(Account& account, const RequestActivityMissionList&) {
    return activities(account, true);
}

ResponseNotificationMissionBuffList buff_news(const Account& account) {
    ResponseNotificationMissionBuffList news;
    // Set even when no buff is held, so that the news then carries an empty list.
    news.set_buff_list({});
    for (const auto& [type, fights] : account.record<MissionRecord>().buffs)
        news.add_buff_list(
            ResponseMissionBuff().set_buff_type(type).set_value(buff_percent(type)).set_count(fights));
    return news;
}

// These are the counts that pay_entry raises and that go back to 0 with the new day.
ExpressPayNotification pay_news(const Account& account) {
    const MissionRecord::Today& today = account.record<MissionRecord>().today;
    return ExpressPayNotification()
        .set_pay_normal_mission_vp(today.paidNormalVp)
        .set_pay_activity_mission_vp(today.paidActivityVp)
        .set_pay_activity_mission_limit(today.paidActivityEntries);
}

} // namespace

bool has_opened(const Account& account, const MissionRule& mission) {
    return mission.opensIn == 0 || seconds_until_open(account, mission) <= 0;
}

TicketMissionNotification ticket_news(const Account& account, bool withMissions) {
    MissionRecord& record = account.record<MissionRecord>();
    TicketMissionNotification news;

    for (const auto& [mission, stars] : open_missions(account, MissionType::ticket)) {
        // A type that is held already keeps its count. This is done without the missions too, so
        // both forms of the news list the same tickets.
        record.tickets.try_emplace(mission->ticketType); // none is a number too
        if (withMissions)
            news.add_missions(TicketMissions()
                                  .set_mission_id(mission->id)
                                  .set_star(stars)
                                  .set_vp(mission->vitality)
                                  .set_ticket_type(mission->ticketType)
                                  .set_ticket_cost(mission->ticketCost));
    }
    for (const auto& [type, held] : record.tickets)
        news.add_tickets(MissionTickets().set_type(type).set_count(held.count).set_max(held.most));
    return news;
}

// Opening a mission again keeps its stars. An unknown id is not recorded and gives 0; otherwise
// the vitality is returned, which grant_stars puts into its reply.
int open_mission(Account& account, int missionId) {
    const MissionRule* mission = mission_rule(missionId);
    if (!mission)
        return 0;
    account.record<MissionRecord>().stars.try_emplace(missionId, 0);
    return mission->vitality;
}

// Being in the map is what makes a mission open; 0 stars there means open but not won yet.
bool is_mission_open(const Account& account, int missionId) {
    return account.record<MissionRecord>().stars.contains(missionId);
}

// Gives 0 for a closed mission as well, so this cannot tell it from an open one without stars.
int stars_of(const Account& account, int missionId) {
    return is_mission_open(account, missionId) ? account.record<MissionRecord>().stars.at(missionId) : 0;
}

void give_tickets(Account& account, int type, int count, bool raisesLimit) {
    MissionRecord::Tickets& held = account.record<MissionRecord>().tickets[type];
    // Raising the limit adds no tickets. Otherwise what goes over the limit is lost: 3 more on top
    // of 4, with 5 as the most, leave 5.
    if (raisesLimit)
        held.most += count;
    else
        held.count = std::min(held.count + count, held.most);
}

void give_buff(Account& account, int buffId) {
    // Fights add up by type: 2 left and a new buff of 5 make 7, even if the two came from
    // different buff ids.
    if (const BuffRule buff = buff_rule(buffId); buff.type != 0)
        account.record<MissionRecord>().buffs[buff.type] += buff.fights;
}

void add_missions(World& world) {
    world.accountCreated += begin;
    // The whole of Today is replaced, so a counter added there is reset with no change here.
    world.dayBegan += [](Account& account) { account.record<MissionRecord>().today = {}; };
    // Forgetting the last state makes activity_news build a new list after login, with times that
    // are right for this session.
    world.loggingIn +=
        [](Account& account, ResponsePlayer&) { account.record<MissionRecord>().activitiesTold.clear(); };

    // The enter function holds news back by these same keys, so a key renamed here has to be
    // renamed there too.
    world.tell("mission_list", mission_news);
    world.tell("activity_mission_list", activity_news);
    world.tell("ticket_mission", [](const Account& account) { return ticket_news(account, true); });
    world.tell("mission_buff", buff_news);
    world.tell("express_pay", pay_news);
    world.answer("/mission/request_activity_mission", list_activities);

    add_mission_entry(world);
    add_sweeps(world);
    add_endless(world);
    add_videos(world);
}

} // namespace qelvo::desktop
