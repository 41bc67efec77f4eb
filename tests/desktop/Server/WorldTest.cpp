/*
 * Plays the game's client against the desktop world and checks replies, notifications and the
 * accounts behind them. The fixture joins a real HttpClient to the world's own server; ask sends
 * one call and runs the main loop until it has ended, while enter logs in and sets up cipher and
 * token for the calls that follow. Tests usually make a player with own, change the account
 * directly, ask, and compare the reply with the account. Others save accounts and load them again
 * through AccountStore or Archive. Clock, search paths and client are shared by the whole process,
 * so tests that change them put them back.
 */
#include "desktop/Server/World/World.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/Login.h"
#include "Engine/Base/Clock.h"
#include "Engine/Files/Files.h"
#include "Foundation/Crypto/Ciphers.h"
#include "Foundation/Time/Times.h"
#include "Logic/Client.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Player/NpcManager.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/Wnd/Login/LoginGameInitializer.h"
#include "Support/Files/TempDir.h"
#include "Support/MainLoop.h"
#include "Support/Pets.h"
#include "desktop/Server/World/Time.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

using namespace qelvo;
using desktop::Account;
using testing::Contains;
using testing::Key;
using testing::Not;
using testing::Pair;

namespace {

// One type serves for all calls: it adds the fields of the pet calls to those of a login.
struct Reply : ResponseLogin {
    JSON_KEY(int, add_xp)
    JSON_KEY(int, new_level)
    JSON_KEY(int, new_xp)
    JSON_KEY(int, new_type_id)
    JSON_KEY(int, remain_coin)
    JSON_LIST(long long, sell_ids)
    JSON_LIST(JsonObject, pets)
    JSON_LIST(JsonObject, pet_bag)
};

class WorldTest : public testing::Test {
protected:
    // Formulas and pets are loaded first, because accounts with pets are made from them. The
    // listeners keep the last error code and the last text for each notification key, where the
    // tests look them up.
    WorldTest() {
        add_up_formulas();
        load_pets();
        http.setServerURI(world.getServer().address());
        http.setRsaPublicKeyPath(world.getServer().publicKeyPath());
        http.serverErrorEvent += [this](int code, const std::string&) { error = code; };
        http.notificationEvent +=
            [this](const std::string& key, const std::string& text) { news[key] = text; };
    }
    // These times outlast a test and would carry over into the next one.
    ~WorldTest() override { times::reset(); }

    // Sends a call and waits for its end. Error and news are cleared first, so afterwards they
    // hold only what this call brought. When it is refused, the reply may be left with its default
    // values.
    Reply ask(const std::string& path, const std::string& body) {
        Reply reply;
        bool ended = false;
        error = 0;
        news.clear();
        const int listener = http.httpResponseEvent + [&](int, const std::string&) { ended = true; };
        http.post(path, body, [&](const std::string& text) { return reply.parse(text); });
        EXPECT_TRUE(run_until([&] { return ended; })) << path;
        // The listener refers to a local variable and must not outlive this call.
        http.httpResponseEvent.removeEventListener(listener);
        return reply;
    }

    // A login is sent under RSA, because it carries the AES password that later calls are
    // enciphered with. Only a reply of 0 switches the client over to AES with the new token and
    // player; after any other it stays with RSA.
    Reply enter(const std::string& path) {
        http.setEncryptType(HttpClient::EncryptType::Rsa);
        const Reply reply =
            ask(path, R"({"open_id":"ada","open_token":"t","zone_code":"1","gender":1,"aes_key":")" +
                          http.getAESPassword() + "\"}");
        if (reply.get_ret() == 0) {
            http.setEncryptType(HttpClient::EncryptType::Aes);
            http.setLoginToken(reply.get_login_token());
            http.setPlayerID(reply.get_player_id());
            // A new login starts its request times anew. Without a login such a reset gets the
            // next call refused, as a test below shows.
            http.resetRequestTime();
        }
        return reply;
    }
    /// As a new player whose pets are these.
    Account& own(const std::vector<std::pair<int, int>>& typesAndLevels) {
        enter("/player/create");
        Account& account = *world.find(desktop::Zone::newcomers, "ada");
        // Tests count from these sums: a price of 1000 coins, for instance, has to leave 49,000.
        account.character->setLevel(25);
        account.coin = 50'000;
        account.diamond = 300;
        // The team holds ids of pets, so it is emptied along with them.
        account.pets.clear();
        account.team.clear();
        // Pets are kept in the order of their ids, and the tests rely on the first one named here
        // being the first in the account.
        for (const auto& [type, level] : typesAndLevels)
            account.addPet(type, level);
        return account;
    }
    /// Of all its pets behind the first ones.
    static std::string idsBehind(const Account& account, int first) {
        // With pets 7, 8 and 9 and first = 1 this gives "[8,9]", ready to be put into a request.
        // There must be at least `first` pets.
        std::string text;
        for (auto pet = std::next(account.pets.begin(), first); pet != account.pets.end(); ++pet)
            text += (text.empty() ? "" : ",") + std::to_string(pet->first);
        return "[" + text + "]";
    }

    // The one client of the process, whose pets last beyond a test.
    Client& client = Client::getSingleton();
    HttpClient http;
    int error = 0;
    std::map<std::string, std::string> news;
    desktop::World world;
};

} // namespace

TEST_F(WorldTest, a_newcomer_makes_a_character_and_finds_a_whole_account) {
    // Without a character the login is refused with 1, and enter leaves token and cipher alone.
    EXPECT_EQ(enter("/player/login").get_ret(), 1);
    const Reply created = enter("/player/create");
    EXPECT_TRUE(created.get_is_new_account());
    EXPECT_THAT(news, Contains(Pair("coin", R"({"coin":2000})")));
    EXPECT_THAT(news, Contains(Key("vp")));

    // It stays new for as long as nothing has been done with it.
    EXPECT_TRUE(enter("/player/login").get_is_new_account());
    // A level gained is enough for the account to count as used.
    world.find(desktop::Zone::newcomers, "ada")->character->setLevel(2);
    const Reply again = enter("/player/login");
    EXPECT_EQ(again.get_ret(), 0);
    EXPECT_FALSE(again.get_is_new_account());
    EXPECT_EQ(again.get_player_id(), created.get_player_id());

    // All of its pets are pets that the game knows.
    client.player.getPets().cleanAllNpc();
    init_game_after_login_game(again);
    EXPECT_EQ(client.player.getPets().size(), int(again.get_player().get_pets().size()));
    EXPECT_EQ(client.player.getFollowingPets().size(), 3u);
    // Leaves no pets behind for other tests, which share this client.
    client.player.getPets().cleanAllNpc();
}

TEST_F(WorldTest, calls_out_of_turn_without_cipher_or_token_are_refused) {
    enter("/player/create");
    // The login has already told the coins, and news brings only what has changed since.
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_EQ(error, 0);
    EXPECT_THAT(news, Not(Contains(Key("coin")))); // as before

    // Now the next request carries a time that the server has already seen pass, and is refused
    // with 8. The refusal doesn't lock the player out: the call after it succeeds.
    http.resetRequestTime();
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_EQ(error, 8);
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_EQ(error, 0);

    http.setEncryptType(HttpClient::EncryptType::None);
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_EQ(error, 7);
    // The cipher is still missing, yet the error is now 5 and not 7: the token is looked at first.
    http.setLoginToken("another");
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_EQ(error, 5);
}

TEST_F(WorldTest, what_could_not_be_saved_is_saved_later_and_at_the_end) {
    const TempDir folder;
    const std::string file = folder.path("later/world.json");
    {
        // The folder "later" doesn't exist yet, so the first flush can't write. The account has to
        // stay marked as unsaved for the second flush to write it without another put.
        desktop::AccountStore store(file);
        store.put("ada", own({}));
        store.flush();
        std::filesystem::create_directory(folder.path("later"));
        store.flush();
        // Removing succeeds only if the second flush has made the file.
        EXPECT_TRUE(std::filesystem::remove(file));

        // No flush follows: the store has to save this when it is destroyed at the end of the
        // block.
        store.put("bob", own({{101, 5}}));
    }
    EXPECT_TRUE(desktop::AccountStore(file).has("bob"));
}

TEST_F(WorldTest, a_file_that_has_lost_something_is_put_aside_whole) {
    const TempDir folder;
    const std::string file = folder.path("world.json");
    // The store lives only for this statement, so the file is complete when the next line reads
    // it.
    desktop::AccountStore(file).put("ada", own({}));
    const std::string good = folder.read("world.json");
    EXPECT_TRUE(desktop::AccountStore(file).has("ada"));

    int damaged = 0;
    for (const std::string key : {"character", "pets", "records"}) {
        std::string content = good;
        // Two places after the opening quote is the key's second letter, so "pets" becomes "p?ts".
        // The file is still valid JSON, but an entry is missing.
        content[content.find('"' + key + '"') + 2] = '?';
        folder.write("world.json", content);
        EXPECT_FALSE(desktop::AccountStore(file).has("ada")) << key;
        // The number goes up with each damaged file, so one put aside earlier isn't overwritten.
        EXPECT_EQ(folder.read("world.json.damaged" + std::to_string(++damaged)), content) << key;
    }

    // The damaged file has been moved away, which leaves its name free for a folder.
    std::filesystem::create_directory(file); // which can be opened, but not read
    EXPECT_EQ(desktop::AccountStore(file).size(), 0u);
    EXPECT_FALSE(std::filesystem::exists(file));
}

TEST_F(WorldTest, a_pet_stays_what_it_is_while_the_content_lacks_its_type) {
    using desktop::Archive;
    Archive::Json stored, again;
    Archive writing(stored, Archive::writing);
    // The same keep writes or reads, depending on the archive's mode.
    own({{101, 12}, {601, 3}}).keep(writing);
    // A type that the content doesn't have, in place of 101.
    stored["pets"][0]["type"] = 987'654;

    Account account(world);
    Archive reading(stored, Archive::reading), writingAgain(again, Archive::writing);
    account.keep(reading);
    account.keep(writingAgain);
    // All that was stored about the pets has to come out again unchanged, the unknown type
    // included.
    EXPECT_EQ(again["pets"], stored["pets"]);
}

TEST_F(WorldTest, gives_enciphered_content_the_address_of_its_server) {
    const TempDir content, server;
    constexpr char settings[] = "client/properties/settings.properties";
    content.write("client/settings/crypto/resource.key", "qorvu.mendl.zap\n");
    // Enciphered with the key from the file above and ended by the mark that tells such content
    // from plain text.
    content.write(settings, crypto::EncodeAESPro("qorvu.mendl.zap", "title = Own\n") + "@#*crypto*#@");
    // The search paths belong to the whole process and are put back as soon as the world has read
    // the content.
    const auto paths = engine::Files::instance().searchPaths();
    engine::Files::instance().setSearchPaths({content.path()});
    EXPECT_TRUE(world.introduce(server.path()));
    engine::Files::instance().setSearchPaths(paths);
    // The result is plain text: the server's address comes in a line of its own ahead, and the
    // settings that were there follow.
    EXPECT_TRUE(server.read(settings).starts_with("update_server = " + world.getServer().address()));
    EXPECT_TRUE(server.read(settings).ends_with("\ntitle = Own\n"));
}

TEST_F(WorldTest, vitality_comes_back_with_time) {
    Account& account = own({});
    account.vp = account.mostVp - 2;
    // One second more than a point takes: 58 becomes 59.
    engine::Clock::instance().advance(Account::secondsForVp + 1);
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_THAT(news, Contains(Pair("vp", R"({"max_vp":60,"current_vp":59})")));
    // Ten more points would make 69, but vitality stops at 60.
    engine::Clock::instance().advance(10 * Account::secondsForVp);
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_THAT(news, Contains(Pair("vp", R"({"max_vp":60,"current_vp":60})")));
}

TEST_F(WorldTest, time_goes_on_when_the_date_is_set_back) {
    constexpr double hour = 3600;
    engine::Clock& clock = engine::Clock::instance();
    Account& account = own({});
    account.vp = account.mostVp - 1;
    // If the world followed the date, time would seem to stand still for an hour and the missing
    // point wouldn't come back after secondsForVp.
    clock.changeDate(-hour);
    ask("/player/sync_data", R"({"type":0})");
    clock.advance(Account::secondsForVp + 1);
    ask("/player/sync_data", R"({"type":0})");
    EXPECT_EQ(account.vp, account.mostVp);
    // The clock is shared, so the hour is given back.
    clock.changeDate(hour);
}

TEST_F(WorldTest, time_goes_on_while_the_game_is_closed_after_a_date_far_ahead) {
    constexpr double hour = 3600, year = 365 * 24 * hour;
    engine::Clock& clock = engine::Clock::instance();
    const TempDir folder;
    const std::string file = folder.path("world.json");
    // The account is saved with a time one year ahead, then the date goes back to where it was.
    clock.changeDate(year);
    Account& account = own({});
    desktop::AccountStore(file).put("ada", account);
    const long long closedAt = desktop::now();

    clock.changeDate(-year);
    desktop::AccountStore(file).put("ada", account);
    // Each round stands for a game that was closed for twelve hours: the store loads the file,
    // takes the time that has passed and saves again. Three rounds make 36 hours, though the date
    // is still far behind the world's time.
    for (int i = 0; i < 3; ++i) {
        clock.advance(12 * hour);
        desktop::AccountStore(file).put("ada", account);
    }
    EXPECT_NEAR(desktop::now() - closedAt, 36 * hour, 5);

    // Until the date has passed the world's time.
    clock.changeDate(2 * year);
    EXPECT_EQ(desktop::now(), clock.wallMillis() / 1000);
    clock.changeDate(-2 * year);
}

TEST_F(WorldTest, a_pet_grows_by_what_it_eats) {
    Account& account = own({{601, 10}, {2002, 1}, {2002, 1}});
    // Points to the pet in the account, so it shows the new level after the meal.
    const auto pet = account.pets.begin()->second;
    const std::string request =
        R"({"npc_id":)" + std::to_string(pet->id) + R"(,"feed_ids":)" + idsBehind(account, 1) + "}";

    // The refusal must come before anything is eaten: all three pets are still there.
    account.coin = 0;
    EXPECT_EQ(ask("/npc/upgrade", request).get_ret(), 2);
    EXPECT_EQ(account.pets.size(), 3u);

    account.coin = 1'000'000;
    const Reply reply = ask("/npc/upgrade", request);
    EXPECT_EQ(reply.get_ret(), 0);
    EXPECT_EQ(reply.get_add_xp() % 1000, 0); // two of 500 each, or twice as much
    EXPECT_GT(reply.get_new_level(), 10);
    EXPECT_EQ(reply.get_new_level(), pet->getLevel());
    EXPECT_EQ(reply.get_remain_coin(), account.coin);
    EXPECT_LT(account.coin, 1'000'000);
    EXPECT_EQ(account.pets.size(), 1u);

    // The food is gone: the game has to read its pets anew.
    const Reply stale = ask("/npc/upgrade", request);
    // The reply to unknown food brings the pets that are left, here just the one that ate.
    EXPECT_EQ(stale.get_ret(), 4);
    EXPECT_EQ(stale.get_pet_bag().size(), 1u);
}

TEST_F(WorldTest, evolving_and_fostering_take_exactly_their_price) {
    Account& account = own({{101, 12}, {101, 1}});
    const auto pet = account.pets.begin()->second;
    account.materials[2031] = 1;
    // The text of the feeds also closes the request, so the call without food has to add its own
    // brace.
    const std::string id = std::to_string(pet->id), feeds = R"(,"feed_ids":)" + idsBehind(account, 1) + "}";

    // Without a pet to feed it evolving is refused, and the full price is still there for the next
    // call.
    EXPECT_EQ(ask("/npc/evolve", R"({"npc_id":)" + id + "}").get_ret(), 5);
    const Reply evolved = ask("/npc/evolve", R"({"npc_id":)" + id + feeds);
    EXPECT_EQ(evolved.get_ret(), 0);
    EXPECT_EQ(evolved.get_new_type_id(), 102);
    EXPECT_EQ(pet->getType().type_id, 102);
    // The price is 1000 of the 50,000 coins, the second pet and the one piece of material.
    EXPECT_EQ(account.coin, 49'000);
    EXPECT_EQ(account.pets.size(), 1u);
    EXPECT_THAT(news, Contains(Key("material")));
    EXPECT_EQ(account.materials[2031], 0);

    // The third choice never fails.
    const auto sprout = account.addPet(101, 1).id, jelly = account.addPet(2001, 1).id;
    account.materials[2041] = 1;
    EXPECT_EQ(ask("/npc/train", R"({"npc_id":)" + std::to_string(sprout) +
                                    R"(,"train_type":13,"feed_ids":[)" + std::to_string(jelly) + "]}")
                  .get_ret(),
        0);
    EXPECT_EQ(account.find(sprout)->getType().type_id, 401);
    EXPECT_EQ(account.find(jelly), nullptr);
    // Fostering took 30 of the 300 diamonds.
    EXPECT_EQ(account.diamond, 270);
}

TEST_F(WorldTest, pets_are_sold_and_given_up_unless_they_are_in_the_team) {
    Account& account = own({{601, 10}, {2011, 1}, {101, 12}});
    account.team = {account.pets.begin()->first};
    // One pet of the team among those for sale refuses the whole sale; the other two aren't sold
    // either.
    EXPECT_EQ(ask("/npc/sell", R"({"sell_ids":)" + idsBehind(account, 0) + "}").get_ret(), 6);
    EXPECT_EQ(account.pets.size(), 3u);

    // The pets stand in the order in which own was given them: the second is sold, the last is
    // given up.
    const std::string piggy = std::to_string(std::next(account.pets.begin())->first);
    const std::string sprout = std::to_string(account.pets.rbegin()->first);
    const Reply sold = ask("/npc/sell", R"({"sell_ids":[)" + piggy + "]}");
    EXPECT_EQ(sold.get_sell_ids().size(), 1u);
    EXPECT_GE(sold.get_remain_coin(), 51'000);
    EXPECT_EQ(ask("/npc/discharge", R"({"npc_id":)" + std::to_string(account.team[0]) + "}").get_ret(), 2);
    const Reply freed = ask("/npc/discharge", R"({"npc_id":)" + sprout + "}");
    EXPECT_EQ(freed.get_ret(), 0);
    EXPECT_GE(freed.get_pets().size(), 1u);
    // One pet was sold and one given up, which leaves the one in the team and those that came in
    // return.
    EXPECT_EQ(account.pets.size(), 1 + freed.get_pets().size());
}

TEST_F(WorldTest, a_gift_code_works_once) {
    enter("/player/create");
    EXPECT_EQ(ask("/carnival/request_cdkey", R"({"cdkey":"wrong"})").get_ret(), 1);
    EXPECT_EQ(ask("/carnival/request_cdkey", R"({"cdkey":"TOVIK2026"})").get_ret(), 0);
    EXPECT_THAT(news, Contains(Key("diamond")));
    // A used code gets the same answer as a wrong one.
    EXPECT_EQ(ask("/carnival/request_cdkey", R"({"cdkey":"TOVIK2026"})").get_ret(), 1);
}

TEST_F(WorldTest, what_costs_something_is_answered_after_a_double_tap) {
    using namespace std::chrono_literals;
    const Account& account = own({});
    // The delay holds the answer back, so that a second tap still falls into the time of the first
    // call.
    world.letPaymentsTake(200ms);
    const auto asked = std::chrono::steady_clock::now();
    EXPECT_EQ(ask("/exchange/exchange", R"({"exchange_type":2})").get_ret(), 0);
    // The account is the server's own, so the price shows here without another call.
    EXPECT_LT(account.diamond, 300);
    EXPECT_GE(std::chrono::steady_clock::now() - asked, 200ms);
}
