/*
 * Fills a cell with one wave of enemies. setPreviewDatas clears the pets first, then sets the
 * wave's title and puts each enemy at its slot. Input out of range is skipped, and the rest still
 * shows.
 */
#include "Logic/UI/Ctrl/Missions/UICellMissionPreviewPet.h"

#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Log.h"
#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Missions/UIMissionPreviewPetAvatar.h"

namespace qelvo {

namespace {

constexpr int mostWaves = 3;

/// By the number of waves, then by wave.
constexpr const char* waveTitles[mostWaves][mostWaves] = {
    {"WAVE_TITLE_A_A", "", ""},
    {"WAVE_TITLE_B_A", "WAVE_TITLE_B_B", ""},
    {"WAVE_TITLE_C_A", "WAVE_TITLE_C_B", "WAVE_TITLE_C_C"},
};

} // namespace

UICellMissionPreviewPet::UICellMissionPreviewPet() {
    // A layout may lack some of the six places; their pointers stay null, hence the tests below.
    bindOptional("pet%d", pets);
    bind("sprWave", sprWave);
    bind("sprSeparator", sprSeparator);
}

void UICellMissionPreviewPet::setPreviewDatas(
    int wave, int waveCount, const std::vector<MissionPreviewData>& enemies) {
    clearAllPet();
    setWave(wave, waveCount);
    for (const MissionPreviewData& enemy : enemies)
        setPreviewData(enemy);
}

void UICellMissionPreviewPet::clearAllPet() {
    for (UIMissionPreviewPetAvatar* pet : pets)
        if (pet)
            pet->clearPet();
}

// With a wave out of range the title and separator stay as they were, and the enemies are still
// placed.
void UICellMissionPreviewPet::setWave(int wave, int waveCount) {
    if (!check(wave >= 1 && wave <= mostWaves && waveCount >= 1 && waveCount <= mostWaves,
            LogPlace("UICellMissionPreviewPet")))
        return;

    sprSeparator->setVisible(wave > 1);
    // Waves count from 1 and the table from 0: wave 2 of 3 takes waveTitles[2][1],
    // "WAVE_TITLE_C_B".
    load_picture_key(sprWave, waveTitles[waveCount - 1][wave - 1]);
    sprWave->setAnchorPoint({0.5f, 1});
}

// Slots run from 0 to 5. Of two enemies with the same slot, the later one shows.
void UICellMissionPreviewPet::setPreviewData(const MissionPreviewData& enemy) {
    if (!check(enemy.slot >= 0 && enemy.slot < std::ssize(pets) && pets[enemy.slot],
            LogPlace("UICellMissionPreviewPet")))
        return;

    pets[enemy.slot]->setVisible(true);
    pets[enemy.slot]->setPetInfo(enemy.typeId, enemy.portrait, enemy.level, enemy.starLevel, enemy.name);
}

} // namespace qelvo
