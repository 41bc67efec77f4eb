#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UIMenuGroup;

/// The main screen's menu: a button for each feature of the game, folded away behind one round button.
class UIMainMenu : public UIWndBase {
public:
    UIMainMenu();

    /// From the moment on in which it begins to fold.
    bool isMenuFold() const { return folded; }
    /// Puts everything where it belongs when the main screen comes back.
    void refreshUI();

    void onLoaded() override;

private:
    /// False, and nothing happens, while the buttons are still on their way.
    bool foldMenu(bool fold);
    void changeMenuState();
    void rotateMenu();

    UIMenuGroup* menuGroupHorizontal = nullptr;
    UIMenuGroup* menuGroupVertical = nullptr;
    engine::Sprite* sprMenu1 = nullptr;                      // turns when the menu folds or unfolds
    engine::Sprite* sprMenu2 = nullptr;                      // always turns
    engine::Sprite *sprMenu0 = nullptr, *sprMenu3 = nullptr; // decoration, in layouts that have it
    engine::Node* dragonContainer = nullptr;
    bool folded = true;
};

} // namespace qelvo
