#include "Logic/UI/Motion/Effects.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Nodes/Node.h"

namespace qelvo {

namespace {
constexpr int endlessTag = 8888;
}

void run_endless(engine::Node* node, engine::Action* action) {
    if (!node)
        return;
    node->stopActionByTag(endlessTag);
    node->runAction(engine::repeat_forever(action))->setTag(endlessTag);
}

} // namespace qelvo
