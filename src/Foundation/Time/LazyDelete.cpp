/*
 * Puts off an object's deletion with a one-frame timer, started only once.
 */
#include "Foundation/Time/LazyDelete.h"

#include "Foundation/Time/Application.h"

#include <utility>

namespace qelvo {

void LazyDelete::lazyDelete() {
    if (!std::exchange(asked_, true))
        Application::getSingleton().setTimeout(FPS(1), [this] { delete this; });
}

} // namespace qelvo
