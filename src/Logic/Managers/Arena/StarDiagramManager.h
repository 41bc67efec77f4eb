#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <vector>

namespace qelvo {

struct ResponseGetPlayerStarDist;

/// The middle of a cell on the diagram, and how many players it has.
struct BlinkPoint {
    engine::Point point;
    int count = 0;
};

/// The data of the star diagram, a picture of the whole land on which players are stars: how many there are
/// in each cell of a grid, and which point of the picture is which place on earth.
class StarDiagramManager : private virtual FinalClass<StarDiagramManager, true> {
public:
    /// A larger grid is refused: it would have more cells than the picture has room for stars.
    static constexpr int mostCells = 1 << 18;

    /// The server has answered. True when it keeps the diagram closed; the old grid then stays.
    Event<bool> starDistEvent;

    void init() { loadSetting(); }
    /// Asks the server for the grid.
    void updateData();

    /// Rows, from south to north.
    int getHorizontalPiece() const { return horizontalPiece; }
    /// Columns, from west to east.
    int getVerticalPiece() const { return verticalPiece; }
    /// False, with a count of 0 and the centre unchanged, for a cell that the server left out.
    bool getPlayerNumber(int row, int column, int& count, engine::Point& centre) const;
    const std::vector<engine::Point>& getTopPlayerLocation() const { return topPlayerLocations; }
    /// All cells, the fullest first.
    const std::vector<BlinkPoint>& getBlinkPoint() const { return blinkPoints; }

    int getMaxStarNumber() const { return maxStarNumber; }
    int getMaxBlinkNumber() const { return maxBlinkNumber; }
    float getLatitudeK() const { return latitudeAxis.k; }

    /// From millionths of a degree. They are cut to whole degrees, which is meant: the tables count on it.
    engine::Point convertToScreenPoint(long long latitude, long long longitude) const;
    float convertToScreenDistance(float distance) const;
    /// To degrees. Only of use while `canConvertToLocation`.
    double pointXConvertLocationLon(float x) const { return longitudeAxis.toDegrees(x); }
    double pointYConvertLocationLat(float y) const { return latitudeAxis.toDegrees(y); }
    /// False without settings: all places then share one point.
    bool canConvertToLocation() const { return longitudeAxis.k != 0 && latitudeAxis.k != 0; }

private:
    /// One direction of the picture, and of the grid that lies over it.
    struct Axis {
        float k = 0, b = 0;        // pixels for each degree, and the pixel of degree 0
        float start = 0, step = 0; // degrees: where the grid begins, and the size of a cell

        float toPixel(float degrees) const { return k * degrees + b; }
        double toDegrees(float pixel) const { return (pixel - b) / k; }
        float centreOf(int cell) const { return toPixel(static_cast<float>(start + (cell + 0.5) * step)); }
        void divide(int fromMillionths, int toMillionths, int cells);
    };

    void loadSetting();
    void onHttpResponse(const ResponseGetPlayerStarDist& reply);
    void initPlayerPos(const ResponseGetPlayerStarDist& reply);
    void initBlink();
    engine::Point cellCentre(int row, int column) const;

    Axis longitudeAxis, latitudeAxis;
    int distanceToPixel = 0;
    int maxStarNumber = 1, maxBlinkNumber = 1;

    int horizontalPiece = 1, verticalPiece = 1;
    std::vector<int> playerCounts; // row by row
    std::vector<BlinkPoint> blinkPoints;
    std::vector<engine::Point> topPlayerLocations;
};

} // namespace qelvo
