/*
 * Answers the game's requests for the player's own data. The basic values are filled in here, and
 * then the world's `syncing` and `detailAsked` events let other features add theirs to the same
 * object before it is sent.
 */
#include "Core/Protocols/Messages/PlayerSync.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

ResponseSyncData sync(Account& account, const RequestSyncData& request) {
    // The game offers the sign-in when it hears of it after a return to the foreground.
    account.tellAgain("sign_carnival");

    ResponseSyncData reply;
    reply.set_type(request.get_type());
    // Other types get their type back with an empty object, and the features aren't asked.
    if (request.get_type() != RequestSyncData::everything)
        return reply.set_data("{}");

    auto content = ResponseSyncDataContent()
                       .set_character_level(account.character->getLevel())
                       .set_character_xp(account.character->getXP())
                       .set_pets(account.petList());
    // Must come before the content is written to text, or what the features add would be missing.
    account.world.syncing(account, content);
    return reply.set_data(content.write());
}

ResponseMyDetail show_detail(Account& account, const JsonObject&) {
    auto detail = ResponseMyDetail()
                      .set_female_subor(0)
                      .set_male_subor(0)
                      .set_power(ranking_power(account))
                      .set_power_credit(account.credit)
                      .set_conqueror_id(0)
                      .set_title_id(title_of(rank_of(account)));
    account.world.detailAsked(account, detail);
    return detail;
}

// An empty object still answers the request; the tracking data is dropped.
JsonObject ignore(Account&, const JsonObject&) {
    return {};
}

} // namespace

void add_player_data(World& world) {
    world.answer("/player/sync_data", sync);
    world.answer("/player/my_detail", show_detail);
    world.answer("/client_track/track", ignore);
}

} // namespace qelvo::desktop
