/*
 * Makes the carnival's windows, cells and boxes known to the loader library, so that layouts can
 * create them by name. It runs as part of createWndLoader, and a new carnival class that layouts
 * should name needs its header and an entry here.
 */
#include "Logic/UI/Classes/LayoutClasses.h"
#include "Logic/UI/Ctrl/Carnival/SoulCells.h"
#include "Logic/UI/Ctrl/Carnival/TargetCells.h"
#include "Logic/UI/Ctrl/Carnival/UICarnivalAwardBoxBar.h"
#include "Logic/UI/Ctrl/Carnival/UICellAwardList.h"
#include "Logic/UI/Ctrl/Carnival/UICellAwards.h"
#include "Logic/UI/Ctrl/Carnival/UICellDaily.h"
#include "Logic/UI/Ctrl/Carnival/UICellSignIn.h"
#include "Logic/UI/Wnd/Carnival/UIAwardList.h"
#include "Logic/UI/Wnd/Carnival/UIAwards.h"
#include "Logic/UI/Wnd/Carnival/UICarnivalCommon.h"
#include "Logic/UI/Wnd/Carnival/UICarnivalDaily.h"
#include "Logic/UI/Wnd/Carnival/UICarnivalEnter.h"
#include "Logic/UI/Wnd/Carnival/UICarnivalStam.h"
#include "Logic/UI/Wnd/Carnival/UIExchangeSoul.h"
#include "Logic/UI/Wnd/Carnival/UISignIn.h"
#include "Logic/UI/Wnd/Carnival/UIStarPetAward.h"

namespace qelvo {

// No entry names a loader, so all of them take the library's default; a class that needs layer
// properties would have to add engine::LayerLoader as second type.
void add_carnival_classes(engine::LoaderLibrary& library) {
    library.add<UIAwardList>("UIAwardList");
    library.add<UIAwards>("UIAwards");
    library.add<UICarnivalAwardBoxBar>("UICarnivalAwardBoxBar");
    // Some classes here, such as this one, UICarnivalReward and UISignInAward, have no header of
    // their own name and come in with another include.
    library.add<UICarnivalBox>("UICarnivalBox");
    library.add<UICarnivalCommon>("UICarnivalCommon");
    library.add<UICarnivalDaily>("UICarnivalDaily");
    library.add<UICarnivalEnter>("UICarnivalEnter");
    library.add<UICarnivalReward>("UICarnivalReward");
    library.add<UICarnivalStam>("UICarnivalStam");
    library.add<UICellAwardList>("UICellAwardList");
    library.add<UICellAwards>("UICellAwards");
    library.add<UICellCarnivalCommon>("UICellCarnivalCommon");
    library.add<UICellDaily>("UICellDaily");
    library.add<UICellOpenServer>("UICellOpenServer");
    library.add<UICellSignIn>("UICellSignIn");
    library.add<UICellSoulGet>("UICellSoulGet");
    library.add<UICellSoulSend>("UICellSoulSend");
    library.add<UIExchangeSoul>("UIExchangeSoul");
    library.add<UISignIn>("UISignIn");
    library.add<UISignInAward>("UISignInAward");
    library.add<UIStarPetAward>("UIStarPetAward");
}

} // namespace qelvo
