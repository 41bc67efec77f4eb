#include "Logic/Managers/Team/TeamRequests.h"

#include "Core/Protocols/Messages/Team/Team.h"
#include "Core/Protocols/Post.h"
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
    post_command<ResponseResetTeam>("/team/reset_team",
        RequestResetTeam().set_follow_pets(pets).set_defend_pets({0, 0, 0}), LogPlace("TeamRequests"), apply,
        std::move(onEnd));
}

} // namespace qelvo
