#include "Logic/Fight/StrategyVideoManager.h"

namespace qelvo {

struct StrategyVideoManager::Impl {
    int maxStrategy = 5;
};

StrategyVideoManager::StrategyVideoManager() : impl(std::make_unique<Impl>()) {}
StrategyVideoManager::~StrategyVideoManager() = default;

void StrategyVideoManager::setMaxStrategy(int most) {
    impl->maxStrategy = most;
}

int StrategyVideoManager::getMaxStrategy() const {
    return impl->maxStrategy;
}

} // namespace qelvo
