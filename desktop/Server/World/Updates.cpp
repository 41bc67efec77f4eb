/*
 * Answers the game's question for an update with ret 0 and update false, for whoever asks, since
 * answerCalls judges no login.
 */
#include "desktop/Server/World/Paths.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

struct ResponseUpdate : JsonObject {
    JSON_KEY(int, ret)
    JSON_KEY(bool, update)
};

} // namespace

void answer_updates(World& world) {
    world.answerCalls("/update/update", [](const GameCall&) {
        return GameReply{.body = ResponseUpdate().set_ret(0).set_update(false).write()};
    });
}

} // namespace qelvo::desktop
