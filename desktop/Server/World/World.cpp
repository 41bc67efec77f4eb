/*
 * Carries each request from the server's thread to the game's, and the reply back. For players,
 * answerPlayers judges the call, brings the account up to date, runs the feature's reply and adds
 * the news; answerCalls around it saves the accounts and flushes the store before the reply
 * leaves. Accounts enter memory by zone and person, through find or create, and player calls then
 * find them there by id.
 */
#include "desktop/Server/World/World.h"

#include "Core/Protocols/HttpEnvelope.h"
#include "Engine/Base/MainQueue.h"
#include "Foundation/IO/File/Files.h"
#include "desktop/Server/Updates.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Time.h"

#include <chrono>
#include <fstream>
#include <future>
#include <openssl/rand.h>

namespace qelvo::desktop {

namespace {

/// 0, or why the call is refused.
int judge(const Account* account, const GameCall& call) {
    constexpr int aes = 2;
    if (!account || call.loginToken != account->token)
        return HttpResponseJson::unknownToken;
    if (call.cipherType != aes)
        return HttpResponseJson::notEnciphered;
    // Request times have to rise: after 500, another 500 is refused and 501 passes. beginSession
    // sets the last one back to 0.
    return call.requestTime > account->lastRequest ? 0 : HttpResponseJson::sentTwice;
}

std::string new_token() {
    unsigned char bytes[16];
    RAND_bytes(bytes, sizeof bytes);
    std::string token = "secret-"; // shows where it doesn't belong
    // Each byte gives one digit by its lower four bits: 0x3a gives 'a'.
    for (const unsigned char byte : bytes)
        token += "0123456789abcdef"[byte % 16];
    return token;
}

// The same openId in two zones makes two accounts: zone 2 and "abc" give "2/abc".
std::string name_of(Zone zone, const std::string& openId) {
    return std::to_string(static_cast<int>(zone)) + '/' + openId;
}

} // namespace

World::World(std::filesystem::path file) : store(std::move(file)) {
    for (const auto add : {add_login, add_player_data, add_amounts, add_pets, add_team, add_shop, add_ranks,
             add_missions, add_tasks, add_streets, add_arena, add_carnival, add_social})
        add(*this);
    offer_updates(server, {});
}

World::~World() {
    // A server thread that waits in onGameThread sees this within about 10 ms and returns 503,
    // instead of waiting for a frame that won't come.
    isEnding = true;
}

bool World::introduce(const std::filesystem::path& folder) {
    const auto write = [&folder](const char* name) {
        std::error_code error; // the file will tell
        std::filesystem::create_directories((folder / name).parent_path(), error);
        return std::ofstream(folder / name);
    };
    write("client/settings/crypto/rsa_public.key") << std::ifstream(server.publicKeyPath()).rdbuf();

    // The first of two equal keys counts.
    constexpr char settings[] = "client/properties/settings.properties";
    unsigned long size = 0;
    // Read before write opens the file, because opening empties it: if this name leads to the copy
    // in the same folder, its lines would be lost.
    const std::string others = files::getFileData(settings, "rb", &size); // may be enciphered
    std::ofstream file = write(settings);
    file << "update_server = " << server.address() << "\nzone_server = " << server.address() << '\n'
         << others;
    return file.flush().good();
}

void World::answerCalls(const std::string& path, GameServer::Handler reply) {
    server.on(path, [this, reply = std::move(reply)](const GameCall& call) {
        // The task holds copies of reply and call, since it can still be queued when onGameThread
        // gives up and this handler returns.
        const GameReply answer = onGameThread([this, reply, call] {
            const GameReply made = reply(call);
            for (auto& [person, account] : accounts)
                store.put(person, account);
            return made;
        });
        // What the game has been told is on the disk, and no frame has waited for it.
        store.flush();
        return answer;
    });
}

void World::answerPlayers(
    const std::string& path, std::function<JsonObject(Account&, const std::string& body)> reply) {
    const bool isDraw = path == "/randompet/random"; // after a free one the next costs diamonds
    answerCalls(path, [this, isDraw, reply = std::move(reply)](const GameCall& call) {
        Account* account = find(call.playerId);
        if (const int refusal = judge(account, call))
            return GameReply{.errorCode = refusal, .errorMessage = "refused"};
        account->lastRequest = call.requestTime;
        catchUp(*account);
        // Taken after catchUp, so that what time has changed doesn't count as a payment. With 100
        // coins here and 80 after the reply, the answer is late; with 120 it isn't, unless another
        // amount fell.
        const int coin = account->coin, diamond = account->diamond, credit = account->credit;
        GameReply answer{.body = reply(*account, call.body).write()};
        if (isDraw || account->coin < coin || account->diamond < diamond || account->credit < credit)
            answer.transport.late = paymentTime;
        // Copied after the feature's reply but before addNews, which changes told and empties
        // toTell. Running onSpoilt puts both back, so the next reply brings the same news again.
        answer.onSpoilt = [account, told = account->told, once = account->toTell] {
            account->told = told;
            account->toTell = once;
        };
        addNews(*account, answer);
        return answer;
    });
}

// The task waits in waitingCalls, and the main queue gets a nudge to run that queue. So a game
// thread that is itself waiting for a reply can run the task through answerWaitingCalls, without
// the nudge.
GameReply World::onGameThread(std::function<GameReply()> answer) {
    using namespace std::chrono_literals;
    const auto task = std::make_shared<std::packaged_task<GameReply()>>(std::move(answer));
    std::future<GameReply> reply = task->get_future();
    // The shared task is emptied before it runs, so valid() is false from then on and a later
    // nudge for it does nothing.
    waitingCalls.post([task] { std::exchange(*task, {})(); });
    engine::MainQueue::instance().post(alive.only([this, task] {
        if (task->valid()) // else it is answered, and newer calls wait for their own frame
            answerWaitingCalls();
    }));
    // The game may end before it gets to it.
    while (reply.wait_for(10ms) != std::future_status::ready)
        if (isEnding)
            return {.transport = {.status = 503}};
    return reply.get();
}

void World::tell(const std::string& key, News what) {
    news.emplace_back(key, std::move(what));
}

void World::beginSession(Account& account) {
    account.token = new_token();
    account.lastRequest = 0;
    // With nothing noted as told, addNews sends the news afresh to a game that has just logged in.
    account.told.clear();
    catchUp(account);
}

void World::catchUp(Account& account) {
    account.rest();
    // Somebody who travels west has a part of a day again, which brings nothing new.
    if (const int day = today(); day > account.day) {
        // Several days away raise the event once: from day 100 to day 103, dayBegan is called a
        // single time.
        account.day = day;
        dayBegan(account);
    }
    requestCame(account);
}

void World::addNews(Account& account, GameReply& reply) const {
    for (const auto& [key, what] : news) {
        const std::optional<JsonObject> message =
            account.heldBack.contains(key) ? std::nullopt : what(account);
        if (!message)
            continue;
        // Messages are compared as written text, so one goes out again as soon as any field
        // differs from what was last told under its key.
        const std::string text = message->write();
        if (std::string& told = account.told[key]; told != text)
            reply.notifications.emplace_back(key, told = text);
    }
    // Holding back lasts for one reply; the next compares the key again and tells the change then.
    account.heldBack.clear();
    for (auto& once : std::exchange(account.toTell, {}))
        reply.notifications.push_back(std::move(once));
}

Account* World::find(Zone zone, const std::string& openId) {
    const std::string person = name_of(zone, openId);
    if (const auto found = accounts.find(person); found != accounts.end())
        return &found->second;
    if (!store.has(person))
        return nullptr;
    // From here on the account is in memory, where the search by player id looks.
    Account& account = accounts.try_emplace(person, *this).first->second;
    store.get(person, account);
    return &account;
}

Account* World::find(long long playerId) {
    for (auto& [person, account] : accounts)
        if (account.id == playerId)
            return &account;
    return nullptr;
}

// Meant for a person for whom find gave null: try_emplace would return an account already in
// memory, and the lines below would overwrite its id and name.
Account& World::create(Zone zone, const std::string& openId, int gender) {
    const std::string person = name_of(zone, openId);
    Account& account = accounts.try_emplace(person, *this).first->second;
    // Taken before the account is put into the store, so an empty store gives 10001 and one with a
    // single account gives 10002.
    account.id = 10'001 + static_cast<long long>(store.size());
    account.zone = zone;
    account.name = gender == 0 ? "Robin" : "Wren";
    account.gender = gender;
    account.fill();
    accountCreated(account);
    store.put(person, account);
    return account;
}

RandomNumberGenerator& dice() {
    static RandomNumberGenerator generator;
    return generator;
}

} // namespace qelvo::desktop
