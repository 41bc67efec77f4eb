#pragma once

#include "Engine/Drawing/Sprite.h"
#include "Logic/Map/TileRings.h"
#include "Logic/Map/UITiledViewDataSource.h"
#include "Logic/UI/Layers/UIZoomLayer.h"

#include <vector>

namespace qelvo {

/// Of a sprite that shows no tile yet.
inline constexpr TileGID invalidTile{-1, -1, -1};

/// A sprite that stands on its lower left corner and knows which tile it shows.
class UITile : public engine::Sprite {
public:
    bool init() override;

    void setGID(const TileGID& newGid) { gid = newGid; }
    void setGID(int x, int y, int z) { gid = {x, y, z}; }
    const TileGID& getGID() const { return gid; }
    /// Shows all of it; null shows nothing.
    void updateTexture(engine::Texture* texture);

private:
    TileGID gid = invalidTile;
};

/// The zoomable inside of a `UITiledView`: a fixed grid of sprites around a centre tile. When the centre
/// changes, the sprites that fell out of the grid take the new cells.
class UITiledContentView : public UIZoomLayer {
public:
    /// A finger drags, by so many points of the screen. The layer itself stays where it is.
    std::function<void(engine::Point delta)> onMoving;
    /// Runs before the tiles around the new centre are asked for.
    std::function<void(const TileGID&)> onCenterChanged;

    void initTiles(engine::Size size, int rowCount, int columnCount);
    void setTileSize(int width, int height);
    engine::Size getTileSize() const { return tileSize; }

    const TileGID& getCenterGID() const { return center; }
    void setZLevel(int z) { center.z = z; }
    /// The tile in the lower left cell.
    TileGID getCornerGID() const;
    /// False when the centre is the same as before and `force` is off: nothing has happened then.
    bool updateTilesGIDWithCenterGID(int x, int y, UITiledViewDataSource& source, bool force);

    /// Ignored for a tile that isn't in the grid.
    void updateTileTexture(const TileGID& gid, engine::Texture* texture);
    /// All sprites forget their tiles and show this texture, which may be null.
    void clearTiledTextures(engine::Texture* texture);

    void onTouchesMoving(engine::Touch& touch) override;

private:
    /// Null for a tile outside the grid or of another zoom level.
    UITile** cellOf(const TileGID& gid);
    void findExistingTiles();
    void fillMissingTiles(UITiledViewDataSource& source);
    void placeTiles();

    engine::Size tileSize;
    int rows = 0, columns = 0;
    TileGID center = invalidTile;
    std::vector<UITile*> tiles; // children
    std::vector<UITile*> freeTiles;
    std::vector<UITile*> grid; // row by row from the top
    std::vector<TileOffset> fillOrder;
};

} // namespace qelvo
