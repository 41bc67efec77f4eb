#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "sure_sale_npc": sums a sale up and asks whether to go on. It forgets everything when it closes.
class UISureSaleNpc : public UIWndBase {
public:
    UISureSaleNpc();

    // How many common pets, how many rare ones, how many in all, and what they bring.
    void setLowCount(const std::string& line);
    void setHighCount(const std::string& line);
    void setAllCount(const std::string& line);
    void setCoin(const std::string& line);
    void setCallBackFunc(std::function<void()> function) { onSure = std::move(function); }

private:
    void onHide() override;

    engine::LabelTTF* lblLowCount = nullptr;
    engine::LabelTTF* lblHighCount = nullptr;
    engine::LabelTTF* lblAllCount = nullptr;
    engine::LabelTTF* lblCoin = nullptr;

    std::function<void()> onSure;
};

} // namespace qelvo
