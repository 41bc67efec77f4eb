/*
 * Shows single abilities of a pet as bars. `UIPropertyBarCommon` takes icon and name from a table
 * by its mode, and its number and gain as ready texts; the two smaller bars only bind their
 * labels.
 */
#include "Logic/UI/Ctrl/Pets/Growth/UIPropertyBars.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"

namespace qelvo {

namespace {

// Holds keys; picture and words are looked up when a mode is set. The mode's value is the row's
// index, so both orders must agree.
struct PropertyLook {
    const char *imageKey, *nameKey;
};

/// By ShowPropertyMode.
constexpr PropertyLook looks[] = {
    {"CELL_PET_PATH_SHENGMING", "MISSION_HP_ADD"},
    {"CELL_PET_PATH_GONGJI", "MISSION_ATK_ADD"},
    {"CELL_PET_PATH_SUDO", "PROPERTY_MOVE"},
    {"CELL_PET_PATH_CRITICAL", "PROPERTY_CRIT"},
    {"CELL_PET_PATH_EVASION", "PROPERTY_DODGE"},
};

} // namespace

UIPropertyBarCommon::UIPropertyBarCommon() {
    bind("labName", labName);
    bindOptional("labNumber", labNumber);
    bindOptional("labAdd", labAdd);
    bind("sprIcon", sprIcon);
}

void UIPropertyBarCommon::setMode(ShowPropertyMode newMode) {
    mode = newMode;
    // As an unsigned index, a negative mode is huge, so one comparison catches both ends.
    const auto index = static_cast<size_t>(mode);
    if (index >= std::size(looks))
        return;
    load_picture_key(sprIcon, looks[index].imageKey);
    labName->setString(text(looks[index].nameKey));
}

void UIPropertyBarCommon::setNumber(const char* words) {
    // Null empties the label; a layout without one ignores the call.
    if (labNumber)
        labNumber->setString(words ? words : "");
}

void UIPropertyBarCommon::setAdd(const char* words) {
    if (labAdd)
        labAdd->setString(words ? words : "");
}

void UIPropertyBarCommon::onEnter() {
    UIWndBase::onEnter();
    // Started on entry; hiding merely pauses the bar.
    blink_slowly(labAdd);
}

UIPropertyBar::UIPropertyBar() {
    bindOptional("lblKey", lblKey);
    bindOptional("lblValue", lblValue);
}

UIPropertyChangeBar::UIPropertyChangeBar() {
    bindOptional("lblSrc", lblSrc);
    bindOptional("lblDes", lblDes);
}

} // namespace qelvo
