#pragma once

namespace qelvo::engine {

/// Stands in a block of GL calls, so that measurements can tell the game's time from the GL driver's.
/// Game thread only; blocks don't nest.
class InGL {
public:
    InGL();
    ~InGL();
    InGL(const InGL&) = delete;
    InGL& operator=(const InGL&) = delete;

    /// The processor time that this thread has spent outside such blocks, in milliseconds. Blocks cost
    /// nothing until the first call, so only differences have a meaning.
    static double millisecondsOutside();
};

} // namespace qelvo::engine
