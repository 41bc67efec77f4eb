/*
 * Fills one enemy's place in the preview and shows a tip on its type while the place is held.
 * `setPetInfo` keeps the type id that `onTouchBegan` looks up later. `clearPet` hides the group
 * and leaves the id, so a touch needs both a valid id and a visible group.
 */
#include "Logic/UI/Ctrl/Missions/UIMissionPreviewPetAvatar.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

UIMissionPreviewPetAvatar::UIMissionPreviewPetAvatar() {
    bind("contentGroup", contentGroup);
    bind("sprAvatar", sprAvatar);
    bind("lblLv", lblLv);
    bind("lblName", lblName);
    bind("starBar", starBar);
}

void UIMissionPreviewPetAvatar::setPetInfo(
    int petTypeId, const std::string& image, int level, int stars, const std::string& name) {
    typeId = petTypeId;
    contentGroup->setVisible(true);
    load_picture(sprAvatar, image);
    // The anchor is the middle of the lower edge, so pictures of different heights stand on one
    // line.
    sprAvatar->setAnchorPoint({0.5f, 0});
    lblLv->setString(level_text(level));
    starBar->setStarCount(stars);
    lblName->setString(name);
}

void UIMissionPreviewPetAvatar::clearPet() {
    contentGroup->setVisible(false);
}

bool UIMissionPreviewPetAvatar::onTouchBegan(engine::Touch& touch) {
    // A cleared place keeps the type of the pet that stood there in another wave.
    if (!UIWndBase::onTouchBegan(touch) || typeId < 1 || !contentGroup->isVisible())
        return false;

    const NpcType& type = client().npcModule.getNpcTypeById(typeId);
    show_tips(type.name, "", type.desc);
    // Claiming the touch is what brings `onTouchEnded` later, which hides the tip.
    return true;
}

void UIMissionPreviewPetAvatar::onTouchEnded(engine::Touch&) {
    client().uiSystem.hideTips();
}

} // namespace qelvo
