/*
 * Registers the messages about a player's coins, vitality, skill points and materials, each built
 * from the account it is given and so holding the amounts of that moment.
 */
#include "Core/Protocols/Messages/PlayerNews.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

void add_amounts(World& world) {
    world.tell(
        "coin", [](const Account& account) { return ResponseNotificationCoin().set_coin(account.coin); });
    // Carries the maximum too, so a change of it alone makes a different message.
    world.tell("vp", [](const Account& account) {
        return ResponseNotificationVP().set_max_vp(account.mostVp).set_current_vp(account.vp);
    });
    world.tell(
        "sp", [](const Account& account) { return ResponseNotificationSP().set_sp(account.skillPoints); });
    world.tell("material", [](const Account& account) {
        MaterialNotification news;
        for (const auto& [typeId, count] : account.materials)
            news.add_materials(MaterialInfo().set_type_id(typeId).set_count(count));
        return news;
    });
}

} // namespace qelvo::desktop
