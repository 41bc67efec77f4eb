/*
 * Builds a page of buttons that play the game's music and sound effects, one button for each row
 * of two tables. The same helper lays out both groups and is told which table and column to read
 * and what to do with a path. It returns the height at which the next group begins, so the music
 * has to be added before the effects.
 */
#include "Pages.h"

#include "Engine/Audio/Audio.h"
#include "Engine/Controls/Control.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <algorithm>
#include <filesystem>

using namespace qelvo;

namespace gallery {

namespace {

/// A button for each file in a column of a table. Returns where the next group begins.
float add_sounds(engine::Node* page, const char* table, const char* column, float top,
    void (*play)(const std::string& path)) {
    constexpr float rowHeight = 60, gap = 16;
    constexpr unsigned inRow = 8;
    TabFile file;
    file.open(table);
    for (unsigned i = 0; i < file.getRowSize(); ++i) {
        const std::string path =
            file.getRow(i).getString(static_cast<unsigned>(file.getColumnIndex(column)), "");
        // Fills rows of eight from the left, then goes down: index 10 lands at x = 92 + 2 * 136 =
        // 364 and y = top - 60.
        const engine::Point place{
            92 + static_cast<float>(i % inRow) * 136, top - static_cast<float>(i / inRow) * rowHeight};
        // The label is the file name without folder and extension, so "a/big_bell.ogg" reads "big
        // bell".
        std::string name = std::filesystem::path(path).stem();
        std::replace(name.begin(), name.end(), '_', ' ');
        // The button outlives this turn of the loop, so it keeps a copy of the path.
        add_button(page, name, place, [path, play](unsigned event) {
            if (event == engine::Control::touchUpInside)
                play(path);
        });
    }
    // Rounds up: nine files take (9 + 7) / 8 = 2 rows, and the next group begins 2 * 60 + 16 = 136
    // lower. An empty table takes up only the gap.
    const unsigned rows = (file.getRowSize() + inRow - 1) / inRow;
    return top - static_cast<float>(rows) * rowHeight - gap;
}

} // namespace

engine::Node* sounds_page() {
    auto* page = engine::create<engine::Node>();
    const float below = add_sounds(page, "client/settings/represent/music.txt", "music_path", 510,
        [](const std::string& path) { engine::Audio::instance().playMusic(path, true); });
    add_sounds(page, "client/settings/represent/sounds.txt", "sound_file", below,
        [](const std::string& path) { engine::Audio::instance().playEffect(path); });
    return page;
}

} // namespace gallery
