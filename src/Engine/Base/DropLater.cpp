/*
 * Wraps the shared pointer in a counted object and autoreleases that, so the reference goes when
 * the pool is next emptied. Null is ignored.
 */
#include "Engine/Base/DropLater.h"

#include "Engine/Base/Counted.h"

#include <utility>

namespace qelvo::engine {

namespace {

struct Held : Counted {
    explicit Held(std::shared_ptr<void> object) : object(std::move(object)) {}
    std::shared_ptr<void> object;
};

} // namespace

void drop_later(std::shared_ptr<void> object) {
    if (object)
        (new Held(std::move(object)))->autorelease();
}

} // namespace qelvo::engine
