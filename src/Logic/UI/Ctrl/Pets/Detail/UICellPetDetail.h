#pragma once

#include "Logic/UI/UICellBase.h"

#include <memory>

namespace qelvo {

class Npc;
class UIPetDetailInfo;

/// A pet's card as a page of the pager.
class UICellPetDetail : public UICellBase {
public:
    UICellPetDetail();

    const char* getName() const override { return "cell_pet_detail"; }
    void setPet(const std::shared_ptr<Npc>& pet);

    void onLoaded() override;

private:
    UIPetDetailInfo* petDetail = nullptr;
};

} // namespace qelvo
