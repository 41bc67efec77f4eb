#pragma once

namespace qelvo {

/// Lets the mascot talk now and then. She is silent so far.
class ActiveBeautyManager {};

} // namespace qelvo
