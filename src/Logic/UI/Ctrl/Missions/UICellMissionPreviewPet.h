#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UIMissionPreviewPetAvatar;
struct MissionPreviewData;

/// One wave of a mission's enemies, each at its place in the line-up.
class UICellMissionPreviewPet : public UICellBase {
public:
    UICellMissionPreviewPet();
    const char* getName() const override { return "cell_mission_preview_pet"; }

    /// Waves count from 1, and there are at most three.
    void setPreviewDatas(int wave, int waveCount, const std::vector<MissionPreviewData>& enemies);
    void clearAllPet();

private:
    void setWave(int wave, int waveCount);
    void setPreviewData(const MissionPreviewData& enemy);

    UIMissionPreviewPetAvatar* pets[6] = {};
    engine::Sprite* sprWave = nullptr;
    engine::NineSlice* sprSeparator = nullptr;
};

} // namespace qelvo
