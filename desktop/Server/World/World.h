#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Foundation/Alive.h"
#include "Foundation/Random.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/World/Account.h"

#include <atomic>
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo::desktop {

/// A small world to play in, behind a game server on loopback. It forgets everything when it goes.
///
/// Its rules are those of the game's own tables and scripts, so it answers on the game's thread, in the frame
/// after a request arrived. Each family of paths has a file of its own here, named in Paths.h:
///
///     ResponseSell sell(Account& account, const RequestSell& request) { … }
///     void answer_sales(World& world) { world.answer("/npc/sell", sell); }
class World {
public:
    World();
    ~World();

    GameServer& getServer() { return server; }
    /// Writes the files by which the game finds this server. The folder has to be the first that it searches.
    void introduce(const std::filesystem::path& folder);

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

    /// Something that the game is told, under this key, whenever it has changed.
    void tell(const std::string& key, std::function<JsonObject(const Account&)> news);
    void addNews(Account& account, GameReply& reply) const;

    /// The account of this person in this zone; null when there is none yet.
    Account* find(const std::string& zone, const std::string& openId);
    Account& create(const std::string& zone, const std::string& openId, int gender);

private:
    template<class Request> static Request read(const std::string& body) {
        Request request;
        request.parse(body);
        return request;
    }
    void answerPlayers(
        const std::string& path, std::function<JsonObject(Account&, const std::string& body)> reply);
    /// Null for a player that nobody has made.
    Account* find(long long playerId);
    GameReply onGameThread(std::function<GameReply()> answer);

    std::map<std::pair<std::string, std::string>, Account> accounts; // by zone and person
    std::vector<std::pair<std::string, std::function<JsonObject(const Account&)>>> news;

    Alive alive;
    std::atomic<bool> isEnding = false;
    GameServer server; // last: its threads call the rest
};

/// For chances. Game thread only.
RandomNumberGenerator& dice();

} // namespace qelvo::desktop
