#pragma once

#include "Engine/Nodes/Node.h"
#include "Engine/Textures/SpriteFrame.h"

#include <array>
#include <deque>

namespace qelvo::engine {
class LabelTTF;
class NineSlice;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// The bar over a fighter, centred on its position, with the level on its left. It has more segments the more
/// hit points the fighter can have, and turns yellow and red as they go.
class HpBar : public engine::Node {
public:
    /// For children that are texts: drawn after all pictures, they take one draw call together.
    static constexpr int textZ = 1;

    bool init() override;

    /// With more than one step, or an interval in seconds, it gets there bit by bit, after the steps that are
    /// still to come.
    void setHp(int current, int base, int steps, float interval);
    /// What it shows at this moment.
    int getHp() const { return currentHp; }
    void setLevel(int level);
    engine::Size getHpBcgSize() const;

private:
    struct Step {
        int hp, base;
        float interval;
    };

    void buildBar();
    void buildLevel();
    void setHpBarWithFile(engine::SpriteFrame* picture);
    void runSteps();
    void show(int current, int base);
    void refreshFullHpUI();
    void refreshCurHpUI();

    engine::Node* root = nullptr;
    engine::NineSlice* background = nullptr;
    engine::NineSlice* fill = nullptr;
    std::array<engine::Sprite*, 5> separators{};
    engine::Node* levelNode = nullptr;
    engine::LabelTTF* levelLabel = nullptr;
    std::array<engine::Ref<engine::SpriteFrame>, 3> fillPictures; // red, yellow, green

    std::deque<Step> pendingSteps;
    int baseHp = 1, currentHp = 1;
};

} // namespace qelvo
