#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A card with two faces: the child with tag 1 shows first, the one with tag 0 after a turn.
class UITurnOver : public UIWndBase {
public:
    void turn();
    /// Shows the first face again.
    void reset() override;

    void onLoaded() override;
    void onEnter() override;

private:
    engine::Node* first = nullptr;
    engine::Node* second = nullptr;
};

} // namespace qelvo
