#pragma once

#include "Engine/Nodes/Node.h"
#include "Logic/UI/Common/Nodes.h"

#include <algorithm>
#include <span>
#include <vector>

/// For tables whose rows hold several items side by side.
namespace qelvo {

/// How many rows so many items take.
constexpr unsigned grid_rows(size_t items, size_t perRow) {
    return static_cast<unsigned>((items + perRow - 1) / perRow);
}

/// The items of one row: fewer in the last, none beyond it.
template<class Item>
std::span<const Item> grid_row(const std::vector<Item>& items, size_t perRow, unsigned row) {
    const size_t first = std::min(row * perRow, items.size());
    return std::span(items).subspan(first, std::min(perRow, items.size() - first));
}

/// Gives each item to the `setContent` of one child of the row, which are tagged from 0, and hides the
/// others.
template<class Tile, class Items> void fill_tiles(const engine::Node& row, const Items& items) {
    hide_children(row);
    for (int tag = 0; const auto& item : items) {
        if (auto* tile = dynamic_cast<Tile*>(row.getChildByTag(tag++))) {
            tile->setContent(item);
            tile->setVisible(true);
        }
    }
}

} // namespace qelvo
