/*
 * Enters the classes for chat, messages, friends and other players in the caller's loader library.
 * Each type is paired with its own name as a string. The cells, lists and icons come first, in the
 * order of their includes, and the windows follow, sorted by name. Nothing is kept here between
 * calls, so the library alone holds the outcome.
 */
#include "Logic/UI/Classes/LayoutClasses.h"

#include "Logic/UI/Ctrl/Social/Messages/UICellChat.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellMsg.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellProclamation.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerCells.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerLists.h"
#include "Logic/UI/Ctrl/Social/Players/UIPlayerDetailCtrl.h"
#include "Logic/UI/Ctrl/Social/Players/UIPlayerProperty.h"
#include "Logic/UI/Ctrl/Social/UIIconGender.h"
#include "Logic/UI/Ctrl/Social/UIIconRevenge.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Wnd/Social/Messages/UIAnnouncement.h"
#include "Logic/UI/Wnd/Social/Messages/UIChat.h"
#include "Logic/UI/Wnd/Social/Messages/UIInputMsg.h"
#include "Logic/UI/Wnd/Social/Messages/UIMessage.h"
#include "Logic/UI/Wnd/Social/Messages/UIProclamation.h"
#include "Logic/UI/Wnd/Social/UIFriend.h"
#include "Logic/UI/Wnd/Social/UIHDAvatar.h"
#include "Logic/UI/Wnd/Social/UINearbyPlayerList.h"
#include "Logic/UI/Wnd/Social/UIPlayerDetail.h"
#include "Logic/UI/Wnd/Social/UIRename.h"
#include "Logic/UI/Wnd/Social/UISocial.h"

namespace qelvo {

void add_social_classes(engine::LoaderLibrary& library) {
    library.add<UICellChat>("UICellChat");
    library.add<UICellMsg>("UICellMsg");
    library.add<UICellProclamation>("UICellProclamation");
    // The two player cells and the two lists after them come from headers that are named for the
    // group and not for the class. A further class in such a header still needs a line of its own
    // here.
    library.add<UICellFriend>("UICellFriend");
    library.add<UICellPlayer>("UICellPlayer");
    library.add<UIFriendList>("UIFriendList");
    library.add<UIPlayerList>("UIPlayerList");
    library.add<UIPlayerDetailCtrl>("UIPlayerDetailCtrl");
    library.add<UIPlayerProperty>("UIPlayerProperty");
    library.add<UIIconGender>("UIIconGender");
    library.add<UIIconRevenge>("UIIconRevenge");
    library.add<UIPlayerPortrait>("UIPlayerPortrait");
    // From here on the entries are windows. Some of them have a near namesake above, such as
    // UIPlayerDetail and the control UIPlayerDetailCtrl, and both are needed.
    library.add<UIAnnouncement>("UIAnnouncement");
    library.add<UIChat>("UIChat");
    library.add<UIFriend>("UIFriend");
    library.add<UIHDAvatar>("UIHDAvatar");
    library.add<UIInputMsg>("UIInputMsg");
    library.add<UIMessage>("UIMessage");
    library.add<UINearbyPlayerList>("UINearbyPlayerList");
    library.add<UIPlayerDetail>("UIPlayerDetail");
    library.add<UIProclamation>("UIProclamation");
    library.add<UIRename>("UIRename");
    library.add<UISocial>("UISocial");
}

} // namespace qelvo
