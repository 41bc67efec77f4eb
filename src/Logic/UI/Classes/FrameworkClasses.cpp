#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/UIMsgBox.h"

namespace qelvo {

void add_framework_classes(engine::LoaderLibrary& library) {
    library.add<UIControlButton, UIControlButtonLoader>("UIControlButton");
    library.add<UIMsgBox>("UIMsgBox");
    library.add<UIStarBar>("UIStarBar");
    library.add<UITableView, UITableViewLoader>("UITableView");
}

} // namespace qelvo
