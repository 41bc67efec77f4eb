/*
 * Reuses a fixed set of sprites as a window that slides over the tile map. initTiles makes one
 * sprite per cell and has to run before tiles can be placed. A change of centre then matches
 * sprites to cells by their ids, hands the leftover ones to empty cells while asking the source
 * for pictures, and sets the positions. A picture that arrives later finds its sprite through the
 * grid, or is dropped if its cell is gone.
 */
#include "Logic/Map/UITiledContentView.h"

#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"

#include <algorithm>

namespace qelvo {

bool UITile::init() {
    if (!Sprite::init())
        return false;
    ignoreAnchorPointForPosition(true);
    return true;
}

void UITile::updateTexture(engine::Texture* texture) {
    const engine::Size size = texture ? texture->getContentSize() : engine::Size();
    setTexture(texture);
    setTextureRect({0, 0, size.width, size.height});
}

void UITiledContentView::initTiles(engine::Size size, int rowCount, int columnCount) {
    if (!check(rowCount >= 1 && columnCount >= 1, LogPlace("UITiledView")))
        return;

    rows = rowCount;
    columns = columnCount;
    fillOrder = tiles_in_rings(rows, columns);
    grid.assign(fillOrder.size(), nullptr);

    freeTiles.clear();
    removeAllChildren();
    tiles.resize(grid.size());
    for (UITile*& tile : tiles) {
        tile = engine::create<UITile>();
        addChild(tile);
    }
    // Comes last, since setTileSize refuses an empty grid.
    setTileSize(static_cast<int>(size.width), static_cast<int>(size.height));
}

void UITiledContentView::setTileSize(int width, int height) {
    tileSize = {static_cast<float>(width), static_cast<float>(height)};
    if (grid.empty()) {
        LOG_LINE(ERROR, LogPlace("UITiledView"), "assert null");
        return;
    }
    setContentSize({static_cast<float>(columns * width), static_cast<float>(rows * height)});
}

TileGID UITiledContentView::getCornerGID() const {
    // Tile rows count downwards, so the bottom row has the largest y: with 5 rows around y = 10 it
    // is 10 - 2 + 4 = 12.
    return {center.x - columns / 2, center.y - rows / 2 + rows - 1, center.z};
}

UITile** UITiledContentView::cellOf(const TileGID& gid) {
    // Widened to long long so that ids far from the centre can't overflow int before the range
    // check.
    const long long row = 0LL + gid.y + rows / 2 - center.y, column = 0LL + gid.x + columns / 2 - center.x;
    if (gid.z != center.z || row < 0 || row >= rows || column < 0 || column >= columns)
        return nullptr;
    return &grid[static_cast<size_t>(row * columns + column)];
}

bool UITiledContentView::updateTilesGIDWithCenterGID(
    int x, int y, UITiledViewDataSource& source, bool force) {
    // The zoom level isn't compared: a new level at the same column and row needs force.
    if (!force && x == center.x && y == center.y)
        return false;

    center.x = x;
    center.y = y;
    call_copy(onCenterChanged, center);
    findExistingTiles();
    fillMissingTiles(source);
    placeTiles();
    return true;
}

void UITiledContentView::findExistingTiles() {
    std::fill(grid.begin(), grid.end(), nullptr);
    freeTiles.clear();
    for (UITile* tile : tiles) {
        // Near the upper left corner of a map without zoom levels, the invalid id has a cell too.
        UITile** cell = tile->getGID() == invalidTile ? nullptr : cellOf(tile->getGID());
        if (cell)
            *cell = tile;
        else
            freeTiles.push_back(tile);
    }
}

void UITiledContentView::fillMissingTiles(UITiledViewDataSource& source) {
    auto nextFree = freeTiles.begin();
    for (const TileOffset offset : fillOrder) {
        const TileGID gid{center.x + offset.x, center.y + offset.y, center.z};
        // Never null: the offsets come from the same rows and columns that cellOf checks against.
        UITile*& tile = *cellOf(gid);
        if (tile || nextFree == freeTiles.end())
            continue;

        tile = *nextFree++;
        // Across a zoom change the old picture stays until the new one comes, so that the map doesn't flash.
        if (tile->getGID().z == gid.z)
            tile->updateTexture(source.getDefaultTexture());
        // Sprite and id are in place before the source is asked, because it may answer at once
        // through updateTileTexture.
        tile->setGID(gid);
        source.getTextureWithGID(gid);
    }
}

void UITiledContentView::placeTiles() {
    // Positions count upwards while the grid starts at the top: with 5 rows of 256 points, the
    // first row stands at 1024.
    auto cell = grid.begin();
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            if (UITile* tile = *cell++)
                tile->setPosition(static_cast<float>(column) * tileSize.width,
                    static_cast<float>(rows - 1 - row) * tileSize.height);
}

void UITiledContentView::updateTileTexture(const TileGID& gid, engine::Texture* texture) {
    UITile** cell = texture ? cellOf(gid) : nullptr;
    if (!cell)
        return;

    if (*cell)
        (*cell)->updateTexture(texture);
    else
        LOG_LINE(ERROR, LogPlace("UITiledView"), "assert null");
}

void UITiledContentView::clearTiledTextures(engine::Texture* texture) {
    for (UITile* tile : tiles) {
        tile->updateTexture(texture);
        // Without their ids the sprites count as free, so a forced update asks for the tiles again
        // even if the centre hasn't moved.
        tile->setGID(invalidTile);
    }
}

void UITiledContentView::onTouchesMoving(engine::Touch& touch) {
    call_copy(onMoving, touch.getDelta());
}

} // namespace qelvo
