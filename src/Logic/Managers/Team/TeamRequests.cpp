#include "Logic/Managers/Team/TeamRequests.h"

#include "Core/Protocols/Messages/Team/Team.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Alive.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

void save_team(const std::vector<long long>& pets, OnEnd<ResponseResetTeam> onEnd) {
    const auto apply = [](const ResponseResetTeam& reply) {
        if (reply.get_ret() == ResponseResetTeam::emptyTeam)
            toast("TEAM_EMPTY_NO_CHANGE");
        if (reply.get_ret() != ResponseResetTeam::saved)
            return;

        client().player.getFollowingPetIds() = reply.get_follow_pets();
        client().getWorldBroadcast()->onTeamReset();
        toast("TEAM_SAVE_SECCESS");
    };

    // Syncs don't tell the team. To save the same one twice does no harm, unless there is a newer one.
    static Alive latest;
    latest.renew();
    const auto end = [onEnd = std::move(onEnd), again = latest.only([pets] { save_team(pets, {}); })](
                         const ResponseResetTeam* reply) {
        if (!reply)
            client().getPlayerManager()->afterSync(again);
        if (onEnd)
            onEnd(reply);
    };
    post_command<ResponseResetTeam>("/team/reset_team",
        RequestResetTeam().set_follow_pets(pets).set_defend_pets({0, 0, 0}), LogPlace("TeamRequests"), apply,
        end);
}

} // namespace qelvo
