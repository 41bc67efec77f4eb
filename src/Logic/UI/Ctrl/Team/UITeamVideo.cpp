/*
 * Shows somebody's team without letting it be changed. The holder fills in pets, skills, fight
 * power and title one by one; each pet's figure is put under the point of its position, with the
 * position as its tag, so moving a point moves its figure along. Hiding drops the pets and figures
 * but keeps the title, while resetTeam clears both. Taps lead from the figures to the pager and
 * from the title to its tip.
 */
#include "Logic/UI/Ctrl/Team/UITeamVideo.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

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

// Defined here because the header only declares DesigTipsInfo, and unique_ptr needs the whole type
// to delete it.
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
    // A pet that already stands there is skipped, even when faceLeft differs.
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
    // Cleared along with the figures, since setFigure would skip a pet still listed here and leave
    // its position empty.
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
    // Both are read before the loop, which moves the points they come from. With first at x 300
    // and third at x 100, first and second go to 120 and third to 330, and each y drops by 10.
    const float frontX = point[first]->getPosition().x, backX = point[third]->getPosition().x;
    const float mirroredX[] = {backX + 20, backX + 20, frontX + 30};
    for (int position = 0; position < positionCount; ++position) {
        if (NpcFigure* figure = figureAt(position))
            figure->faceTo(true);
        point[position]->setPosition(mirroredX[position], point[position]->getPosition().y - 10);
    }
    sprScene->setFlipX(true);
}

void UITeamVideo::onTouchEnded(engine::Touch& touch) {
    // Where figures overlap, the higher position gets the tap.
    for (const int position : {third, second, first}) {
        if (figure_covers(figureAt(position), touch.getLocation())) {
            client().playSound(sounds::click, false);
            // Empty positions go along as null, so that position stays the right index into the
            // list.
            return open_line_up_pager({pets.begin(), pets.end()}, position);
        }
    }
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
    lblFight->setColor(strength_color(power));
}

void UITeamVideo::setDeignationInfo(const DesigTipsInfo& info) {
    std::string name, image;
    if (info.id < 1 || !client().designationManager.getDesigNameAndImagePath(info.id, name, image))
        return;

    desigFigure->setVisible(true);
    desigFigure->setProperty(name, image);
    // A copy, as the tip may be asked for long after the caller's record is gone.
    designation = std::make_unique<DesigTipsInfo>(info);
}

void UITeamVideo::showDesignationTip() const {
    std::string name;
    if (designation && client().designationManager.getDesigName(designation->id, name))
        show_tips(name, level_line(designation->seriesLevel), special_effects_text(*designation));
}

} // namespace qelvo
