/*
 * Builds the path of a tile's picture.
 */
#include "Logic/MissionMap/Detail/DetailMapTiles.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo::detail_map {

// The tile number runs along the rows from 0, the other two count from 1: column 2, row 1 gives
// 37, 2, 3.
std::string tile_path(int column, int row) {
    return text_format(client().imagePathConfig.getImageSrcPath("DETAIL_MISSION_MAP_IMG_PATH_FORMAT"),
        column + columns * row, row + 1, column + 1);
}

} // namespace qelvo::detail_map
