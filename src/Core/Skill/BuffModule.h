#pragma once

namespace qelvo {

/// What skills add to the stats of pets.
class BuffModule {};

} // namespace qelvo
