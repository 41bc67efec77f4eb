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
    for (const std::shared_ptr<Npc>& pet : player.getFollowingPets())
        if (pet)
            row.pets.push_back({pet->getType().type_id, pet->getLevel(), pet->id, 0, text("FREE")});
    return row;
}

NpcOfCell conqueror_row() {
    const WorldBossManager& boss = client().worldBossManager;
    const WorldBossConqueror& conqueror = boss.getWorldBossConqueror();
    NpcOfCell row{FightTeam::conqueror, conqueror.playerId, conqueror.name, boss.getConquerorTimesLeft(), {}};
    for (const ConquerorPet& pet : conqueror.pets)
        row.pets.push_back({pet.typeId, pet.level, pet.petId, 0, text("FREE")});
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
    for (const HelpPlayerInfo& helper : boss.getWorldBossHelpPlayer().players) {
        NpcOfCell row{
            FightTeam::helper, helper.playerId, helper.name, boss.getHelperTimesLeft(helper.playerId), {}};
        for (const HelpPlayerPet& pet : helper.pets)
            if (std::ssize(row.pets) < petsForRent)
                row.pets.push_back({pet.typeId, pet.level, pet.petId, pet.spend, std::to_string(pet.spend)});
        rows.push_back(std::move(row));
    }
    return rows;
}

} // namespace qelvo
