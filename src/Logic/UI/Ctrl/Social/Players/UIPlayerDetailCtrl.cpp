/*
 * Draws a player's card from two stored records, the character and the designation.
 * setCharacterInfo copies the character first, and the private helpers then draw from that copy.
 * Later clicks read it as well: the large avatar, the skill tips and the follow request all use
 * what was stored last. The designation comes separately through setDeignationInfo. Clicks on
 * follow and locate are only passed on as events, and an owner can answer the first with
 * toggleFollow.
 */
#include "Logic/UI/Ctrl/Social/Players/UIPlayerDetailCtrl.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/Ctrl/Social/Players/HeroExp.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Social/UIHDAvatar.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

UIPlayerDetailCtrl::UIPlayerDetailCtrl() {
    bind("lblName", lblName);
    bind("lblLV", lblLV);
    bind("barXP", barXP);
    bind("layerProgress", layerProgress);
    bind("sprProgress", sprProgress);
    bind("lblValue", lblValue);
    bind("lblFightPoint", lblFightPoint);
    bind("lblPowerPoint", lblPowerPoint);
    bind("lblFightSuperiorPoint", lblFightSuperiorPoint);
    bind("btnFollow", btnFollow);
    bind("btnLocate", btnLocate);
    bind("btnModifyName", btnModifyName);
    bind("sprPortrait", sprPortrait);
    bind("sprRankTitle", sprRankTitle);
    bind("portraitPlayer", portraitPlayer);
    bind("desigFigure", desigFigure);
    bind("sprSkillIcon%d", sprSkillIcons);
    bind("lblLevel%d", lblLevels);
    bind("sprLevelBcg%d", sprLevelBcgs);
    bind("btnSkillBcg%d", btnSkillBcgs);
    on("onClickBtnFollow", [this] { followClickedEvent(); });
    on("onClickBtnLocate", [this] { locateClickedEvent(); });
    on("onClickBtnModifyName", [] { client().uiSystem.openWnd("rename"); });
}

void UIPlayerDetailCtrl::onLoaded() {
    showFollowBtn(false);
    showLocateBtn(false);
    desigFigure->setVisible(false);
    // Anchored at the middle of the top edge, so that figures of different heights keep the same
    // top line.
    sprPortrait->setAnchorPoint({0.5f, 1});

    // The bar works with a sprite and a label of this card's layout: the sprite goes in together
    // with its layer, the label under the name lblValue.
    barXP->useSprite(layerProgress, sprProgress);
    barXP->onAssignMemberVariable(barXP, "lblValue", lblValue);

    portraitPlayer->setOnClick([this](UIPlayerPortrait*) { openLargeAvatar(); });
    // The slot is captured by value, so each button keeps its own number after the loop has moved
    // on.
    for (int slot = 0; slot < slotCount; ++slot)
        explain_while_held(*btnSkillBcgs[slot], [this, slot] { showSkillTip(slot); });

    registerListenEvent(desigFigure->clickedEvent, [this] { showDesignationTip(); });
    registerListenEvent(client().player.onNameChanged,
        [this] { lblName->setString(as_typed(client().player.getPlayerName())); });
    registerListenEvent(client().getWorldBroadcast()->onAvatarUploaded, [this] {
        info.avatar = client().player.getPlayerAvatarId();
        info.hdAvatar = client().player.getPlayerHDAvatarId();
        refreshPlayerPortrait();
    });
}

// The player

void UIPlayerDetailCtrl::setCharacterInfo(const CharacterInfo& player) {
    // Stored first, because the helpers called below take no player and read info instead.
    info = player;
    lblName->setString(as_typed(info.playerName));
    // The rename button belongs to the player's own card only.
    btnModifyName->setVisible(!info.isOther);
    showFigure();
    refreshPlayerPortrait();
    load_title_crest(sprRankTitle, info.titleId);
    showNumbers();
    for (int slot = 0; slot < slotCount; ++slot)
        showSkill(slot);
}

void UIPlayerDetailCtrl::showFigure() {
    // The figure is a pointer that can be null, and the picture then gets an empty path.
    const NpcFigureType* figure = client().npcModule.getNpcTypeById(info.typeId).figure;
    replace_picture(sprPortrait, figure ? figure->half_portrait : "");
    sprPortrait->setFlipX(true);
}

void UIPlayerDetailCtrl::refreshPlayerPortrait() {
    // setAvatar covers the picture, the title frame and the gender, but not the level, which needs
    // its own call.
    portraitPlayer->setAvatar(info.titleId, info.avatar, info.gender);
    portraitPlayer->setLevel(info.level);
}

void UIPlayerDetailCtrl::showNumbers() {
    // The evolve level is passed as the star level, which helps to decide how much experience the
    // next level needs.
    show_hero_exp(*barXP, info.expModelId, info.evolveLevel, info.level, info.xp);
    lblLV->setString(level_text(info.level));
    lblPowerPoint->setString(std::to_string(info.power));
    lblFightPoint->setString(std::to_string(info.fightPoint));
    if (info.isOther)
        lblFightPoint->setColor(strength_color(info.fightPoint));
    // A conqueror id of zero or less counts as none, and a dash stands in for the fight points.
    lblFightSuperiorPoint->setString(info.conquerorId > 0 ? std::to_string(info.conquerorFight) : "-");
}

void UIPlayerDetailCtrl::openLargeAvatar() const {
    // Without the window nothing happens. The last argument of setAvatar is true for the player's
    // own card and false for another's.
    if (auto* window = client().uiSystem.getWnd<UIHDAvatar>("hd_avatar")) {
        window->setAvatar(info.hdAvatar, info.gender, info.typeId, !info.isOther);
        window->show();
    }
}

// Skills

void UIPlayerDetailCtrl::showSkill(int slot) {
    // The list may be shorter than the four slots. With two armed skills, slots 2 and 3 get the
    // skill id -1, and they are still drawn, so that nothing of an earlier player stays in them.
    const SkillInfo armed = value_at(info.armedSkills, slot, {.skillId = -1});
    show_skill(*sprSkillIcons[slot], *lblLevels[slot], *sprLevelBcgs[slot], armed.skillId, armed.level);
}

void UIPlayerDetailCtrl::showSkillTip(int slot) const {
    // Slots count from 0, so with two armed skills holding slot 2 or 3 shows no tip.
    if (slot < std::ssize(info.armedSkills))
        show_skill_tip(info.armedSkills[slot].skillId, info.armedSkills[slot].level);
}

// The designation

void UIPlayerDetailCtrl::setDeignationInfo(const DesigTipsInfo& worn) {
    std::string name, path;
    // The call fills name and path, which are used only if it returns true.
    const bool known = client().designationManager.getDesigNameAndImagePath(worn.id, name, path);
    // An unknown designation also resets the stored one, so that a tip can't describe what was
    // worn before.
    designation = known ? worn : DesigTipsInfo();
    desigFigure->setVisible(known);
    if (known)
        desigFigure->setProperty(name, path);
}

void UIPlayerDetailCtrl::showDesignationTip() const {
    // The limit counts bytes, not characters. A common Chinese character takes three bytes in
    // UTF-8, so five of them fit into 15.
    constexpr size_t levelBytes = 15;
    // Without a name for the stored id, no tip opens.
    if (std::string name; client().designationManager.getDesigName(designation.id, name))
        show_tips(name, cut_utf8(level_line(designation.seriesLevel), levelBytes),
            special_effects_text(designation));
}

// Buttons

void UIPlayerDetailCtrl::showFollowBtn(bool visible) {
    btnFollow->setVisible(visible);
}

void UIPlayerDetailCtrl::showLocateBtn(bool visible) {
    btnLocate->setVisible(visible);
}

// Nothing in this class calls it, so the owner has to, both after setting a character and after
// the follow list has changed.
void UIPlayerDetailCtrl::refreshFollowBtn() {
    if (info.playerId == 0)
        return;
    const bool followed = client().nearbyPlayerManager.isFollowedPlayer(info.playerId);
    btnFollow->setTitleLabelString(text(followed ? "PLAYER_INFO_CANCEL_FOLLOW" : "PLAYER_INFO_BTN_FOLLOW"));
}

// Asks for the opposite of the present state. It only sends the request: the button keeps its
// title until refreshFollowBtn runs.
void UIPlayerDetailCtrl::toggleFollow() const {
    NearbyPlayerManager& players = client().nearbyPlayerManager;
    if (info.playerId == 0)
        return;
    if (players.isFollowedPlayer(info.playerId))
        players.requestDeleteFollow(info.playerId);
    else
        players.requestFollowPlayer(info.playerId);
}

} // namespace qelvo
