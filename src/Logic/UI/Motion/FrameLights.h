#pragma once

#include <utility>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The four strings of lights around a panel. Its window binds them: `for (auto& [name, sprite] : …)`.
struct FrameLights {
    std::pair<const char*, engine::Sprite*> sprites[4] = {
        {"sprLeft", nullptr}, {"sprRight", nullptr}, {"sprTop", nullptr}, {"sprBottom", nullptr}};

    /// Whenever the window is shown.
    void start();
};

} // namespace qelvo
