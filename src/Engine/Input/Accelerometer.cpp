/*
 * Keeps plain pointers to the listening layers, each at most once, and passes a reading to those
 * still listed when their turn comes.
 */
#include "Engine/Input/Accelerometer.h"

#include "Engine/Nodes/Layer.h"

#include <algorithm>

namespace qelvo::engine {

void Accelerometer::add(Layer* layer) {
    if (std::find(layers_.begin(), layers_.end(), layer) == layers_.end())
        layers_.push_back(layer);
}

void Accelerometer::remove(Layer* layer) {
    std::erase(layers_, layer);
}

void Accelerometer::read(const Acceleration& acceleration) {
    // Layers may go meanwhile, also the one that is told.
    const std::vector<Ref<Layer>> layers(layers_.begin(), layers_.end());
    // The copy keeps a removed layer alive, but the second lookup skips it.
    for (const auto& layer : layers)
        if (std::find(layers_.begin(), layers_.end(), layer.get()) != layers_.end())
            layer->didAccelerate(acceleration);
}

} // namespace qelvo::engine
