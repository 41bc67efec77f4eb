#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <vector>

namespace qelvo {

/// A menu that folds into one point and unfolds again, one button after the other. Its children are the
/// buttons; their places in the layout are where they unfold to. Folded at first.
class UIMenuGroup : public UIWndBase {
public:
    void foldMenu();
    void unfoldMenu();
    /// True from the call of `foldMenu` on.
    bool isMenuFolded() const { return folded; }
    /// A button is still on its way.
    bool isRunningAction() const;

    /// After a change of the buttons: takes their present places as those to unfold to, and folds them.
    void savePosition();

    /// Runs for each button that has folded.
    std::function<void()> onFoldFinished;

    void onLoaded() override;
    void cleanup() override;

private:
    void move();
    /// Ends the button's way at once.
    void arrive(size_t index);

    std::vector<engine::Point> places; // of the children, in their order
    bool folded = true;
};

} // namespace qelvo
