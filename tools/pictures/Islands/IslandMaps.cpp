/*
 * Paints each island once at full size and cuts every other picture from it: map tiles for the
 * first three, a shape and a miniature for each, and the tiles of a strip on which they all lie
 * turned about one pivot. Two rounds of parallel jobs do this. The first leaves a shrunken copy of
 * each island in a shared vector; the second only reads that vector, one job for each strip
 * column, so it must not start before the first has ended. The clouds follow on the calling
 * thread.
 */
#include "pictures/Islands/IslandMaps.h"

#include "pictures/Islands/Isles.h"
#include "pictures/Paint/Noise.h"

#include <future>
#include <string>

namespace pictures {

namespace {

namespace fs = std::filesystem;

constexpr int stripTile = 512, stripColumns = 10, stripRows = 3;
constexpr float stripHeight = stripTile * stripRows;
constexpr Point pivot{2885, -4598};   // about which the strip turns; y points up here, as in the game
constexpr float uprightAngle = 0.12f; // from the pivot's upright to where the player mostly sees an island

constexpr int tileWidth = 256, tileHeight = 128, detailColumns = 35;
constexpr int areaColumns = Isle::width / tileWidth, areaRows = Isle::height / tileHeight;
constexpr int chapters = 3;
constexpr int spareColumns = 2; // the game loads a little more than it shows

// The noise is stretched along x, so the swell lies in long flat streaks. Callers pass points that
// count on across tile borders, otherwise each tile would show the same water and a seam.
Color4F open_sea(Point p, float far) {
    const Color4F water = mix(rgb(0x167EC0), rgb(0x2CB0DC), far);
    const float swell = 0.65f * noise({p.x / 110, p.y / 26}) + 0.35f * noise({p.x / 43 + 7, p.y / 12});
    return mix(water, rgb(0xFFFFFF), 0.035f * swell + 0.06f * smooth(0.62f, 0.7f, swell));
}

/// The tile's number in a grid of so many columns, its row and its column.
std::string tile_name(int row, int column, int columns) {
    // Row 1, column 2 in a grid of 10 columns gives "12_2_3.jpg": the number counts from 0, the
    // row and the column from 1.
    return std::to_string(row * columns + column) + "_" + std::to_string(row + 1) + "_" +
           std::to_string(column + 1) + ".jpg";
}

Point corner_of(int column, int row, int width, int height) {
    return {static_cast<float>(column * width), static_cast<float>(row * height)};
}

// The chapters' maps

bool draw_chapter(const Canvas& isle, int firstColumn, int columns, const fs::path& folder) {
    // The `<=` adds one row below the island's own frame.
    for (int row = 0; row <= areaRows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const Point corner = corner_of(column, row, tileWidth, tileHeight);
            Canvas tile(tileWidth, tileHeight);
            // The island's picture is transparent over deep water, so the sea has to be painted
            // first.
            tile.fill([corner](Point p) { return open_sea((p + corner) / 2, 0.5f); });
            tile.stamp(isle,
                Affine().translated(-corner.x - IslePicture::margin.x, -corner.y - IslePicture::margin.y));
            if (!write_jpeg(tile.image(), folder / tile_name(row, firstColumn + column, detailColumns)))
                return false;
        }
    }
    return true;
}

// The island map

/// An island at half its size, and how that gets onto the strip.
struct SmallIsle {
    Canvas picture;
    Affine aboutMiddle; // leaves the island's middle at (0, 0)
    Point middle;       // on the strip, y down
};

SmallIsle shrink(const Isle& isle, const Canvas& picture) {
    Canvas small = picture.half();
    const Point fromPivot = isle.onStrip - pivot;
    // The picture is already halved, hence the factor 2 in the scale. The middle must come to (0,
    // 0) before the turn, or the island would swing about its corner. An island at {2810, 985}
    // with scale 0.48 lies (-75, 5583) from the pivot: it is scaled by 0.96, turned by -0.013 +
    // 0.12 = 0.107 radians, and its middle lands at y = 1536 - 985 = 551.
    const Affine aboutMiddle =
        Affine()
            .translated(static_cast<float>(-small.width()) / 2, static_cast<float>(-small.height()) / 2)
            .scaled(2 * isle.scaleOnStrip, 2 * isle.scaleOnStrip)
            .rotated(std::atan2(fromPivot.x, fromPivot.y) + uprightAngle);
    return {std::move(small), aboutMiddle, {isle.onStrip.x, stripHeight - isle.onStrip.y}};
}

bool draw_shape(const Isle& isle, const Canvas& shape, const fs::path& file) {
    constexpr int width = 832, height = 640;
    const SmallIsle small = shrink(isle, shape);
    Canvas canvas(width, height);
    canvas.stamp(small.picture, small.aboutMiddle.translated(width / 2.f, height / 2.f));
    return write_png(canvas.image(), file);
}

/// For the chart of the player's reputation.
bool draw_miniature(const SmallIsle& isle, const fs::path& file) {
    return write_png(isle.picture.half().image(), file);
}

bool draw_strip_column(const std::vector<SmallIsle>& smallIsles, int column, const fs::path& folder) {
    for (int row = 0; row < stripRows; ++row) {
        const Point corner = corner_of(column, row, stripTile, stripTile);
        Canvas tile(stripTile, stripTile);
        tile.fill([corner](Point p) {
            // The swell runs along the rim of the wheel, so that it lies level wherever it is seen.
            const Point way = Point{p.x + corner.x, stripHeight - p.y - corner.y} - pivot;
            // way.y can't be zero, as the pivot lies 4598 below the strip's lower edge. The
            // quotient is the tangent of the angle from the pivot's upright; times 5500, a radius
            // within the strip, it comes close to a length along the rim.
            const float radius = std::sqrt(way.x * way.x + way.y * way.y), along = way.x / way.y * 5500;
            return open_sea({along, radius + along * uprightAngle}, smooth(5150, 6000, radius));
        });
        for (const SmallIsle& isle : smallIsles)
            tile.stamp(isle.picture,
                isle.aboutMiddle.translated(isle.middle.x - corner.x, isle.middle.y - corner.y));
        if (!write_jpeg(tile.image(), folder / tile_name(row, column, stripColumns)))
            return false;
    }
    return true;
}

bool draw_clouds(const fs::path& folder) {
    for (int number = 1; number <= 3; ++number) {
        const float size = 62 + 16 * static_cast<float>(number);
        Canvas canvas(480, 300);
        add_cloud(canvas, {262, 210}, size * 0.9f, rgb(0x0C3A66, 0.18f)); // its shadow, far below
        add_cloud(canvas, {220, 96}, size, rgb(0xFFFFFF, 0.88f));
        if (!write_png(canvas.image(), folder / ("cloud_" + std::to_string(number) + ".png")))
            return false;
    }
    return true;
}

// Counting asks every job, where a test that stops at the first failure would leave some results
// unread. get() also waits, so after a normal return no job is still running.
bool all_succeed(std::vector<std::future<bool>>& jobs) {
    return std::count_if(jobs.begin(), jobs.end(), [](auto& job) { return job.get(); }) == std::ssize(jobs);
}

} // namespace

bool draw_island_maps(const fs::path& images) {
    const fs::path strip = images / "island_map", detail = images / "detail_map";
    fs::create_directories(strip);
    fs::create_directories(detail);

    // The vector has its full length from the start, so that each job can fill its own slot
    // without a lock and nothing moves meanwhile.
    std::vector<SmallIsle> smallIsles(isles().size(), {Canvas(0, 0), {}, {}});
    const auto draw_isle = [&](size_t index) {
        const Isle& isle = isles()[index];
        const IslePicture painted = paint_isle(isle);
        smallIsles[index] = shrink(isle, painted.picture);

        const int area = static_cast<int>(index) + 1;
        // Behind the other chapters the next one's columns follow directly; only the last needs
        // spare ones.
        const int columns = areaColumns + (area == chapters ? spareColumns : 0);
        return draw_shape(isle, painted.shape, strip / ("shape_" + std::to_string(area) + ".png")) &&
               draw_miniature(smallIsles[index], strip / ("miniature_" + std::to_string(area) + ".png")) &&
               (area > chapters || draw_chapter(painted.picture, (area - 1) * areaColumns, columns, detail));
    };
    // Declared after what the jobs refer to, and so destroyed first: if get() throws, the futures
    // still wait for their jobs before smallIsles goes.
    std::vector<std::future<bool>> jobs;
    for (size_t index = 0; index < isles().size(); ++index)
        jobs.push_back(std::async(std::launch::async, draw_isle, index));
    if (!all_succeed(jobs))
        return false;

    // A future can be asked only once, so the finished ones must go before the second round.
    jobs.clear();
    for (int column = 0; column < stripColumns; ++column)
        jobs.push_back(
            std::async(std::launch::async, draw_strip_column, std::cref(smallIsles), column, strip));
    return all_succeed(jobs) && draw_clouds(strip);
}

} // namespace pictures
