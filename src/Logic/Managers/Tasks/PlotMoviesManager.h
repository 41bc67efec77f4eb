#pragma once

namespace qelvo {

/// The films of the story. None so far.
class PlotMoviesManager {};

} // namespace qelvo
