#include "Logic/NearbyPlayer/NearbyPlayerManager.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

void NearbyPlayerManager::requestNearbyPlayers(bool /*more*/) {
    toast("NOBODY_NEARBY");
}

} // namespace qelvo
