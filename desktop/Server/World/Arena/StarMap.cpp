// Where the world's players are said to live: many in a few towns, and one here and there between them.
#include "Core/Protocols/Messages/Arena/StarDiagram.h"
#include "desktop/Server/World/Arena/Arena.h"
#include "desktop/Server/World/World.h"

#include <cmath>

namespace qelvo::desktop {

namespace {

// Corners of the map in degrees. The grid cuts the 11.5 degrees of latitude into 23 rows and the
// 20 of longitude into 40 columns, so each cell is half a degree square; changing a corner without
// the counts stretches the cells.
constexpr LocationCoordinate southWest{25.5, 112}, northEast{37, 132};
constexpr int rows = 23, columns = 40;

struct Town {
    LocationCoordinate place;
    int players; // in its middle
};
constexpr Town towns[] = {{home, 3000}, {{32, 125}, 900}, {{34, 115}, 700}, {{28, 127}, 600},
    {{29, 118}, 300}, {{27, 121}, 120}, {{35, 119}, 150}, {{34, 127}, 120}, {{32, 114}, 80}};
constexpr double townRadius = 0.6; // degrees, at which a third of that is left

// Sums what each town adds at the middle of the cell: row 0 is measured at latitude 25.75, column
// 0 at longitude 112.25.
int players_in(int row, int column) {
    const double latitude = std::lerp(southWest.latitude, northEast.latitude, (row + 0.5) / rows);
    const double longitude = std::lerp(southWest.longitude, northEast.longitude, (column + 0.5) / columns);

    // A fixed pattern instead of dice, so the same cells hold a village at each request. In row 0,
    // column 1 gives 1 and has one, column 2 gives 4 and has none.
    const bool hasVillage = (row * row * 3 + column * column + row * column) % 11 == 1;
    double players = hasVillage ? 1 : 0;
    for (const Town& town : towns) {
        const double distance = std::hypot(latitude - town.place.latitude, longitude - town.place.longitude);
        // A bell curve: of 3000 players in the middle, about 1100 are left at 0.6 degrees and
        // about 55 at 1.2.
        players += town.players * std::exp(-std::pow(distance / townRadius, 2));
    }
    return static_cast<int>(players);
}

ResponseGetPlayerStarDist tell_stars(Account& account, const RequestGetPlayerStarDist&) {
    ResponseGetPlayerStarDist reply;
    reply.set_close(!is_in_season(account));
    if (!is_in_season(account))
        return reply;

    reply.set_ld_latitude(southWest.latitudeInMillionths())
        .set_ld_longitude(southWest.longitudeInMillionths());
    reply.set_rt_latitude(northEast.latitudeInMillionths())
        .set_rt_longitude(northEast.longitudeInMillionths());
    reply.set_horizontal_piece(rows).set_vertical_piece(columns);
    // Row by row from the south-west, so the cell at row 2, column 5 is entry 85 of 920.
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column)
            reply.add_dist(players_in(row, column));

    for (const Town& town : towns)
        reply.add_player_pos(RequestReportLocation()
                                 .set_latitude(town.place.latitudeInMillionths())
                                 .set_longitude(town.place.longitudeInMillionths()));
    return reply;
}

} // namespace

void add_star_map(World& world) {
    world.answer("/world/player_star_dist", tell_stars);
}

} // namespace qelvo::desktop
