/*
 * Registers the general building blocks that layouts of different features can share: bars, icons,
 * menus, texts, lists and plain layers. createWndLoader calls this before the features' own
 * functions. More entries than elsewhere bring a loader of their own, and each such loader has to
 * know the properties that layouts set on its class.
 */
#include "Engine/Drawing/ClipNode.h"
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"
#include "Logic/UI/Ctrl/Bars/UIProgress.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Icons/UIAbilityBar.h"
#include "Logic/UI/Ctrl/Icons/UIAwardBar.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Ctrl/Icons/UIIconCellInfo.h"
#include "Logic/UI/Ctrl/Icons/UILevelBar.h"
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"
#include "Logic/UI/Ctrl/Menus/UIPageBar.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Texts/UIAwardTips.h"
#include "Logic/UI/Ctrl/Texts/UIBeatsNumber.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Ctrl/UISelectBox.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Ctrl/UITouchLayer.h"
#include "Logic/UI/Layers/UIAutoLayout.h"
#include "Logic/UI/Layers/UILayer.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/Lists/UIAlbum.h"
#include "Logic/UI/Lists/UIExpandableView.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/UIFlyNode.h"
#include "Logic/UI/Motion/UITurnOver.h"
#include "Logic/UI/Wnd/UIMsgBox.h"
#include "Logic/UI/Wnd/UITips.h"

namespace qelvo {

void add_framework_classes(engine::LoaderLibrary& library) {
    library.add<UIAbilityBar>("UIAbilityBar");
    library.add<UIAlbum>("UIAlbum");
    // The loader is declared along with the class in the game's own headers, unlike
    // engine::LayerLoader, which suits a class with no more than a layer's properties.
    library.add<UIAutoLayout, UIAutoLayoutLoader>("UIAutoLayout");
    library.add<UIAwardBar>("UIAwardBar");
    library.add<UIAwardTips>("UIAwardTips");
    library.add<UIBeatsNumber>("UIBeatsNumber");
    // The one entry whose string differs from its class: layouts must write UIClipNode to get the
    // engine's ClipNode, and changing the string to match the type would break those that do.
    library.add<engine::ClipNode>("UIClipNode");
    library.add<UIControlButton, UIControlButtonLoader>("UIControlButton");
    library.add<UIDiamondButton>("UIDiamondButton");
    // Shares its loader with UITableView below, so a property added to or removed from
    // UITableViewLoader affects the layouts of both.
    library.add<UIExpandableView, UITableViewLoader>("UIExpandableView");
    library.add<UIFlyNode>("UIFlyNode");
    library.add<UIIcon>("UIIcon");
    library.add<UIIconCellInfo>("UIIconCellInfo");
    library.add<UIJumpNumber>("UIJumpNumber");
    library.add<UILabelTTF, UILabelTTFLoader>("UILabelTTF");
    library.add<UILayer, engine::LayerLoader>("UILayer");
    library.add<UILevelBar>("UILevelBar");
    library.add<UIMenuGroup>("UIMenuGroup");
    library.add<UIMsgBox>("UIMsgBox");
    library.add<UINodeRGBA>("UINodeRGBA");
    library.add<UINpcExpBar>("UINpcExpBar");
    library.add<UIPageBar>("UIPageBar");
    library.add<UIProgress>("UIProgress");
    library.add<UIProgressBar>("UIProgressBar");
    library.add<UIPullDownMenu>("UIPullDownMenu");
    library.add<UISelectBox>("UISelectBox");
    library.add<UIStarBar>("UIStarBar");
    // Has a loader separate from that of UILabelTTF, so a change to one label's loader has to be
    // checked against the other.
    library.add<UIStyleLabelTTF, UIStyleLabelTTFLoader>("UIStyleLabelTTF");
    library.add<UITableView, UITableViewLoader>("UITableView");
    library.add<UITips>("UITips");
    library.add<UITouchLayer>("UITouchLayer");
    library.add<UITurnOver>("UITurnOver");
}

} // namespace qelvo
