#pragma once

#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/Vip/VipTables.h"

#include <vector>

namespace qelvo {

/// One privilege. A tap explains it, or shows what its gift bag holds.
class UIVipPrivilegeNode : public UIWndBase {
public:
    UIVipPrivilegeNode();

    void setContent(const VipPrivilegeUIData& row);

    void onLoaded() override { setTouchShield(false); }

private:
    void onBtnClicked();

    engine::Sprite* sprIcon = nullptr;
    engine::Sprite* sprUp = nullptr;
    engine::Sprite* sprTitle = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;

    VipPrivilegeUIData privilege;
};

/// A row of them. They are its children, and it has no others.
class UICellVipPrivileges : public UICellBase {
public:
    const char* getName() const override { return "cell_vip_privileges"; }
    void setContent(const std::vector<int>& privilegeIds);

    void onLoaded() override { setTouchable(false); }
};

} // namespace qelvo
