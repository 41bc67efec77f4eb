#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class LabelProtocol;
} // namespace qelvo::engine

namespace qelvo {

/// The list of the player's tasks on the main screen, which unfolds and folds away. There are no tasks so
/// far, and it says so.
class UITaskBag : public UIWndBase {
public:
    UITaskBag();

    /// Folds or unfolds it. The TaskManager remembers which.
    void changeState();
    void refreshUI();
    /// Shows what a fight has brought instead.
    void showAdditon(bool) {}

private:
    engine::LabelProtocol* lblNoTask = nullptr;
};

} // namespace qelvo
