#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UISelectBox;

/// A row of the settings: something to do, or a switch with a check box.
class UICellSettings : public UICellBase {
public:
    UICellSettings();

    void onLoaded() override;
    const char* getName() const override { return "cell_settings"; }

    /// By its key in the table of pictures.
    void setIcon(const char* key);
    void setTitle(const std::string& title);
    void showCheckBox(bool visible);
    void setCheck(bool on);

private:
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    UISelectBox* selectBox = nullptr;
};

} // namespace qelvo
