#pragma once

namespace qelvo {

/// The souls collected in fights. Fights give none so far.
class SoulManager {
public:
    void init() {}
};

} // namespace qelvo
