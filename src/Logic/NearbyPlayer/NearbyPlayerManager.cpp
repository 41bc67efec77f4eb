#include "Logic/NearbyPlayer/NearbyPlayerManager.h"

#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Client.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

void NearbyPlayerManager::requestNearbyPlayers(bool /*more*/) {
    Client& client = Client::getSingleton();
    client.uiSystem.showToast(client.dictionary.forKey("NOBODY_NEARBY"));
}

} // namespace qelvo
