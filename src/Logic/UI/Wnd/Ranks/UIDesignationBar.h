#pragma once

#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

class UICellDesig;

/// The banner that slides in from the top for a special effect that has become active. As it leaves, it calls
/// for the next one.
class UIDesignationBar : public UIWndBase {
public:
    UIDesignationBar();

    void setTitle(const std::string& title);
    void setDesc(const std::string& desc);
    void setDesignationInfo(int id);

    void onLoaded() override;
    void update(float dt) override;

private:
    void onShow() override;
    void onHide() override;
    void leave();
    engine::Point hiddenPlace() const;

    engine::LabelTTF* lblTitle = nullptr;
    UICellDesig* designationInfo = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
    engine::Node* nodeEdit = nullptr;

    engine::Point place; // of `nodeEdit`, while it shows
    float elapsed = 0;
};

} // namespace qelvo
