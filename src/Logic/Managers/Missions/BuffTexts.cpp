/*
 * Turns a buff's type into its translated name, and type and percentage into one phrase.
 */
#include "Logic/Managers/Missions/BuffTexts.h"

#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr const char* nameKeys[] = {"MISSION_BUFF_EXP", "MISSION_BUFF_COIN", "MISSION_BUFF_PET",
    "MISSION_ALL_PROPERTY_ADD", "MISSION_HP_ADD", "MISSION_ATK_ADD", "MISSION_SPEED_ADD",
    "MISSION_ALL_PROPERTY_ADD"};

} // namespace

std::string buff_name(int buffType) {
    // Type 1 reads entry 0 and type 8 the last one; 0 and 9 fail the check before the array is
    // touched.
    return buffType >= 1 && buffType <= std::ssize(nameKeys) ? text(nameKeys[buffType - 1]) : "";
}

std::string buff_text(int buffType, int percent) {
    const std::string name = buff_name(buffType);
    return name.empty() || percent == 0 ? "" : text_format("%s+%d%%", name, percent);
}

} // namespace qelvo
