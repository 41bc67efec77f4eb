/*
 * Changes the player's data directly, raises the news that goes with it where the bar needs it,
 * and reads the result from the nodes of top_info_bar. Numbers and names are checked by scripted
 * expectations; colour, position and the length of the progress bar are read from the nodes
 * themselves. The last test counts requests instead, to see when the bar starts a sync.
 */
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/UIBase.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Game.h"
#include "desktop/Driver/Target.h"

#include <gtest/gtest.h>

using namespace qelvo;
using ::desktop::find_first;

struct TopInfoBar : testing::Test {
    Game game;
    // Members are built in the order they are declared, so this must stay below game to refer to
    // the player of the running game.
    Player& player = client().player;
};

TEST_F(TopInfoBar, coins_end_at_eight_digits_in_red) {
    constexpr engine::Color3 brown{142, 89, 16}, red{228, 35, 35};
    // 99'999'999 is the last amount shown as it is; from 100'000'000 on the text stays at eight
    // nines and turns red. 4'000'000'000 fits an unsigned int but not a signed one, so it would
    // also reveal a conversion on the way. The final 7 shows that the red does not stick.
    constexpr struct {
        unsigned coins;
        const char* text;
        engine::Color3 color;
    } cases[] = {{150, "150", brown}, {99'999'999, "99999999", brown}, {100'000'000, "99999999", red},
        {4'000'000'000, "99999999", red}, {7, "7", brown}};
    const auto& number = dynamic_cast<engine::LabelTTF&>(*find_first("barCoin/lblNumber"));
    for (const auto& [coins, text, color] : cases) {
        player.getCoin().setValue(coins);
        game.play("wait 3"); // until the number has stopped beating
        EXPECT_EQ(number.getString(), text);
        EXPECT_EQ(number.getColor(), color) << coins;
        const engine::Rect digits = world_rect(&number),
                           plus = world_rect(find_first("barCoin/onClickBtnPlus"));
        EXPECT_LE(digits.maxX(), plus.x) << coins << " lies under the plus";
    }
}

TEST_F(TopInfoBar, points_show_their_maximum_also_when_only_that_changes) {
    player.getCP().setValue(7);
    EXPECT_TRUE(game.play("expect barCP is 7/10"));
    player.getCP().setMaxValue(120);
    // The value stays at 7 and only the maximum has moved from 10 to 120. The news of the VIP
    // level is what makes the bar read it again.
    client().getVipManager()->onVipLevelChanged();
    EXPECT_TRUE(game.play("expect barCP is 7/120"));
}

TEST_F(TopInfoBar, follows_level_and_name) {
    player.renamePlayer("小橘子");
    EXPECT_TRUE(game.play("expect labName is 小橘子"));

    const auto xpShown = [] {
        return dynamic_cast<UIBase&>(*find_first("barXP")).getMember("spr9Progress")->getContentSize().width;
    };
    Npc& hero = *player.getCharacter().npc;
    // nextLevelXP is evaluated before upgrade runs, so it belongs to the level the hero has until
    // then. The test needs only some visible progress here, not exactly half a bar.
    hero.upgrade(25, hero.nextLevelXP() / 2);
    client().getPlayerManager()->onPlayerDataUpdated(true);
    const float half = xpShown();
    EXPECT_GT(half, 0);

    hero.upgrade(26, 0);
    client().getPlayerManager()->onPlayerDataUpdated(true);
    // Level 26 with no experience must draw a shorter bar than before; the exact width at zero is
    // left open.
    EXPECT_LT(xpShown(), half);
    EXPECT_TRUE(game.play("expect barLV is 26"));
}

TEST_F(TopInfoBar, rewards_fly_into_the_coins) {
    int arrived = 0;
    // The callback runs once for each of the three pieces: none has arrived after one second, all
    // three after two.
    client().getWorldBroadcast()->onAwardFly({500, 300}, 3, [&] { ++arrived; });
    game.play("wait 1");
    EXPECT_EQ(arrived, 0);
    game.play("wait 1");
    EXPECT_EQ(arrived, 3);
}

TEST_F(TopInfoBar, plus_asks_before_it_leads_to_the_shop) {
    for (const std::string bar : {"barVP", "barCP", "barCoin"})
        EXPECT_TRUE(
            game.play("tap " + bar + "/onClickBtnPlus; tap btnCancel; gone msg_box; no diamond_mall"));
}

TEST_F(TopInfoBar, closed_it_starts_no_sync_when_the_game_returns) {
    // Counts only requests with this very body, so other calls made in the same second do not
    // disturb the result. It goes through the whole list each time, hence the comparison with an
    // earlier count.
    const auto syncs = [this] {
        const auto calls = game.world.getServer().calls();
        return std::count_if(
            calls.begin(), calls.end(), [](const auto& call) { return call.body == R"({"type":1})"; });
    };
    client().uiSystem.closeWnd("top_info_bar");
    const auto before = syncs();
    ASSERT_TRUE(game.play("leave; return; wait 1"));
    EXPECT_EQ(syncs(), before);

    ASSERT_TRUE(game.play("open top_info_bar; leave; return; wait 1"));
    // The count taken before the first return still serves, because that return added nothing.
    // Exactly one sync is allowed here.
    EXPECT_EQ(syncs(), before + 1);
}
