/*
 * Draws a player or a pet into one portrait sprite, with frames, a gender sign and a level around
 * it. Players, pets and plain files all go through the avatar manager's asynchronous call, which
 * is what keeps a late avatar from covering a newer picture. setPlayerInRow joins the steps for a
 * list row, and setLevel relies on showLevelLabel to keep the level's backdrop in line with its
 * text.
 */
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Foundation/Calls.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Social/UIIconGender.h"

namespace qelvo {

namespace {

// Walks the whole tree below the parent. A node that isn't a sprite keeps its opacity, but its
// children are still visited, so a sprite inside a plain layer is reached too.
void set_sprites_opacity(engine::Node* parent, uint8_t opacity) {
    for (engine::Node* child : parent->getChildren()) {
        set_sprites_opacity(child, opacity);
        if (auto* sprite = dynamic_cast<engine::Sprite*>(child))
            sprite->setOpacity(opacity);
    }
}

} // namespace

UIPlayerPortrait::UIPlayerPortrait() {
    bind("sprPortrait", sprPortrait);
    bind("sprFrame", sprFrame);
    bind("sprTitleFrame", sprTitleFrame);
    bind("iconGender", iconGender);
    bind("lblLv", lblLv);
    bindOptional("sprLvBcg", sprLvBcg);
    bind("sprEvolveBox", sprEvolveBox);
    bind("sprBcg", sprBcg);
    on("onPortraitClicked", [this] { call_copy(onClick, this); });
}

void UIPlayerPortrait::onLoaded() {
    setTouchShield(false);
}

void UIPlayerPortrait::setAvatar(RankTitle title, const std::string& avatarKey, int gender) {
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(
        sprPortrait, avatarKey, client().titleTypes.getTypeIdByTitle(title, gender), AvatarSize::portrait);
    updateTitleFrame(title);
    // The gender is a plain field, so nothing changes on the screen until refreshUI is called.
    iconGender->gender = gender;
    iconGender->refreshUI();
}

void UIPlayerPortrait::setPlayerInRow(RankTitle title, const std::string& avatarKey, int gender, int level) {
    setAvatar(title, avatarKey, gender);
    setLevel(level);
    setAvatarScale(scaleInRows);
}

void UIPlayerPortrait::updateTitleFrame(RankTitle title) {
    show_title_frame(*sprTitleFrame, title);
}

void UIPlayerPortrait::setNpc(const std::shared_ptr<Npc>& pet) {
    // Tested before anything is stored or drawn, so the portrait keeps its former content as a
    // whole.
    if (!pet || pet->getType().type_id == -1)
        return;
    npc = pet;

    replace_picture(sprEvolveBox, image_path("PET_MANUAL_ICON_BOX", pet->getEvolveLevel().evolve_level));
    sprEvolveBox->setVisible(true);
    sprBcg->setColor(colors::black);

    // Emptied first, since the icon is set through an asynchronous call and the former picture
    // could stay in view until then.
    clear_picture(sprPortrait);
    setPortraitFile(pet->getIcon());
}

void UIPlayerPortrait::setDataInfo(const std::shared_ptr<Npc>& pet) {
    // A null pointer is accepted here, as the pet is only stored and nothing below reads it.
    npc = pet;
    showTitleFrame(false);

    Player& player = client().player;
    // The character's own type id is used, where setAvatar looks one up by title and gender.
    // Without a character the picture stays as it was.
    if (const auto& hero = player.getCharacter().npc)
        client().getPlayerAvatarManager()->setPlayerAvatarAsync(
            sprPortrait, player.getPlayerAvatarId(), hero->getType().type_id, AvatarSize::portrait);
}

void UIPlayerPortrait::setPortraitFile(const std::string& path) {
    // As the default picture of nobody, so that an avatar still on its way doesn't cover it.
    client().getPlayerAvatarManager()->setPlayerAvatarAsync(
        sprPortrait, "", 0, AvatarSize::portrait, path.c_str());
}

void UIPlayerPortrait::setLevel(int level) {
    lblLv->setString(level_text(level));
    // The label keeps its visibility. The call is made for the backdrop, which has to be judged
    // again by the new text.
    showLevelLabel(lblLv->isVisible());
}

void UIPlayerPortrait::setAvatarScale(float scale) {
    sprPortrait->setScale(scale);
}

void UIPlayerPortrait::showLevelLabel(bool visible) {
    lblLv->setVisible(visible);
    // The backdrop is optional in the layout. It needs a text in front of it, so with an empty
    // label it stays hidden even if visible is true.
    if (sprLvBcg)
        sprLvBcg->setVisible(visible && !lblLv->getString().empty());
}

void UIPlayerPortrait::showGender(bool visible) {
    iconGender->setVisible(visible);
}

void UIPlayerPortrait::showTitleFrame(bool visible) {
    sprTitleFrame->setVisible(visible);
}

void UIPlayerPortrait::showFrame(bool visible) {
    sprFrame->setVisible(visible);
}

void UIPlayerPortrait::setOpacity(uint8_t opacity) {
    // This node is only the start of the walk: the opacity goes to the sprites below it, not to
    // the node itself.
    set_sprites_opacity(this, opacity);
}

} // namespace qelvo
