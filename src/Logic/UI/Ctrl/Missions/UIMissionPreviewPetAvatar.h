#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIStarBar;

/// One enemy in a mission's preview. It describes its kind while it is held.
class UIMissionPreviewPetAvatar : public UIWndBase {
public:
    UIMissionPreviewPetAvatar();

    void setPetInfo(int petTypeId, const std::string& image, int level, int stars, const std::string& name);
    void clearPet();

    void onLoaded() override { setTouchShield(false); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override { onTouchEnded(touch); }

private:
    engine::Node* contentGroup = nullptr;
    engine::Sprite* sprAvatar = nullptr;
    engine::LabelTTF* lblLv = nullptr;
    engine::LabelTTF* lblName = nullptr;
    UIStarBar* starBar = nullptr;
    int typeId = -1;
};

} // namespace qelvo
