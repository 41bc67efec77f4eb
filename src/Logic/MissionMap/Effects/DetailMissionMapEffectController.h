#pragma once

#include <memory>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class SimpleEffect;

/// The decorations of all chapters of the detail map, made once.
class DetailMissionMapEffectController {
public:
    void init();

    void addEffectToParent(engine::Node* parent, int chapterId);
    void removeEffectFromParent();

private:
    std::vector<std::shared_ptr<SimpleEffect>> effects;
};

} // namespace qelvo
