#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Engine/Nodes/Node.h"

namespace qelvo {

/// The street map in the world scene: one still picture so far.
class WorldMapController {
public:
    void initWithViewSize(engine::Size size);
    engine::Node* getView() { return view.get(); }

    void viewWillAppear() {}
    void viewWillDisappear() {}
    void updatePlayerLocation(const LocationCoordinate&) {}
    void clearMapWithDefaultTexture() {}
    void refreshMapTextures() {}

private:
    engine::Ref<engine::Node> view = engine::create<engine::Node>();
};

} // namespace qelvo
