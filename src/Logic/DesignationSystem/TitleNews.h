#pragma once

namespace qelvo {

/// News of titles comes with a fight's script and would give its end away. So it is held back from the
/// request for a fight until its result is shown, or until it is clear that there will be no fight.
void hold_title_news();
/// Ends the holding; with `show`, what was held is shown.
void release_title_news(bool show = false);

} // namespace qelvo
