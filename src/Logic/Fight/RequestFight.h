#pragma once

#include "Core/Protocols/Post.h"

namespace qelvo {

/// From now on news of titles wait: until a fight is over, or the reply is lost. Fingers that are down press
/// nothing any more: a second one on the button would pay for a second fight.
PostRules prepare_for_fight(PostRules rules);
/// The news may also wait for a fight that has been running all along.
void release_title_news_without_fight();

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
    // Right after the reply, before the news that came with it.
    const auto onReply = [begin = std::move(begin)](Reply& reply) {
        if (!begin(reply))
            release_title_news_without_fight();
    };
    post<Reply>(path, request, place, onReply, std::move(needed), prepare_for_fight(std::move(rules)));
}

} // namespace qelvo
