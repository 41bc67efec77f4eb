#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

void add_carnival(World& world) {
    answer_gifts(world);
}

} // namespace qelvo::desktop
