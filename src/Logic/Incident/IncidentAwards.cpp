/*
 * Turns the server's account of an incident's award into an IncidentAward and hands it out.
 * read_incident_award only copies; processIncidentCompleteAward adds the pets, tells the player
 * what came in and upgrades the hero. The window is meant for diamonds, skill points, pets and
 * materials, and toasts take the rest, or everything after a mission fight. The window is prepared
 * early but opened last, through a function that is passed along until the hero has been dealt
 * with.
 */
#include "Logic/Incident/IncidentAwards.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/RoleUpgradeManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr int coinSound = 2025, treasureSound = 2004;
constexpr size_t longestToast = 99;

template<class... Args> void tell(const char* key, const Args&... args) {
    toast_text(cut_utf8(text(key, args...), longestToast));
}

/// False, and no toast, for less than 1.
bool tell_amount(const char* key, int amount) {
    if (amount >= 1)
        tell(key, amount);
    return amount >= 1;
}

/// What the award window would show.
void tell_treasures(const IncidentAward& award) {
    if (tell_amount("INCIDENT_AWARD_DIAMOND", award.diamond))
        client().playSound(treasureSound, false);
    tell_amount("INCIDENT_AWARD_SP", award.sp);

    for (const IncidentAwardPetAndMaterial& gift : award.petsAndMaterials) {
        const NpcType& type = client().npcModule.getNpcTypeById(gift.typeId);
        tell("TASK_GET_RARE_PET", type.star_level, count_text(type.name, gift.count));
    }
    // One sound for all gifts together, however many toasts they brought. Diamonds play theirs
    // separately.
    if (!award.petsAndMaterials.empty())
        client().playSound(treasureSound, false);
}

void showAwardToast(const IncidentAward& award, bool windowUsed) {
    if (tell_amount("INCIDENT_AWARD_COIN", award.coin))
        client().playSound(coinSound, false);
    if (!windowUsed)
        tell_treasures(award);
    tell_amount("INCIDENT_AWARD_VP", award.vp);
    tell_amount("INCIDENT_AWARD_CP", award.cp);
    tell_amount("INCIDENT_AWARD_VIP", award.vipDays);
    tell_amount("INCIDENT_AWARD_EXP", award.heroExp);

    // The award has to name a reputation and the manager has to know its island, or no toast
    // appears.
    if (award.reputation)
        if (const ReputationMapInfo* island = client().reputationManager.getMapInfo(award.reputation->typeId))
            tell("INCIDENT_AWARD_REPUTATION", award.reputation->value, island->name);
}

/// Fills the award window. The result opens it, and is empty when there is nothing to show.
std::function<void()> prepareAwardWnd(const IncidentAward& award) {
    RewardLines lines;
    lines.amount(AwardKind::diamond, award.diamond, "TASK_GET_DIAMOND");
    lines.amount(AwardKind::sp, award.sp, "TASK_GET_SP");
    for (const IncidentAwardPetAndMaterial& gift : award.petsAndMaterials)
        lines.countPets(gift.typeId, gift.count);

    // Empty lines are caught first, so prepare runs only when there is something to show. nullptr
    // becomes an empty function.
    if (lines.empty() || !check(lines.prepare(), LogPlace("IncidentManager")))
        return nullptr;
    return [] { client().uiSystem.openWnd("star_pet_award"); };
}

} // namespace

IncidentAward read_incident_award(const ResponseIncidentAwardObj& told) {
    IncidentAward award;
    award.coin = told.get_coin();
    award.diamond = told.get_diamond();
    award.vipDays = told.get_vip_day();
    award.heroExp = told.get_hero_exp();
    award.currentHeroLevel = told.get_current_hero_level();
    award.currentHeroExp = told.get_current_hero_exp();
    award.sp = told.get_sp();
    award.vp = told.get_vp();
    award.cp = told.get_cp();

    // Each pet has its own id and level and becomes an entry with count 1. Materials are grouped
    // instead: 5 of type 7 become {-1, 7, 1, 5}.
    for (const ResponseIncidentAwardPet& pet : told.get_pet_list())
        award.petsAndMaterials.push_back({pet.get_id(), pet.get_type_id(), pet.get_level(), 1});
    for (const MaterialInfo& material : told.get_material())
        award.petsAndMaterials.push_back({-1, material.get_type_id(), 1, material.get_count()});
    // Without the field the optional stays empty, which is not the same as a value of 0.
    if (told.___exist("reputation"))
        award.reputation = {told.get_reputation().get_type_id(), told.get_reputation().get_value()};
    return award;
}

void processIncidentCompleteAward(IncidentPlace place, const IncidentAward& award) {
    Player& player = client().player;
    // Pets and materials share one list, so the Npc made from each gift decides. Only pets are
    // moved into the player's collection.
    for (const IncidentAwardPetAndMaterial& gift : award.petsAndMaterials)
        if (auto pet = client().npcModule.createNpc(gift.id, gift.typeId, gift.level, 0);
            !npc_util::is_material(pet))
            player.getPets().add(std::move(pet), true);

    const bool windowUsed = place != IncidentPlace::missionFight;
    const std::function<void()> openWindow = windowUsed ? prepareAwardWnd(award) : nullptr;
    showAwardToast(award, windowUsed);

    const std::shared_ptr<Npc> hero = player.getCharacter().npc;
    // Without experience or a hero there is no level to compare, but the window still gets its
    // turn.
    if (award.heroExp < 1 || !hero)
        return call_copy(openWindow);

    // Read before the upgrade changes them. When the hero rises from 4 to 5, taskXpGained still
    // gets 4, and the window is handed to roleUpgradeManager instead of being opened here.
    const int oldLevel = hero->getLevel(), oldXp = hero->getXP();
    hero->upgrade(award.currentHeroLevel, award.currentHeroExp);
    client().taskManager.taskXpGained(oldLevel, oldXp, award.heroExp);
    if (hero->getLevel() > oldLevel)
        client().roleUpgradeManager.updateCurrentLevel(oldLevel, hero->getLevel(), openWindow);
    else
        call_copy(openWindow);
}

} // namespace qelvo
