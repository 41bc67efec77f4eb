/*
 * Checks learning, equipping, buying and resetting skills against a server that refuses, loses
 * replies or fails. Calls go to CharacterSkillManager, and the outcome is read from toasts, from
 * the client's character and purse, and from the requests the server has recorded. Several tests
 * cut the line, act, then restore it and wait, since the client finds out by a later sync what the
 * server did. The numbers build on the starting character, who has Flame at level 2 and one
 * groove.
 */
#include "Core/Skill/CharacterSkill.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Managers/Team/TeamRequests.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Support/ServerTalk.h"

#include <gmock/gmock.h>
#include <limits>

using namespace qelvo;
using testing::ElementsAre;

namespace {

enum Id { flame = 100, spark = 301, bladeStorm = 307, withering = 309, heal = 400 };

CharacterSkillManager& skills() {
    return client().characterSkillManager;
}

} // namespace

TEST(SkillRequests, the_world_refuses_what_the_window_would) {
    Game game;
    std::vector<bool> heard;
    skills().skillsUpdatedEvent += [&heard](bool agreed) { heard.push_back(agreed); };

    // The cases get past one check to fail at the next. Flame at 31 is over the top level, while
    // at 30 it fails only for want of points. Blade Storm alone lacks the skills it relies on;
    // with 301 and 304 raised it lacks points in its series.
    const struct {
        std::vector<SkillInfo> levels;
        const char* toast;
    } cases[] = {
        {{{999, 1}}, "SKILL_NOT_EXIST"},
        {{{CharacterSkillManager::contractSkill, 1}}, "SKILL_NOT_EXIST"},
        {{{flame, 31}}, "SKILL_LEVEL_INVALID"},
        {{{bladeStorm, 1}}, "SKILL_RELY_SKILL_LEVEL_LOW_B"},
        {{{spark, 2}, {304, 3}, {bladeStorm, 1}}, "SKILL_NO_ENOUGH_SERIES_SP_B"},
        {{{flame, 3}, {303, 2}, {306, 3}, {withering, 1}}, "SKILL_CHARACTER_LEVEL_LOW"},
        {{{flame, 30}, {heal, 30}}, "SKILL_NO_ENOUGH_SP_B"},
    };
    for (const auto& c : cases) {
        skills().learnSkill(c.levels);
        // The first two cases share a toast, so the wait lets one go before the next is looked
        // for.
        EXPECT_TRUE(game.play(text_format("toast @%s; wait 5", c.toast)));
    }
    EXPECT_EQ(heard, std::vector<bool>(std::size(cases), false));
    EXPECT_EQ(skills().getTotalInputSP(), 3);

    // The level that Flame has already is not sent back, or it would count as paid for.
    skills().learnSkill({{flame, 2}, {spark, 2}});
    ASSERT_TRUE(game.play("toast @SKILL_SAVE_SUCCESS"));
    // Only Spark's two levels are new: 3 + 2 makes 5 points spent, and the free ones drop by the
    // same 2, to 98.
    EXPECT_EQ(skills().getTotalInputSP(), 5);
    EXPECT_EQ(client().player.getCharacter().skillPoints, 98);
}

TEST(SkillRequests, single_skills_go_into_the_next_free_groove_and_out_again) {
    Game game;
    // The only groove holds Flame, so there is no room yet.
    skills().putOnSkill(heal);
    ASSERT_TRUE(game.play("toast @SKILL_NO_GROOVE"));

    skills().buySkillGroove();
    ASSERT_TRUE(game.play("tap msg_box/@BUTTON_OK; toast @SKILL_OPEN_GROOVE"));
    const int before = skills().getFightPoint();
    skills().putOnSkill(heal);
    ASSERT_TRUE(game.play("wait 1"));
    EXPECT_THAT(skills().getEquipSkills(), ElementsAre(flame, heal, 0, 0));
    EXPECT_GT(skills().getFightPoint(), before);

    skills().putOffSkill(flame);
    ASSERT_TRUE(game.play("wait 1"));
    // Heal moves up into the place that Flame leaves, so no gap stays in front.
    EXPECT_THAT(skills().getEquipSkills(), ElementsAre(heal, 0, 0, 0));

    // Taking off what is not on, and saving the arrangement that is already there, must send no
    // request.
    const size_t calls = game.world.getServer().calls().size();
    skills().putOffSkill(flame);
    skills().learnAndPutOnSkill({}, {heal, 0, 0, 0});
    ASSERT_TRUE(game.play("wait 1"));
    EXPECT_EQ(game.world.getServer().calls().size(), calls);
}

TEST(SkillRequests, purchases_end_with_their_price_lists) {
    Game game;
    game.account().character->setLevel(50);
    for (int groove = 2; groove <= 4; ++groove) {
        skills().buySkillGroove();
        ASSERT_TRUE(
            game.play(text_format("expect msg_box has slot %d; tap msg_box/@BUTTON_OK; wait 1", groove)));
    }
    skills().buySkillGroove();
    EXPECT_TRUE(game.play("toast @SKILL_GROOVE_NUM_LIMIT; no msg_box; wait 5"));

    // Four grooves were the limit above. Now the client has one again but a list with a single
    // price, so the end of the list has to stop the purchase.
    skills().setGrooveNum(1);
    skills().getBuySkillGrooveCostInfo().resize(1);
    skills().buySkillGroove();
    EXPECT_TRUE(game.play("toast @SKILL_GROOVE_NUM_LIMIT; no msg_box"));

    // Negative counts must be refused too, and not used to look up a price.
    skills().setGrooveNum(-1);
    skills().setSpBoughtTimes(-1);
    skills().buySkillGroove();
    skills().buySP();
    EXPECT_TRUE(game.play("toast @SHOP_BUY_LIMIT; no msg_box; wait 5"));

    skills().setSpBoughtTimes(0);
    // The one price serves the first purchase. The second finds none left.
    skills().getBuySpCostInfo().resize(1);
    skills().buySP();
    ASSERT_TRUE(game.play("tap msg_box/@BUTTON_OK; toast @SHOP_BUY_SUCCESS"));
    EXPECT_EQ(client().player.getCharacter().skillPoints, 105);
    skills().buySP();
    EXPECT_TRUE(game.play("toast @SHOP_BUY_LIMIT; no msg_box"));
}

TEST(SkillRequests, the_purse_tells_what_was_bought_unheard) {
    Game game;
    game.account().character->setLevel(50);
    ASSERT_TRUE(game.play("have diamond 2000; wait 1"));
    constexpr char path[] = "/npc/buy_skill_groove";
    constexpr char agree[] = "tap msg_box/@BUTTON_OK; answer 0; wait 6", catchUp[] = "server well; wait 20";

    // Whoever tries again while the line is away pays for the next one.
    ASSERT_TRUE(game.play("server cut"));
    for (int attempt = 0; attempt < 2; ++attempt) {
        skills().buySkillGroove();
        ASSERT_TRUE(game.play(agree));
    }
    ASSERT_TRUE(game.play(catchUp));
    // The server took 400 for the two grooves, 2000 down to 1600, although the client heard
    // neither reply.
    EXPECT_EQ(client().player.getDiamond().getValue(), 1600);
    EXPECT_EQ(skills().getGrooveNum(), 3);

    ASSERT_TRUE(game.play("server cut"));
    skills().resetSkillTrees();
    ASSERT_TRUE(game.play(agree) && game.play(catchUp));
    EXPECT_EQ(skills().getTotalInputSP(), 0);
    // The 3 points spent come back on top of the 100 that were free.
    EXPECT_EQ(client().player.getCharacter().skillPoints, 103);
    EXPECT_THAT(skills().getEquipSkills(), ElementsAre(0, 0, 0, 0));

    // The first attempt never reaches the server, and the second is heard: that is one, not two.
    answer_with(game, path, "");
    // With the sync cut off as well, the purse can't settle the first attempt before the second is
    // made.
    ASSERT_TRUE(game.play("allow \"failed\"; server cut /player/sync_data"));
    skills().setGrooveNum(1);
    skills().buySkillGroove();
    ASSERT_TRUE(game.play("tap msg_box/@BUTTON_OK; wait 6"));
    answer_with(game, path, R"({"ret": 0})");
    // The canned reply does not touch the account, so the price of the one purchase is taken by
    // hand.
    game.account().diamond -= 100;
    skills().buySkillGroove();
    ASSERT_TRUE(game.play("tap msg_box/@BUTTON_OK; toast @SKILL_OPEN_GROOVE") && game.play(catchUp));
    EXPECT_EQ(client().player.getDiamond().getValue(), 1500);
    // The missing 100 belongs to the purchase that was heard. Counting it for the lost attempt too
    // would give 3 grooves.
    EXPECT_EQ(skills().getGrooveNum(), 2);
}

TEST(SkillRequests, what_was_learned_unheard_is_not_learned_again_after_a_reset) {
    Game game;
    ASSERT_TRUE(game.play("server cut"));
    skills().learnAndPutOnSkill({{spark, 2}}, {flame, 0, 0, 0});
    ASSERT_TRUE(game.play("answer 0; server well"));
    skills().resetSkillTrees();
    // Long enough for a late repeat of the learning, which would show as points spent after the
    // reset.
    ASSERT_TRUE(game.play("tap msg_box/@BUTTON_OK; wait 90"));
    EXPECT_EQ(skills().getTotalInputSP(), 0);
}

TEST(SkillRequests, a_reset_bears_any_number_of_skill_points) {
    Game game;
    // Giving back the 3 points spent would overflow an int here.
    client().player.getCharacter().skillPoints = std::numeric_limits<int>::max();
    skills().resetSkillTrees();
    EXPECT_TRUE(game.play("tap msg_box/@BUTTON_OK; toast @SKILL_RESET_SUCCESS"));
}

TEST(SkillRequests, what_the_server_fails_to_save_is_repeated_unseen_and_ever_less_often) {
    Game game;
    constexpr char teamPath[] = "/team/reset_team", skillPath[] = "/npc/learn_and_put_on_skills";
    ASSERT_TRUE(game.play(text_format("allow \"failed\"; server 1 %s %s", teamPath, skillPath)));
    int sent = 0, busySigns = 0;
    HttpClient::getSingleton().requestSentEvent += [&](bool busy, bool) {
        ++sent;
        busySigns += busy;
    };
    save_team({2, 0, 0}, {});
    skills().learnAndPutOnSkill({{spark, 2}}, {flame, 0, 0, 0});
    // The two answers close one message for each failed save. The pauses add up to 35 seconds, and
    // the next one, of 40, would end after the 60 waited.
    ASSERT_TRUE(game.play("answer 0; answer 0; wait 60"));
    // The first time after a sync, then after pauses of 5, 10 and 20 seconds.
    EXPECT_EQ(requests_to(game, teamPath).size(), 5u);
    EXPECT_EQ(requests_to(game, skillPath).size(), 5u);
    // One sign for each first attempt. The repeats run without troubling the player.
    EXPECT_EQ(busySigns, 2);
    EXPECT_LT(sent, 25);

    // The next repeat is due at about 75 seconds, which the 60 before and these 30 cover.
    ASSERT_TRUE(game.play("server well; wait 30"));
    EXPECT_EQ(client().player.getFollowingPetIds(), (std::vector<long long>{2, 0, 0}));
    EXPECT_EQ(skills().findSkill(spark)->getLevel(), 2);
}
