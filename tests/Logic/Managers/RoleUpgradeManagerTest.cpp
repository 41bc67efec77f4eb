#include "Logic/Managers/RoleUpgradeManager.h"

#include "Core/Represent/ParticleManager.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// A level brings as many skill points, and ten times the vitality.
class RoleUpgradeManagerTest : public WindowTest {
protected:
    RoleUpgradeManagerTest() {
        // Accepts whatever script it is given and answers from the level alone: level 6 yields 60
        // for the vitality function and 6 for another one.
        ScriptCalculator::getSingleton().setEngine({[](std::string_view) { return true; },
            [](const std::string& function, std::span<const int> level) {
                return level[0] * (function == "npc_character_upgrade_add_vp" ? 10 : 1);
            }});
        manager.onLevelUp += [this](int level, int skillPoints, int vitality) {
            news = {level, skillPoints, vitality};
        };
        plots.setAutoPlay(true);
        TabFile particles;
        particles.open("client/settings/represent/particles.txt");
        Client::getSingleton().particleManager.init(particles);
    }
    ~RoleUpgradeManagerTest() override {
        ScriptCalculator::getSingleton().setEngine(ScriptCalculator::javaEngine());
        plots.setAutoPlay(false);
    }

    void upgrade(int from, int to) {
        manager.updateCurrentLevel(from, to, [this] { ++wentOn; });
    }

    RoleUpgradeManager manager;
    PlotManager& plots = Client::getSingleton().plotManager;
    std::vector<int> news;
    int wentOn = 0;
};

} // namespace

TEST_F(RoleUpgradeManagerTest, new_levels_are_celebrated_before_the_game_goes_on) {
    upgrade(4, 6);
    // Each level gained counts, but not the one it starts from: 4 to 6 adds up levels 5 and 6, in
    // a single piece of news.
    EXPECT_THAT(news, ElementsAre(6, 5 + 6, 50 + 60));
    EXPECT_TRUE(ui.isWndOpening("role_upgrade"));
    EXPECT_FALSE(plots.isAutoPlay()) << "the story waits";
    play(2);
    EXPECT_EQ(wentOn, 0);
    play(3);
    EXPECT_EQ(wentOn, 1);
    EXPECT_FALSE(ui.isWndOpening("role_upgrade"));
    EXPECT_TRUE(plots.isAutoPlay());
}

TEST_F(RoleUpgradeManagerTest, without_a_new_level_or_a_window_the_game_goes_on_at_once) {
    upgrade(6, 6);
    EXPECT_EQ(wentOn, 1);
    EXPECT_THAT(news, IsEmpty());

    UISystem::UI_SWITCH = false;
    upgrade(6, 7);
    // The switch is static, so it has to be on again before another test opens a window.
    UISystem::UI_SWITCH = true;
    EXPECT_EQ(wentOn, 2);
    EXPECT_THAT(news, ElementsAre(7, 7, 70));
}

TEST_F(RoleUpgradeManagerTest, the_story_goes_on_when_the_celebration_is_cut_short) {
    upgrade(1, 2);
    ui.closeAllWnds();
    EXPECT_TRUE(plots.isAutoPlay());
    ui.closeAllWnds();
    // Five seconds were enough for a full celebration above, so the callback has been dropped and
    // is not merely late.
    play(5);
    EXPECT_EQ(wentOn, 0);
}

TEST_F(RoleUpgradeManagerTest, a_level_that_comes_meanwhile_keeps_nobody_waiting) {
    upgrade(1, 2);
    play(1);
    upgrade(2, 3);
    // The second celebration sends off the first one's callback at once and starts its own time:
    // 2.5 seconds later it is still running, 4.5 seconds later it is over.
    EXPECT_EQ(wentOn, 1);
    play(2.5f);
    EXPECT_EQ(wentOn, 1) << "it has its full time";
    play(2);
    EXPECT_EQ(wentOn, 2);
    EXPECT_TRUE(plots.isAutoPlay());
}
