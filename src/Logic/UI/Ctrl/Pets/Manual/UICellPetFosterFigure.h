#pragma once

#include "Core/Npc/FosterTree.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

/// The foster trees of one first pet, stacked under its name. A tree that is too wide scrolls sideways.
class UICellPetFosterFigure : public UICellBase {
public:
    UICellPetFosterFigure();

    const char* getName() const override { return "cell_pet_foster_figure"; }

    /// What a row of these trees takes.
    static engine::Size sizeFor(const std::vector<FosterTree>& trees);
    void setContent(const std::vector<FosterTree>& trees, engine::Size size, int touchPriority);

private:
    UILabelTTF* lblPetName = nullptr;
    engine::Node* nodeTitle = nullptr;
};

} // namespace qelvo
