/*
 * Fills a card with the two name pictures and the level text of one area, in nodes that the layout
 * binds by name.
 */
#include "Logic/UI/Ctrl/Missions/UIMissionNameCard.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UIMissionNameCard::UIMissionNameCard() {
    bind("sprChineseName", sprChineseName);
    bind("sprEnglishName", sprEnglishName);
    bind("lblLevel", lblLevel);
}

bool UIMissionNameCard::init() {
    if (!ColorNode::init())
        return false;
    // With both cascades on, colour and opacity of the card reach its children, so one fade on the
    // card takes them all along.
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    return true;
}

void UIMissionNameCard::setAreaId(int areaId) {
    constexpr char key[] = "MISSION_NAME_CARD_IMG_FORMAT";
    load_picture(sprChineseName, image_path(key, areaId, 1));
    load_picture(sprEnglishName, image_path(key, areaId, 2));
    lblLevel->setString(client().missionManager.getMissionChapterLevel(areaId));
}

} // namespace qelvo
