/*
 * Enters the settings window, its cell and the window for exchange codes in the caller's loader
 * library, each under its class name.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Wnd/Settings/UICellSettings.h"
#include "Logic/UI/Wnd/Settings/UIExchangeCode.h"
#include "Logic/UI/Wnd/Settings/UISetting.h"

namespace qelvo {

void add_settings_classes(engine::LoaderLibrary& library) {
    library.add<UICellSettings>("UICellSettings");
    library.add<UIExchangeCode>("UIExchangeCode");
    library.add<UISetting>("UISetting");
}

} // namespace qelvo
