#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

void add_shop(World&) {}

} // namespace qelvo::desktop
