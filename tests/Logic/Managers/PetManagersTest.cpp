/*
 * Tests the managers around pets: what a discharged pet gives back, the server's say in it,
 * figures for titles, looks of buffs and the manual of pets. Small tables are written here and
 * combined with the test pets that load_pets supplies, so the expected values depend on both. Most
 * cases are bad rows or limits, and show what a manager drops, replaces or refuses.
 */
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/HttpClient.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Client.h"
#include "Logic/Managers/Fights/BuffManager.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Player/Player.h"
#include "Support/Files/TableText.h"
#include "Support/Files/TempDir.h"
#include "Support/MainLoop.h"
#include "Support/Pets.h"
#include "Support/Stage/StageTest.h"
#include "desktop/Server/GameServer.h"

#include <algorithm>
#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

constexpr int sproutGrown = 102, fox = 601, foxGrown = 602;
constexpr int jelly = 2002, largeJelly = 2003; // 1000 and 10000 XP

class PetManagersTest : public engine::StageTest {
protected:
    PetManagersTest() {
        add_up_formulas();
        load_pets();
    }
    // The player's pets live in the client singleton and would be met again by the next test.
    ~PetManagersTest() override { client.player.getPets().cleanAllNpc(); }

    std::shared_ptr<Npc> pet(int type, int level = 1, int xp = 0) const {
        return client.npcModule.createNpc(7, type, level, xp);
    }

    Client& client = Client::getSingleton();
};

struct NpcDischargeManagerTest : PetManagersTest {
    NpcDischargeManagerTest() {
        // Level 5 is the least for discharge, half the XP comes back, and at most two kinds of XP
        // pets carry it. The XP types in the table below stand out of order, while the product
        // lists the larger kind first.
        properties.read(
            "npc.min_dischargeable_level = 5\nnpc.discharge_discount = 50\nnpc.discharge_max_exp_type = 2");
        // 2011 holds no XP.
        EXPECT_TRUE(manager.init(table_of("exp_type_id\n2001\n2011\n99999\n2003\n2002\n"),
            table_of("type_id coin base_npcs evolve_npcs material_npcs\n102 70 101,2,1 101,2 2031,1,1\n"),
            properties));
    }

    PropertiesFile properties;
    NpcDischargeManager manager;
    DischargeProduct product;
};

} // namespace

TEST_F(NpcDischargeManagerTest, pets_come_back_with_half_their_xp) {
    const auto grown = pet(fox, 5, 1);
    const int offered = grown->offersXP();
    ASSERT_TRUE(manager.getDisCharge(grown, product));
    // Integer division: an odd point of XP is lost, and the coins are reckoned from the rounded
    // amount.
    int returned = offered / 2;
    EXPECT_EQ(product.coin, returned * grown->costsCoin());
    EXPECT_EQ(product.npcs.front(), (DischargeProduct::Entry{fox, 1, 1}));

    grown->setXP(33000); // comes back as 11550 XP and some, which is more kinds than allowed
    ASSERT_TRUE(manager.getDisCharge(grown, product));
    // Of 11550 XP, 11550 / 10000 makes 1 large jelly and the remaining 1550 / 1000 makes 1 jelly.
    // The last 550 are dropped, as two kinds are used up. The product still held the first result,
    // so getDisCharge has to replace the list and not add to it.
    returned = grown->offersXP() / 2;
    EXPECT_EQ(product.npcs, (std::vector<DischargeProduct::Entry>{{fox, 1, 1},
                                {largeJelly, returned / 10000, 1}, {jelly, returned % 10000 / 1000, 1}}));
}

TEST_F(NpcDischargeManagerTest, evolved_and_young_pets_need_a_product_of_their_own) {
    // The two questions can differ: a grown fox of level 5 may go, but no row says what it gives,
    // so getDisCharge fails. The grown sprout has a row and may go even below level 5. Null is
    // refused by both.
    const struct {
        std::shared_ptr<Npc> npc;
        bool can, known;
        size_t npcs;
    } cases[] = {
        {pet(fox, 4), false, false, 0},
        {pet(foxGrown, 5), true, false, 0},
        {pet(sproutGrown, 4), true, true, 2},
        {nullptr, false, false, 0},
    };
    for (const auto& c : cases) {
        // Emptied each time, so that a count of 0 after a refusal isn't judged by what an earlier
        // case left.
        product = {};
        EXPECT_EQ(manager.isCanDischarge(c.npc), c.can);
        EXPECT_EQ(manager.getDisCharge(c.npc, product), c.known);
        EXPECT_EQ(product.npcs.size(), c.npcs);
    }
    EXPECT_TRUE(manager.getDisCharge(pet(sproutGrown, 4), product));
    EXPECT_EQ(product.coin, 70); // without XP
    // At the least level, 5, the coins for its XP are added to the 70 of the row.
    EXPECT_TRUE(manager.getDisCharge(pet(sproutGrown, 5), product));
    EXPECT_GT(product.coin, 70);
}

TEST_F(NpcDischargeManagerTest, the_server_decides) {
    desktop::GameServer server;
    HttpClient::getSingleton().setServerURI(server.address());
    NpcManager& pets = client.player.getPets();
    // "ret" 0 means yes and adds the pets of the reply, if it has any. 2 means no, and the pets
    // sent with it are ignored. Another number, a missing "ret" or unreadable text leaves the
    // callback uncalled and the pets as they were.
    const struct {
        const char* reply;
        std::string told;
        int pets;
    } cases[] = {
        {R"({"ret":0,"pets":[{"id":9007199254740993,"type_id":101,"level":2}]})", "yes", 1},
        {R"({"ret":0})", "yes", 0},
        {R"({"ret":2,"pets":[{"id":5,"type_id":101,"level":2}]})", "no", 0},
        {R"({"ret":4})", "", 0},
        {R"({"pets":[{"id":5,"type_id":101,"level":2}]})", "", 0},
        {"rubbish", "", 0},
    };
    for (const auto& c : cases) {
        pets.cleanAllNpc();
        server.on("/npc/discharge", desktop::GameReply{.body = c.reply});
        std::string told;
        bool answered = false;
        // Waits for the reply itself, because in half of the cases the callback doesn't run at
        // all.
        auto& responses = HttpClient::getSingleton().httpResponseEvent;
        const int listener = responses + [&](int, const std::string&) { answered = true; };
        manager.discharge(pet(sproutGrown), [&](bool agreed) { told = agreed ? "yes" : "no"; });
        EXPECT_TRUE(run_until([&] { return answered; }));
        // The listener refers to variables of this round, while the client that would call it
        // lives on.
        responses.removeEventListener(listener);
        EXPECT_EQ(told, c.told) << c.reply;
        EXPECT_EQ(pets.size(), c.pets) << c.reply;
    }
    manager.discharge(pet(fox, 4), [](bool) { FAIL() << "asked for a pet that can't go"; });
}

TEST_F(PetManagersTest, a_title_and_gender_choose_the_figure) {
    TitleTypes titles;
    EXPECT_TRUE(titles.init());
    // The unknown title 99 gives 1 or 2 by gender. A known title with the unknown gender 5 ends at
    // 2 and not at a figure of its own.
    for (const auto& [title, gender, type] :
        {std::tuple(1, 0, 3), {1, 1, 4}, {99, 0, 1}, {99, 1, 2}, {1, 5, 2}})
        EXPECT_EQ(titles.getTypeIdByTitle(title, gender), type);
}

TEST_F(PetManagersTest, the_last_look_of_a_buff_wins) {
    BuffManager buffs;
    // The second row for 2 has no position and gets 1, not the 3 of the row before: a later row
    // replaces the whole entry. A row without an id counts as 1.
    buffs.init(table_of("represent_id icon_file avtive_effect_pos\n2 a 3\n2 b\n c\n"));
    EXPECT_EQ(buffs.getIconFile(2), "b");
    EXPECT_EQ(buffs.getBuffInfo(2)->active_effect_pos, 1);
    EXPECT_EQ(buffs.getIconFile(1), "c");
    EXPECT_FALSE(buffs.getBuffInfo(3));
}

TEST_F(PetManagersTest, the_manual_shows_whole_lines_of_known_pets) {
    const TempDir files;
    // Two lines survive, those of 101 and 601. The others fall away whole for an unknown pet, a
    // zero or unknown base, or an empty list; 201 isn't kept for its one good entry.
    files.write("client/settings/ui/pet_manual.txt", "base_type_id\tevlove_type_ids\n101\t101,102\n601\t602\n"
                                                     "201\t201,99999\n0\t101\n301\t\n99999\t101\n");
    PetManualManager manual;
    engine::Files::instance().setSearchPaths({files.path("nowhere")});
    // A failed init must not spoil the manager, as the same one is filled below.
    EXPECT_FALSE(manual.init());
    engine::Files::instance().setSearchPaths({files.path()});
    EXPECT_TRUE(manual.init());

    std::vector<PetManualManager::PetManualData> lines;
    const auto count = [&](int camp, int profession) {
        // The same vector is passed each time and is refilled: the counts go down from 2 to 0. A
        // -1 leaves the camp or the profession open.
        manual.getPets(lines, camp, profession);
        return lines.size();
    };
    EXPECT_EQ(count(-1, -1), 2u);
    EXPECT_EQ(count(2, -1), 1u);
    EXPECT_EQ(count(2, 3), 1u);
    EXPECT_EQ(count(2, 1), 0u);

    std::vector<std::shared_ptr<Npc>> pets;
    manual.getPetEvolveData(pets);
    // 101 and 102 from the first line and 602 from the second. The fox itself, 601, is a base that
    // its own list leaves out, so it has no place in the manual.
    EXPECT_EQ(pets.size(), 3u);
    EXPECT_EQ(pets[2]->getType().type_id, foxGrown);
    EXPECT_TRUE(manual.hasManual(pet(foxGrown)));
    EXPECT_FALSE(manual.hasManual(pet(fox)));
    EXPECT_FALSE(manual.hasManual(pet(99999)));
    EXPECT_FALSE(manual.hasManual(nullptr));
}
