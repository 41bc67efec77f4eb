/*
 * Checks how UINpcExpBar shows experience that a pet gains over time, reporting each level reached
 * through its callback. The fixture loads pets and formulas, places a bar and records the reported
 * levels. The amounts are taken from nextLevelXP and not written as numbers, so the tests hold for
 * other tables too.
 */
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Support/Pets.h"
#include "Support/Stage/WindowTest.h"

#include <climits>
#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class UINpcExpBarTest : public WindowTest {
protected:
    UINpcExpBarTest() {
        add_up_formulas();
        load_pets();
        bar = control<UINpcExpBar>("npc_exp_bar");
        bar->setOnLevelUp([this](int level) { levels.push_back(level); });
    }

    std::shared_ptr<Npc> pet(int level, int xp) { return npcs.createNpc(1, 101, level, xp); }
    std::string text() const {
        for (engine::Node* child : bar->getChildren())
            if (auto* label = dynamic_cast<engine::LabelTTF*>(child))
                return label->getString();
        return "";
    }

    NpcModule& npcs = Client::getSingleton().npcModule;
    UINpcExpBar* bar;
    std::vector<int> levels;
};

} // namespace

TEST_F(UINpcExpBarTest, what_a_pet_gains_fills_one_level_after_the_other) {
    const int first = pet(3, 0)->nextLevelXP(), second = pet(4, 0)->nextLevelXP(),
              third = pet(5, 0)->nextLevelXP();
    ASSERT_GT(first, 1);
    // The pet starts with 1 point, so first - 1 completes level 3 and second completes level 4.
    // Half of the third amount is left over and shows in level 5.
    bar->addNpcXPAnimate(pet(3, 1), first - 1 + second + third / 2, 0.5f);
    play(2);
    EXPECT_THAT(levels, ElementsAre(4, 5));
    EXPECT_EQ(text(), std::to_string(third / 2) + " / " + std::to_string(third));
}

TEST_F(UINpcExpBarTest, a_pet_at_its_highest_level_gains_nothing) {
    int top = 1;
    // The highest level is the first one that needs no more experience.
    while (pet(top, 0)->nextLevelXP() > 0)
        ++top;
    bar->addNpcXPAnimate(pet(1, 0), 1000, 5); // cut off by the next pet
    // Starting a new animation ends the running one. Levels that the first pet would still have
    // reached are not reported.
    bar->addNpcXPAnimate(pet(top, 0), 1000, 0.5f);
    play(1);
    EXPECT_THAT(levels, IsEmpty());
    EXPECT_EQ(text(), "max");

    const int needed = pet(top - 1, 0)->nextLevelXP();
    // Twice the needed amount still brings one level only, as the rest has nowhere to go.
    bar->addNpcXPAnimate(pet(top - 1, 0), needed * 2, 0.5f);
    play(2);
    EXPECT_THAT(levels, ElementsAre(top));
}

TEST_F(UINpcExpBarTest, a_meal_on_top_of_any_experience_fills_the_bar) {
    // INT_MAX and 2000 together don't fit into an int. A sum that wrapped to a negative number
    // would give the bar no width.
    bar->setExpectNpcXP(pet(3, INT_MAX), 2000);
    EXPECT_TRUE(bar->getMember("sprExpect")->isVisible());
    EXPECT_GT(bar->getMember("sprExpect")->getContentSize().width, 0);
}

TEST_F(UINpcExpBarTest, any_gain_may_come_in_one_frame) {
    // With a duration of 0 the whole gain is due at once, so the bar must neither divide by the
    // time nor wait for it.
    bar->addNpcXPAnimate(pet(3, 0), INT_MAX, 0);
    play(1);
    EXPECT_FALSE(levels.empty());
}
