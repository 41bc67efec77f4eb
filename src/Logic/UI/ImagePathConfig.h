#pragma once

namespace qelvo {

/// Pictures by key.
class ImagePathConfig {
public:
    void init() {}
};

} // namespace qelvo
