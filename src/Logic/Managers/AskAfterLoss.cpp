/*
 * Passes the question to the player manager's afterSync if no usable reply came; an answered
 * request asks nothing more.
 */
#include "Logic/Managers/AskAfterLoss.h"

#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

std::function<void(bool answered)> ask_after_loss(std::function<void()> ask) {
    return [ask = std::move(ask)](bool answered) {
        if (!answered)
            client().getPlayerManager()->afterSync(ask);
    };
}

} // namespace qelvo
