/*
 * Checks the pet lottery from both ends: what its windows and its reel draw, and what the server
 * grants or refuses. The views are fed directly with cards, icons or prizes and then measured. The
 * market is played by scripts, and the last test sends draws straight to the server through
 * ask_server. Every test creates its Game before it touches client() or a window.
 */
#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Shop/UILotteryCtrl.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Shop/UIExchangePetResult.h"
#include "Logic/UI/Wnd/Shop/UIPetLotteryResult.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"

#include <gmock/gmock.h>

using namespace qelvo;
using ::desktop::find_all;
using testing::ElementsAre;

namespace {

// Returns the cards in the order of typeIds, none for an empty list. The shine of the cards
// depends on panel.
std::vector<engine::Node*> show_cards(Game& game, const std::vector<int>& typeIds, int panel) {
    std::vector<PetAndMaterialShow> cards;
    for (const int typeId : typeIds)
        cards.push_back({display_pet(typeId), 1});

    auto* window = client().uiSystem.getWnd<UIPetLotteryResult>("pet_lottery_result");
    window->setPetVector(cards);
    window->setPetPanelNumber(panel);
    window->setTitleType(PetLotteryViewType::plain);
    window->show();
    game.play("wait 2.5");

    std::vector<engine::Node*> shown = find_all("UIPetLotteryResultCard");
    std::reverse(shown.begin(), shown.end()); // the first is drawn last
    return shown;
}

} // namespace

TEST(Lottery, cards_come_to_rest_in_their_cells) {
    Game game;
    struct Case {
        size_t cards;
        engine::Point last;
        float scale;
    };
    // Five cards fill a row that ends at x 715, and the sixth starts a row 180 lower at x 75.
    // Twelve cards show as ten, so the last stands at the end of that second row. One or two cards
    // are drawn larger.
    for (const Case& c : std::vector<Case>{{1, {230, 30}, 1.5f}, {2, {320, -1}, 1.2f}, {5, {715, 179}, 1},
             {6, {75, -1}, 1}, {12, {715, -1}, 1}}) {
        const auto cards = show_cards(game, std::vector(c.cards, 101), 0);
        ASSERT_EQ(cards.size(), std::min<size_t>(c.cards, 10));
        EXPECT_LT((cards.back()->getPosition() - c.last).length(), 0.1f) << c.cards;
        EXPECT_FLOAT_EQ(cards.back()->getScale(), c.scale) << c.cards;
    }
    EXPECT_TRUE(show_cards(game, {}, 0).empty());
}

TEST(Lottery, pets_shine_from_the_stars_that_the_offer_asks_and_never_faster) {
    Game game;
    const auto shining = [&game](int panel) {
        std::vector<bool> flags;
        // Three, four and five stars, and a material of five.
        for (engine::Node* card : show_cards(game, {501, 701, 901, 2033}, panel))
            flags.push_back(dynamic_cast<UIPetLotteryResultCard&>(*card).getShowPetEffect());
        return flags;
    };
    // A panel number of -1 lights nothing; 0, 1 and 2 light pets from three, four and five stars.
    // The material stays dark in spite of its five stars.
    EXPECT_THAT(shining(-1), ElementsAre(false, false, false, false));
    EXPECT_THAT(shining(0), ElementsAre(true, true, true, false));
    EXPECT_THAT(shining(1), ElementsAre(false, true, true, false));
    EXPECT_THAT(shining(2), ElementsAre(false, false, true, false));

    // The window has been shown four times by now, so effects that piled up would give more than
    // one action or particle node here. The last card is 901, the one that shines on panel 2.
    auto& card = dynamic_cast<UIPetLotteryResultCard&>(*show_cards(game, {501, 701, 901}, 2).back());
    EXPECT_EQ(card.getMember("sprStarCardEffect")->numberOfRunningActions(), 1u);
    EXPECT_EQ(card.getMember("nodeParticle")->getChildren().size(), 1u);
    card.setPetInfo(99999, 1);
    EXPECT_EQ(card.getMember("sprPet")->getContentSize().width, 0);
}

TEST(Lottery, an_egg_whose_reply_was_lost_costs_what_market_and_result_then_say) {
    Game game;
    // The server counts the draw though its reply is cut off, so the market has to turn from Free
    // to 120.
    EXPECT_TRUE(game.play("open pet_market; expect btnBuy#2 is Free; server cut /randompet/random; "
                          "tap btnBuy#2; answer 0; server well; expect btnBuy#2 is 120"));

    game.account().vipLevel = 4; // two meadow eggs a day are free
    // The first tap takes one free egg and the lost reply the other, so lblCost must say 2000 and
    // the next tap is the first to cost coins.
    EXPECT_TRUE(game.play("tap btnBuy#1; until pet_lottery_result; wait 1.5; server cut /randompet/random; "
                          "tap btnOnceAgain; answer 0; server well; expect lblCost has 2000; "
                          "remember coin; tap btnOnceAgain; expect coin fell 2000"));
}

TEST(Lottery, once_more_does_nothing_after_the_market_has_gone) {
    Game game;
    ASSERT_TRUE(game.play("open pet_market; tap btnBuy#1; until pet_lottery_result; wait 1.5"));
    // The result window stays open, and its button must then send no draw that costs coins.
    client().uiSystem.closeWnd("pet_market");
    EXPECT_TRUE(game.play("remember coin; tap btnOnceAgain; wait 1; expect coin stayed"));
}

TEST(Lottery, the_frame_of_drawn_icons_grows_around_the_middle_of_the_screen) {
    Game game;
    struct Case {
        int icons;
        engine::Size frame;
    };
    for (const Case& c : std::vector<Case>{{0, {330, 302}}, {3, {330, 404}}, {12, {580, 404}}}) {
        auto& window = *client().uiSystem.getWnd<UIExchangePetResult>("exchange_pet_result");
        window.clearAllIcon();
        for (int i = 0; i < c.icons; ++i)
            window.addIcon("client/images/pet.png", 3);
        window.show();

        const engine::Rect frame = window.getMember("layerFrame")->boundingBox();
        EXPECT_EQ(frame.size(), c.frame) << c.icons;
        // The right edge less half the width is the frame's middle: a frame 580 wide must reach
        // 290 to both sides of the window's centre.
        EXPECT_EQ(frame.maxX() - frame.size().width / 2, window.getContentSize().width / 2) << c.icons;
    }
}

TEST(Lottery, a_reel_stops_with_the_prize_of_its_steps_in_the_middle) {
    Game game;
    auto& reel = dynamic_cast<UILotteryCtrl&>(*client().uiSystem.createFromLayoutCache("lottery_ctrl"));
    client().uiSystem.getUIRootNode()->addChild(&reel);
    int finished = 0;
    reel.onLotteryFinished += [&finished] { ++finished; };

    // With no prizes there is nothing to roll: the end is reported at once and layerIcon1 is
    // hidden.
    reel.setLotteryInfos({});
    reel.playLotteryAction(0, 0);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(reel.getMember("layerIcon1")->isVisible());

    std::vector<std::shared_ptr<LotteryInfo>> prizes;
    for (int i = 0; i < 11; ++i)
        prizes.push_back(std::make_shared<LotteryInfo>(LotteryInfo{.iconTag = std::to_string(i)}));

    for (const int steps : {1, 36, 250}) { // the fourth power of the last doesn't fit an int
        reel.setLotteryInfos(prizes);
        reel.playLotteryAction(steps - 1, 1);
        const int before = finished;
        game.playUntil([&] { return finished > before; }); // the longest roll takes more than its minute
        ASSERT_TRUE(game.playUntil([&] { return finished > before; }));

        // Sorted by height, since after a roll the slot numbers no longer tell which layer is
        // lowest. Equal heights would merge into one entry.
        std::map<float, std::string> upwards;
        for (int slot = 0; slot < 4; ++slot) {
            const engine::Node& layer = *reel.getMember(text_format("layerIcon%d", slot));
            upwards[layer.getPosition().y] = ::desktop::text_of(layer);
        }
        EXPECT_NEAR(std::next(upwards.begin())->first, 70, 0.1);
        // Prizes wrap at 11. For 36 steps the lowest layer shows 35 % 11 = 2 and the one above it,
        // in the middle, 36 % 11 = 3.
        for (int prize = steps - 1; const auto& [y, tag] : upwards)
            EXPECT_EQ(tag, std::to_string(prize++ % 11)) << steps;
    }
}

TEST(LotteryWorld, a_draw_is_refused_for_each_thing_that_the_player_lacks) {
    Game game;
    const auto draw = [&game](int offer) {
        return ask_server<ResponseRandom>(
            game, "/randompet/random", RequestRandomPet().set_random_type(offer));
    };
    qelvo::desktop::Account& account = game.account();

    const ResponseRandom nest = draw(3);
    EXPECT_EQ(nest.get_pets().size() + nest.get_material().size(), 10u);
    EXPECT_EQ(nest.get_pets().back().get_type_id(), 1001);

    // With no money left, offer 2 succeeds by its free draw alone, and the next try fails for
    // diamonds.
    account.coin = account.diamond = 0;
    EXPECT_TRUE(client().getVipManager()->hasFreeLottery());
    EXPECT_EQ(draw(2).get_ret(), ResponseRandom::drawn);
    EXPECT_FALSE(client().getVipManager()->hasFreeLottery());
    EXPECT_EQ(draw(2).get_ret(), ResponseRandom::tooFewDiamonds);
    EXPECT_EQ(draw(1).get_ret(), ResponseRandom::tooFewCoins);
    EXPECT_EQ(draw(4).get_ret(), ResponseRandom::rankTooLow);
    EXPECT_EQ(draw(9).get_ret(), ResponseRandom::noDrawLeft);

    // A day in seconds, which brings the free draw back.
    ASSERT_TRUE(game.play("skip 86400"));
    EXPECT_EQ(draw(2).get_ret(), ResponseRandom::drawn);
    // Room for six more pets, while offer 3 gave ten things above.
    account.mostPets = static_cast<int>(account.pets.size()) + 6;
    EXPECT_EQ(draw(3).get_ret(), ResponseRandom::tooManyPets);
}
