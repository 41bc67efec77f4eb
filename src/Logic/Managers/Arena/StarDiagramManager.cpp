/*
 * Maps degrees to pixels along two straight axes, and lays a grid of player counts over them. The
 * settings give both axes their k and b, which all conversions use. An accepted reply then sets
 * where the grid starts and how large its cells are, and only after that are the cell centres
 * worked out, since they depend on both. starDistEvent comes last, when the counts and points are
 * ready.
 */
#include "Logic/Managers/Arena/StarDiagramManager.h"

#include "Core/Protocols/Messages/Arena/StarDiagram.h"
#include "Core/Protocols/Post.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Logic/Managers/AfterLoss.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int million = 1'000'000;

// The settings hold whole numbers in thousandths: 1500 is read as 1.5.
float read_thousandths(const PropertiesFile& settings, const char* key) {
    int value = 0;
    settings.getInt(value, key);
    return static_cast<float>(value / 1000.0);
}

// The division is between integers and cuts towards zero: 31'900'000 gives 31, and -31'900'000
// gives -31.
float whole_degrees(long long millionths) {
    return static_cast<float>(millionths / million);
}

} // namespace

void StarDiagramManager::loadSetting() {
    PropertiesFile settings;
    // Without the file both k stay 0, which is what canConvertToLocation tests.
    if (!check(settings.open("client/settings/diagram/star_diagram_setting.txt"), {"StarDiagramManager"}))
        return;

    longitudeAxis.k = read_thousandths(settings, "longitude_k");
    longitudeAxis.b = read_thousandths(settings, "longitude_b");
    latitudeAxis.k = read_thousandths(settings, "latitude_k");
    latitudeAxis.b = read_thousandths(settings, "latitude_b");
    settings.getInt(distanceToPixel, "distance_to_pixel");
    settings.getInt(maxStarNumber, "max_star_num");
    settings.getInt(maxBlinkNumber, "max_blink_num");
}

void StarDiagramManager::updateData() {
    post<ResponseGetPlayerStarDist>("/world/player_star_dist", RequestGetPlayerStarDist(),
        {"StarDiagramManager"}, [this](ResponseGetPlayerStarDist& reply) { onHttpResponse(reply); }, {},
        {.onEnd = after_loss([this] { updateData(); })});
}

void StarDiagramManager::onHttpResponse(const ResponseGetPlayerStarDist& reply) {
    if (reply.get_close()) {
        starDistEvent(true);
        return;
    }

    const int rows = reply.get_horizontal_piece();
    const int columns = reply.get_vertical_piece();
    // Columns are checked before the division, so it can't divide by zero. Dividing mostCells
    // instead of multiplying rows by columns can't overflow: 512 columns allow up to 512 rows. A
    // refused grid leaves the old one and fires no event.
    if (!check(rows >= 1 && columns >= 1 && rows <= mostCells / columns, {"StarDiagramManager"}))
        return;

    playerCounts = reply.get_dist();
    horizontalPiece = rows;
    verticalPiece = columns;
    // The horizontal pieces are the rows, so they divide the latitude; the vertical ones divide
    // the longitude.
    latitudeAxis.divide(reply.get_ld_latitude(), reply.get_rt_latitude(), rows);
    longitudeAxis.divide(reply.get_ld_longitude(), reply.get_rt_longitude(), columns);
    initPlayerPos(reply);
    initBlink();
    starDistEvent(false);
}

// From 20'000'000 to 50'000'000 in 10 cells, start is 20 and step is 3, so the centre of cell 0
// lies at 21.5 degrees. The number of cells must not be 0.
void StarDiagramManager::Axis::divide(int fromMillionths, int toMillionths, int cells) {
    start = static_cast<float>(fromMillionths) / million;
    step = (static_cast<float>(toMillionths) / million - start) / static_cast<float>(cells);
}

void StarDiagramManager::initPlayerPos(const ResponseGetPlayerStarDist& reply) {
    const auto places = reply.get_player_pos();
    // An empty list keeps the points of the reply before.
    if (places.empty())
        return;

    topPlayerLocations.clear();
    for (const auto& place : places)
        topPlayerLocations.push_back(convertToScreenPoint(place.get_latitude(), place.get_longitude()));
}

void StarDiagramManager::initBlink() {
    if (playerCounts.empty())
        return;

    blinkPoints.resize(horizontalPiece * verticalPiece);
    for (int cell = 0; cell < std::ssize(blinkPoints); ++cell) {
        // Cells are numbered row by row: with 4 columns, cell 6 is row 1, column 2.
        blinkPoints[cell].point = cellCentre(cell / verticalPiece, cell % verticalPiece);
        if (cell < std::ssize(playerCounts))
            blinkPoints[cell].count = playerCounts[cell];
    }
    // From here on the index in blinkPoints no longer tells the cell. Look up a cell by row and
    // column in playerCounts, which keeps the grid's order.
    std::ranges::sort(blinkPoints, std::greater{}, &BlinkPoint::count);
}

engine::Point StarDiagramManager::cellCentre(int row, int column) const {
    return {longitudeAxis.centreOf(column), latitudeAxis.centreOf(row)};
}

bool StarDiagramManager::getPlayerNumber(int row, int column, int& count, engine::Point& centre) const {
    count = 0;
    // Widened before multiplying, so that a large row can't overflow. The column has to be below
    // verticalPiece, since only the combined index is checked.
    const long long cell = static_cast<long long>(row) * verticalPiece + column;
    if (cell < 0 || cell >= std::ssize(playerCounts))
        return false;

    count = playerCounts[cell];
    centre = cellCentre(row, column);
    return true;
}

engine::Point StarDiagramManager::convertToScreenPoint(long long latitude, long long longitude) const {
    // Longitude gives x and latitude gives y, the reverse of the parameters' order.
    return {longitudeAxis.toPixel(whole_degrees(longitude)), latitudeAxis.toPixel(whole_degrees(latitude))};
}

float StarDiagramManager::convertToScreenDistance(float distance) const {
    // With a distanceToPixel of 100 and a k of 2, a distance of 50 becomes 1 pixel. The value is 0
    // until settings are read, hence the test.
    return distanceToPixel == 0 ? 0 : distance / static_cast<float>(distanceToPixel) * longitudeAxis.k;
}

} // namespace qelvo
