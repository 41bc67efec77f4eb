// Nothing is stored: a video's id says who fought where, and is the seed of the fight.

#include "desktop/Server/World/Fights/Videos.h"

#include "Core/Protocols/Messages/Fights/Videos.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Missions/MissionRules.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Social/Messages.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <set>

namespace qelvo::desktop {

namespace {

// Any type other than messageVideo is played as a strategy video, and the reply names one of these
// two, not the number that was asked for.
constexpr int strategyVideo = 0, messageVideo = 1;
constexpr size_t videosPerMission = 5;
// Mission 12 and place 345 make the id 12345, and dividing by 1000 gives 12 again. A roster of
// more than 1000 places would run into the ids of the next mission.
constexpr long long idsPerMission = 1000; // one for each place in the roster

/// The oldest video of each list expires just before the player asks for it.
struct VideoRecord {
    static constexpr char key[] = "videos";
    // Filled by play_strategy and left out by list. An id holds its mission too, so one set does
    // for every mission.
    std::set<long long> expired;
    void keep(Archive& archive) { archive("expired", expired); }
};

struct Video {
    long long id;
    // Borrowed from the roster, which must stay in place while the video is in use.
    const MadeUpPlayer* player;
    FightOutcome outcome;
};

/// Winners from all over the roster, the weakest first: theirs are the fights to learn from.
std::vector<Video> videos_of(int missionId) {
    constexpr int stride = 7;
    std::vector<Video> videos;
    const MissionRule* mission = mission_rule(missionId);
    if (!mission || mission->teams.empty())
        return videos;

    // Counts back from the end of the roster. With 200 players, mission 10 starts at 199 - 3 = 196
    // and goes on with 189 and 182. Missions with different remainders by 7 share no places.
    int place = static_cast<int>(roster().size()) - 1 - missionId % stride;
    // Lost fights and empty teams don't count towards the five, so the roster may run out first
    // and the list be shorter.
    for (; place >= 0 && videos.size() < videosPerMission; place -= stride) {
        const MadeUpPlayer& player = roster()[place];
        if (player.team.empty())
            continue;

        const long long id = missionId * idsPerMission + place;
        // The id is the seed, so listing and playing come to the same fight as long as the roster,
        // the teams and the mission's rules stay the same.
        FightOutcome outcome =
            compute_fight({.offense = {team_of(player)}, .stages = enemies_of(*mission, mission->teams)}, id);
        if (outcome.won)
            videos.push_back({id, &player, std::move(outcome)});
    }
    return videos;
}

ResponseStrategy describe(const Video& video, const Account& account, long long time) {
    const MadeUpPlayer& player = *video.player;
    // Three stars if no pet fell in the winning team, otherwise one.
    ResponseStrategy record;
    record.set_player_id(player.id)
        .set_player_name(player.name)
        .set_player_level(player.character->getLevel())
        .set_avatar(player.avatar)
        .set_gender(player.gender)
        .set_title_id(title_of(rank_of(player, account)))
        .set_time(time)
        .set_star(video.outcome.petsFallen == 0 ? 3 : 1)
        .set_fight(player.power)
        .set_video_id(video.id);

    for (const auto& pet : player.team) {
        record.add_pet_list(
            ResponsePetList().set_id(pet->id).set_type_id(pet->getType().type_id).set_level(pet->getLevel()));
        record.add_follow_pet_ids(pet->id);
    }
    for (const auto& [skillId, level] : player.skills)
        record.add_hero_skills(ResponseHeroSkills().set_skill_id(skillId).set_level(level));
    if (player.designation != 0)
        record.set_put_on_desig(worn_designation(player));
    return record;
}

ResponseStrategyList list(Account& account, const RequestMissionStrategy& request) {
    // The first video shown is 6 hours 37 minutes old, a fifth one 33 hours 5 minutes. The times
    // count back from the moment of asking, so they move along with it.
    constexpr long long millisApart = 397 * 60 * 1000;
    ResponseStrategyList reply;
    long long time = now_millis();
    for (const Video& video : videos_of(request.get_mission_id()))
        if (!account.record<VideoRecord>().expired.contains(video.id))
            reply.add_strategy_list(describe(video, account, time -= millisApart));
    return reply;
}

ResponsePlayVideo play_strategy(Account& account, long long id) {
    // Works the whole list out again from the id alone. An unknown mission gives an empty list,
    // and the answer is then "expired".
    const std::vector<Video> videos = videos_of(static_cast<int>(id / idsPerMission));
    ResponsePlayVideo reply;
    // Only a full list loses its last and oldest video. A shorter one keeps all it has, so that a
    // mission with few winners still has something to show.
    if (videos.size() == videosPerMission && id == videos.back().id) {
        account.record<VideoRecord>().expired.insert(id);
        return reply.set_ret(ResponsePlayVideo::expired);
    }

    for (const Video& video : videos)
        if (video.id == id)
            return reply.set_ret(ResponsePlayVideo::ok)
                .set_fight(video.outcome.script)
                .set_offence_player_name(video.player->name);
    return reply.set_ret(ResponsePlayVideo::expired);
}

/// No fight was computed for the message. So the side that won by its words is made strong enough for that.
FightOutcome duel_as_told(FightTeam offense, FightTeam defense, bool attackerWon, long long seed) {
    constexpr int firstHelp = 50, mostHelp = 12'800; // percent
    // Refers to the function's own copy of the team, so the help reaches the repeated fights below
    // but not the caller's team.
    FightBonus& winner = (attackerWon ? offense : defense).bonus;
    FightOutcome duel = compute_fight({.offense = {offense}, .stages = {defense}}, seed);
    // Help adds up: 50 percent, then 150, then 350, up to 25,550 after nine raises. The seed stays
    // the same, so only the bonus changes between tries. If the last try still goes the other way,
    // that fight is returned.
    for (int help = firstHelp; duel.won != attackerWon && help <= mostHelp; help *= 2) {
        winner.hp += help;
        winner.attack += help;
        duel = compute_fight({.offense = {offense}, .stages = {defense}}, seed);
    }
    return duel;
}

ResponsePlayVideo play_duel(const Account& account, long long id) {
    const MadeUpPlayer* attacker = made_up_player(id);
    // The defender is the account with its present team, so the same message may show another
    // fight once the team has changed.
    const FightTeam defense = team_of(account);
    if (!attacker || attacker->team.empty() || defense.pets.empty())
        return ResponsePlayVideo().set_ret(ResponsePlayVideo::expired);

    // The game puts "VS" between the names, without spaces.
    return ResponsePlayVideo()
        .set_ret(ResponsePlayVideo::ok)
        .set_fight(duel_as_told(team_of(*attacker), defense, tells_of_conquest(account, id), id).script)
        .set_offence_player_name(attacker->name + " ")
        .set_defence_player_name(" " + account.name);
}

ResponsePlayVideo play(Account& account, const RequestPlayVideo& request) {
    const bool isDuel = request.get_video_type() == messageVideo;
    ResponsePlayVideo reply =
        isDuel ? play_duel(account, request.get_video_id()) : play_strategy(account, request.get_video_id());
    return reply.set_video_type(isDuel ? messageVideo : strategyVideo);
}

} // namespace

// Either request can be answered without the other: what play needs is worked out from the video's
// id and the account.
void add_videos(World& world) {
    world.answer("/video/request_mission_strategy_list", list);
    world.answer("/video/request_play_video", play);
}

} // namespace qelvo::desktop
