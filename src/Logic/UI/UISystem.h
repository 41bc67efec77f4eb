#pragma once

#include "Foundation/Event.h"

#include <string>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class UIWndBase;

/// Opens and closes windows by name. There are none so far.
class UISystem {
public:
    void init() {}
    engine::Node* getUIRootNode() const { return nullptr; }

    UIWndBase* openWnd(const std::string& /*name*/, const std::vector<long long>& /*args*/ = {}) {
        return nullptr;
    }
    void closeSameHierarchy(int /*hierarchy*/) {}
    void showToast(const std::string& /*text*/) {}

    /// A window has been built and not yet been shown.
    Event<engine::Node*> wndCreatedEvent;
};

} // namespace qelvo
