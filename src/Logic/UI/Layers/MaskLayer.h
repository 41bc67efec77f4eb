#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <memory>

namespace qelvo::engine {
class Layer;
} // namespace qelvo::engine

namespace qelvo {

/// While the game is busy, takes every touch of the running scene. Draws nothing.
class MaskLayer : public Singleton<MaskLayer, MaskLayer>, private virtual FinalClass<MaskLayer, true> {
public:
    MaskLayer();

    /// Does nothing while no scene runs.
    void show();
    void hide();
    bool isShowing() const;

private:
    std::shared_ptr<engine::Layer> layer;
};

} // namespace qelvo
