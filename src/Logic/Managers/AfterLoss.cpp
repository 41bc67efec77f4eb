#include "Logic/Managers/AfterLoss.h"

#include "Core/Protocols/HttpClient.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

std::function<void(bool answered)> after_loss(std::function<void()> run) {
    return [run = std::move(run)](bool answered) {
        // Each loss brings a sync. Asked after each sync, what the server never answers would bring syncs
        // without end.
        if (!answered && HttpClient::getSingleton().isShowDefaultFailedMessage())
            client().getPlayerManager()->afterSync(run);
    };
}

} // namespace qelvo
