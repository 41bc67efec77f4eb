/*
 * Sends the player's chosen pets to the server and takes over the team that comes back.
 * `save_team` starts the first attempt, and `save` posts it and sorts the outcome: a reply goes
 * through `apply` before the caller hears of it, while a lost request is handed to the player
 * manager to be repeated. All attempts share one static guard, so a newer save outdates the
 * repeats of older ones.
 */
#include "Logic/Managers/Team/TeamRequests.h"

#include "Core/Protocols/Messages/Team/Team.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Alive.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

void apply(const ResponseResetTeam& reply) {
    if (reply.get_ret() == ResponseResetTeam::emptyTeam)
        toast("TEAM_EMPTY_NO_CHANGE");
    if (reply.get_ret() != ResponseResetTeam::saved)
        return;

    // The ids are stored before the broadcast, so listeners that read the player find the new
    // team.
    client().player.getFollowingPetIds() = reply.get_follow_pets();
    client().getWorldBroadcast()->onTeamReset();
    toast("TEAM_SAVE_SECCESS");
}

void save(const std::vector<long long>& pets, const OnEnd<ResponseResetTeam>& onEnd, int repeated) {
    // Syncs don't tell the team. To save the same one twice does no harm, unless there is a newer one.
    static Alive latest;
    latest.renew();
    // A repeat carries no `onEnd`, because the caller has been given null for the first loss by
    // then. The count grows with each attempt: 0, then 1, then 2.
    const auto again = latest.only([pets, repeated] { save(pets, {}, repeated + 1); });

    const auto onReply = [onEnd](ResponseResetTeam& reply) {
        apply(reply);
        if (onEnd)
            onEnd(&reply);
    };
    const auto onLoss = [onEnd, again, repeated](bool answered) {
        if (answered)
            return;
        client().getPlayerManager()->repeatLost(repeated, again);
        if (onEnd)
            onEnd(nullptr);
    };
    post<ResponseResetTeam>("/team/reset_team",
        RequestResetTeam().set_follow_pets(pets).set_defend_pets({0, 0, 0}), LogPlace("TeamRequests"),
        onReply, {"ret"}, {.onEnd = onLoss});
}

} // namespace

void save_team(const std::vector<long long>& pets, OnEnd<ResponseResetTeam> onEnd) {
    save(pets, onEnd, 0);
}

} // namespace qelvo
