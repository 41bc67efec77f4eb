#pragma once

namespace qelvo {

/// The map of the stars, on which legions stand. Empty so far.
class StarDiagramManager {
public:
    void init() {}
};

} // namespace qelvo
