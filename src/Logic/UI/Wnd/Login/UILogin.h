#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo::engine {
class Sprite;
}

namespace qelvo {

/// Creates the character of a new account: the player picks the boy or the girl, who comes to life, and
/// begins the game.
class UILogin : public UIWndBase {
public:
    enum Gender : int { male, female };

    UILogin();

    /// The window stays open.
    std::function<void(int gender)> beginGameCallback;

    void onLoaded() override;
    void onEnter() override;

private:
    void onShow() override { refreshSelect(); }
    void choose(Gender newGender);
    void refreshSelect();

    void onClickBtnMen() { choose(male); }
    void onClickBtnWomen() { choose(female); }
    void onClickBtnBeginGame();
    void onClickBtnBack() { hide(); }

    Gender gender = male;
    engine::Sprite* figures[2] = {}; // by gender; children of nodePlayer

    engine::Node* btnMen = nullptr;
    engine::Node* btnWomen = nullptr;
    engine::Node* btnBeginGame = nullptr;
    engine::Node* btnBack = nullptr;
    engine::Sprite* sprBtnBcg = nullptr;
    engine::Node* nodePlayer = nullptr;
};

} // namespace qelvo
