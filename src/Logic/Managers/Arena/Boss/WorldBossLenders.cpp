/*
 * Turns the player's own pets, the conqueror's and the helpers' into the same kind of row, so that
 * one list can show them all. Rows are built afresh from the player and the world boss manager at
 * each call, and don't follow later notifications. Own and conqueror pets cost 0 and read FREE,
 * while a helper's pet carries its rent both as a number and as text.
 */
#include "Logic/Managers/Arena/Boss/WorldBossLenders.h"

#include "Core/Npc/Npc.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr int petsForRent = 3;

NpcOfCell own_row() {
    const Player& player = client().player;
    NpcOfCell row;
    row.playerId = static_cast<long long>(player.getPlayerId());
    row.name = player.getPlayerName();
    // The source and the count keep their defaults, own and unlimited. Null entries among the
    // following pets are skipped.
    for (const std::shared_ptr<Npc>& pet : player.getFollowingPets())
        if (pet)
            row.pets.push_back({pet->getType().type_id, pet->getLevel(), pet->id, 0, text("FREE")});
    return row;
}

NpcOfCell conqueror_row() {
    const WorldBossManager& boss = client().worldBossManager;
    const WorldBossConqueror& conqueror = boss.getWorldBossConqueror();
    NpcOfCell row{FightTeam::conqueror, conqueror.get_player_id(), conqueror.get_name(),
        boss.getConquerorTimesLeft(), {}};
    for (const ConquerorPet& pet : conqueror.get_conqueror_pet_list())
        row.pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_pet_id(), 0, text("FREE")});
    return row;
}

} // namespace

std::vector<NpcOfCell> own_boss_lenders() {
    std::vector<NpcOfCell> rows = {own_row(), conqueror_row()};
    std::erase_if(rows, [](const NpcOfCell& row) { return row.pets.empty(); });
    return rows;
}

std::vector<NpcOfCell> other_boss_lenders() {
    const WorldBossManager& boss = client().worldBossManager;
    std::vector<NpcOfCell> rows;
    for (const HelpPlayerInfo& helper : boss.getWorldBossHelpPlayer().get_player_list()) {
        NpcOfCell row{FightTeam::helper, helper.get_player_id(), helper.get_name(),
            boss.getHelperTimesLeft(helper.get_player_id()), {}};
        // Keeps the first three in the server's order: of five pets, the last two are left out.
        for (const HelpPlayerPet& pet : helper.get_pet_list())
            if (std::ssize(row.pets) < petsForRent)
                row.pets.push_back({pet.get_type_id(), pet.get_level(), pet.get_pet_id(), pet.get_spend(),
                    std::to_string(pet.get_spend())});
        rows.push_back(std::move(row));
    }
    return rows;
}

} // namespace qelvo
