#pragma once

namespace qelvo {

/// News of titles comes with a fight's script and would give its end away, so it is held back. This ends the
/// holding; with `show`, what was held is shown.
void release_title_news(bool show);

} // namespace qelvo
