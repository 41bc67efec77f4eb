/*
 * Sends requests through HttpClient and lets a reply through to its receiver only once it parses
 * and has the needed keys. That verdict goes back to HttpClient as a bool.
 */
#include "Core/Protocols/Post.h"

#include "Core/Protocols/HttpClient.h"

#include <algorithm>

namespace qelvo {

void post_message(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<void(const JsonObject&)> onReply, NeededKeys needed, PostRules rules) {
    // Runs when the reply comes, after this function has returned, so it owns what it uses.
    // `needed` holds bare pointers, whose strings must live until then, as literals do.
    auto read = [place, onReply = std::move(onReply), needed = std::move(needed)](const std::string& text) {
        JsonObject reply;
        const auto exists = [&](const char* key) { return reply.___exist(key); };
        const bool isWhole = reply.parse(text) && std::all_of(needed.begin(), needed.end(), exists);
        if (check(isWhole, place))
            onReply(reply);
        return isWhole;
    };
    HttpClient::getSingleton().post(path, request.write(), std::move(read), std::move(rules));
}

void repeat_quietly(const std::function<void()>& ask) {
    HttpClient& http = HttpClient::getSingleton();
    // For the next request, and so again after each.
    const auto silence = [&http](bool, bool) { http.setShowDefaultFailedMessage(false); };
    const int listener = http.requestSentEvent + silence;
    // Called once by hand, as the listener acts only when a request has been sent, which is too
    // late for the first.
    silence(false, false);
    // `ask` must send before it returns: a request that it puts off is reported as usual.
    ask();
    http.requestSentEvent.removeEventListener(listener);
    http.setShowDefaultFailedMessage(true);
}

} // namespace qelvo
