#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

void add_team(World&) {}

} // namespace qelvo::desktop
