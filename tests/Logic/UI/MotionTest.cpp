/*
 * Runs the moving parts of the interface against a played clock: flying panels, popups, two kinds
 * of turning cards and a burst of pieces. The tests start a motion, stop the clock shortly before
 * or after its end, and compare places, visibility and callbacks. Many steps interrupt a motion by
 * starting, stopping, cleaning up or reopening, because a half-finished state must not be left
 * behind. Nodes are hung into a parent before they move, mostly through add().
 */
#include "Core/Represent/AnimationManager.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/Motion/UIExplosionEffect.h"
#include "Logic/UI/Motion/UIFlipCards.h"
#include "Logic/UI/Motion/UITurnOver.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Node;
using engine::Point;

struct MotionTest : WindowTest {
    // The parent takes the node in, so the plain pointer is good as long as the node stays there.
    // The tag matters where a class looks its children up by it.
    template<class N = Node> N* add(Node* parent, int tag = 0) {
        auto* node = engine::create<N>();
        parent->addChild(node, 0, tag);
        return node;
    }
};

TEST_F(MotionTest, a_panel_flies_in_to_its_place_and_out_once) {
    Node* parent = add(scene);
    parent->setContentSize({1000, 600});
    auto* panel = add<UIFlyNode>(parent);
    panel->setContentSize({200, 100});
    panel->setAnchorPoint({0.5f, 0.5f});
    panel->setPosition(300, 50);
    // Called once the panel stands at its final place, before it flies for the first time.
    panel->initStatus();
    int outs = 0;
    panel->flyOutEvent += [&] { ++outs; };

    panel->fly(FLY_RIGHT_TO_LEFT, FLY_IN);
    // Half the panel's 200 points are added to the parent's 1000, so it starts just outside the
    // right edge. On the left the same sum gives -100.
    EXPECT_EQ(panel->getPosition(), (Point{1100, 50}));
    play(0.1f);
    panel->fly(FLY_LEFT_TO_RIGHT, FLY_IN); // not now
    play(0.21f);
    EXPECT_EQ(panel->getPosition(), (Point{300, 50}));

    panel->fly(FLY_RIGHT_TO_LEFT, FLY_OUT);
    play(0.39f);
    // Flying out takes about 0.4 seconds, and the event must wait for the end.
    EXPECT_EQ(outs, 0);
    play(0.02f);
    EXPECT_EQ(panel->getPosition(), (Point{-100, 50}));
    EXPECT_EQ(outs, 1);
}

TEST_F(MotionTest, a_popup_closes_its_window_when_its_panel_is_out) {
    struct Popup : UIWndBase {
        // Looks for the panel by tag 1, so the panel has to be added and placed before
        // onNodeLoaded() is called.
        void onLoaded() override { popup.init(*this, dynamic_cast<UIFlyNode*>(getChildByTag(1))); }
        void onShow() override { popup.in(); }
        FlyPopup popup;
    };
    auto* wnd = add<Popup>(scene);
    Node* panel = add<UIFlyNode>(wnd, 1);
    panel->setPosition(100, 100);
    wnd->onNodeLoaded(wnd, nullptr);
    // The second round shows that a panel which has flown out finds its old place again.
    for (int i = 0; i < 2; ++i) {
        wnd->show();
        play(0.35f);
        EXPECT_EQ(panel->getPosition(), (Point{100, 100}));
        wnd->popup.out();
        play(0.45f);
        EXPECT_FALSE(wnd->isVisible());
    }

    wnd->show();
    play(0.35f);
    wnd->popup.out();
    play(0.2f);
    // Shown in the middle of the way out, the window must drop the pending close. The 0.6 seconds
    // run well past the moment when it would have come.
    wnd->show(); // somebody wants it again
    play(0.6f);
    EXPECT_TRUE(wnd->isVisible());
    EXPECT_EQ(panel->getPosition(), (Point{100, 100}));
}

TEST_F(MotionTest, a_card_flips_back_and_forth_and_again_after_it_was_stopped) {
    Node* front = add(scene);
    Node* back = add(scene);
    const auto cards = engine::Ref<UIFlipCards>::adopt(new UIFlipCards);
    EXPECT_FALSE(cards->runAction(0.4f));
    cards->initNode(front, back);
    // A face counts as shown when it is visible, not tilted, and the other one is hidden.
    const auto shows = [&](const Node* face) {
        return face->isVisible() && face->getCameraEye().x == 0 && front->isVisible() != back->isVisible();
    };

    EXPECT_TRUE(cards->runAction(0.4f));
    EXPECT_FALSE(cards->runAction(0.4f));
    // The faces change over after this point: at a quarter of the time the front is still visible,
    // but already tilted.
    play(0.1f);
    EXPECT_TRUE(front->isVisible());
    EXPECT_NE(front->getCameraEye().x, 0);
    play(0.31f);
    EXPECT_TRUE(shows(back));
    EXPECT_TRUE(cards->runAction(0.4f));
    play(0.41f);
    EXPECT_TRUE(shows(front));

    cards->runAction(0.4f);
    play(0.1f);
    // An interrupted flip falls back to the face that was up before it, and so does one cut short
    // by initNode().
    cards->stopAction();
    EXPECT_TRUE(shows(front));
    cards->runAction(0.4f);
    play(0.1f);
    cards->initNode(front, back);
    EXPECT_TRUE(shows(front));
    // Cleanup ends the flip without telling the cards, yet runAction() must accept a new one. The
    // first round starts with the front and repeats the lost flip to the back. The second starts
    // with the back, but initNode() puts the front up again, so it ends with the back as well.
    for (const bool setUpAnew : {false, true}) {
        EXPECT_TRUE(cards->runAction(0.4f));
        play(0.1f);
        front->cleanup(); // the window has closed
        back->cleanup();
        if (setUpAnew)
            cards->initNode(front, back);
        EXPECT_TRUE(cards->runAction(0.4f));
        play(0.41f);
        EXPECT_TRUE(shows(back));
    }
}

TEST_F(MotionTest, a_turned_card_shows_its_other_face_until_it_comes_back_to_the_stage) {
    auto* card = add<UITurnOver>(scene);
    Node* first = add(card, 1);
    card->onNodeLoaded(card, nullptr);
    card->turn(); // nothing to turn to
    Node* second = add(card, 0);
    // Loaded a second time, now that both tags 1 and 0 are there; the face with tag 1 is up first.
    card->onLoaded();
    EXPECT_FALSE(second->isVisible());
    card->turn();
    play(0.41f);
    EXPECT_TRUE(second->isVisible());
    EXPECT_FALSE(first->isVisible());
    card->turn();
    play(0.1f);
    // Reopening in mid-turn must bring back the first face at its full width.
    reopen(card);
    EXPECT_TRUE(first->isVisible());
    EXPECT_EQ(first->getScaleX(), 1);
}

TEST_F(MotionTest, a_gain_bursts_into_pieces_that_arrive_and_leave) {
    writeTable("animations.txt", "animation_id plist_path duration\n7 client/images/hop.json 0.8\n");
    TabFile table;
    ASSERT_TRUE(table.open("animations.txt"));
    Client::getSingleton().animationManager.init(table);
    auto* effect = add<UIExplosionEffect>(scene);
    // The animation has to be in the manager's table, which is why init() comes first.
    effect->addEffectInfo({7, 0, {1000, 600}});
    effect->addEffectInfo({8, 0, {}}); // no such animation
    const Node* batch = effect->getChildren()[0];

    int finished = 0;
    const auto count = [&] { ++finished; };
    // The number of pieces grows in steps with the amount, and a loss counts like a gain: -999
    // gives 50. The callback comes once for each piece, so an amount of 0 does not call it.
    for (const auto& [amount, pieces] :
        {std::pair(7, 7), {42, 20}, {-999, 50}, {1'000, 100}, {99'999, 150}, {100'000, 200}, {0, 0}}) {
        effect->showEffect({100, 100}, amount, 7, count);
        EXPECT_EQ(batch->getChildren().size(), static_cast<size_t>(pieces)) << amount;
        play(1.55f);
        EXPECT_EQ(finished, 0);
        play(0.1f);
        EXPECT_EQ(std::exchange(finished, 0), pieces);
        EXPECT_TRUE(batch->getChildren().empty());
    }
    // An unknown animation has no pieces to wait for and calls back once, straight away.
    effect->showEffect({}, 100, 8, count);
    EXPECT_EQ(finished, 1);

    effect->showEffect({}, 100, 7, count);
    reopen(effect);
    EXPECT_TRUE(batch->getChildren().empty());
}
