/*
 * Reads effect settings from a tab file, one entry for each row. A missing animation or particle
 * id becomes -1, which SimpleEffect takes as none.
 */
#include "Logic/MissionMap/Effects/SimpleEffectInfo.h"

#include "Foundation/IO/File/TabFile/TabFile.h"

namespace qelvo {

void SimpleEffectInfoReader::readEffectSetting(
    std::vector<SimpleEffectInfo>& effects, const char* path, const LogPlace& place) {
    // Cleared before the file is opened, so a failed open leaves an empty list, not old entries.
    effects.clear();
    TabFile table;
    if (!check(table.open(path), place))
        return;

    table.forEach([&effects](const TabRow& row) {
        effects.push_back({
            .id = row.getInt("id", 0),
            .chapter_id = row.getInt("chapter_id", 0),
            .position = {row.getFloat("x", 0), row.getFloat("y", 0)},
            .rotation = row.getFloat("rotation", 0),
            .animation_id = row.getInt("animation_id", -1),
            .particle_id = row.getInt("particle_id", -1),
        });
    });
}

} // namespace qelvo
