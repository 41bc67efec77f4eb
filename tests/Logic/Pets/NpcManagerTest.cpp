/*
 * Checks a store of pets by id and the events it sends, which the fixture logs as a sign and the
 * pet's level. Materials live in the Client singleton and join the pets only in the full list.
 */
#include "Logic/Player/NpcManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Logic/Client.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Support/Pets.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

struct NpcManagerTest : testing::Test {
    NpcManagerTest() {
        add_up_formulas();
        load_pets();
        pets.addedEvent += [this](auto& pet) { log.append("+").append(std::to_string(pet->getLevel())); };
        pets.removedEvent += [this](auto& pet) { log.append("-").append(std::to_string(pet->getLevel())); };
    }

    std::shared_ptr<Npc> pet(long long id, int level, int type = 101) {
        return client.npcModule.createNpc(id, type, level, 0);
    }

    Client& client = Client::getSingleton();
    NpcManager pets;
    std::string log;
};

} // namespace

TEST_F(NpcManagerTest, the_first_pet_of_an_id_stays_and_events_tell_every_call) {
    pets.add(pet(1, 5), true);
    pets.add(pet(1, 6), false);
    pets.add(pet(2, 7, 99999), false);
    EXPECT_EQ(pets.size(), 1);
    std::shared_ptr<Npc> found;
    EXPECT_TRUE(pets.find(found, 1));
    EXPECT_EQ(found->getLevel(), 5);
    EXPECT_FALSE(pets.remove(2));
    EXPECT_TRUE(pets.remove(1));
    pets.add(pet(1, 8), false);
    pets.cleanAllNpc();
    // The second pet 1 is announced as +6 although the first one stays. Type 99999 is neither kept
    // nor announced, so there is no +7, and cleanAllNpc does not report the pet of level 8.
    EXPECT_EQ(log, "+5+6-5+8");
}

TEST_F(NpcManagerTest, materials_show_as_one_pet_each) {
    auto& materials = client.materialManager;
    materials.alterMaterialCount(2031, 3);
    // The count is set, not added: 3 and then 5 make 5. A count of 0 takes the type off the list.
    materials.alterMaterialCount(2031, 5);
    materials.alterMaterialCount(2032, 2);
    materials.alterMaterialCount(2032, 0);
    EXPECT_EQ(materials.getMaterialCount(2031), 5);
    EXPECT_EQ(materials.getMaterialSize(), 1);

    pets.add(pet(1, 5), false);
    const auto all = pets.getAll();
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[1]->id, -1);
    EXPECT_EQ(all[1]->getType().type_id, 2031);
    EXPECT_EQ(pets.size(), 1);
    materials.alterMaterialCount(2031, 0);
}
