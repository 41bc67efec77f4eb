#pragma once

#include "Engine/Base/Counted.h"

namespace qelvo {

namespace engine {
class Node;
} // namespace engine

/// The island map behind the base camp: one still picture so far.
class MissionMapViewController {
public:
    void initWithParentView(engine::Node* parent);
    engine::Node* getView() { return view.get(); }

    void loadView(bool /*everything*/) {}
    void refreshMissionMap() {}
    void unloadView() {}
    void update(float /*dt*/) {}

private:
    engine::Ref<engine::Node> view;
};

} // namespace qelvo
