#pragma once

#include "Logic/UI/UICellBase.h"

#include <memory>

namespace qelvo {

class CarnivalDataBase;
class CarnivalDataDaily;

/// A task of the day, with a button that leads to where it is done.
class UICellDaily : public UICellBase {
public:
    UICellDaily();

    const char* getName() const override { return "cell_daily"; }
    /// Anything but a daily task leaves it as it is.
    void setContent(const std::shared_ptr<CarnivalDataBase>& data);

    void onLoaded() override;

private:
    void showButton(bool leadsSomewhere);
    void onBtnGoto();

    engine::Sprite* sprBcg = nullptr;
    engine::Sprite* sprFinish = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    engine::LabelTTF* lblActiveValue = nullptr;
    engine::LabelTTF* lblProcess = nullptr;
    UIControlButton* btnGoto = nullptr;

    engine::Point buttonPosition;
    std::shared_ptr<CarnivalDataDaily> task;
};

} // namespace qelvo
