#include "Logic/UI/Ctrl/Social/Players/UIPlayerDetailCtrl.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Skill/CharacterSkill.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/Ctrl/Social/Players/HeroExp.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Social/UIHDAvatar.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

using engine::Control;

/// For a player who is stronger, about as strong, weaker.
constexpr engine::Color3 strengthColors[] = {{228, 35, 35}, {255, 234, 59}, {40, 225, 75}};

} // namespace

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
    sprPortrait->setAnchorPoint({0.5f, 1});

    barXP->useSprite(layerProgress, sprProgress);
    barXP->onAssignMemberVariable(barXP, "lblValue", lblValue);

    portraitPlayer->setOnClick([this](UIPlayerPortrait*) { openLargeAvatar(); });
    for (int slot = 0; slot < slotCount; ++slot)
        btnSkillBcgs[slot]->addTarget(this,
            Control::touchDown | Control::touchUpInside | Control::touchUpOutside,
            [this, slot](Control*, unsigned event) { onSkillTouched(slot, event); });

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
    info = player;
    lblName->setString(as_typed(info.playerName));
    btnModifyName->setVisible(!info.isOther);
    showFigure();
    refreshPlayerPortrait();
    load_title_crest(sprRankTitle, info.titleId);
    showNumbers();
    for (int slot = 0; slot < slotCount; ++slot)
        showSkill(slot);
}

void UIPlayerDetailCtrl::showFigure() {
    const NpcFigureType* figure = client().npcModule.getNpcTypeById(info.typeId).figure;
    if (!figure || !load_picture(sprPortrait, figure->half_portrait))
        clear_picture(sprPortrait);
    sprPortrait->setFlipX(true);
}

void UIPlayerDetailCtrl::refreshPlayerPortrait() {
    portraitPlayer->setAvatar(info.titleId, info.avatar, info.gender);
    portraitPlayer->setLevel(info.level);
}

void UIPlayerDetailCtrl::showNumbers() {
    show_hero_exp(*barXP, info.expModelId, info.evolveLevel, info.level, info.xp);
    lblLV->setString(text_format("Lv%d", info.level));
    lblPowerPoint->setString(std::to_string(info.power));
    lblFightPoint->setString(std::to_string(info.fightPoint));
    if (info.isOther)
        lblFightPoint->setColor(
            strengthColors[client().getFightManager()->getFightCompareColorByEnemyFight(info.fightPoint)]);
    lblFightSuperiorPoint->setString(info.conquerorId > 0 ? std::to_string(info.conquerorFight) : "-");
}

void UIPlayerDetailCtrl::openLargeAvatar() const {
    if (auto* window = client().uiSystem.getWnd<UIHDAvatar>("hd_avatar")) {
        window->setAvatar(info.hdAvatar, info.gender, info.typeId, !info.isOther);
        window->show();
    }
}

// Skills

void UIPlayerDetailCtrl::showSkill(int slot) {
    const SkillInfo* armed = slot < std::ssize(info.armedSkills) ? &info.armedSkills[slot] : nullptr;
    const CharacterSkill* skill = armed ? client().characterSkillManager.findSkill(armed->skillId) : nullptr;
    show_picture(sprSkillIcons[slot], skill ? skill->getType()->icon_path : "");

    // The contract has no levels.
    const bool hasLevel = skill && armed->skillId != CharacterSkillManager::contractSkill;
    lblLevels[slot]->setVisible(hasLevel);
    sprLevelBcgs[slot]->setVisible(hasLevel);
    if (hasLevel)
        lblLevels[slot]->setString(text_format("%d/%d", armed->level, skill->getType()->max_level));
}

void UIPlayerDetailCtrl::onSkillTouched(int slot, unsigned event) const {
    if (event != Control::touchDown)
        client().uiSystem.hideTips();
    else if (slot < std::ssize(info.armedSkills))
        show_skill_tip(info.armedSkills[slot].skillId, info.armedSkills[slot].level);
}

// The designation

void UIPlayerDetailCtrl::setDeignationInfo(const DesigTipsInfo& worn) {
    std::string name, path;
    const bool known = client().designationManager.getDesigNameAndImagePath(worn.id, name, path);
    designation = known ? worn : DesigTipsInfo();
    desigFigure->setVisible(known);
    if (known)
        desigFigure->setProperty(name, path);
}

void UIPlayerDetailCtrl::showDesignationTip() const {
    const DesignationManager& manager = client().designationManager;
    std::string name;
    if (!manager.getDesigName(designation.id, name))
        return;

    std::string effects;
    for (const int specialId : designation.specialIds)
        if (std::string desc; manager.getDesigSpecialDesc(designation.id, specialId, desc) && !desc.empty())
            effects += effects.empty() ? desc : "\n" + desc;
    const std::string level = cut_utf8(level_line(designation.seriesLevel), 15);
    client().uiSystem.showTips(name.c_str(), level.c_str(), effects.c_str());
}

// Buttons

void UIPlayerDetailCtrl::showFollowBtn(bool visible) {
    btnFollow->setVisible(visible);
}

void UIPlayerDetailCtrl::showLocateBtn(bool visible) {
    btnLocate->setVisible(visible);
}

void UIPlayerDetailCtrl::refreshFollowBtn() {
    if (info.playerId == 0)
        return;
    const bool followed = client().nearbyPlayerManager.isFollowedPlayer(info.playerId);
    btnFollow->setTitleLabelString(text(followed ? "PLAYER_INFO_CANCEL_FOLLOW" : "PLAYER_INFO_BTN_FOLLOW"));
}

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
