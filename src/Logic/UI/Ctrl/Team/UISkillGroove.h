#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

enum SKILL_GROOVE_STATE : int {
    SKILL_GROOVE_LOCKED = 1, // the character's level is too low
    SKILL_GROOVE_OPENABLE,   // for sale
    SKILL_GROOVE_EMPTY,
    SKILL_GROOVE_EQUIPPED,
};

/// A slot for one of the skills that the character takes into fights. It shows what it is told and reports
/// gestures.
class UISkillGroove : public UIWndBase {
public:
    Event<UISkillGroove&> clickEvent, putOffEvent;
    /// With the finger's place on the screen.
    Event<UISkillGroove&, engine::Point> dragMoveEvent;
    /// Every touch on the groove ends with it, also a tap.
    Event<UISkillGroove&> dragEndEvent;

    UISkillGroove();

    int getIndex() const { return index; }
    void setIndex(int newIndex) { index = newIndex; }
    SKILL_GROOVE_STATE getState() const { return state; }
    void setState(SKILL_GROOVE_STATE newState);
    engine::Sprite* getSprSkillIcon() const { return sprSkillIcon; }

    /// The turning ring with the button that empties the groove.
    void showSelectLayer(bool visible);
    bool isSelectLayerVisible() const;

    /// Every new touch turns it on. The window turns it off when the gesture has done its work.
    void setSkillDragFlag(bool on) { canDrag = on; }
    bool isCanDragSkill() const { return canDrag; }

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override { dragEndEvent(*this); }
    void onTouchCancelled(engine::Touch&) override { dragEndEvent(*this); }

private:
    engine::Node* layerSkillGroove = nullptr;
    engine::Sprite* sprSkillIcon = nullptr;
    engine::Sprite* sprSkillGroove = nullptr;
    engine::Sprite* sprOpenableLock = nullptr;
    engine::Sprite* sprOpenableHint = nullptr;
    engine::Sprite* sprDisopenable = nullptr;
    engine::Sprite* sprRing = nullptr;
    engine::Sprite* sprSkillSelect = nullptr;
    engine::Sprite* sprSkillEquipRing = nullptr;
    engine::Node* layerSelectGroove = nullptr;
    engine::LabelTTF* lblOpenableHint = nullptr;
    engine::LabelTTF* lblEquipableHint = nullptr;
    UIControlButton* btnSkillGroove = nullptr;
    UIControlButton* btnPutOff = nullptr;

    int index = 0;
    SKILL_GROOVE_STATE state = SKILL_GROOVE_LOCKED;
    bool canDrag = true;
};

} // namespace qelvo
