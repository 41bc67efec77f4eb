#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

/// The bar behind experience, reputation, souls and the like. It grows frame by frame, and begins anew each
/// time it is full: a derived class then sets the maximum of the next round.
///
/// Its layout holds what it needs of: `layerProgress`, the room of a full `spr9Progress`; `sprProgress`, a
/// picture that is cut on its left; `sprExpect`, the same for what the player is about to gain; `lblValue`.
class UIProgressBar : public UIWndBase {
public:
    enum class SprType { sprite, nineSlice };

    UIProgressBar();

    /// Which of the two fills shows the value. Nine slices at first.
    void setSprType(SprType kind);
    /// For a bar whose parts are members of its owner's layout: takes them over, and shows the sprite.
    void useSprite(engine::Node* room, engine::Node* fill);

    /// Animated, it grows to `value` in two seconds; it never shrinks that way. Otherwise it shows the value
    /// at once, which ends an animation, and with `remember` goes on from there later.
    void setProgress(int value, int maximum, bool animate, bool remember);
    /// For an owner that has given the fill another picture, which is whole at first.
    void redraw() { drawProgress(curValue, maxValue); }
    /// At the highest level: a full bar that says "max". With `remember` it stands at 0 of 1.
    void showFull(bool remember);
    /// An empty bar without words.
    void clear();
    /// Grows by `amount`, through as many full rounds as that takes.
    void addProgressWithAnimate(int amount, int maximum, float seconds);
    /// Ends the animation where it is.
    void stop() { pendingValue = 0; }
    /// Hidden without a maximum.
    void setExpectProgress(int value, int maximum);
    /// Runs each time an animation ends.
    void setOnFinished(std::function<void()> handler) { onFinished = std::move(handler); }
    void setLblValueVisible(bool visible);

    void update(float dt) override;
    void onEnter() override;
    void onLoaded() override;

protected:
    /// The bar was full and there is more to add: `curValue` has been set back.
    virtual void onProgressBarFull() {}
    virtual void onAnimationFinished();

    int curValue = 0;
    int maxValue = 0;
    int pendingValue = 0; // what the animation still has to add
    float animSpeed = 0;  // per second

private:
    /// Remembers the whole picture of a sprite that shows a part of it.
    class Cut {
    public:
        void show(engine::Sprite& sprite, int value, int maximum);

    private:
        engine::Rect whole, shown;
    };

    void animate(int amount, int maximum, float speed);
    void drawProgress(int value, int maximum);
    void drawFill(int value, int maximum);

    engine::Layer* layerProgress = nullptr;
    engine::Sprite* sprProgress = nullptr;
    engine::Sprite* sprExpect = nullptr;
    engine::NineSlice* spr9Progress = nullptr;
    engine::LabelTTF* lblValue = nullptr;
    Cut progressCut, expectCut;
    SprType sprType = SprType::nineSlice;
    std::function<void()> onFinished;
};

} // namespace qelvo
