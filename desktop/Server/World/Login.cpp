/*
 * Answers the calls for the zone list, for logging in and for creating a character. The last two
 * pass the same check, then look for the account by zone and open id. Login makes a missing
 * account itself, except in the newcomers' zone, where it refuses and a create call has to follow.
 * Both end in the same welcome: it begins the session, describes the account, lets the world's
 * login handlers change that description, and adds the news to the finished reply.
 */
#include "Core/Protocols/Messages/Login.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Tasks/Tasks.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

// The code is what a login request names its zone by, so no two zones may share one: the search
// stops at the first match.
struct ZoneInfo {
    Zone zone;
    const char *code, *name;
};
// The order matters: list_zones marks the first entry, and no other, as the prior one.
constexpr ZoneInfo zones[] = {{Zone::newcomers, "1", "New adventure"}, {Zone::veterans, "2", "All unlocked"},
    {Zone::offSeason, "3", "Off season"}};

/// Null for an unknown one.
const ZoneInfo* zone_of(const RequestLogin& request) {
    const auto found = std::find_if(std::begin(zones), std::end(zones),
        [code = request.get_zone_code()](const ZoneInfo& zone) { return code == zone.code; });
    return found == std::end(zones) ? nullptr : found;
}

ResponseZoneList list_zones(const std::string& address, const std::string& channel) {
    const size_t host = address.rfind('/') + 1, port = address.rfind(':') + 1;
    ResponseZoneList reply;
    reply.set_ret(reply.listed);
    // The zones share one address and port, so it is the zone code in later requests that tells
    // them apart.
    for (const ZoneInfo& zone : zones)
        reply.add_list(ResponseZoneInfo()
                           .set_zone_code(zone.code)
                           .set_ip(address.substr(host, port - 1 - host))
                           .set_port(std::stoi(address.substr(port)))
                           .set_name(zone.name)
                           .set_channel(channel)
                           .set_prior(&zone == zones));
    return reply;
}

/// How often the game asks for news: about once a minute, and so that it asks right after midnight.
int sync_interval() {
    // The seconds until one second past midnight, the moment that a request should hit or follow
    // closely.
    const long long newDay = next_midnight() - now() + 1;
    int best = 60;
    // Compares by how much each interval's first multiple at or after that moment overshoots it.
    // With 1000 seconds left, 60 is 20 late, 59 is 3 late, and 50 wins, as 20 times 50 is exactly
    // 1000. Counting down with a strict comparison keeps the longer interval when two are equal.
    for (int seconds = 59; seconds >= 45; --seconds)
        if ((seconds - newDay % seconds) % seconds < (best - newDay % best) % best)
            best = seconds;
    return best;
}

ResponseSettings settings(const Account& account) {
    const auto miscellaneous =
        ResponseSettingMisc().set_max_strategy(20).set_max_follow(50).set_max_subordinate(10);
    // The limits for coins and diamonds are the same for every account; those for vp, cp and pets
    // are read from the account itself.
    const auto most = ResponseSettingPlayerBasic()
                          .set_max_vp(account.mostVp)
                          .set_max_coin(Account::mostCoin)
                          .set_max_diamond(Account::mostDiamond)
                          .set_max_cp(account.mostCp);
    const auto pets = ResponseSettingNpc()
                          .set_max_npc_levels({0, 40, 50, 60, 80, 100, 120})
                          .set_feed_offer_xp_ratio(0.7f)
                          .set_max_pet_num(account.mostPets);
    return ResponseSettings()
        .set_sync_interval(sync_interval())
        .set_num_within_charts({placesOfTitles.begin(), placesOfTitles.end()})
        .set_misc(miscellaneous)
        .set_player_basic(most)
        .set_npc(pets);
}

ResponsePlayer describe(const Account& account) {
    // The conversion sees the character alone. Title and gender need the account, so they are set
    // afterwards.
    auto character = to_message<ResponseCharacter>(*account.character);
    character.set_title_id(title_of(rank_of(account)));
    character.set_gender(account.gender).set_sp_bought_times(0).set_obtained_groove(1);
    character.set_skills_in_groove({}).set_cur_skills({});
    return ResponsePlayer()
        .set_character(character)
        .set_pets(account.petList())
        .set_follow_pet_ids(account.team)
        .set_defend_pet_ids(account.defenders)
        .set_basic_info(ResponseBasicInfo()
                            .set_player_id(account.id)
                            .set_player_name(account.name)
                            .set_avatar(account.avatar)
                            .set_hd_avatar(account.hdAvatar))
        .set_settings(settings(account))
        .set_location(ResponsePlayerLocation()
                          .set_latitude(account.location.latitudeInMillionths())
                          .set_longitude(account.location.longitudeInMillionths()))
        .set_rename_info(ResponseRenameInfo().set_renamed_times(0).set_next_cost_diamond(0))
        .set_designations(ResponseDesignations().set_put_on(0).set_desig_exp({}).set_desig_changed({}))
        .set_conquer(ResponseConquerData()
                         .set_cp(account.cp)
                         .set_conqueror_id(0)
                         .set_conqueror_name("")
                         .set_enemy_id(0));
}

/// The game plays the opening and the first guide for a new account only. They end with the first task, and
/// whoever has left before it shall have them again.
bool is_new(const Account& account) {
    // Both conditions are needed: someone still on level 1 who has begun the tasks is past the
    // opening.
    return account.character->getLevel() == 1 && !has_begun_tasks(account);
}

GameReply welcome_back(World& world, Account& account) {
    // Comes before the description and the reading of the token, so that whatever it changes in
    // the account is in the reply.
    world.beginSession(account);
    ResponsePlayer player = describe(account);
    // The handlers get the message by reference and must run before it is written into the body
    // below; a later change would not reach the game. The endless tower, for one, ends a finished
    // climb here.
    world.loggingIn(account, player);
    GameReply reply{.body = ResponseLogin()
                                .set_ret(ResponseLogin::welcome)
                                .set_login_token(account.token)
                                .set_player_id(account.id)
                                .set_server_time(now_millis())
                                .set_is_new_account(is_new(account))
                                .set_player(player)
                                .write(),
        .zipped = true};
    // Runs after the login handlers, so the news is drawn from the account as they left it.
    world.addNews(account, reply);
    return reply;
}

GameReply refuse(ResponseLogin::Ret ret) {
    return {.body = ResponseLogin().set_ret(ret).write()};
}

/// Why this person can't come in at all.
ResponseLogin::Ret objection(const GameCall& call, const RequestLogin& request) {
    // Checked first, so that callers may use the result of zone_of without a test for null once
    // there is no objection.
    if (!zone_of(request))
        return ResponseLogin::badZone;
    // The client's password travels here: such a call must come enciphered.
    constexpr int rsa = 1;
    // Here "welcome" only means that there is no objection. A wrong cipher, an empty id and an
    // empty token share one answer.
    return call.cipherType == rsa && !request.get_open_id().empty() && !request.get_open_token().empty()
               ? ResponseLogin::welcome
               : ResponseLogin::badToken;
}

} // namespace

void add_login(World& world) {
    // The handlers hold the world by reference, so it must outlive them. The address is asked for
    // at each call, not when the handler is added.
    world.answerCalls("/zone_list", [&world](const GameCall& call) {
        return GameReply{.body = list_zones(world.getServer().address(), call.marketType).write()};
    });
    world.answerCalls("/player/login", [&world](const GameCall& call) {
        RequestLogin request;
        request.parse(call.body);
        if (const auto ret = objection(call, request); ret != ResponseLogin::welcome)
            return refuse(ret);
        const Zone zone = zone_of(request)->zone;
        Account* account = world.find(zone, request.get_open_id());
        // The 1 is the gender, which a create call would have chosen.
        if (!account && zone != Zone::newcomers) // has played here for weeks
            account = &world.create(zone, request.get_open_id(), 1);
        return account ? welcome_back(world, *account) : refuse(ResponseLogin::noCharacter);
    });
    world.answerCalls("/player/create", [&world](const GameCall& call) {
        RequestCreate request;
        request.parse(call.body);
        if (const auto ret = objection(call, request); ret != ResponseLogin::welcome)
            return refuse(ret);
        // Checked before the account is looked up, so a bad value never creates one.
        const int gender = request.get_gender();
        if (gender != 0 && gender != 1)
            return refuse(ResponseLogin::badGender);
        const Zone zone = zone_of(request)->zone;
        // Creating twice does no harm: an account that is already there is welcomed as it is, and
        // the gender sent this time is ignored.
        Account* account = world.find(zone, request.get_open_id());
        if (!account)
            account = &world.create(zone, request.get_open_id(), gender);
        return welcome_back(world, *account);
    });
}

} // namespace qelvo::desktop
