#include "Logic/Fight/RequestFight.h"

#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

/// The news may also wait for a fight that has been running all along.
void release_without_fight() {
    if (!client().getFightManager()->isRunning())
        release_title_news();
}

} // namespace

void post_fight_request(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<bool(const JsonObject&)> begin, NeededKeys needed, PostRules rules) {
    hold_title_news();
    rules.onEnd = [onEnd = std::move(rules.onEnd)](bool answered) {
        if (!answered)
            release_without_fight();
        if (onEnd)
            onEnd(answered);
    };
    // Right after the reply, before the news that came with it.
    const auto onReply = [begin = std::move(begin)](const JsonObject& reply) {
        if (!begin(reply))
            release_without_fight();
    };
    post_message(path, request, place, onReply, std::move(needed), std::move(rules));
}

} // namespace qelvo
