#pragma once

#include "Engine/Audio/Audio.h"

namespace qelvo::engine {

/// Passes all calls on to `output`, in their order, on another thread: no frame waits while a sound is read.
/// Only `isMusicPlaying` waits, for the calls before it.
std::unique_ptr<Audio> on_own_thread(std::unique_ptr<Audio> output);

} // namespace qelvo::engine
