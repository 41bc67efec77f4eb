/*
 * Shows the one badge that matches a relationship. The three sprites are switched together on each
 * call, so no earlier badge stays, and a value that matches none of them hides all three.
 */
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

UISuperiorSubordinateTag::UISuperiorSubordinateTag() {
    // Lets the badges fade along with the tag.
    setCascadeOpacityEnabled(true);
    bind("sprFree", sprFree);
    bind("sprSuperior", sprSuperior);
    bind("sprSubordinate", sprSubordinate);
}

void UISuperiorSubordinateTag::setRelationship(SuperiorSubordinateRelationship relationship) {
    sprFree->setVisible(relationship == SuperiorSubordinateRelationship::free);
    sprSuperior->setVisible(relationship == SuperiorSubordinateRelationship::superior);
    sprSubordinate->setVisible(relationship == SuperiorSubordinateRelationship::subordinate);
}

} // namespace qelvo
