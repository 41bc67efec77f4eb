/*
 * Sends events by hand to controls whose handlers write down or count their calls. The later tests
 * remove handlers, targets and the control itself in the middle of sendEvent().
 */
#include "Engine/Controls/Control.h"

#include <gmock/gmock.h>

using namespace qelvo::engine;
using testing::ElementsAre;

TEST(Control, tells_each_target_of_the_events_it_asked_for) {
    const Ref<Control> control = create<Control>();
    const Ref<Node> window = create<Node>(), tips = create<Node>();
    std::vector<unsigned> heard;
    // The events are bits: 97 is 1 + 32 + 64, touchDown, touchUpInside and touchUpOutside, so the
    // drag is not heard.
    control->addTarget(window.get(), 97, [&](Control*, unsigned event) { heard.push_back(event); });
    control->addTarget(
        tips.get(), Control::touchDown, [&](Control*, unsigned event) { heard.push_back(1000 + event); });

    for (const auto event : {Control::touchDown, Control::touchDragInside, Control::touchUpInside})
        control->sendEvent(event);
    EXPECT_THAT(heard, ElementsAre(1, 1001, 32));

    // Takes one bit away and leaves the others: the 64 below still arrives.
    control->removeTarget(window.get(), Control::touchDown);
    control->removeTarget(tips.get());
    control->sendEvent(Control::touchDown);
    control->sendEvent(Control::touchUpOutside);
    EXPECT_THAT(heard, ElementsAre(1, 1001, 32, 64));
    empty_autorelease_pool();
}

TEST(Control, targets_and_the_control_itself_may_go_during_a_call) {
    auto* control = new Control;
    control->init();
    auto* dying = new Node;
    const Ref<Node> next = create<Node>();
    int calls = 0;
    control->addTarget(
        dying, Control::touchDown, [&, big = std::string(100, 'x')](Control* sender, unsigned) {
            sender->removeTarget(dying);
            sender->removeTarget(next.get());
            // Neither the removed handler of `next` nor this new one may run in the event under
            // way, or 1000 would be added.
            sender->addTarget(next.get(), Control::touchDown, [&](Control*, unsigned) { calls += 1000; });
            dying->release();
            control->release();
            // `big` belongs to the handler, which has been removed by now and whose control has
            // been released. Both must last until it returns, and its 100 characters prove it.
            calls += static_cast<int>(big.size());
        });
    control->addTarget(next.get(), Control::touchDown, [&](Control*, unsigned) { calls += 1000; });
    control->sendEvent(Control::touchDown);
    EXPECT_EQ(calls, 100);
    empty_autorelease_pool();
}

TEST(Control, a_target_that_frees_itself_in_one_handler_is_spared_its_others) {
    const Ref<Control> control = create<Control>();
    auto* window = new Node;
    int calls = 0;
    // The first call frees the window, so a second one would release a dead node. The control must
    // notice that the target has gone, both within this event and in the next.
    const auto close = [&](Control*, unsigned) {
        ++calls;
        window->release();
    };
    control->addTarget(window, Control::touchUpInside, close);
    control->addTarget(window, Control::touchUpInside, close);
    control->sendEvent(Control::touchUpInside);
    control->sendEvent(Control::touchUpInside);
    EXPECT_EQ(calls, 1);
    empty_autorelease_pool();
}
