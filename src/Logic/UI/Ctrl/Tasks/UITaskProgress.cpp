/*
 * Ties the two labels of a task line to the names in its layout.
 */
#include "Logic/UI/Ctrl/Tasks/UITaskProgress.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UITaskProgress::UITaskProgress() {
    bind("lblDesc", lblDesc);
    bind("lblProgress", lblProgress);
}

} // namespace qelvo
