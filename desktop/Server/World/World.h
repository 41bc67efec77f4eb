#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Engine/Base/MainQueue.h"
#include "Foundation/Alive.h"
#include "Foundation/Event.h"
#include "Foundation/Random.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/World/Account.h"
#include "desktop/Server/World/AccountStore.h"

#include <atomic>
#include <chrono>
#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace qelvo {
struct ResponseMyDetail;
struct ResponsePlayer;
struct ResponseSyncDataContent;
} // namespace qelvo

namespace qelvo::desktop {

struct Deed;

/// A small world to play in, behind a game server on loopback.
///
/// Its rules are those of the game's own tables and scripts, so it answers on the game's thread, in the frame
/// after a request arrived. Each feature has a folder here, and is named in Features.h:
///
///     ResponseSell sell(Account& account, const RequestSell& request) { … }
///     void add_sales(World& world) {
///         world.answer("/npc/sell", sell);
///         world.dayBegan += [](Account& account) { account.record<Sales>().today = 0; };
///     }
class World {
public:
    /// Keeps its accounts in this file; without one it forgets them when it goes.
    explicit World(std::filesystem::path file = {});
    ~World();

    GameServer& getServer() { return server; }
    /// Writes the files by which the game finds this server. The folder has to be the first that it searches.
    bool introduce(const std::filesystem::path& folder);
    /// For a game thread that waits for a reply, and so draws no frame in which it would be made.
    void answerWaitingCalls() { waitingCalls.run(); }
    /// From now on a reply takes so long when it has cost the player something, as it would from far away.
    /// The game takes no taps meanwhile: a double tap, slower than this server, would buy twice.
    void letPaymentsTake(std::chrono::milliseconds time) { paymentTime = time; }

    // For the files that answer paths:

    /// For players who are logged in. Others are refused, and so are calls that come twice or unenciphered.
    template<class Reply, class Request>
    void answer(const std::string& path, Reply (*reply)(Account&, const Request&)) {
        answerPlayers(path, [reply](Account& account, const std::string& body) {
            return reply(account, read<Request>(body));
        });
    }
    /// For everybody.
    void answerCalls(const std::string& path, GameServer::Handler reply);

    /// Something that the game is told, under this key, with the login and whenever it has changed, in the
    /// order of these calls. Nothing means that there is nothing to tell at present. Account has the other
    /// ways.
    using News = std::function<std::optional<JsonObject>(Account&)>;
    void tell(const std::string& key, News news);

    /// It has its zone, pets and amounts; now features add what a newcomer or a veteran has of theirs.
    Event<Account&> accountCreated;
    /// Before the first request of a day, the login included; not on the day of its creation.
    Event<Account&> dayBegan;
    /// Before each request, the login included: for what comes with time.
    Event<Account&> requestCame;
    /// The player has done something that other features may count. See `did`.
    Event<Account&, const Deed&> deedDone;
    // Features write their share into these replies.
    Event<Account&, ResponsePlayer&> loggingIn;
    Event<Account&, ResponseSyncDataContent&> syncing;
    Event<Account&, ResponseMyDetail&> detailAsked;

    // For the login:

    void beginSession(Account& account);
    void addNews(Account& account, GameReply& reply) const;

    /// The account of this person in this zone; null when there is none yet.
    Account* find(Zone zone, const std::string& openId);
    /// Null for a player who has not logged in.
    Account* find(long long playerId);
    Account& create(Zone zone, const std::string& openId, int gender);

private:
    template<class Request> static Request read(const std::string& body) {
        Request request;
        request.parse(body);
        return request;
    }
    void answerPlayers(
        const std::string& path, std::function<JsonObject(Account&, const std::string& body)> reply);
    void catchUp(Account& account);
    GameReply onGameThread(std::function<GameReply()> answer);

    AccountStore store;
    std::map<std::string, Account> accounts; // those that have logged in, by zone and person
    std::vector<std::pair<std::string, News>> news;

    engine::MainQueue waitingCalls;
    Alive alive;
    std::atomic<bool> isEnding = false;
    std::chrono::milliseconds paymentTime{0};
    GameServer server; // last: its threads call the rest
};

/// For all chances: with the same seed a tour plays alike. Game thread only.
RandomNumberGenerator& dice();

/// One of a list that isn't empty, by the dice.
template<class List> const auto& one_of(const List& list) {
    return list[static_cast<size_t>(dice().between(0, static_cast<int>(std::size(list)) - 1))];
}

} // namespace qelvo::desktop
