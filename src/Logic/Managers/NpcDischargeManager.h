#pragma once

namespace qelvo {

/// Lets pets go for materials.
class NpcDischargeManager {};

} // namespace qelvo
