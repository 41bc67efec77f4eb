#pragma once

#include "Logic/UI/UIWndBase.h"

#include <memory>

namespace qelvo {

class Npc;
class UIPetDetailInfo;

/// "pet_detail": one pet's card over whatever is open. A tap beside the card closes it.
class UIPetDetail : public UIWndBase {
public:
    UIPetDetail();

    void setPetInfo(const std::shared_ptr<Npc>& pet);

    void onTouchEnded(engine::Touch&) override { hide(); }

private:
    void onShow() override;
    void onHide() override;

    UIPetDetailInfo* petInfo = nullptr;
};

/// Opens that window.
void open_pet_detail(const std::shared_ptr<Npc>& pet);

} // namespace qelvo
