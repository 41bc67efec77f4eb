#pragma once

#include "desktop/Server/HttpServer.h"

#include <deque>
#include <limits>
#include <map>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

namespace qelvo::desktop {

/// A request as the game meant it, out of its envelope.
struct GameCall {
    std::string path;
    int cipherType = 0;
    std::string marketType;
    std::string versionCode;
    std::string loginToken;
    long long playerId = 0;
    int requestTime = 0;
    std::string body; // JSON text
};

struct GameReply {
    std::string body = "{}"; // JSON text
    int errorCode = 0;
    std::string errorMessage = {};
    std::vector<std::pair<std::string, std::string>> notifications = {}; // key and JSON text
    bool zipped = false;
    HttpAnswer transport = {};           // a body given here goes out as it stands, without an envelope
    std::function<void()> onSpoilt = {}; // the game won't get this reply, or not as it was meant
};

/// A game server on loopback that answers each path as it was told, in the game's own envelope.
/// Enciphered requests get enciphered replies. It takes the client's password from the "aes_key" of a login.
class GameServer {
public:
    /// Called on threads of the server, one call at a time.
    using Handler = std::function<GameReply(const GameCall&)>;
    using Fault = std::function<void(GameReply&)>;

    GameServer();
    ~GameServer();

    const std::string& address() const { return http_.address(); }
    /// A PEM file with the key for logins, made on the first call.
    std::string publicKeyPath();
    void setPassword(const std::string& password);

    /// Paths without an answer get status 404, and calls that can't be deciphered 400.
    void on(const std::string& path, Handler handler);
    void on(const std::string& path, const GameReply& reply);

    /// Requests without an envelope, such as downloads, by the beginning of their target.
    void onPlain(const std::string& beginning, HttpServer::Handler handler);

    /// Changes each answer from now on, also those without an envelope, just before it goes out. Null ends
    /// that. With `paths`, only the answers to these.
    void spoil(Fault fault, std::vector<std::string> paths = {});
    /// From now on the connection breaks before a request is looked at. `spoil` ends that.
    void turnDeaf(std::vector<std::string> paths = {});
    void passTime(HttpServer::Seconds time) { http_.passTime(time); }
    bool isHoldingBack() const { return http_.isHoldingBack(); }

    /// What came in envelopes so far, in order.
    std::vector<GameCall> calls() const;
    /// From now on no more than the last ones.
    void rememberCalls(size_t most);

private:
    HttpAnswer answer(const HttpCall& http);
    bool isFaulty(const std::string& path) const;
    void harm(const std::string& path, GameReply& reply) const;
    bool open(const HttpCall& http, GameCall& call);
    std::string seal(const GameReply& reply, bool enciphered) const;

    mutable std::mutex mutex_;
    int publicKey_ = -1, privateKey_ = -1; // files in memory, which go with the process however it ends
    std::string password_;
    std::map<std::string, Handler> handlers_;
    std::map<std::string, HttpServer::Handler> plainHandlers_;
    Fault fault_;
    std::vector<std::string> faultyPaths_;
    bool isDeaf_ = false;
    std::deque<GameCall> calls_;
    size_t mostCalls_ = std::numeric_limits<size_t>::max();
    HttpServer http_; // last, since it calls the others
};

} // namespace qelvo::desktop
