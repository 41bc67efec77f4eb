/*
 * Ties four events to the window system: three each open one pet window, and the fourth asks all
 * three to close, since it isn't told which is open.
 */
#include "Logic/Managers/Pets/StrongMananger.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

void StrongMananger::init() {
    UISystem& ui = client().uiSystem;
    openPetUpgradeEvent += [&ui] { ui.openWnd("pet_upgrade"); };
    openPetEvolveEvent += [&ui] { ui.openWnd("pet_evolve"); };
    openPetFosterEvent += [&ui] { ui.openWnd("pet_foster"); };
    closePetGrowthEvent += [&ui] {
        for (const char* page : {"pet_upgrade", "pet_evolve", "pet_foster"})
            ui.closeWnd(page);
    };
}

} // namespace qelvo
