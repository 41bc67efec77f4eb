#include "Core/Protocols/Messages/PlayerSync.h"
#include "desktop/Server/World/Paths.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

ResponseSyncData sync(Account& account, const RequestSyncData& request) {
    ResponseSyncData reply;
    reply.set_type(request.get_type());
    if (request.get_type() != RequestSyncData::everything)
        return reply.set_data("{}");
    return reply.set_data(ResponseSyncDataContent()
                              .set_character_level(account.character->getLevel())
                              .set_character_xp(account.character->getXP())
                              .set_pets(account.petList())
                              .set_unlocked_plots({})
                              .set_unlocked_funcs({})
                              .set_tasks({})
                              .write());
}

ResponseMyDetail show_detail(Account& account, const JsonObject&) {
    int power = 0;
    for (const long long id : account.team)
        if (const auto pet = account.find(id))
            power += pet->getFightPoint();
    return ResponseMyDetail()
        .set_female_subor(0)
        .set_male_subor(0)
        .set_power(power)
        .set_power_credit(0)
        .set_conqueror_id(0)
        .set_title_id(0);
}

JsonObject ignore(Account&, const JsonObject&) {
    return {};
}

} // namespace

void answer_player_data(World& world) {
    world.answer("/player/sync_data", sync);
    world.answer("/player/my_detail", show_detail);
    world.answer("/client_track/track", ignore);
}

} // namespace qelvo::desktop
