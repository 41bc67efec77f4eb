/*
 * Enters the classes for streets and nearby players in the caller's loader library, each under its
 * class name. Cells, tags and windows stand in one list sorted by name.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Streets/UICellNearbyPlayerAvatar.h"
#include "Logic/UI/Ctrl/Streets/UINearbyPlayerPanelAvatar.h"
#include "Logic/UI/Ctrl/Streets/UISuperiorSubordinateTag.h"
#include "Logic/UI/Wnd/Streets/UIIncidentSelect.h"
#include "Logic/UI/Wnd/Streets/UINearbyPlayerAvatarPanel.h"
#include "Logic/UI/Wnd/Streets/UIPapaLottery.h"
#include "Logic/UI/Wnd/Streets/UIPapaMain.h"
#include "Logic/UI/Wnd/Streets/UISearchNearbyPlayer.h"
#include "Logic/World/NearbyPlayerIcon.h"

namespace qelvo {

void add_streets_classes(engine::LoaderLibrary& library) {
    // The one class here whose header lies under World and not under UI. It is entered like the
    // others.
    library.add<NearbyPlayerIcon>("NearbyPlayerIcon");
    library.add<UICellNearbyPlayerAvatar>("UICellNearbyPlayerAvatar");
    library.add<UIIncidentSelect>("UIIncidentSelect");
    // This window and the control on the next line have the same words in another order. Swapping
    // the two strings would compile and pair each name with the wrong class.
    library.add<UINearbyPlayerAvatarPanel>("UINearbyPlayerAvatarPanel");
    library.add<UINearbyPlayerPanelAvatar>("UINearbyPlayerPanelAvatar");
    library.add<UIPapaLottery>("UIPapaLottery");
    library.add<UIPapaMain>("UIPapaMain");
    library.add<UISearchNearbyPlayer>("UISearchNearbyPlayer");
    library.add<UISuperiorSubordinateTag>("UISuperiorSubordinateTag");
}

} // namespace qelvo
