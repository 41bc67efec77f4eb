/*
 * Ties the parts of two kinds of list cell to the names in their layouts; the cells hold no logic
 * of their own.
 */
#include "Logic/UI/Ctrl/Team/UICellAbility.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"

namespace qelvo {

UICellAbility::UICellAbility() {
    bind("sc9Bcg", sc9Bcg);
    bind("sprIcon", sprIcon);
    bind("lblAbility", lblAbility);
    bind("lblValue", lblValue);
}

UICellSkill::UICellSkill() {
    bind("sc9Bcg", sc9Bcg);
    bind("lblTitle", lblTitle);
    bind("lblDesc", lblDesc);
}

} // namespace qelvo
