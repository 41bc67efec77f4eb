/*
 * Lists a grid's cells by a breadth-first walk from the middle, with a flag per cell so that each
 * is listed once.
 */
#include "Logic/Map/TileRings.h"

#include <cstddef>

namespace qelvo {

std::vector<TileOffset> tiles_in_rings(int rows, int columns) {
    if (rows < 1 || columns < 1)
        return {};

    std::vector<TileOffset> order;
    std::vector<bool> visited(static_cast<size_t>(rows * columns));
    const auto visit = [&](int x, int y) {
        // An even count leaves one more cell on the left or top: four columns give x from -2 to 1.
        const int row = y + rows / 2, column = x + columns / 2;
        if (row < 0 || row >= rows || column < 0 || column >= columns)
            return;
        const auto cell = static_cast<size_t>(row * columns + column);
        if (!visited[cell])
            order.push_back({x, y});
        visited[cell] = true;
    };

    // Breadth first: the result is its own queue.
    visit(0, 0);
    for (size_t next = 0; next < order.size(); ++next) {
        // Copied, because visit may grow the vector and move its elements.
        const auto [x, y] = order[next];
        visit(x, y + 1);
        visit(x, y - 1);
        visit(x + 1, y);
        visit(x - 1, y);
    }
    return order;
}

} // namespace qelvo
