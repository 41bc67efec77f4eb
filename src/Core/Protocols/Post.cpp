#include "Core/Protocols/Post.h"

#include "Core/Protocols/HttpClient.h"

#include <algorithm>
#include <memory>

namespace qelvo {

namespace {

/// Lives in the callback that gets the reply. The HTTP client destroys that one on every road, also on those
/// where it calls nobody.
struct AtEnd {
    std::function<void(bool answered)> run;
    bool answered = false;

    ~AtEnd() {
        if (run)
            run(answered);
    }
};

} // namespace

void post_message(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<void(const JsonObject&)> onReply, NeededKeys needed, PostRules rules) {
    const auto end = std::make_shared<AtEnd>();
    end->run = std::move(rules.onEnd);
    auto read = [end, place, onReply = std::move(onReply), needed = std::move(needed)](
                    const std::string& text) {
        JsonObject reply;
        const auto exists = [&](const char* key) { return reply.___exist(key); };
        if (!check(reply.parse(text) && std::all_of(needed.begin(), needed.end(), exists), place))
            return;
        end->answered = true;
        onReply(reply);
    };
    HttpClient::getSingleton().post(path, request.write(), std::move(read), rules.notificationsFirst,
        std::move(rules.onFail), rules.busy, rules.busyAtOnce, rules.report);
}

} // namespace qelvo
