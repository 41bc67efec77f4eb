#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UISkillNode;
class UISkillRelyLine;

/// What the player does with a node. The tree tells the same of all its nodes.
struct SkillNodeEvents {
    Event<UISkillNode*> selectEvent;
    Event<UISkillNode*, bool> checkEvent;
    Event<UISkillNode*> equipEvent;
    Event<UISkillNode*> addHoldEvent, subHoldEvent;
    /// With the finger's place on the screen.
    Event<UISkillNode*, engine::Point> dragMoveEvent;
    /// Every touch on the node ends with it, also a tap.
    Event<UISkillNode*> dragEndEvent;
};

/// One skill in a tree. It shows what it is told and reports gestures; the rules are the window's.
class UISkillNode : public UIWndBase, public SkillNodeEvents {
public:
    UISkillNode();

    int getSkillID() const { return skillId; }
    void setSkillID(int id) { skillId = id; }
    int getNodeID() const { return nodeId; }
    void setNodeID(int id) { nodeId = id; }
    /// The lines that end here; may be null.
    UISkillRelyLine* getRelyLine() const { return relyLine; }
    void setRelyLine(UISkillRelyLine* lines) { relyLine = lines; }
    engine::Sprite* getSprSkillIcon() const { return sprSkillIcon; }
    engine::LabelTTF* getLblLevel() const { return lblLevel; }

    /// A checked node wears a turning ring.
    void check(bool on);
    bool isCheck() const;
    /// The bar with the equip button.
    void showButtons(bool visible);
    void showEquipRing(bool visible);

    /// Every new touch turns it on. The window turns it off when the gesture has done its work.
    void setSkillDragFlag(bool on) { canDrag = on; }
    bool isCanDragSkill() const { return canDrag; }

    // For a holder with plus and minus buttons of its own, which calls the ticks from a timer: after a second
    // of pressing, each tick fires the hold event.
    void setAddPressed(bool pressed) { addPressed = pressed; }
    void setSubPressed(bool pressed) { subPressed = pressed; }
    void onTouchAddSchedule(float dt) { holdTick(addPressed, dt, addHoldEvent); }
    void onTouchSubSchedule(float dt) { holdTick(subPressed, dt, subHoldEvent); }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override { dragEndEvent(this); }
    void onTouchCancelled(engine::Touch&) override { dragEndEvent(this); }

private:
    void holdTick(bool pressed, float dt, Event<UISkillNode*>& event);

    engine::Node* layerBtn = nullptr;
    engine::Sprite* sprSkillSelect = nullptr;
    engine::Sprite* sprSkillEquipRing = nullptr;
    engine::Sprite* sprSkillIcon = nullptr;
    engine::LabelTTF* lblLevel = nullptr;
    UIControlButton* btnBcg = nullptr;

    int skillId = 0;
    int nodeId = 1;
    UISkillRelyLine* relyLine = nullptr;
    bool canDrag = true;
    bool addPressed = false, subPressed = false;
    float holdTime = 0;
};

/// The turning of a ring around what is selected.
void spin_ring(engine::Node* ring);

} // namespace qelvo
