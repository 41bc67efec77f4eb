#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Common/UILayer.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Ctrl/UIMenuGroup.h"
#include "Logic/UI/Ctrl/UIPageBar.h"
#include "Logic/UI/Ctrl/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/UISelectBox.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Lists/UIAlbum.h"
#include "Logic/UI/Lists/UIExpandableView.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Ctrl/UITouchLayer.h"
#include "Logic/UI/Wnd/UIMsgBox.h"
#include "Logic/UI/Wnd/UITips.h"

namespace qelvo {

void add_framework_classes(engine::LoaderLibrary& library) {
    library.add<UIAlbum>("UIAlbum");
    library.add<UIControlButton, UIControlButtonLoader>("UIControlButton");
    library.add<UIDiamondButton>("UIDiamondButton");
    library.add<UILayer, engine::LayerLoader>("UILayer");
    library.add<UIMenuGroup>("UIMenuGroup");
    library.add<UIExpandableView, UITableViewLoader>("UIExpandableView");
    library.add<UIMsgBox>("UIMsgBox");
    library.add<UIPageBar>("UIPageBar");
    library.add<UIPullDownMenu>("UIPullDownMenu");
    library.add<UISelectBox>("UISelectBox");
    library.add<UITips>("UITips");
    library.add<UIStarBar>("UIStarBar");
    library.add<UIStyleLabelTTF, UIStyleLabelTTFLoader>("UIStyleLabelTTF");
    library.add<UITableView, UITableViewLoader>("UITableView");
    library.add<UITouchLayer>("UITouchLayer");
}

} // namespace qelvo
