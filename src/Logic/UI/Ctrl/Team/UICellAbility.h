#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

/// A line with one ability of a pet. Whoever shows it fills its members.
class UICellAbility : public UICellBase {
public:
    UICellAbility();

    const char* getName() const override { return "cell_ability"; }

    engine::NineSlice* sc9Bcg = nullptr;
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblAbility = nullptr;
    engine::LabelTTF* lblValue = nullptr;
};

/// A line with a title and a description, filled in the same way.
class UICellSkill : public UICellBase {
public:
    UICellSkill();

    const char* getName() const override { return "cell_skill"; }

    engine::NineSlice* sc9Bcg = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
};

} // namespace qelvo
