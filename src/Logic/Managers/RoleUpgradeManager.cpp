/*
 * Adds up what the levels just gained bring, shows it in the level-up window and tells the
 * listeners of onLevelUp. The continuation goes to the window if there is one and otherwise runs
 * here, after the event.
 */
#include "Logic/Managers/RoleUpgradeManager.h"

#include "Core/Scripts/ScriptCalculator.h"
#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/UIRoleUpgrade.h"

#include <algorithm>
#include <utility>

namespace qelvo {

void RoleUpgradeManager::updateCurrentLevel(int oldLevel, int newLevel, std::function<void()> goOn) {
    if (newLevel <= oldLevel)
        return call_once(goOn);

    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    int skillPoints = 0, vitality = 0;
    // The levels come from the server, which must not keep this loop running for hours.
    constexpr int highestLevel = 1000;
    // From level 3 to 5 this asks the scripts about levels 4 and 5. The cap limits the sums only;
    // the window and the event get newLevel as it came.
    for (int level = std::max(oldLevel, 0) + 1; level <= std::min(newLevel, highestLevel); ++level) {
        skillPoints += scripts.callGlobalFunction("npc_character_upgrade_add_sp", level);
        vitality += scripts.callGlobalFunction("npc_character_upgrade_add_vp", level);
    }

    auto* popup = client().uiSystem.getWnd<UIRoleUpgrade>("role_upgrade");
    if (popup) {
        popup->show();
        popup->setCallBack(std::move(goOn));
        popup->playEffect(newLevel, skillPoints, vitality);
    }
    onLevelUp(newLevel, skillPoints, vitality);
    // With a window, goOn has been moved into it and is no longer this method's to call.
    if (!popup)
        call_once(goOn);
}

} // namespace qelvo
