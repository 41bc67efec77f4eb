#pragma once

namespace qelvo {

/// Game objects by name.
class ObjectManager {};

} // namespace qelvo
