/*
 * Turns a mission reward into what the result windows show: the level change, the experience bar
 * and running numbers. LevelChange has to be taken before the reward reaches the character, since
 * it reads the present level as the one before.
 */
#include "Logic/UI/Ctrl/Missions/RewardDisplay.h"

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Saturated.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"

#include <climits>
#include <numeric>

namespace qelvo {

LevelChange LevelChange::by(const ResponseMissionReward& reward) {
    const int now = client().player.getCharacter().npc->getLevel();
    // Without a level in the reward both are equal, and changes() is false.
    return {now, reward.___exist("current_level") ? reward.get_current_level() : now};
}

int sum_of(std::initializer_list<int> shares) {
    // The type of 0LL is the type of the running sum; a plain 0 could overflow before saturated
    // sees the result.
    const long long sum = std::accumulate(shares.begin(), shares.end(), 0LL);
    return saturated(sum);
}

void build_exp_bar(
    UINpcExpBar& bar, engine::Node* layerProgress, engine::Node* sprProgress, engine::LabelTTF& level) {
    bar.useSprite(layerProgress, sprProgress);
    // The handler keeps a reference, so the label must live as long as the bar can call it.
    bar.setOnLevelUp([&level](int reached) { level.setString(text_format("Lv %d", reached)); });
}

void show_experience(
    UINpcExpBar& bar, engine::LabelTTF& level, engine::LabelTTF& levelsGained, int xp, LevelChange levels) {
    constexpr float seconds = 2.5f;

    level.setString(level_text(levels.before));
    // Widened first, so the difference can't overflow. Levels 7 to 9 give "+2"; no gain gives an
    // empty text.
    const long long gained = static_cast<long long>(levels.after) - levels.before;
    levelsGained.setString(gained > 0 ? text_format("+%d", gained) : "");
    bar.addNpcXPAnimate(client().player.getCharacter().npc, xp, seconds);
}

void count_up(UIJumpNumber* counter, int amount, float seconds) {
    if (!counter)
        return;
    counter->setAllPara(0, amount, seconds, JUMP_UP);
    counter->startJump();
}

} // namespace qelvo
