/*
 * Registers the classes of the main screen and its resource bars for use in layouts.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Bars/UIResBars.h"
#include "Logic/UI/Wnd/MainScreen/UIBasecamp.h"
#include "Logic/UI/Wnd/MainScreen/UIMainMenu.h"
#include "Logic/UI/Wnd/MainScreen/UITopInfoBar.h"

namespace qelvo {

void add_main_screen_classes(engine::LoaderLibrary& library) {
    // The only entry here with a layer's properties; the others take the library's default loader,
    // the four resource bars included.
    library.add<UIBasecamp, engine::LayerLoader>("UIBasecamp");
    library.add<UIMainMenu>("UIMainMenu");
    library.add<UIResBarCoin>("UIResBarCoin");
    library.add<UIResBarConquerPoint>("UIResBarConquerPoint");
    library.add<UIResBarVipDiamond>("UIResBarVipDiamond");
    library.add<UIResBarVitalityPoint>("UIResBarVitalityPoint");
    library.add<UITopInfoBar>("UITopInfoBar");
}

} // namespace qelvo
