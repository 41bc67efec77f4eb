/*
 * Adds up the XP and coins of a meal pet by pet, and works out two level limits, one from the
 * pet's stars and one from the hero.
 */
#include "Logic/Managers/Pets/Meal.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Foundation/Saturated.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

Meal::Meal(const Npc& eater, const PetList& food) {
    constexpr float dearest = 3e8f; // six of them still fit
    for (const auto& pet : food) {
        // With 10 coins per XP, 200 XP, a discount factor of 0.5 and a preference of 100, the
        // price is 900. A preference above the price makes it 0, not a refund.
        const int offered = pet->offersXP();
        const float price =
            static_cast<float>(1LL * eater.costsCoin() * offered) * client().npcModule.coinDiscount(pet) -
            static_cast<float>(pet->getType().preference);
        xp = saturated(0LL + xp + offered);
        coins += static_cast<int>(std::clamp(price, 0.f, dearest));
    }
}

bool is_at_level_cap(const Npc& pet) {
    return pet.getLevel() >= NpcSetting::getSingleton().levelCap(pet.getType().star_level);
}

int pet_level_limit() {
    // Without a hero the limit is the margin alone.
    const auto& hero = client().player.getCharacter().npc;
    return (hero ? hero->getLevel() : 0) + client().npcModule.getMaxLevelThanRole();
}

} // namespace qelvo
