#include "desktop/Server/World/World.h"

#include "Engine/Base/MainQueue.h"
#include "Engine/Files/Files.h"
#include "desktop/Server/Updates.h"
#include "desktop/Server/World/Paths.h"

#include <chrono>
#include <fstream>
#include <future>

namespace qelvo::desktop {

namespace {

// The game tells the player what each of them means.
enum Refusal { accepted = 0, unknownToken = 5, notEnciphered = 7, sentTwice = 8 };

Refusal judge(const Account* account, const GameCall& call) {
    constexpr int aes = 2;
    if (!account || call.loginToken != account->token)
        return unknownToken;
    if (call.cipherType != aes)
        return notEnciphered;
    return call.requestTime > account->lastRequest ? accepted : sentTwice;
}

} // namespace

World::World() {
    answer_login(*this);
    answer_player_data(*this);
    answer_pets(*this);
    answer_gifts(*this);
    tell_amounts(*this);
    offer_updates(server, {});
}

World::~World() {
    isEnding = true;
}

void World::introduce(const std::filesystem::path& folder) {
    const auto write = [&folder](const char* name) {
        std::filesystem::create_directories((folder / name).parent_path());
        return std::ofstream(folder / name);
    };
    write("client/settings/crypto/rsa_public.key") << std::ifstream(server.publicKeyPath()).rdbuf();

    // The first of two equal keys counts.
    constexpr char settings[] = "client/properties/settings.properties";
    const engine::Bytes others = engine::Files::instance().read(settings);
    write(settings) << "update_server = " << server.address() << "\nzone_server = " << server.address()
                    << '\n'
                    << std::string_view(reinterpret_cast<const char*>(others.data()), others.size());
}

void World::answerCalls(const std::string& path, GameServer::Handler reply) {
    server.on(path, [this, reply = std::move(reply)](const GameCall& call) {
        return onGameThread([reply, call] { return reply(call); });
    });
}

void World::answerPlayers(
    const std::string& path, std::function<JsonObject(Account&, const std::string& body)> reply) {
    answerCalls(path, [this, reply = std::move(reply)](const GameCall& call) {
        Account* account = find(call.playerId);
        if (const Refusal refusal = judge(account, call); refusal != accepted)
            return GameReply{.errorCode = refusal, .errorMessage = "refused"};
        account->lastRequest = call.requestTime;
        GameReply answer{.body = reply(*account, call.body).write()};
        addNews(*account, answer);
        return answer;
    });
}

GameReply World::onGameThread(std::function<GameReply()> answer) {
    using namespace std::chrono_literals;
    const auto task = std::make_shared<std::packaged_task<GameReply()>>(alive.only(std::move(answer)));
    std::future<GameReply> reply = task->get_future();
    engine::MainQueue::instance().post([task] { (*task)(); });
    // The game may end before it gets to it.
    while (reply.wait_for(10ms) != std::future_status::ready)
        if (isEnding)
            return {.transport = {.status = 503}};
    return reply.get();
}

void World::tell(const std::string& key, std::function<JsonObject(const Account&)> what) {
    news.emplace_back(key, std::move(what));
}

void World::addNews(Account& account, GameReply& reply) const {
    account.rest();
    for (const auto& [key, what] : news) {
        const std::string text = what(account).write();
        if (std::string& told = account.told[key]; told != text)
            reply.notifications.emplace_back(key, told = text);
    }
}

Account* World::find(const std::string& zone, const std::string& openId) {
    const auto found = accounts.find({zone, openId});
    return found == accounts.end() ? nullptr : &found->second;
}

Account* World::find(long long playerId) {
    for (auto& [person, account] : accounts)
        if (account.id == playerId)
            return &account;
    return nullptr;
}

Account& World::create(const std::string& zone, const std::string& openId, int gender) {
    Account& account = accounts[{zone, openId}];
    account.id = 10'000 + static_cast<long long>(accounts.size());
    account.name = gender == 0 ? "小岳" : "小樱";
    account.gender = gender;
    account.fill();
    return account;
}

RandomNumberGenerator& dice() {
    static RandomNumberGenerator generator;
    return generator;
}

} // namespace qelvo::desktop
