#pragma once

#include "Foundation/Singleton.h"

namespace qelvo::engine {
class Layer;
} // namespace qelvo::engine

namespace qelvo {

/// A line of news that scrolls across the screen. There is none so far.
class BulletinBoard : public Singleton<BulletinBoard, BulletinBoard> {
public:
    /// Where it scrolls.
    void setParentLayer(engine::Layer*) {}
    /// The place can be seen: shows the next news.
    void prepared() {}
    void pause() {}
};

} // namespace qelvo
