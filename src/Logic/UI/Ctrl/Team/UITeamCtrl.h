#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UIWndBase.h"

#include <array>
#include <memory>

namespace qelvo::engine {
class SpriteFrame;
} // namespace qelvo::engine

namespace qelvo {

class Npc;
class NpcFigure;
class UISkillContractNode;

/// A badge with what something adds to the team's hit points and attack.
class UITeamExtraProperty : public UIWndBase {
public:
    Event<> clickEvent;

    UITeamExtraProperty();

    // An empty text changes nothing.
    void setHp(const std::string& value);
    void setAT(const std::string& value);
    // Of its picture.
    void setSprScale(float scale);
    void setSprDisplayFrame(engine::SpriteFrame* frame);

    void onLoaded() override;

private:
    UISkillContractNode* contractNode = nullptr;
    UIStyleLabelTTF* hpLabelTTF = nullptr;
    UIStyleLabelTTF* ATLabelTTF = nullptr;
};

/// A team of three that the player arranges: figures are dragged onto each other's places, and tapped or
/// dragged away to leave. The holder owns the team and hears of each change; it shows the control with `show`
/// and sets the figures anew each time.
class UITeamCtrl : public UIWndBase {
public:
    enum Position : int { first, second, third, none };
    static constexpr int positionCount = 3;

    UITeamCtrl();

    /// Null empties the position.
    void setFigure(const std::shared_ptr<Npc>& pet, Position position);
    void setFuncCallBack(
        std::function<void(Position from, Position to)> swapped, std::function<void(Position)> cancelled);
    /// Shows these two in place of the team's fight power.
    void setFightAndRentNumber(int fights, int rents);
    /// A figure is on its way.
    bool isRunningAction() const;

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    void onShow() override;
    void onHide() override;

    void initContractBadge();
    void initDesignationBadge();
    void refreshFightPower();
    /// The markers invite a pet to an empty position.
    void showMarkers(Position position, bool visible);
    void sortFigures();

    /// Null for an empty position, and for none.
    NpcFigure* figureAt(Position position) const;
    /// A figure that is being dragged doesn't hide what lies below it.
    Position hitTest(engine::Point world, Position dragged = none) const;
    void drop(engine::Point world);
    void cancel(Position position);
    void swap(Position from, Position to);
    void sendBack();

    engine::Sprite* sprLight[positionCount] = {};
    engine::Sprite* sprPos[positionCount] = {};
    engine::Sprite* sprInfo[positionCount] = {};
    engine::Node* point[positionCount] = {};
    engine::Node* nodeBottom[2] = {};
    engine::LabelTTF* lblText = nullptr;
    engine::LabelTTF* lblFight = nullptr;
    engine::Layer* layerFigure = nullptr;
    UITeamExtraProperty* skillContract = nullptr;
    UITeamExtraProperty* desigContract = nullptr;
    UIStyleLabelTTF* labelFightNumber = nullptr;
    UIStyleLabelTTF* labelRentNumber = nullptr;

    std::array<std::shared_ptr<Npc>, positionCount> pets;
    std::function<void(Position, Position)> onSwapped;
    std::function<void(Position)> onCancelled;

    Position touched = none; // where the last touch began
    int touchCount = 0;
    engine::Point lastPoint; // of the finger, in layerFigure
    float travel = 0;
};

} // namespace qelvo
