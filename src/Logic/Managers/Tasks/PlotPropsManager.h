#pragma once

namespace qelvo {

/// Things that the story gives and takes. None so far.
class PlotPropsManager {};

} // namespace qelvo
