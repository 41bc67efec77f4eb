#include "Engine/Base/Counted.h"

#include <cstddef>
#include <vector>

namespace qelvo::engine {

namespace {

// Never destroyed: objects that die at process exit may still autorelease others.
std::vector<Counted*>& pool() {
    static auto* objects = new std::vector<Counted*>;
    return *objects;
}

} // namespace

void Counted::autorelease() {
    pool().push_back(this);
}

void empty_autorelease_pool() {
    auto& objects = pool();
    // A released object may autorelease others, which lengthens the list.
    for (size_t i = 0; i < objects.size(); ++i)
        objects[i]->release();
    objects.clear();
}

} // namespace qelvo::engine
