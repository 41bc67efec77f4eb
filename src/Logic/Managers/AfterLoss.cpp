#include "Logic/Managers/AfterLoss.h"

#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

std::function<void(bool answered)> after_loss(std::function<void()> run) {
    return [run = std::move(run)](bool answered) {
        if (!answered)
            client().getPlayerManager()->afterSync(run);
    };
}

} // namespace qelvo
