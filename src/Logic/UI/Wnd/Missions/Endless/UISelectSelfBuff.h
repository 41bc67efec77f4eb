#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

class UIMissionBuffIcon;

/// What an offer raises. The server's "addition_type" is one more.
enum class SelfBuffAdditionType : int { hp, attack, speed, hpAndAttack, hpAndSpeed, speedAndAttack, all };

/// The parts that show one offer.
struct SelfBuffOption {
    UIMissionBuffIcon* iconA = nullptr;
    UIMissionBuffIcon* iconB = nullptr;
    engine::LabelTTF* lblDesc = nullptr;

    /// An unknown type changes nothing.
    void updateOption(SelfBuffAdditionType type, int percent) const;
};

/// "select_self_buff": what the player's pets gain before the next floor of the endless tower.
class UISelectSelfBuff : public UIWndBase {
public:
    UISelectSelfBuff();

    /// Gets the index of the chosen offer; true closes the window.
    void setOnClick(std::function<bool(int)> handler) { onClick = std::move(handler); }
    void onClickBtnOption(int index);

    void onLoaded() override;
    void reset() override { onClick = nullptr; }

private:
    void showOffers(const std::vector<std::string>& titles);

    engine::LabelTTF* lblTip = nullptr;
    SelfBuffOption options[3];
    std::function<bool(int)> onClick;
};

} // namespace qelvo
