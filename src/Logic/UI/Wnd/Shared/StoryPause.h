#pragma once

#include <optional>

namespace qelvo {

/// Keeps a story that plays by itself from going on behind a window. Both calls may come any number of times.
class StoryPause {
public:
    void begin();
    /// The story plays as it did before `begin`.
    void end();

private:
    std::optional<bool> savedAutoPlay;
};

} // namespace qelvo
