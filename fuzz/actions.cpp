/*
 * Builds up to 20 action trees from the input and runs them on three nodes, with time steps in
 * between. The trees contain callbacks that act on the same nodes and on the trees known so far,
 * even while these run. Ten more steps follow, and then cleanup() must leave each remaining node
 * without a running action.
 */
#include "Input.h"

#include "Engine/Actions/ActionManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Nodes/ColorNode.h"

#include <cstdlib>

using namespace qelvo::engine;

// Actions built from the input, whose steps stop, restart, pause and remove whatever they can reach. Whatever
// they do, each pass ends, nothing is used after it has gone, and cleaning up leaves nothing running.
namespace {

constexpr int nodeCount = 3;

struct Play {
    Input input;
    Ref<Node> nodes[nodeCount];
    std::vector<Ref<IntervalAction>> known;
    int budget = 300; // steps that may still cause something

    uint8_t next() { return input.next(); }
    float seconds() { return static_cast<float>(next() % 4) * 0.25f; }

    // The three bytes are read while the tree is built, not when the step runs. A step that runs
    // again tries the same deed, though nodes and known may have changed by then.
    NodeAction* mischief() {
        const uint8_t what = next(), where = next(), which = next();
        return call([this, what, where, which] {
            // All steps share this budget. Without it, steps that restart actions could feed each
            // other without end.
            if (--budget < 0)
                return;
            Ref<Node>& node = nodes[where % nodeCount];
            if (!node)
                return;
            IntervalAction* action = known.empty() ? nullptr : known[which % known.size()].get();
            switch (what % 7) {
            case 0:
                return node->stopAllActions();
            case 1:
                return void(node->runAction(action));
            case 2:
                return node->stopAction(action);
            case 3:
                return node->pause();
            case 4:
                return node->resume();
            case 5:
                // The slot stays empty for the rest of the run, and later steps that pick it do
                // nothing.
                return void(node = nullptr);
            case 6:
                return void(node->after(0, [] {}));
            }
        });
    }

    // Each level passes on depth - 1, and at 0 only simple actions are left, so a tree begun with
    // 3 ends after three levels of nesting.
    IntervalAction* build(int depth) {
        const uint8_t kind = next() % 10;
        if (depth == 0 || kind < 3)
            return kind == 0 ? delay(seconds()) : kind == 1 ? fade_in(seconds()) : move_by(seconds(), {1, 1});
        // This may hand out an action that is already running or sits in another tree.
        if (kind == 3 && !known.empty())
            return known[next() % known.size()].get();
        if (kind < 7)
            return sequence({build(depth - 1), mischief(), build(depth - 1), mischief(), mischief()});
        if (kind == 7)
            return parallel({build(depth - 1), mischief(), build(depth - 1)});
        if (kind == 8)
            return ease_back_in(build(depth - 1));
        return next() % 2 ? repeat(build(depth - 1), next() % 4) : repeat_forever(build(depth - 1));
    }
};

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Play play{.input = {data, size}, .nodes = {}, .known = {}};
    for (auto& node : play.nodes) {
        node = Ref<Node>::adopt(new ColorNode);
        node->resume();
    }
    ActionManager& manager = Director::instance().actions();
    while (!play.input.empty() && play.known.size() < 20) {
        play.known.push_back(play.build(3));
        if (const auto& node = play.nodes[play.next() % nodeCount])
            node->runAction(play.known.back().get());
        manager.step(play.seconds());
    }
    for (int i = 0; i < 10; ++i)
        manager.step(0.25f);
    for (const auto& node : play.nodes) {
        if (!node)
            continue;
        node->cleanup();
        if (node->numberOfRunningActions() != 0)
            std::abort();
    }
    empty_autorelease_pool();
    return 0;
}
