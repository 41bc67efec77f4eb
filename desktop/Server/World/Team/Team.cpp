/*
 * Answers the request that replaces a player's team. The list is checked as a whole, and the
 * account changes only after the last check, so a refusal leaves the old team in place. add_team
 * registers this reply and those for skills.
 */
#include "desktop/Server/World/Team/Team.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Team/Team.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

ResponseResetTeam reset_team(Account& account, const RequestResetTeam& request) {
    using Reply = ResponseResetTeam;
    const auto refuse = [](int ret) { return Reply().set_ret(ret); };

    std::vector<long long> team = request.get_follow_pets();
    if (team.size() > Account::teamSize)
        return refuse(Reply::tooMany);
    // Zero marks an empty place, and a shorter list is filled up with it: if teamSize were 3, {7}
    // would become {7, 0, 0}.
    team.resize(Account::teamSize);
    if (std::ranges::count(team, 0) == std::ssize(team))
        return refuse(Reply::emptyTeam);

    for (const long long petId : team) {
        if (petId == 0)
            continue;
        const auto pet = account.find(petId);
        if (!pet)
            return refuse(Reply::unknownPet);
        // Zeros were skipped above, so several empty places don't count as a pet named twice.
        if (std::ranges::count(team, petId) > 1)
            return refuse(Reply::namedTwice);
        if (!client().npcModule.isCanFollow(pet))
            return refuse(Reply::unfitPet);
    }

    account.team = team;
    return Reply().set_ret(Reply::saved).set_follow_pets(team);
}

} // namespace

void add_team(World& world) {
    world.answer("/team/reset_team", reset_team);
    add_skills(world);
}

} // namespace qelvo::desktop
