#pragma once

#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Post.h"
#include "Support/Game.h"

#include <string>
#include <vector>

/// For tests of the whole game that speak for the server, or to it.
namespace qelvo {

/// As if a reply had brought this notification.
inline void hear_news(const std::string& key, const std::string& json) {
    HttpClient::getSingleton().notificationEvent(key, json);
}

/// From now on the server answers this path so, in place of the world.
inline void answer_with(Game& game, const std::string& path, const std::string& json) {
    game.world.getServer().on(path, desktop::GameReply{.body = json});
}

/// The bodies of all requests to this path so far.
inline std::vector<std::string> requests_to(Game& game, const std::string& path) {
    std::vector<std::string> bodies;
    for (const desktop::GameCall& call : game.world.getServer().calls())
        if (call.path == path)
            bodies.push_back(call.body);
    return bodies;
}

/// Sends a request and plays on until its reply and its news have arrived.
template<class Reply> Reply ask_server(Game& game, const char* path, const JsonObject& request) {
    Reply reply;
    bool ended = false;
    post<Reply>(path, request, LogPlace("ServerTalk"), [&reply](Reply& answer) { reply = answer; }, {},
        {.onEnd = [&ended](bool) { ended = true; }});
    game.playUntil([&ended] { return ended; });
    return reply;
}

} // namespace qelvo
