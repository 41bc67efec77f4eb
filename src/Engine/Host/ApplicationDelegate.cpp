/*
 * Remembers the application constructed last; the destructor clears the pointer only if it is its
 * own, so an older one's end leaves a newer one registered.
 */
#include "Engine/Host/ApplicationDelegate.h"

namespace qelvo::engine {

namespace {

ApplicationDelegate* the_application = nullptr;

} // namespace

ApplicationDelegate::ApplicationDelegate() {
    the_application = this;
}

ApplicationDelegate::~ApplicationDelegate() {
    if (the_application == this)
        the_application = nullptr;
}

ApplicationDelegate* ApplicationDelegate::instance() {
    return the_application;
}

} // namespace qelvo::engine
