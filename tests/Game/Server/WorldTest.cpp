// What the stand-in world bears.
#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Server/World/Archive.h"

#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>

using namespace qelvo;
using Json = qelvo::desktop::Archive::Json;
using qelvo::desktop::Account;
using qelvo::desktop::Archive;

namespace {

/// Every number in it becomes this one, also inside of messages, which are kept as texts. Without a number
/// the messages lose their "params".
void spoil(Json& stored, std::optional<long long> number) {
    // Arrays and objects are walked down to their leaves. A null or a boolean meets none of the
    // branches and stays as it is.
    if (stored.is_structured()) {
        for (Json& inner : stored)
            spoil(inner, number);
    } else if (stored.is_number() && number) {
        stored = *number;
    } else if (stored.is_string()) {
        // Parsing with exceptions off turns a plain text, such as a name, into a discarded value,
        // which is no object, so such texts are left alone.
        Json message = Json::parse(stored.get<std::string>(), nullptr, false);
        if (!message.is_object())
            return;
        if (number)
            spoil(message, number);
        else
            message.erase("params");
        stored = message.dump();
    }
}

/// Members of the account, and members of its records.
std::vector<Json::json_pointer> parts_of(const Json& stored) {
    // Pointers instead of references, because the caller applies them to a fresh copy each time.
    // Keys are joined in unescaped, so they must hold neither "/" nor "~".
    std::vector<Json::json_pointer> parts;
    for (const auto& member : stored.items())
        if (member.key() != "records")
            parts.emplace_back("/" + member.key());
    for (const auto& record : stored["records"].items())
        for (const auto& member : record.value().items())
            parts.emplace_back("/records/" + record.key() + "/" + member.key());
    return parts;
}

/// As if the world had begun with this file. The session goes on.
void read_again(Account& account, Json stored) {
    // Copies, taken before the old account is destroyed; the world is held by reference and must
    // outlive it.
    const auto [id, token, lastRequest] = std::tuple(account.id, account.token, account.lastRequest);
    qelvo::desktop::World& world = account.world;
    std::destroy_at(&account);
    // Built at the same address, so that the caller's reference names the new account.
    std::construct_at(&account, world);
    Archive reading(stored, Archive::reading);
    account.keep(reading);
    // Set after keep, so that whatever the damaged file said of them can't end the session.
    account.id = id;
    account.token = token;
    account.lastRequest = lastRequest;
    --account.day; // the next request begins a day
}

/// What trusts each record most: it looks up prices by the number of purchases, or players, bosses and
/// blessings by theirs.
struct Asked {
    const char *record, *path, *body;
};
constexpr Asked requests[] = {
    {"relations", "/soul/request_soul_carnival_info", "{}"},
    {"sign_ins", "/carnival/request_carnival_award", R"({"type_id":3,"id":0,"params":[0]})"},
    {"missions", "/mission/buy_slaughter_time", "{}"},
    {"missions", "/mission/request_enter_endless_mission", "{}"},
    {"skills", "/npc/buy_sp", "{}"},
    {"skills", "/npc/buy_skill_groove", "{}"},
    {"skills", "/npc/put_on_skill", R"({"skills_in_groove":[100]})"},
    {"world_boss", "/abyss_invasion/request_buy_fight_num", R"({"data_version":"rift-1"})"},
    {"world_boss", "/abyss_invasion/request_diamond_player_refresh", R"({"data_version":"rift-1"})"},
    {"world_boss", "/abyss_invasion/request_challenge",
        R"({"data_version":"rift-1","id":7,"pet_list":[{"pet_id":2,"source":1,"pos":0}]})"},
};

} // namespace

TEST(World, plays_on_with_any_part_of_its_file_damaged) {
    Game game;
    Account& account = game.account();
    const auto ask = [&game](const char* path, const char* body) {
        JsonObject request;
        request.parse(body);
        ask_server<JsonObject>(game, path, request);
    };
    // Played once on the sound account, so that what these requests store is there to be saved and
    // damaged.
    for (const Asked& each : requests)
        ask(each.path, each.body);

    Json whole;
    Archive writing(whole, Archive::writing);
    account.keep(writing);
    // With -1 this run becomes {"floors":-1,"blessings":[-1],"offers":[-1,-1,-1]}.
    whole["records"]["missions"]["run"] = {{"floors", 2}, {"blessings", {1}}, {"offers", {1, 2, 3}}};

    for (const Json::json_pointer& part : parts_of(whole)) {
        // 1LL << 40 is 1,099,511,627,776, too large for a 32-bit int; the empty third value strips
        // "params" from the messages.
        for (const std::optional<long long> number : {std::optional(-1LL), {1LL << 40}, {}}) {
            Json damaged = whole;
            spoil(damaged[part], number);
            if (damaged == whole)
                continue;
            SCOPED_TRACE(part.to_string());
            read_again(account, damaged);
            // The first request after reading, hence the one that begins the new day on the
            // damaged data.
            ask("/player/sync_data", R"({"type":0})");
            for (const Asked& each : requests)
                if (part.to_string().starts_with(std::string("/records/") + each.record))
                    ask(each.path, each.body);
            // Zero is allowed; a negative balance would mean that a damaged number got into a
            // price or a sum.
            for (const int amount : {account.coin, account.diamond, account.vp, account.skillPoints})
                EXPECT_GE(amount, 0);
        }
    }
}

TEST(World, gives_one_sign_in_for_a_day_however_the_player_travels) {
    // POSIX counts zones westwards: EAST-14 is 14 hours ahead of UTC and WEST+12 is 12 behind.
    // Being 26 hours apart, their local dates differ at every moment.
    const auto travel = [](const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    };
    Game game;
    const auto signIn = [&game] {
        const auto today = RequestCarnivalAward().set_type_id(carnival_type_id::signIn).add_params(0);
        return ask_server<ResponseCarnivalAward>(game, "/carnival/request_carnival_award", today).get_ret();
    };

    travel("EAST-14");
    EXPECT_EQ(signIn(), ResponseCarnivalAward::granted);
    for (const char* zone : {"WEST+12", "EAST-14", "WEST+12"}) {
        travel(zone);
        EXPECT_EQ(signIn(), ResponseCarnivalAward::signedBefore) << zone;
    }
    // The zone belongs to the process, so later tests would otherwise run in WEST+12.
    travel("UTC");
}
