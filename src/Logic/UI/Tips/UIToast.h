#pragma once

#include "Engine/Base/Counted.h"

#include <string>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class UIToastNode;

/// Short texts that stand in the upper half of the screen for a moment, then drift up and fade. A new one
/// pushes the others up and makes them hurry; with three on the screen it takes the place of the oldest.
class UIToast {
public:
    /// Toasts hang under `root`.
    explicit UIToast(engine::Node& root);
    ~UIToast();

    void showToast(const std::string& text);
    /// Takes all toasts away at once.
    void reset();

private:
    /// A free one, or else the oldest.
    UIToastNode& getToast();
    void pushNode(const UIToastNode& newest, float way);

    engine::Ref<UIToastNode> toasts[3];
    int lastNumber = 0;
};

} // namespace qelvo
