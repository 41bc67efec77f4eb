/*
 * Packs frames in rows onto a sheet of fixed width and writes it with a JSON description. Places
 * are worked out first, because the sheet's height must be known before anything is stamped.
 */
#include "pictures/Paint/Sheet.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

namespace pictures {

bool write_sheet(
    const std::vector<Frame>& frames, const std::filesystem::path& folder, const std::string& name) {
    constexpr int widest = 1024, gap = 2; // else a picture's edge shows its neighbour

    // Row by row, from left to right.
    std::vector<std::pair<int, int>> places;
    int x = 0, y = 0, rowHeight = 0;
    for (const Frame& frame : frames) {
        // Pictures 128 wide take 130 each. The eighth would end at 910 + 128 = 1038, so it starts
        // the next row at y 130.
        if (x + frame.picture.width() > widest) {
            x = 0;
            y += rowHeight + gap;
            rowHeight = 0;
        }
        places.emplace_back(x, y);
        x += frame.picture.width() + gap;
        rowHeight = std::max(rowHeight, frame.picture.height());
    }

    Canvas sheet(widest, y + rowHeight);
    nlohmann::ordered_json list;
    for (size_t i = 0; i < frames.size(); ++i) {
        const auto [left, top] = places[i];
        const Canvas& picture = frames[i].picture;
        sheet.stamp(picture, Affine().translated(static_cast<float>(left), static_cast<float>(top)));
        // The name is the key, so frames need different names to keep their entries.
        list[frames[i].name] = {{"rect", {left, top, picture.width(), picture.height()}}, {"rotated", false},
            {"offset", {0, 0}}, {"size", {picture.width(), picture.height()}}};
    }
    std::ofstream file(folder / (name + ".json"));
    file << nlohmann::ordered_json{{"frames", list}, {"metadata", {{"textureFileName", name + ".png"}}}}.dump(
                2)
         << '\n';
    // The flush makes a failed write show in the result.
    return write_png(sheet.image(), folder / (name + ".png")) && file.flush().good();
}

} // namespace pictures
