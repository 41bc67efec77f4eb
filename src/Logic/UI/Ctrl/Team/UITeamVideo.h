#pragma once

#include "Logic/UI/UIWndBase.h"

#include <array>
#include <memory>

namespace qelvo {

class Npc;
class NpcFigure;
class UICellDesigFigure;
class UIPlayerSkill;
struct DesigTipsInfo;

/// Somebody's team to look at: three figures, the character's skills, fight power and title. A tap on a
/// figure opens the pet's details.
class UITeamVideo : public UIWndBase {
public:
    enum Position : int { first, second, third, none };
    static constexpr int positionCount = 3, skillCount = 4;

    UITeamVideo();
    ~UITeamVideo() override;

    /// Other positions than 0 to 2 are ignored. `faceLeft` mirrors the figure.
    void setFigure(const std::shared_ptr<Npc>& pet, int position, bool faceLeft);
    /// Other slots than 0 to 3 are ignored.
    void setSkill(int skillId, int level, int slot);
    void setSkillVisible(bool visible);
    /// Its colour says how the team compares with the player's.
    void setFightPower(int power);
    /// A record without a known title changes nothing.
    void setDeignationInfo(const DesigTipsInfo& info);
    /// Turns the line-up round to stand on the opposing side, whatever the argument. For a fresh control,
    /// once the figures are set.
    void setDirection(bool);
    /// No pets, skills or title any more.
    void resetTeam();

    void onLoaded() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    void onShow() override;
    void onHide() override;

    NpcFigure* figureAt(int position) const;
    void removeFigures();
    void sortFigures();
    void showDesignationTip() const;

    engine::Sprite* sprLight[positionCount] = {};
    engine::Sprite* sprPos[positionCount] = {};
    engine::Node* point[positionCount] = {};
    UIPlayerSkill* skills[skillCount] = {};
    engine::LabelTTF* lblFight = nullptr;
    engine::Layer* layerFigure = nullptr;
    engine::Sprite* sprScene = nullptr;
    UICellDesigFigure* desigFigure = nullptr;

    std::array<std::shared_ptr<Npc>, positionCount> pets;
    std::unique_ptr<DesigTipsInfo> designation; // null without a title
};

} // namespace qelvo
