#include "Logic/UI/Ctrl/Team/UITeamVideo.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

namespace {
constexpr int tapSound = 2001;
/// Stronger than the player, as strong, weaker.
constexpr engine::Color3 powerColors[] = {{228, 35, 35}, {255, 234, 59}, {40, 225, 75}};
} // namespace

UITeamVideo::UITeamVideo() {
    bind("sprLight%d", sprLight);
    bind("sprPos%d", sprPos);
    bind("point%d", point);
    bind("skill%d", skills);
    bind("lblFight", lblFight);
    bind("layerFigure", layerFigure);
    bind("sprScene", sprScene);
    bind("desigFigure", desigFigure);
}

UITeamVideo::~UITeamVideo() = default;

void UITeamVideo::onLoaded() {
    desigFigure->setVisible(false);
    registerListenEvent(desigFigure->clickedEvent, [this] { showDesignationTip(); });
}

void UITeamVideo::onShow() {
    for (int position = 0; position < positionCount; ++position) {
        sprLight[position]->setVisible(false);
        sprPos[position]->setVisible(true);
    }
}

void UITeamVideo::onHide() {
    removeFigures();
}

void UITeamVideo::resetTeam() {
    for (UIPlayerSkill* skill : skills)
        skill->setSkillIdAndLevel(-1, 1);
    removeFigures();
    designation = nullptr;
    desigFigure->setVisible(false);
}

// Pets

void UITeamVideo::setFigure(const std::shared_ptr<Npc>& pet, int position, bool faceLeft) {
    if (position < 0 || position >= positionCount || pet == pets[static_cast<size_t>(position)])
        return;

    pets[static_cast<size_t>(position)] = pet;
    sprLight[position]->setVisible(false);
    sprPos[position]->setVisible(!pet);
    if (pet) {
        point[position]->removeAllChildren();
        if (const auto figure = make_stage_figure(pet, faceLeft))
            point[position]->addChild(figure.get(), 0, position);
    }
    sortFigures();
}

void UITeamVideo::removeFigures() {
    pets = {};
    for (int position = 0; position < positionCount; ++position) {
        point[position]->removeAllChildren();
        sprPos[position]->setVisible(true);
    }
}

NpcFigure* UITeamVideo::figureAt(int position) const {
    return dynamic_cast<NpcFigure*>(point[position]->getChildByTag(position));
}

void UITeamVideo::sortFigures() {
    for (int position = 0; position < positionCount; ++position)
        sort_by_depth(layerFigure->getChildByTag(position));
}

void UITeamVideo::setDirection(bool) {
    const float backX = point[first]->getPosition().x, frontX = point[third]->getPosition().x;
    const float mirroredX[] = {frontX + 20, frontX + 20, backX + 30};
    for (int position = 0; position < positionCount; ++position) {
        if (NpcFigure* figure = figureAt(position))
            figure->faceTo(true);
        point[position]->setPosition(mirroredX[position], point[position]->getPosition().y - 10);
    }
    sprScene->setFlipX(true);
}

void UITeamVideo::onTouchEnded(engine::Touch& touch) {
    for (const int position : {third, second, first}) {
        if (figure_covers(figureAt(position), touch.getLocation())) {
            client().playSound(tapSound, false);
            return showPetDetail(position);
        }
    }
}

void UITeamVideo::showPetDetail(int position) const {
    PetList present;
    int index = 0;
    for (int other = 0; other < positionCount; ++other) {
        if (other == position)
            index = static_cast<int>(present.size());
        if (const auto& pet = pets[static_cast<size_t>(other)])
            present.push_back(pet);
    }
    open_pet_pager(present, index);
}

// The character

void UITeamVideo::setSkill(int skillId, int level, int slot) {
    if (slot >= 0 && slot < skillCount)
        skills[slot]->setSkillIdAndLevel(skillId, level);
}

void UITeamVideo::setSkillVisible(bool visible) {
    for (UIPlayerSkill* skill : skills)
        skill->setVisible(visible);
}

void UITeamVideo::setFightPower(int power) {
    lblFight->setString(std::to_string(power));
    const auto comparison =
        static_cast<size_t>(client().getFightManager()->getFightCompareColorByEnemyFight(power));
    if (comparison < std::size(powerColors))
        lblFight->setColor(powerColors[comparison]);
}

void UITeamVideo::setDeignationInfo(const DesigTipsInfo& info) {
    std::string name, image;
    if (info.id < 1 || !client().designationManager.getDesigNameAndImagePath(info.id, name, image))
        return;

    desigFigure->setVisible(true);
    desigFigure->setProperty(name, image);
    designation = std::make_unique<DesigTipsInfo>(info);
}

void UITeamVideo::showDesignationTip() const {
    std::string name;
    if (designation && client().designationManager.getDesigName(designation->id, name))
        client().uiSystem.showTips(name.c_str(), level_line(designation->seriesLevel).c_str(),
            special_effects_text(*designation).c_str());
}

} // namespace qelvo
