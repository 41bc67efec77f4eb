/*
 * Clones a table cell by loading its layout afresh, and runs onLoaded only when the loaded node is
 * the cell itself.
 */
#include "Logic/UI/UICellBase.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

engine::Counted* UICellBase::clone() const {
    return client().uiSystem.createFromLayoutCache(getName());
}

void UICellBase::onNodeLoaded(engine::Node* node, engine::NodeLoader*) {
    if (node == this)
        onLoaded();
}

} // namespace qelvo
