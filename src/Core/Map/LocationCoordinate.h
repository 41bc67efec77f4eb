#pragma once

#include <compare>

namespace qelvo {

/// A place on earth, in degrees. Messages carry degrees × 1,000,000 as integers, cut toward zero.
struct LocationCoordinate {
    double latitude = 0;
    double longitude = 0;

    static LocationCoordinate fromMillionths(int latitude, int longitude) {
        return {latitude / 1e6, longitude / 1e6};
    }
    int latitudeInMillionths() const { return static_cast<int>(latitude * 1e6); }
    int longitudeInMillionths() const { return static_cast<int>(longitude * 1e6); }
};

/// A tile of the street map: column, row from the top, and zoom level.
struct TileGID {
    int x = 0, y = 0, z = 0;

    auto operator<=>(const TileGID&) const = default;
};

} // namespace qelvo
