/*
 * Enters the login, loading, help, network and role upgrade classes in the caller's loader library
 * under their class names. Most calls give only the class, while three also name the loader that
 * goes with it.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/UIActiveBeauty.h"
#include "Logic/UI/Wnd/Login/UIAppleLogin.h"
#include "Logic/UI/Wnd/Login/UICellZoneList.h"
#include "Logic/UI/Wnd/Login/UILoading.h"
#include "Logic/UI/Wnd/Login/UILogin.h"
#include "Logic/UI/Wnd/Login/UINameSpecialLogin.h"
#include "Logic/UI/Wnd/UIHelp.h"
#include "Logic/UI/Wnd/UINetwork.h"
#include "Logic/UI/Wnd/UIRoleUpgrade.h"

namespace qelvo {

void add_shell_classes(engine::LoaderLibrary& library) {
    library.add<UIActiveBeauty>("UIActiveBeauty");
    // The second template argument names LayerLoader outright. UINetwork and UIRoleUpgrade do the
    // same; the other calls leave the choice to add.
    library.add<UIAppleLogin, engine::LayerLoader>("UIAppleLogin");
    library.add<UICellZoneList>("UICellZoneList");
    library.add<UIHelp>("UIHelp");
    library.add<UILoading>("UILoading");
    library.add<UILogin>("UILogin");
    library.add<UINameSpecialLogin>("UINameSpecialLogin");
    library.add<UINetwork, engine::LayerLoader>("UINetwork");
    library.add<UIRoleUpgrade, engine::LayerLoader>("UIRoleUpgrade");
}

} // namespace qelvo
