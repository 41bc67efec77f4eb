/*
 * Pays rewards into an account and announces deeds to the world's listeners. grant adds the
 * amounts first, then the experience, then the pets and materials, and collects what the reply
 * needs. Levels and new pets are announced through did on the way, so a listener can run before
 * grant has finished.
 */
#include "desktop/Server/World/Rewards.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

// One gift can bring several levels. From 4 to 6, levels 5 and 6 each pay their own points and are
// announced separately.
void gain_xp(Account& account, int xp) {
    const int before = account.character->getLevel();
    account.character->addXP(xp);

    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    for (int level = before + 1; level <= account.character->getLevel(); ++level) {
        account.skillPoints += scripts.callGlobalFunction("npc_character_upgrade_add_sp", level);
        account.vp += scripts.callGlobalFunction("npc_character_upgrade_add_vp", level);
        did(account, {Deed::levelReached, level});
    }
}

} // namespace

void did(Account& account, const Deed& deed) {
    account.world.deedDone(account, deed);
}

bool is_material(int typeId) {
    const NpcModule& rules = client().npcModule;
    // The rules judge a pet rather than a type, so one is made just for the question, with -1 for
    // its id.
    return rules.isMaterial(rules.createNpc(-1, typeId, 1, 0));
}

Granted grant(Account& account, const Reward& reward) {
    account.earn(reward.coin);
    // Diamonds beyond the limit are lost.
    account.diamond = std::min(account.diamond + reward.diamond, Account::mostDiamond);
    account.vp += reward.vp;
    account.cp += reward.cp;
    account.skillPoints += reward.skillPoints;
    account.credit += reward.credit;
    if (reward.xp > 0)
        gain_xp(account, reward.xp);

    Granted granted;
    // Read after gain_xp, so the reply tells of the new level.
    granted.level = account.character->getLevel();
    granted.xp = account.character->getXP();
    for (const PetGift& gift : reward.pets) {
        if (is_material(gift.typeId)) {
            account.materials[gift.typeId] += gift.count;
            granted.materials.push_back(MaterialInfo().set_type_id(gift.typeId).set_count(gift.count));
            // Materials get no id and are not announced as pets gained.
            continue;
        }
        for (int i = 0; i < gift.count; ++i)
            granted.pets.push_back(to_message<ResponseNpc>(account.addPet(gift.typeId, gift.level)));
        did(account, {Deed::petGained, gift.typeId, gift.count});
    }
    return granted;
}

} // namespace qelvo::desktop
