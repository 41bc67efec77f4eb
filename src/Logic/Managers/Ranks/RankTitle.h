#pragma once

namespace qelvo {

/// One of the eight bands into which the power ranking is cut, from 1, the highest. It decides a player's
/// frame, badge and figure.
using RankTitle = int;

inline constexpr RankTitle rankTitleCount = 8;

/// The three highest have a frame of their own.
constexpr bool has_title_frame(RankTitle title) {
    return title >= 1 && title <= 3;
}

/// Players of the four highest are shown with their place.
constexpr bool has_rank_number(RankTitle title) {
    return title >= 1 && title <= 4;
}

} // namespace qelvo
