#pragma once

#include "Engine/Input/TouchHandler.h"
#include "Engine/Nodes/ColorNode.h"
#include "Logic/Incident/IncidentContainerLayer.h"
#include "Logic/Map/MapObjBase.h"
#include "Logic/UI/Common/NodeTests.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

struct CarnivalEnterFigure;

/// A figure on any of the maps: a picture or an animation that can be tapped. Its creator sets it up, adds it
/// to a parent and calls `prepared`; it plays while it is on the stage.
class MMEDisplayBaseNode : public engine::ColorNode, public engine::TouchHandler, public MapObjBase {
public:
    /// What a touch must hit. The tables name these by number; any other never hits.
    enum class TouchMode : int { pixel, frame, square };

    std::function<void()> onClicked;
    /// Its show has ended.
    std::function<void()> onDisplayOver;
    /// The effect of `processAwardEffect` has ended, or was cut short.
    std::function<void()> onProcessAwardOver;

    // For the creator, before the figure enters the stage.
    int touchPriority = 0; // counts only where there is no layer above it
    TouchMode touchMode = TouchMode::pixel;
    float touchSquareSide = 0;
    bool swallowTouches = true;
    int clickSound = -1;           // -1 is the usual one
    bool randomStartDelay = false; // the animation waits up to three seconds
    /// For the kinds that travel. On the street map x is a latitude and y a longitude.
    std::vector<engine::Point> route;
    float moveSpeed = 0.01f; // points a second; on the street map kilometres

    MMEDisplayBaseNode();
    ~MMEDisplayBaseNode() override;

    /// Makes it the figure through which the player enters an event. Its place is left to the caller.
    void setEnterFigure(const CarnivalEnterFigure& figure);
    /// 0 is ignored.
    void setAnimationId(int id, bool loop);
    void setSpritePath(const std::string& path);
    /// Plays whenever the figure enters the stage; 0 or less is none.
    void setEffectID(int id) { effectId = id; }
    void setFlipX(bool on);
    /// On at first: a second tap counts only after the figure has entered the stage again.
    void setIsClickOnlyOnce(bool on) { clickOnlyOnce = on; }
    /// Enlarges what a touch must hit in the mode `frame`.
    void setTouchMultiple(float factor) { touchMultiple = factor; }
    void setContainerLayer(IncidentContainerLayer layer) { containerLayer = layer; }
    IncidentContainerLayer getContainerLayer() const { return containerLayer; }
    void setSinglePosition(engine::Point position) { setPosition(position); }
    /// Puts marker 1 to 4 over the figure, where it stays upright. Any other type has none.
    void setIconType(int type, engine::Point offset);
    void updateIconRotation(float degrees);

    virtual void addToParent(engine::Node* parent);
    virtual void remove() { removeFromParent(); }
    /// The kinds that travel set out.
    virtual void prepared() {}
    /// Coins fly to their counter, and the figure fades away.
    virtual void processAwardEffect(int coins, int diamonds);

    void clearSprite();
    void clearEffect();
    void resumeEffect();
    void resumeAnimationEffect();

    virtual bool isTouchInside(const engine::Touch& touch) const;
    engine::Sprite* getSprite() const { return sprite.get(); }

    bool init() override;
    void onEnter() override;
    void onExit() override;
    engine::Node* getObjNode() override { return this; }
    engine::Node* touchNode() override { return this; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override { tap.move(touch); }
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override {}

protected:
    virtual void updateTouchPriority() { leadNearestLayerBy(5); }
    virtual void callOnClicked();
    void callOnDisplayOver();
    void callOnProcessAwardOver();

    /// Ends the award effect, unless leaving the stage has done so meanwhile.
    void fadeOutAfterAward(float seconds);
    void leadNearestLayerBy(int priorities);
    void updateSpriteOpacity();
    /// From the figure to the coin counter.
    static void flyAward(engine::Point world, int coins);

    engine::Ref<engine::Sprite> sprite;
    int animationId = 0;
    bool playAnimation = true;
    bool loopAnimation = true;
    bool flip = false;
    int startDelay = 0; // seconds
    bool awardEffectRunning = false;

private:
    void resumeSprite();
    void updateAnimationEffect(int id);
    bool isTouchInsideOnPixel(const engine::Touch& touch) const;
    bool isTouchInsideSprite(const engine::Touch& touch) const;
    bool isTouchInsideInRect(const engine::Touch& touch) const;
    engine::Rect getFrameRect() const;

    engine::Sprite* icon = nullptr; // a child, or null
    std::string spritePath;
    int effectId = 0;
    float touchMultiple = 1;
    IncidentContainerLayer containerLayer = IncidentContainerLayer::none;
    TapTest tap;
    bool clicked = false;
    bool clickOnlyOnce = true;
};

/// A figure of the kind that the incident tables give this number, from 1 (a plain one) to 11. Null for any
/// other number.
std::shared_ptr<MMEDisplayBaseNode> make_display_object(int kind);

} // namespace qelvo
