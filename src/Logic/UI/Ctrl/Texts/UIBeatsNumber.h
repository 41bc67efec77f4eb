#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

/// What the player owns of something. When it grows, the number counts up, and number and icon beat.
class UIBeatsNumber : public UIWndBase {
public:
    UIBeatsNumber();

    void setNumber(int value, bool animate);
    /// For one whole number, "%d" at first.
    void setFormat(std::string format);
    void setColor(engine::Color3 color) override;
    /// How long it counts, in seconds.
    void setDuration(float seconds);
    /// How long it waits before it counts up; it counts down at once.
    void setDelayTime(float seconds);
    void setSoundId(int id) { soundId = id; }
    /// The icon that beats along, and rests at scale 1. Null for none.
    void setBeatNode(engine::Node* node) { beatNode = node; }

    /// Counts now instead of after the wait.
    void refresh();

    void onEnter() override;
    void onExit() override;

private:
    void count();
    void settle();
    void showNumber(int number);
    static void beat(engine::Node* node, unsigned times);
    static void rest(engine::Node* node);

    UILabelTTF* lblNumber = nullptr;
    engine::Ref<engine::Node> beatNode;
    std::string format = "%d";
    int fromValue = 0, toValue = 0;
    float duration = 0.5f;
    float delayTime = 1;
    float elapsed = 0;
    int soundId = -1;
};

} // namespace qelvo
