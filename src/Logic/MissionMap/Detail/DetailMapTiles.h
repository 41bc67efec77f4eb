#pragma once

#include "Engine/Base/Geometry.h"

#include <string>

/// The detail map is one painted picture for all areas, cut into tiles. Rows count from the top.
namespace qelvo::detail_map {

inline constexpr int columns = 35, rows = 24;
inline constexpr engine::Size tileSize{256, 128};
inline constexpr engine::Size mapSize{columns * tileSize.width, rows* tileSize.height};
/// So many columns and rows around the middle of the view have their pictures.
inline constexpr int window = 7;

inline bool has_tile(int column, int row) {
    return column >= 0 && column < columns && row >= 0 && row < rows;
}

/// The tile's picture file.
std::string tile_path(int column, int row);

} // namespace qelvo::detail_map
