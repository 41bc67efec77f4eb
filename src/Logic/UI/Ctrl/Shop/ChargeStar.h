#pragma once

#include "Engine/Base/Counted.h"

namespace qelvo::engine {
class Node;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The spark that circles a window's charge button.
class ChargeStar {
public:
    ChargeStar();
    ~ChargeStar();

    /// Whenever the window is shown. It stays the one spark.
    void circle(engine::Node& button);

private:
    void initChargeStar();

    engine::Ref<engine::Sprite> star;
};

} // namespace qelvo
