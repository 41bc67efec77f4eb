#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Log.h"

#include <vector>

namespace qelvo {

/// A decoration of a map, as its table places it.
struct SimpleEffectInfo {
    int id = -1;
    int chapter_id = 0;
    engine::Point position;
    float rotation = 0;
    int animation_id = -1, particle_id = -1; // -1 is none
};

struct SimpleEffectInfoReader {
    /// Replaces `effects` by the table's rows. A table that is missing leaves none, and a line in the log.
    static void readEffectSetting(std::vector<SimpleEffectInfo>& effects, const char* path,
        const LogPlace& place = {"SimpleEffectInfoReader", 24, "readEffectSetting"});
};

/// The same for the waves of the island map, which have neither chapters nor particles.
struct MissionMapWaveEffectInfoReader {
    static void readEffectSetting(std::vector<SimpleEffectInfo>& effects, const char* path) {
        SimpleEffectInfoReader::readEffectSetting(
            effects, path, {"SimpleEffectInfoReader", 54, "readEffectSetting"});
    }
};

} // namespace qelvo
