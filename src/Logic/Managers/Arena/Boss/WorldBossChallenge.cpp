// The fight against the world boss, and its reward.
#include "Core/Npc/Npc.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"

#include <algorithm>

namespace qelvo {

namespace {

// Used when the boss is no longer in the settings by the time the reply comes.
constexpr int defaultMap = 1;
constexpr int secondsAfterStage = 2;

using Ret = ResponseWorldBossFight::Ret;

constexpr RetText challengeTexts[] = {{Ret::outdated, "WORLD_BOSS_DATA_TIME_OUT"},
    {Ret::petMissing, "WORLD_BOSS_PET_MISS"}, {Ret::noFights, "WORLD_BOSS_FIGHT_TIMES_OVER"},
    {Ret::noPets, "WORLD_BOSS_FIGHT_NO_PET"},
    {Ret::conquerorTired, "WORLD_BOSS_PLAYER_TIMES_CONQUEROR_TIMESOUT"},
    {Ret::helperTired, "WORLD_BOSS_PLAYER_TIMES_PLAYER_TIMESOUT"}, {Ret::bossUnknown, "WORLD_BOSS_MISS"},
    {Ret::bossBeaten, "WORLD_BOSS_FINSH"}, {Ret::noRent, "WORLD_BOSS_NO_COIN"},
    {Ret::helperGone, "WORLD_BOSS_NO_PLAYER"}};

void parsePetAndMaterialAward(RewardLines& lines, const ResponseRequireReward& granted) {
    lines.pets(granted.get_pets());
    lines.materials(granted.get_material());
}

void addResourceAward(RewardLines& lines, const ResponseRewardDesigExp& gain) {
    lines.titleExp(gain.get_series_id(), gain.get_exp());
}

void parseResourceAward(RewardLines& lines, const ResponseRequireReward& granted) {
    lines.amount(AwardKind::bossRound, granted.get_round(), "BOSS_ROUND_AWARD");
    // Title experience is granted by series, and each entry of the reply is added on its own.
    for (const ResponseRewardDesigExp& gain : granted.get_desig_exp())
        addResourceAward(lines, gain);
    lines.amount(AwardKind::diamond, granted.get_diamond(), "TASK_GET_DIAMOND");
    lines.amount(AwardKind::sp, granted.get_sp(), "TASK_GET_SP");
    lines.amount(AwardKind::credit, granted.get_credit(), "TASK_GET_CREDIT");
    lines.amount(AwardKind::coin, granted.get_coin(), "TASK_GET_COIN");
}

} // namespace

void WorldBossManager::requestBossFight() {
    if (fightTeam.empty())
        return toast("WORLD_BOSS_FIGHT_NO_PET");
    // The selection counts from 0 and the boss ids from 1, so index 2 asks for boss 3.
    const int bossId = nowSelectBossIdx + 1;
    // New settings may no longer list the selected boss. Then nothing is sent, and no text is
    // shown.
    if (std::ranges::count(seting.get_boss_list(), bossId, &BossInfo::get_id) == 0)
        return;

    RequestWorldBossFight request;
    // The version tells the server which settings the choice was made from. The refusal outdated
    // has a text of its own in challengeTexts.
    request.set_data_version(seting.get_data_version()).set_id(bossId);
    // Positions go out doubled: 0, 1 and 2 become 0, 2 and 4.
    for (const FightTeam& member : fightTeam)
        request.add_pet_list(RequestPetInfo()
                                 .set_player_id(member.playerId)
                                 .set_pet_id(member.petId)
                                 .set_source(member.source)
                                 .set_pos(2 * member.pos));
    request_fight<ResponseWorldBossFight>("/abyss_invasion/request_challenge", request, {"WorldBossManager"},
        [this](ResponseWorldBossFight& reply) { return onFightReply(reply); });
}

/// True when a fight has begun.
bool WorldBossManager::onFightReply(const ResponseWorldBossFight& reply) {
    // Reset before anything else, so that a refused challenge doesn't keep the victory of an
    // earlier fight.
    won = false;
    // The text for closed is put together from the boss's hours, so it can't stand in the table of
    // fixed texts.
    if (reply.get_ret() == Ret::closed)
        toast_text(world_boss_hours());
    else
        toast_ret(reply.get_ret(), challengeTexts);
    if (reply.get_ret() != Ret::ok)
        return false;

    // Known from the script before the fight is shown. handleStarAward reads it later, when the
    // reward is taken.
    won = reply.get_fight().isWon();
    const ResponseReward reward = reply.get_reward();
    // Each stored part changes only when the reply brings it. Otherwise the part from an earlier
    // fight stays, which is why the plan below is given the reward of this reply instead of the
    // stored ones.
    if (reward.___exist("require_reward"))
        requireAward = reward.get_require_reward();
    if (reward.___exist("reward"))
        commonReward = reward.get_reward();
    if (reply.___exist("reward"))
        allReward = reward;

    // The server has counted the fight, so it is shown also when new settings have taken the boss away.
    const std::optional<BossInfo> boss = findBoss(nowSelectBossIdx);
    // The callback for the reward holds its own copy, because it runs after this method has
    // returned and the reply may be gone by then.
    const FightPlan plan{.script = reply.get_fight(),
        .mapId = boss ? boss->get_map_id() : defaultMap,
        .info = {.title = text("WORLD_BOSS_FIGHT_NAME")},
        .afterStage = fight_pause(secondsAfterStage),
        .result = {UIBattleResult::worldBoss},
        .takeReward = [this, reward] { takeReward(reward); },
        .onReturn = [] { client().uiSystem.openWnd("boss_selection"); }};
    return client().getFightManager()->start(plan, {"WorldBossManager"});
}

/// Takes that of this very fight: the stored one may have parts that were given out before.
void WorldBossManager::takeReward(const ResponseReward& reward) const {
    // Level and experience are applied only when both are there, since upgrade needs the pair.
    // This happens after a defeat too: only the lines of the reward depend on `won`.
    if (reward.___exist("current_level") && reward.___exist("current_xp"))
        client().player.getCharacter().npc->upgrade(reward.get_current_level(), reward.get_current_xp());
    handleStarAward(reward.get_require_reward());
}

void WorldBossManager::handleStarAward(const ResponseRequireReward& granted) const {
    // A defeat shows no lines, whatever the reply has granted.
    if (!won)
        return;

    RewardLines lines;
    parsePetAndMaterialAward(lines, granted);
    parseResourceAward(lines, granted);
    // Comes last, once both helpers have added their lines: pets and materials first, then the
    // round award, title experience, diamonds, sp, credit and coins.
    lines.show();
}

} // namespace qelvo
