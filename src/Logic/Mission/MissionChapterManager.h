#pragma once

namespace qelvo {

/// The chapters of the island map. There are none so far.
class MissionChapterManager {
public:
    void init() {}
};

} // namespace qelvo
