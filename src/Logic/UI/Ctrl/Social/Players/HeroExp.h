#pragma once

namespace qelvo {

class UIProgressBar;

/// Shows a character's way to the next level; at the highest level the bar says "max".
void show_hero_exp(UIProgressBar& bar, int expModel, int starLevel, int level, int xp);

} // namespace qelvo
