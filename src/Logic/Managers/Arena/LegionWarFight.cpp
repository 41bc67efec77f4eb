// The fights of the legion war.
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"

namespace qelvo {

namespace {

// For a player whose legion isn't in the legion table.
constexpr int defaultMap = 1;
constexpr int secondsAfterStage = 2;

using Ret = ResponseLegionWarFight::Ret;

// There is no row for ok, since onFightReply looks here only after a refusal.
constexpr RetText fightTexts[] = {{Ret::noLegion, "LEGION_WAR_NO_LEGION"},
    {Ret::notInTime, "LEGION_WAR_NOT_IN_TIME"}, {Ret::tooFewDiamonds, "LEGION_WAR_NOT_ENOUGH_DIAMOND"},
    {Ret::noBuff, "LEGION_WAR_NO_BUFF"}, {Ret::noPets, "MISSION_NO_FOLLOW_PET"}};

/// No result for an unknown kind of opponent.
std::vector<long long> result_against(int opponent) {
    switch (opponent) {
    case LEGION_CHALLENGE_PLAYER:
        return {UIBattleResult::legionPlayer};
    case LEGION_CHALLENGE_LEADER:
        return {UIBattleResult::legionLeader};
    default:
        return {};
    }
}

} // namespace

void LegionWarManager::requestLegionFight(int buffId) {
    request_fight<ResponseLegionWarFight>("/legion_war/request_legion_fight",
        RequestLegionWarFight().set_buff_id(buffId), {"LegionWarManager", 343},
        [this](ResponseLegionWarFight& reply) { return onFightReply(reply); });
}

/// True when a fight has begun.
bool LegionWarManager::onFightReply(const ResponseLegionWarFight& reply) {
    if (reply.get_ret() != Ret::ok) {
        toast_ret(reply.get_ret(), fightTexts);
        return false;
    }

    // The outcome is stored before the fight starts, so both result getters below can already
    // answer while it is being shown.
    fightWon = reply.get_fight().isWon();
    fightAward = reply.get_reward();
    // The presence of the damage decides for the score too. A reply without it leaves both at
    // their earlier values.
    if (reply.___exist("damage")) {
        fightDamage = reply.get_damage();
        fightScore = reply.get_score();
    }
    updateLegionWarBuff({reply.get_buff().get_buff_type(), reply.get_buff().get_value()});

    // Null when the id isn't in the table, hence the choice of map below.
    const LegionInfo* own = findLegion(currentLegionId);
    const std::string title = text("LEGION_WAR_VS", as_typed(reply.get_enemy_character_name()));
    const FightPlan plan{.script = reply.get_fight(),
        .mapId = own ? own->mapId : defaultMap,
        .info = {.title = title, .legionBuff = true, .canUseBuff = true},
        .afterStage = fight_pause(secondsAfterStage),
        .result = result_against(reply.get_legion_type()),
        .onReturn = [] { client().uiSystem.openWnd("legion_war"); }};
    // The start can still fail, and then this reports false although the reply was accepted and
    // its outcome stored.
    return client().getFightManager()->start(plan, {"LegionWarManager"});
}

bool LegionWarManager::getFightPlayerResult(bool& won, int& coin, int& seriesId, int& exp) const {
    // Only the first entry for title experience is told. If the award has none, the stand-by entry
    // names series 1, so the caller still gets a series to show.
    const auto first = value_at(fightAward.get_desig_exp(), 0, ResponseDesigExp().set_series_id(1));
    won = fightWon;
    coin = fightAward.get_coin();
    seriesId = first.get_series_id();
    exp = first.get_exp();
    return true;
}

// The flag is that of the last accepted fight, while damage and score are those of the last reply
// that brought them. The return value is true in every case.
bool LegionWarManager::getFightLeaderResult(bool& won, int& damage, int& score) const {
    won = fightWon;
    damage = fightDamage;
    score = fightScore;
    return true;
}

} // namespace qelvo
