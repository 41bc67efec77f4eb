/*
 * Checks the reckoning behind the reward cards without their window: where the cards stand,
 * whether a side drops in or flips, and what the totals come to. The fixture puts bare nodes into
 * a layer and gives it to RewardCards, each test sends a reward through give, and the answers are
 * read from the cards or from the nodes' positions.
 */
#include "Logic/UI/Wnd/Fights/Result/RewardCards.h"
#include "Engine/Nodes/SceneNode.h"

#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Engine/Actions/NodeAction.h"
#include "Engine/Nodes/Node.h"
#include "Support/Stage/StageTest.h"

#include <climits>
#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// Three bare cards at 0, 300 and 600.
class RewardCardsTest : public engine::StageTest {
protected:
    // The nodes must have their tags and places before init gets the layer, because the tag is the
    // link between a node and its card.
    RewardCardsTest() {
        scene->addChild(layer);
        for (int tag = 0; tag < RewardCards::count; ++tag) {
            auto* card = engine::create<engine::Node>();
            card->setPositionX(300.0f * tag);
            layer->addChild(card, 0, tag);
        }
        EXPECT_TRUE(cards.init(*layer));
    }

    // If the JSON can't be parsed, the ASSERT leaves only this function. The test goes on with the
    // former reward and shows further failures.
    void give(const char* json) {
        ResponseMissionReward reward;
        ASSERT_TRUE(reward.parse(json));
        cards.setReward(reward);
    }

    engine::Node* layer = engine::create<engine::Node>();
    RewardCards cards;
};

} // namespace

TEST_F(RewardCardsTest, cards_that_have_something_stand_evenly_around_the_middle) {
    // A single card goes to the middle at 300, and two stand 200 to either side of it, at 100 and
    // 500. The places of empty cards are listed too: with xp and star_coin the middle card has
    // nothing, yet it goes to 500 with the last.
    const std::pair<const char*, std::array<float, 3>> cases[] = {
        {R"({})", {0, 300, 600}},
        {R"({"buff_coin":1})", {300, 300, 600}},
        {R"({"star_coin":1})", {0, 300, 300}},
        {R"({"xp":1,"star_coin":1})", {100, 500, 500}},
        {R"({"xp":1,"vip_xp":1})", {100, 500, 600}},
        {R"({"vip_coin":1,"star_coin":1})", {0, 100, 500}},
        {R"({"coin":1,"vip_coin":1,"star_coin":1})", {0, 300, 600}},
    };

    for (const auto& [json, places] : cases) {
        give(json);
        for (int tag = 0; tag < RewardCards::count; ++tag)
            EXPECT_NEAR(layer->getChildByTag(tag)->getPosition().x, places[tag], 0.01) << json << tag;
    }
}

TEST_F(RewardCardsTest, coins_flip_a_card_that_lies_there_already_and_drop_one_that_does_not) {
    using enum RewardCards::CardAction;
    // The base card has both sides, so it drops with its xp and later flips to its coins. The vip
    // card has only coins and first appears with them, and the star card has nothing.
    give(R"({"xp":5,"coin":5,"vip_coin":5})");

    EXPECT_EQ(cards.actionOf(RewardCards::baseCard, RewardCards::expSide), drop);
    EXPECT_EQ(cards.actionOf(RewardCards::baseCard, RewardCards::coinSide), flip);
    EXPECT_EQ(cards.actionOf(RewardCards::vipCard, RewardCards::coinSide), drop);
    EXPECT_EQ(cards.actionOf(RewardCards::starCard, RewardCards::coinSide), none);
    EXPECT_EQ(cards.reveal(RewardCards::expSide)->getDuration(), 1);
    EXPECT_EQ(cards.reveal(RewardCards::coinSide)->getDuration(), 2);
}

TEST_F(RewardCardsTest, totals_add_all_shares_and_do_not_overflow) {
    // The xp shares give 1 + 2 + 4 = 7. The coins would be 4000000000, more than an int can hold,
    // so the total stops at INT_MAX.
    give(R"({"xp":1,"buff_xp":2,"vip_xp":4,"coin":2000000000,"star_coin":2000000000})");
    EXPECT_EQ(cards.total(RewardCards::expSide), 7);
    EXPECT_EQ(cards.total(RewardCards::coinSide), INT_MAX);
}
