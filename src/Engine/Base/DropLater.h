#pragma once

#include <memory>

namespace qelvo::engine {

/// Releases this reference when the frame ends: for objects whose own code may still be running.
/// Main thread only.
void drop_later(std::shared_ptr<void> object);

} // namespace qelvo::engine
