#pragma once

namespace qelvo {

/// How buffs look.
class BuffManager {};

} // namespace qelvo
