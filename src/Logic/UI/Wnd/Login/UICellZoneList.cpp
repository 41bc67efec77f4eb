/*
 * Draws one zone for both the list and the chosen-zone display; the owner sets name, mark and
 * picture separately, so a reused cell needs all three calls.
 */
#include "Logic/UI/Wnd/Login/UICellZoneList.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Wnd/Login/ZoneInfo.h"

namespace qelvo {

UICellZoneList::UICellZoneList() {
    bind("sprBackOff", sprBackOff);
    bind("sprBackOn", sprBackOn);
    bind("sprArrow", sprArrow);
    bind("sprState", sprState);
    bind("lblName", lblName);
}

void UICellZoneList::setContent(const ZoneInfo& zone) {
    lblName->setString(zone.name);
}

void UICellZoneList::setSelected(bool selected) {
    sprBackOff->setVisible(!selected);
    sprBackOn->setVisible(selected);
    sprArrow->setVisible(selected);
}

// An empty path hides the picture, so one from an earlier zone doesn't stay visible.
void UICellZoneList::setState(const std::string& picture) {
    sprState->setVisible(!picture.empty());
    load_picture(sprState, picture);
}

} // namespace qelvo
