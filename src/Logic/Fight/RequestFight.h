#pragma once

#include "Core/Protocols/Post.h"

namespace qelvo {

/// What `request_fight` does, without the reply's class.
void post_fight_request(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<bool(const JsonObject&)> begin, NeededKeys needed, PostRules rules);

/// Asks the server for a fight. `begin` starts the one that comes with the reply, and tells whether it has,
/// or will. Until that fight is over, or clearly won't begin, news of titles wait. All of a new kind of fight
/// is:
///
///     request_fight<ResponseDuel>("/duel/fight", RequestDuel().set_level(level), {"DuelManager"},
///         [this](ResponseDuel& reply) {
///             if (reply.get_ret() != ResponseDuel::ok) {
///                 toast_ret(reply.get_ret(), duelTexts);
///                 return false;
///             }
///             const FightPlan plan{.script = reply.get_fight(),
///                 .mapId = reply.get_map_id(),
///                 .result = {UIBattleResult::duel},
///                 .takeReward = [this] { … },
///                 .onReturn = [] { client().uiSystem.openWnd("duels"); }};
///             return client().getFightManager()->start(plan, {"DuelManager"});
///         });
template<class Reply>
void request_fight(const char* path, const JsonObject& request, const LogPlace& place,
    std::function<bool(Reply&)> begin, NeededKeys needed = {"ret"}, PostRules rules = {}) {
    post_fight_request(
        path, request, place,
        [begin = std::move(begin)](const JsonObject& message) {
            Reply reply;
            reply.___setJson(message.___getJson());
            return begin(reply);
        },
        std::move(needed), std::move(rules));
}

} // namespace qelvo
