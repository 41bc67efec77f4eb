#include "Logic/Fight/RequestFight.h"

#include "Logic/DesignationSystem/TitleNews.h"

namespace qelvo {

void post_fight_request(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<bool(const JsonObject&)> begin, NeededKeys needed, PostRules rules) {
    hold_title_news();
    rules.onEnd = [onEnd = std::move(rules.onEnd)](bool answered) {
        if (!answered)
            release_title_news();
        if (onEnd)
            onEnd(answered);
    };
    // Right after the reply, before the news that came with it.
    const auto onReply = [begin = std::move(begin)](const JsonObject& reply) {
        if (!begin(reply))
            release_title_news();
    };
    post_message(path, request, place, onReply, std::move(needed), std::move(rules));
}

} // namespace qelvo
