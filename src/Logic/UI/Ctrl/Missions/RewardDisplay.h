#pragma once

#include <initializer_list>

namespace qelvo::engine {
class LabelTTF;
class Node;
} // namespace qelvo::engine

/// How the battle result and the result of a sweep both show experience and amounts.
namespace qelvo {

class UIJumpNumber;
class UINpcExpBar;
struct ResponseMissionReward;

/// What a reward is about to do to the character.
struct LevelChange {
    int before = 0, after = 0;

    static LevelChange by(const ResponseMissionReward& reward);
    bool changes() const { return before != after; }
};

/// Of a reward's shares. They come from the server, so it stops at the ends of an int.
int sum_of(std::initializer_list<int> shares);

/// Gives the bar its parts, which lie in the window's layout. `level` follows the bar.
void build_exp_bar(
    UINpcExpBar& bar, engine::Node* layerProgress, engine::Node* sprProgress, engine::LabelTTF& level);
/// Lets the bar grow from what the character has now.
void show_experience(
    UINpcExpBar& bar, engine::LabelTTF& level, engine::LabelTTF& levelsGained, int xp, LevelChange levels);

/// From 0. Null is fine.
void count_up(UIJumpNumber* counter, int amount, float seconds);

} // namespace qelvo
