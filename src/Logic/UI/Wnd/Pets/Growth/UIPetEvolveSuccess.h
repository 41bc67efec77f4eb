#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "pet_evolve_success": the new form makes its entrance. The first tap skips that, the next one closes it.
/// Arguments: the pet's type, its talent, and the general skill that it has gained; -1 for no skill.
class UIPetEvolveSuccess : public UIWndBase {
public:
    UIPetEvolveSuccess();

    void onTouchEnded(engine::Touch&) override;

private:
    static constexpr int skillCount = 2;

    void onShow() override;
    void enter();
    /// The screen's lower left corner, where the portrait ends up.
    engine::Point portraitPlace() const;

    engine::Sprite* sprPortrait = nullptr;
    engine::LabelTTF* lblPetName = nullptr;
    engine::LabelTTF* lblName[skillCount] = {};
    engine::LabelTTF* lblDesc[skillCount] = {};
};

} // namespace qelvo
