#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Engine/Base/Geometry.h"

namespace qelvo::engine {
class Texture;
} // namespace qelvo::engine

namespace qelvo {

/// Where a `UITiledView` gets its pictures.
class UITiledViewDataSource {
public:
    /// Answers, at once or later, with `UITiledView::updateTileTexture`. The tile may lie outside the map.
    virtual void getTextureWithGID(const TileGID& gid) = 0;
    /// Shown until a tile's own texture is there; may be null.
    virtual engine::Texture* getDefaultTexture() = 0;
    virtual engine::Size getTileSize() = 0;
    /// The grid has to cover the view wherever the middle of the view lies in the middle tile.
    virtual int getVisibleTileRow() = 0;
    virtual int getVisibleTileColumn() = 0;

protected:
    ~UITiledViewDataSource() = default;
};

} // namespace qelvo
