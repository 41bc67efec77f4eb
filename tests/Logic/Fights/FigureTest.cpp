/*
 * Checks the parts that show a fighter, from figure and buffs to hit point bar, damage numbers,
 * bullet and soul gauge, each on its own and without a script. Nodes are put into the running
 * scene, set off by a call and looked at again after play() has let some time pass. Many checks
 * sit just before and just after the moment when something must happen, so they depend on the
 * lengths of the animations. Callbacks write words into a shared list, which shows both their
 * number and their order.
 */
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Represent/LabelBMFontGradient.h"
#include "Core/Represent/TintSprite.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Nodes/SceneNode.h"
#include "FightTest.h"
#include "Logic/Fight/Figure/BuffNode.h"
#include "Logic/Fight/Figure/DamageLabel.h"
#include "Logic/Fight/Figure/HpBar.h"
#include "Logic/Fight/Playback/Bullet.h"
#include "Logic/UI/Ctrl/Fights/UISoulBar.h"
#include "Logic/UI/ImagePathConfig.h"

using namespace qelvo;
using engine::Point;
using testing::ElementsAre;

namespace {

class FigureTest : public FightTest {
protected:
    template<class T> T* staged(T* node) {
        stage.addChild(node);
        return node;
    }

    std::shared_ptr<NpcFigure> figureOf(int type) {
        const auto figure = NpcFigure::createWithNpc(client().npcModule.createNpc(0, type, 5, 0), true);
        figure->setHitCallback([this](NpcFigure&) { reports.push_back("hit"); });
        figure->setDieCallback([this](NpcFigure&) { reports.push_back("died"); });
        staged(figure.get());
        return figure;
    }

    // Searches the whole scene and not a figure, so it also finds numbers whose pet has been
    // removed.
    std::vector<std::string> numbers() {
        std::vector<std::string> texts;
        for (const LabelBMFontGradient* label : all<LabelBMFontGradient>(stage))
            texts.push_back(label->getString());
        return texts;
    }

    engine::Node& stage = *engine::Director::instance().getRunningScene();
    std::vector<std::string> reports;
};

} // namespace

TEST_F(FigureTest, only_pets_with_looks_have_one_and_it_stands_on_its_feet) {
    EXPECT_FALSE(NpcFigure::createWithNpc(nullptr, true));
    EXPECT_FALSE(NpcFigure::createWithNpc(client().npcModule.createNpc(0, 7777, 1, 0), true));

    const auto figure = figureOf(603);
    const engine::Rect box = figure->getFigureFrameRect();
    EXPECT_NEAR(box.y, 0, 10);
    EXPECT_NEAR(figure->getFigureCenter().y, box.center().y, 4);
    EXPECT_NEAR(figure->getFigureHeight(), box.height, 4);
    EXPECT_GT(all<HpBar>(*figure)[0]->getPosition().y, box.maxY());

    figure->faceTo(true);
    // Turning mirrors the box about the figure's origin: one that reaches from -30 to 50 then
    // reaches from -50 to 30, so its new left edge is the old right edge negated.
    EXPECT_FLOAT_EQ(figure->getFigureFrameRect().x, -box.maxX());
}

TEST_F(FigureTest, each_of_several_hits_is_reported_and_the_pet_ends_where_it_stood) {
    const auto figure = figureOf(101);
    const TintSprite& sprite = *all<TintSprite>(*figure)[0];
    figure->hit({.amount = 1}, {}, true);
    play(0.12f);
    EXPECT_LT(sprite.getPosition().x, -20);

    // These arrive while the pet is still pushed back by the first hit. A heal and a miss are
    // reported like damage, and the push must not add up: the sprite ends at its origin, in its
    // plain colour.
    figure->hit({.amount = 1}, {}, true);
    figure->hit({.amount = 1, .damage = false}, {}, true);
    figure->hit({.miss = true}, {}, true);
    play(2);
    EXPECT_THAT(reports, ElementsAre("hit", "hit", "hit", "hit"));
    EXPECT_EQ(sprite.getPosition(), Point());
    EXPECT_EQ(sprite.getColor(), engine::Color3());
}

TEST_F(FigureTest, a_pet_dies_once_after_its_last_hit_and_its_numbers_outlive_it) {
    auto figure = figureOf(101);
    // The hit points are already 0 before the hits are shown, so death has to wait for the last
    // hit on display and not for the number. At 0.6 the second hit is still to come; by 0.9 it and
    // the death are reported.
    figure->getNpc()->setCurrentHP(0);
    figure->hit({.amount = 5}, {}, true);
    figure->hit({.amount = 6}, {}, true);
    play(0.6f);
    EXPECT_THAT(reports, ElementsAre("hit"));
    play(0.3f);
    EXPECT_THAT(reports, ElementsAre("hit", "hit", "died"));

    // Gives up the test's own pointer while a temporary keeps the figure alive until
    // removeFromParent() has returned.
    std::exchange(figure, nullptr)->removeFromParent();
    EXPECT_THAT(numbers(), ElementsAre("-5", "-6"));
    play(0.5f);
    EXPECT_THAT(all<DamageLabel>(stage), testing::IsEmpty());
}

TEST_F(FigureTest, a_pet_that_dies_while_it_casts_is_gone_at_once) {
    const auto figure = figureOf(101);
    figure->cast({}, 5, nullptr);
    // No time passes between the cast and the death, so the outstanding hit must be reported
    // within this call, and before the death.
    figure->die();
    EXPECT_THAT(reports, ElementsAre("hit", "died"));
}

TEST_F(FigureTest, with_its_switch_off_nothing_shows_the_bar) {
    const auto figure = figureOf(101);
    figure->setHPSwitch(false);
    figure->stand();
    figure->showHP(true);
    figure->setFigureVisible(true);
    figure->fadeIn(0.1f);
    play(0.3f);
    EXPECT_FALSE(all<HpBar>(*figure)[0]->isVisible());
}

TEST_F(FigureTest, a_new_effect_takes_the_running_one_away) {
    const auto figure = figureOf(101);
    // The number of nodes without an effect, to tell later that neither effect has left one
    // behind.
    const size_t bare = all<engine::Node>(*figure).size();
    figure->showVisualEffect({.effectId = 9}, [] { ADD_FAILURE(); });
    play(0.3f);
    ASSERT_GT(all<engine::Node>(*figure).size(), bare);

    // Neither callback may run: not that of the effect cut short, nor that of the empty one
    // replacing it.
    figure->showVisualEffect({}, [] { ADD_FAILURE(); });
    play(3);
    EXPECT_EQ(all<engine::Node>(*figure).size(), bare);
}

TEST_F(FigureTest, a_buff_that_acts_stays_until_its_name_has_gone) {
    const auto figure = figureOf(101);
    figure->addBuff(1, 21013, 3, true, "Poison");
    const BuffNode& buff = *all<BuffNode>(*figure)[0];
    const size_t withThreePips = buff.getChildren().size();
    // Twelve rounds show no more pips than three do. One round shows a single pip, hence two
    // children fewer.
    figure->setBuffRound(1, 12, 0);
    EXPECT_EQ(buff.getChildren().size(), withThreePips);
    figure->setBuffRound(1, 1, 0);
    EXPECT_EQ(buff.getChildren().size(), withThreePips - 2);

    figure->activeBuff(1);
    // The removal is put off because the buff has just acted: the node is still there at 0.9 and
    // gone at 1.1.
    figure->removeBuff(1);
    play(0.9f);
    EXPECT_EQ(all<BuffNode>(*figure).size(), 1u);
    play(0.2f);
    EXPECT_EQ(all<BuffNode>(*figure).size(), 0u);
}

TEST_F(FigureTest, numbers_say_what_happened) {
    // The amount is split into at most six numbers, and into no more than it has points, so that
    // none is 0. The last takes the remainder: 7 in three parts gives 2, 2 and 3. A split of 0
    // counts as one, and a miss is a single word.
    const std::pair<DamageInfo, std::vector<std::string>> cases[] = {
        {{.amount = 1200, .critical = true, .bloodSplit = 3}, {"-400", "-400", "-400"}},
        {{.amount = 60, .bloodSplit = 9}, std::vector<std::string>(6, "-10")},
        {{.amount = 7, .damage = false, .bloodSplit = 0}, {"+7"}},
        {{.amount = 7, .bloodSplit = 3}, {"-2", "-2", "-3"}},
        {{.amount = 2, .bloodSplit = 3}, {"-1", "-1"}},
        {{.miss = true, .bloodSplit = 3}, {"MISS"}},
        {{.amount = 0}, {}},
    };
    for (const auto& [hit, texts] : cases) {
        bool done = false;
        staged(engine::create<DamageLabel>())->show(hit, [&done] { done = true; });
        EXPECT_EQ(numbers(), texts);
        // With nothing to show, the callback must run at once, or whoever waits for it would wait
        // forever.
        EXPECT_EQ(done, texts.empty());
        play(1.3f);
        EXPECT_TRUE(done);
    }
}

TEST_F(FigureTest, the_bar_gets_there_in_steps_unless_it_is_set_at_once) {
    HpBar& bar = *staged(engine::create<HpBar>());
    bar.setHp(100, 100, 1, 0);
    // A third of 100 is cut to 33, so the steps at 0.2, 0.4 and 0.6 show 67, 34 and then exactly
    // 0. The looks at 0.25, 0.5 and 0.75 each fall after one more step.
    bar.setHp(0, 100, 3, 0.2f);
    std::vector<int> shown;
    for (int step = 0; step < 3; ++step) {
        play(0.25f);
        shown.push_back(bar.getHp());
    }
    EXPECT_THAT(shown, ElementsAre(67, 34, 0));

    bar.setHp(10, 100, 1, 0.5f);
    // Setting at once must also drop the step still pending, which would otherwise bring the bar
    // back to 10.
    bar.setHp(90, 100, 1, 0);
    play(1);
    EXPECT_EQ(bar.getHp(), 90);
}

TEST_F(FigureTest, the_bar_grows_with_the_base_and_never_hides_the_last_point) {
    HpBar& bar = *staged(engine::create<HpBar>());
    // The widths change at exactly 1000 and 10000. One point of 10000 would fill a hundredth of a
    // unit, so the filling is kept at 3.
    for (const auto& [base, width] : {std::pair(999, 60), std::pair(1000, 80), std::pair(10000, 100)}) {
        bar.setHp(1, base, 1, 0);
        EXPECT_EQ(bar.getHpBcgSize().width, width);
        EXPECT_EQ(all<engine::NineSlice>(bar)[1]->getContentSize().width, 3);
    }
}

TEST_F(FigureTest, a_bullet_lies_along_its_way_and_arrives_on_time) {
    const auto bullet = Bullet::create();
    staged(bullet.get());
    // The angle is that of the line and not of the direction along it: flying to (-9, -9) gives
    // -45, as (9, 9) would. No way at all gives 0.
    for (const auto& [to, degrees] :
        {std::pair(Point{0, 9}, -90), std::pair(Point{-9, -9}, -45), std::pair(Point{}, 0)}) {
        bullet->reset();
        bullet->fire({}, to, 100, 0);
        EXPECT_NEAR(bullet->getRotation(), degrees, 0.01);
    }

    bullet->reset();
    bullet->setHitCallback([this](Bullet&, Point) { reports.push_back("arrived"); });
    // The call returns the time of flight, here 1 for a way of 480, and the looks at 0.95 and 1.05
    // enclose it.
    EXPECT_FLOAT_EQ(bullet->fire({}, {480, 0}, 0, -3), 1);
    play(0.95f);
    EXPECT_THAT(reports, testing::IsEmpty());
    play(0.1f);
    EXPECT_THAT(reports, ElementsAre("arrived"));
    EXPECT_FALSE(bullet->isVisible());
}

TEST_F(FigureTest, the_soul_gauge_is_red_when_full_or_spent_and_shows_even_the_first_souls) {
    auto* gauge = staged(dynamic_cast<UISoulBar*>(client().uiSystem.createFromLayoutCache("soul_bar")));
    const auto sprite = [gauge](const char* name) {
        return dynamic_cast<engine::Sprite*>(gauge->getMember(name));
    };
    const engine::SpriteFrame* redCap = client().imagePathConfig.getSprFrame("SOUL_BAR_RED_LEFT");
    const float full = client().imagePathConfig.getSprFrame("SOUL_BAR_BLUE")->getRect().width;
    const auto expectDrawn = [&](float value) {
        EXPECT_NEAR(sprite("sprProgress")->getTextureRect().width, full * value / 100, 1);
    };

    // The order of the steps matters, as the colour depends on the value before: 40 is red after
    // 50, and 41 is blue after 40. 150 is drawn as 100 and red, 3 is widened to 8, and 0 stays
    // empty and isn't red.
    const struct {
        int value;
        bool red;
        float drawn;
    } steps[] = {
        {3, false, 8}, {50, false, 50}, {40, true, 40}, {41, false, 41}, {150, true, 100}, {0, false, 0}};
    for (const auto& step : steps) {
        gauge->setProgress(step.value, 100, false);
        SCOPED_TRACE(step.value);
        EXPECT_EQ(sprite("sprLeftBtm")->getTextureRect() == redCap->getRect(), step.red);
        expectDrawn(step.drawn);
    }

    gauge->setProgress(60, 100, true);
    play(0.3f);
    // The new value must replace the growth towards 60 that is still running, or the gauge would
    // end at the wrong width.
    gauge->setProgress(3, 100, true); // spent while it grows
    play(3);
    expectDrawn(8);
    gauge->setProgress(4, 100, true); // as long, but blue again
    expectDrawn(8);
}
