/*
 * Builds small trees of nodes, hangs them on the fixture's scene and moves time on with step() and
 * play(). The tests cover drawing order, transforms, actions and timed calls, hooks that change
 * the tree while it is being walked, and the passing on of colours. What create() returns is held
 * by a pool until a following step(), and after that only by a parent or a Ref. Tests that keep a
 * node off stage for longer therefore hold it in a Ref, and those about lifetime count on the pool
 * letting go.
 */
#include "Engine/Nodes/Node.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/StageTest.h"

#include <string>
#include <vector>

using namespace qelvo::engine;

namespace {

using NodeTest = StageTest;

void expect_near(Point a, Point b, float error = 1e-3f) {
    EXPECT_NEAR(a.x, b.x, error);
    EXPECT_NEAR(a.y, b.y, error);
}

/// Writes its letter when it is drawn.
struct Letter : Node {
    using Node::init;
    // Takes the arguments given to create(). The using line keeps the base's init visible, which
    // this overload would otherwise hide. Only the address of the text is kept, so the text must
    // outlive the drawing.
    bool init(char letter, std::string& text) {
        this->letter = letter;
        this->text = &text;
        return true;
    }
    void draw() override { *text += letter; }
    char letter = 0;
    std::string* text = nullptr;
};

/// Counts how often it comes and goes, and does something then, once.
struct Busy : Node {
    // The base goes first, so the callback finds the node already entered and counted.
    void onEnter() override {
        Node::onEnter();
        ++entered;
        // The callback is taken out of the member before it runs. One that makes the node enter
        // again therefore does not start itself a second time.
        if (enter)
            std::exchange(enter, nullptr)();
    }
    void onExit() override {
        Node::onExit();
        ++left;
        if (exit)
            std::exchange(exit, nullptr)();
    }
    int entered = 0, left = 0;
    std::function<void()> enter, exit;
};

} // namespace

TEST_F(NodeTest, children_are_drawn_by_z_order_then_by_order_of_adding) {
    std::string drawn;
    auto* parent = create<Letter>('P', drawn);
    Node* first = create<Letter>('a', drawn);
    parent->addChild(first, 5);
    parent->addChild(create<Letter>('b', drawn), -1);
    parent->addChild(create<Letter>('c', drawn));
    parent->addChild(create<Letter>('d', drawn), 5);
    parent->addChild(create<Letter>('e', drawn), std::numeric_limits<int>::min());
    scene->addChild(parent);
    step();
    // e and b have negative z orders and come before the parent's own P, c at 0 comes after it. a
    // and d share 5, so a, added earlier, goes first.
    EXPECT_EQ(drawn, "ebPcad");

    drawn.clear();
    first->setZOrder(-1);
    step();
    // Among equals the order of adding still counts after a change: a now has -1 like b, but was
    // added before it.
    EXPECT_EQ(drawn, "eabPcd");
    first->setVisible(false);
    drawn.clear();
    step();
    EXPECT_EQ(drawn, "ebPcd");
}

TEST_F(NodeTest, a_missing_z_order_or_tag_is_the_childs_own) {
    auto* parent = create<Node>();
    auto* child = create<Node>();
    child->setZOrder(3);
    child->setTag(7);
    // With no z order or tag given, the child's 3 and 7 have to survive and not be reset to 0.
    parent->addChild(child);
    EXPECT_EQ(child->getZOrder(), 3);
    EXPECT_EQ(parent->getChildByTag(7), child);
    EXPECT_EQ(parent->getChildByTag(0), nullptr);
    // A null child is ignored, so the count stays at 1.
    parent->addChild(nullptr);
    EXPECT_EQ(parent->getChildren().size(), 1u);
}

TEST_F(NodeTest, rotation_and_scale_pivot_on_the_anchor_whether_or_not_it_counts_for_the_position) {
    struct Case {
        const char* name;
        Point anchor;
        bool ignored;
        float rotation, scale;
        // A point in the node and where it must land in the parent. In the fourth case the ignored
        // anchor leaves the node's corner at (10, 20), so the pivot (50, 25) lies at (60, 45). The
        // local (60, 25) is 10 to its right, 20 after scaling, and a clockwise quarter turn makes
        // that 20 down: (60, 25).
        Point local, inParent;
    };
    // At (10, 20), with a size of 100 × 50.
    const Case cases[] = {
        {"anchor lies at the position", {0.5f, 0.5f}, false, 30, 3, {50, 25}, {10, 20}},
        {"a quarter turn is clockwise", {0, 0}, false, 90, 1, {10, 0}, {10, 10}},
        {"ignored, it still is the pivot", {0.5f, 0.5f}, true, 90, 2, {50, 25}, {60, 45}},
        {"and the rest turns about it", {0.5f, 0.5f}, true, 90, 2, {60, 25}, {60, 25}},
        {"far outside the node", {0.56f, -2.99f}, true, 180, 1, {56, 0}, {66, -279}},
    };
    for (const auto& c : cases) {
        auto* node = create<Node>();
        node->setPosition(10, 20);
        node->setContentSize({100, 50});
        node->setAnchorPoint(c.anchor);
        node->ignoreAnchorPointForPosition(c.ignored);
        node->setRotation(c.rotation);
        node->setScale(c.scale);
        SCOPED_TRACE(c.name);
        expect_near(node->nodeToParentTransform().apply(c.local), c.inParent);
        // The node has no parent, so its parent's space is the world, and the way back must give
        // the local point again.
        expect_near(node->convertToNodeSpace(c.inParent), c.local);
    }
}

TEST_F(NodeTest, skew_camera_and_additional_transform_apply_in_that_order) {
    auto* node = create<Node>();
    node->setContentSize({20, 10});
    node->setAnchorPoint({0.5f, 0});
    node->setSkewX(45);
    // The anchor (10, 0) lies at the origin, so the point is 10 straight above it. A skew of 45
    // degrees pushes it right by 10 · tan 45° = 10, to (10, 10).
    expect_near(node->nodeToParentTransform().apply(Point{10, 10}), {10, 10});
    node->setSkewX(0);

    node->setPosition(100, 0);
    node->setCameraEye({std::sqrt(3.f), 0, 1}); // seen from 60 degrees aside
    // Seen from 60 degrees aside, the width shrinks to 20 · cos 60° = 10. It does so about the
    // anchor at x = 100, so the box begins at 95.
    EXPECT_NEAR(node->boundingBox().x, 95, 1e-3);
    EXPECT_NEAR(node->boundingBox().width, 10, 1e-3);
    node->setAdditionalTransform(Affine().scaled(2, 1).translated(1, 0));
    // 2 · 95 + 1 = 191: the additional transform is applied last, to the place in the parent, and
    // scales before it shifts.
    EXPECT_NEAR(node->boundingBox().x, 191, 1e-3);
}

TEST_F(NodeTest, world_places_are_right_at_any_time) {
    auto* outer = create<Node>();
    auto* inner = create<Node>();
    scene->addChild(outer);
    outer->addChild(inner);
    inner->setPosition(10, 0);
    step();
    outer->setPosition(100, 100);
    outer->setScale(2);
    // (1, 1) becomes (11, 1) in outer, doubled (22, 2), moved (122, 102). No step has run since
    // outer changed, so places kept from the last frame would give a wrong answer.
    EXPECT_EQ(inner->convertToWorldSpace({1, 1}), (Point{122, 102}));
}

TEST_F(NodeTest, drawing_places_are_worked_out_only_below_a_change) {
    struct Counting : Node {
        void onTransformChanged() override { ++changes; }
        void draw() override { origin = drawSpace().transform.apply(Point{}); }
        int changes = 0;
        Point origin;
    };
    auto *left = create<Counting>(), *right = create<Counting>(), *leaf = create<Counting>();
    scene->addChild(left);
    scene->addChild(right);
    left->addChild(leaf);
    // The first step works out each place once and the second finds nothing to do. Moving left
    // then costs left and the leaf below it one more each, but right none.
    step();
    step();
    left->setPosition(5, 0);
    step();
    EXPECT_EQ(left->changes, 2);
    EXPECT_EQ(leaf->changes, 2);
    EXPECT_EQ(right->changes, 1);
    EXPECT_EQ(leaf->origin, (Point{5, 0}));
}

TEST_F(NodeTest, an_action_started_off_stage_waits_and_lives_as_long_as_nobody_cleans_up) {
    // The Ref keeps the node while it has no parent, before it is added and between the two stays
    // on stage.
    const auto node = Ref<Node>(create<Node>());
    // 10 in 10 seconds, so x tells for how many seconds the action has really run.
    node->runAction(move_by(10, {10, 0}));
    play(1);
    EXPECT_FLOAT_EQ(node->getPosition().x, 0);

    scene->addChild(node.get());
    play(1);
    EXPECT_NEAR(node->getPosition().x, 1, 1e-3);

    // false means no cleaning up: the action stops with the node, stays attached, and goes on from
    // x = 1 once the node is back.
    node->removeFromParent(false);
    play(1);
    EXPECT_NEAR(node->getPosition().x, 1, 1e-3);

    scene->addChild(node.get());
    play(1);
    EXPECT_NEAR(node->getPosition().x, 2, 1e-3);

    // Without the argument the removal cleans up and drops the action, although it is not
    // finished.
    node->removeFromParent();
    EXPECT_EQ(node->numberOfRunningActions(), 0u);
}

TEST_F(NodeTest, resumed_by_hand_a_node_runs_without_a_parent) {
    struct Counting : Node {
        void update(float) override { ++updates; }
        int updates = 0;
    };
    // Made with new, so the pool does not hold it and the release() below gives up the test's own
    // reference.
    auto* node = new Counting;
    node->scheduleUpdate();
    step();
    EXPECT_EQ(node->updates, 0);
    // The update was scheduled above but did not run, as the node has not entered any stage.
    // resume() alone is enough to start it.
    node->resume();
    bool ran = false;
    node->after(0, [&] { ran = true; });
    step();
    EXPECT_EQ(node->updates, 1);
    EXPECT_TRUE(ran);
    node->release();
    // One more frame without the node: nothing may still call its update.
    step();
}

TEST_F(NodeTest, calls_after_0_seconds_run_in_the_next_frame_in_order) {
    std::string calls;
    // The calls are asked for in the middle of a frame. They must wait for the next one and not
    // join the frame that is under way.
    scene->runAction(call([&] {
        for (const char name : {'a', 'b', 'c'})
            scene->after(0, [&calls, name] { calls += name; });
    }));
    step();
    EXPECT_EQ(calls, "");
    step();
    EXPECT_EQ(calls, "abc");
}

TEST_F(NodeTest, hooks_may_change_the_tree) {
    const Ref<Busy> parent(create<Busy>()), first(create<Busy>()), second(create<Busy>()),
        late(create<Busy>());
    parent->addChild(first.get());
    parent->addChild(second.get());
    // Runs while the parent is bringing its children on stage. late goes in front of them and
    // first drops out, and still nobody may be skipped or entered twice.
    first->enter = [&] {
        parent->addChild(late.get(), -1);
        first->removeFromParent();
    };
    // Empties the list of children while the parent is taking them off stage one after the other.
    second->exit = [&] { parent->removeAllChildren(); };

    scene->addChild(parent.get());
    EXPECT_EQ(std::vector({first->entered, second->entered, late->entered}), (std::vector{1, 1, 1}));
    scene->removeAllChildren();
    EXPECT_EQ(std::vector({first->left, second->left, late->left}), (std::vector{1, 1, 1}));
    EXPECT_TRUE(parent->getChildren().empty());
    // A third reference would mean that one of the nested removals had not let go of the child.
    EXPECT_EQ(second->count(), 2u); // this test's and the pool's
}

TEST_F(NodeTest, a_leaving_child_may_take_its_parent_along) {
    struct Last : Node {
        void onExit() override {
            Node::onExit();
            // Called from within the parent's removeChild, so the link to the parent must still be
            // there. It also drops the last reference to that parent, which has to stay alive
            // until removeChild is done.
            getParent()->removeFromParent();
        }
    };
    auto* parent = create<Node>();
    auto* child = create<Last>();
    scene->addChild(parent);
    parent->addChild(child);
    step(); // now the scene alone keeps them
    parent->removeChild(child);
    EXPECT_TRUE(scene->getChildren().empty());
}

TEST_F(NodeTest, whatever_hooks_do_nodes_run_exactly_while_they_are_on_stage) {
    const Ref<Busy> parent(create<Busy>()), first(create<Busy>()), second(create<Busy>());
    parent->addChild(first.get());
    parent->addChild(second.get());

    // The parent leaves again while it is still entering, before second has had its turn. second
    // must not start running on a parent that is off stage.
    first->enter = [&] { parent->removeFromParent(); };
    scene->addChild(parent.get());
    EXPECT_EQ(parent->getParent(), nullptr);
    EXPECT_FALSE(first->isRunning());
    EXPECT_FALSE(second->isRunning());

    scene->addChild(parent.get());
    // The other way round: the parent is put back while it is leaving, and both children must be
    // running in the end. first's enter callback is used up by now, so it does not interfere.
    first->exit = [&] { scene->addChild(parent.get()); };
    parent->removeFromParent();
    EXPECT_EQ(parent->getParent(), scene);
    EXPECT_TRUE(first->isRunning());
    EXPECT_TRUE(second->isRunning());
}

TEST_F(NodeTest, a_node_may_free_itself_while_it_is_drawn) {
    struct Last : Node {
        // Takes the parent off the scene while that parent is still in the middle of drawing its
        // children.
        void draw() override { getParent()->removeFromParent(); }
    };
    const auto parent = Ref<Node>::adopt(new Node);
    parent->addChild(Ref<Node>::adopt(new Last).get());
    scene->addChild(parent.get());
    step();
    EXPECT_TRUE(scene->getChildren().empty());
}

TEST_F(NodeTest, a_node_never_hangs_below_itself) {
    auto *outer = create<Node>(), *inner = create<Node>();
    outer->addChild(inner);
    // Either call would close a ring, in which a walk up or down the tree never ends. Both are
    // turned down and leave the tree as it was.
    inner->addChild(outer);
    outer->addChild(outer);
    EXPECT_EQ(outer->getParent(), nullptr);
    EXPECT_EQ(inner->getParent(), outer);
    EXPECT_TRUE(inner->getChildren().empty());
}

TEST_F(NodeTest, a_child_outlives_its_parent_and_moves_between_parents_with_its_actions) {
    const Ref<Node> child(create<Node>());
    auto* parent = new Node;
    parent->addChild(child.get());
    // The parent goes with its only reference, while the Ref keeps the child, whose pointer to the
    // parent must be cleared.
    parent->release();
    EXPECT_EQ(child->getParent(), nullptr);

    auto *a = create<Node>(), *b = create<Node>();
    a->addChild(child.get());
    child->runAction(delay(1));
    // Added without being removed first: the child has to leave a by itself, and that move must
    // not clean up its action.
    b->addChild(child.get());
    EXPECT_TRUE(a->getChildren().empty());
    EXPECT_EQ(child->getParent(), b);
    EXPECT_EQ(child->numberOfRunningActions(), 1u);
}

TEST_F(NodeTest, colours_pass_on_only_where_asked_and_opacity_also_through_layers) {
    struct Case {
        const char* name;
        ColorNode* parent;
        // What the child should show. Its opacity of 200 under a parent's 128 gives 200 · 128 /
        // 255, about 100, and its red of 100 gives about 50. Where nothing is passed on, 200 and
        // 100 stay.
        uint8_t opacity, red;
    };
    auto* both = create<ColorNode>();
    both->setCascadeColorEnabled(true);
    both->setCascadeOpacityEnabled(true);
    const Case cases[] = {
        {"colour node", create<ColorNode>(), 200, 100},
        {"layer", create<Layer>(), 100, 100},
        {"both on", both, 100, 50},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        auto *early = create<ColorNode>(), *late = create<ColorNode>();
        // early is there when the parent changes, late is added afterwards. Both ways must lead to
        // the same displayed values.
        for (ColorNode* child : {early, late}) {
            child->setOpacity(200);
            child->setColor({100, 100, 100});
        }
        c.parent->addChild(early);
        c.parent->setOpacity(128);
        c.parent->setColor({128, 128, 128});
        c.parent->addChild(late);
        for (const ColorNode* child : {early, late}) {
            EXPECT_EQ(child->getDisplayedOpacity(), c.opacity);
            EXPECT_EQ(child->getDisplayedColor().r, c.red);
            // Only the displayed value is mixed with the parent's. The child's own stays, so it
            // can be worked out anew at the next change.
            EXPECT_EQ(child->getOpacity(), 200);
        }
    }
}

TEST_F(NodeTest, parts_may_be_rebuilt_when_a_colour_arrives) {
    struct Rebuilding : ColorNode {
        // Adds a sibling while the parent is handing its colour to its children, so the list grows
        // during that walk.
        void updateDisplayedColor(Color3 parent) override {
            ColorNode::updateDisplayedColor(parent);
            if (Node* above = getParent())
                above->addChild(create<ColorNode>());
        }
    };
    auto* parent = create<ColorNode>();
    parent->setCascadeColorEnabled(true);
    const auto part = Ref<Node>::adopt(new Rebuilding);
    parent->addChild(part.get());
    parent->setColor({1, 2, 3});
    // The siblings added on the way must show the colour too, not only those present when it was
    // set.
    for (Node* child : parent->getChildren())
        EXPECT_EQ(color_node(child)->getDisplayedColor(), (Color3{1, 2, 3}));
}
