/*
 * Drives the main screen's top bar through the running game: each test changes the player, sends a
 * broadcast or taps, lets time pass or fires the update event, then reads what the nodes hold.
 * Bars are found by their C++ type in the tree under the UI root and labels by member name, so a
 * renamed layout member breaks these tests. The player belongs to the shared client, so a case
 * starts from the values the one before it left.
 */
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/Ctrl/Bars/UIResBars.h"
#include "Logic/UI/UIBase.h"
#include "Logic/WorldBroadcast.h"
#include "MainScreenTest.h"

using namespace qelvo;

class TopInfoBarTest : public MainScreenTest {
protected:
    Player& player = client.player;

    // Depth first, in child order: the first node of the type wins, and null comes back when the
    // tree has none.
    template<class Bar> static Bar* find(engine::Node* node) {
        auto* bar = dynamic_cast<Bar*>(node);
        for (size_t i = 0; !bar && i < node->getChildren().size(); ++i)
            bar = find<Bar>(node->getChildren()[i]);
        return bar;
    }
    /// What a currency's bar shows.
    template<class Bar> engine::LabelTTF& number() {
        auto* beats = dynamic_cast<UIBase*>(find<Bar>(ui.getUIRootNode())->getMember("lblBeats"));
        return dynamic_cast<engine::LabelTTF&>(*beats->getMember("lblNumber"));
    }
    static float xpShown() { return part<UIBase>("barXP").getMember("spr9Progress")->getContentSize().width; }
};

TEST_F(TopInfoBarTest, coins_end_at_eight_digits_in_red) {
    constexpr engine::Color3 brown{142, 89, 16}, red{228, 35, 35};
    constexpr struct {
        unsigned coins;
        const char* text;
        engine::Color3 color;
    } cases[] = {{150, "150", brown}, {99'999'999, "99999999", brown}, {100'000'000, "99999999", red},
        {4'000'000'000, "99999999", red}, {7, "7", brown}};
    // The order matters: 7 comes after an overflowing amount, so it shows that the number and the
    // brown both return. 100'000'000 is the first value with nine digits and is held at 99999999.
    for (const auto& [coins, text, color] : cases) {
        player.getCoin().setValue(coins);
        play(2);
        EXPECT_EQ(number<UIResBarCoin>().getString(), text);
        EXPECT_EQ(number<UIResBarCoin>().getColor(), color) << coins;
    }
}

TEST_F(TopInfoBarTest, points_show_their_maximum) {
    player.getCP().setMaxValue(120);
    player.getCP().setValue(35);
    play(1);
    EXPECT_EQ(number<UIResBarConquerPoint>().getString(), "35/120");
}

TEST_F(TopInfoBarTest, the_bar_follows_level_and_name) {
    player.renamePlayer("小橘子");
    EXPECT_EQ(textOf("labName"), "小橘子");

    Npc& hero = *player.getCharacter().npc;
    const int needed = client.npcModule.nextLevelXP(hero);
    client.npcModule.upgrade(hero, 12, needed / 2);
    client.getPlayerManager()->onPlayerDataUpdated(true);
    const float half = xpShown();
    EXPECT_GT(half, 0);

    client.npcModule.upgrade(hero, 13, 0);
    client.getPlayerManager()->onPlayerDataUpdated(true);
    // Widths are compared with each other, not with a number, since they depend on the layout: no
    // XP at level 13 must be narrower than some XP at level 12.
    EXPECT_LT(xpShown(), half);
    EXPECT_EQ(textOf("lblLv"), "13");
}

TEST_F(TopInfoBarTest, rewards_fly_into_the_coins) {
    int arrived = 0;
    client.getWorldBroadcast()->onAwardFly({500, 300}, 3, [&] { ++arrived; });
    play(1);
    // The callback runs once for each of the three flying pieces, and none has landed after the
    // first second.
    EXPECT_EQ(arrived, 0);
    play(1);
    EXPECT_EQ(arrived, 3);
}

TEST_F(TopInfoBarTest, plus_asks_before_it_leads_to_the_shop) {
    engine::Node* const bars[] = {find<UIResBarVitalityPoint>(ui.getUIRootNode()),
        find<UIResBarConquerPoint>(ui.getUIRootNode()), find<UIResBarCoin>(ui.getUIRootNode())};
    for (const engine::Node* bar : bars) {
        // The point lies in the bar's own coordinates, so the tap hits the same spot wherever the
        // bar stands.
        tap(bar->convertToWorldSpace({136, 22}));
        play(0.3f);
        EXPECT_TRUE(ui.isWndOpening("msg_box"));
        tapOn("btnCancel");
        EXPECT_FALSE(ui.isWndOpening("msg_box"));
    }
}
