#include "Logic/Fight/FightManager.h"

namespace qelvo {

class FightControllerImpl {};

FightManager::FightManager() = default;
FightManager::~FightManager() = default;

void FightManager::init() {}

bool FightManager::initWithScene(FightScene* scene) {
    return scene != nullptr;
}

} // namespace qelvo
