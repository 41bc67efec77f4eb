// The fights of the legion war.
#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Core/Protocols/Post.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Fight/ServerFight.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr int defaultMap = 1;
constexpr int secondsBeforeResult = 2;

constexpr RetText fightTexts[] = {{1, "LEGION_WAR_NO_LEGION"}, {2, "LEGION_WAR_NOT_IN_TIME"},
    {3, "LEGION_WAR_NOT_ENOUGH_DIAMOND"}, {4, "LEGION_WAR_NO_BUFF"}};

void show_result(LegionChallengeType opponent) {
    client().getFightManager()->getFightController()->reset();

    if (opponent == LEGION_CHALLENGE_PLAYER)
        client().uiSystem.openWnd("battle_result", {UIBattleResult::legionPlayer});
    else if (opponent == LEGION_CHALLENGE_LEADER)
        client().uiSystem.openWnd("battle_result", {UIBattleResult::legionLeader});
    else
        client().getWorldBroadcast()->onFightExit(); // there is no result whose button could lead out
}

void initFightEvent(ServerFight& fight, LegionChallengeType opponent) {
    fight.ownEnd(secondsBeforeResult, [opponent] { show_result(opponent); });
}

void returnLastUI(ServerFight& fight) {
    fight.reopenOnReturn("legion_war");
}

} // namespace

void LegionWarManager::requestLegionFight(int buffId) {
    post<ResponseLegionWarFight>("/legion_war/request_legion_fight",
        RequestLegionWarFight().set_buff_id(buffId), {"LegionWarManager", 343},
        [this](ResponseLegionWarFight& reply) { onFightReply(reply); });
}

void LegionWarManager::onFightReply(const ResponseLegionWarFight& reply) {
    if (reply.get_ret() != 0) {
        toast_ret(reply.get_ret(), fightTexts);
        return;
    }

    const ResponseFightBody body = reply.get_fight();
    fightWon = body.get_fight_result() == 0;

    fightAward = {};
    fightAward.coin = reply.get_reward().get_coin();
    for (const ResponseDesigExp& exp : reply.get_reward().get_desig_exp())
        fightAward.desigExp.push_back({exp.get_series_id(), exp.get_exp()});
    if (reply.___exist("damage")) {
        fightDamage = reply.get_damage();
        fightScore = reply.get_score();
    }
    updateLegionWarBuff({reply.get_buff().get_buff_type(), reply.get_buff().get_value()});

    processLegionWarFight(body, static_cast<LegionChallengeType>(reply.get_legion_type()),
        text("LEGION_WAR_VS", as_typed(reply.get_enemy_character_name())));
}

bool LegionWarManager::processLegionWarFight(
    const ResponseFightBody& body, LegionChallengeType type, const std::string& title) {
    const LegionInfo* own = findLegion(currentLegionId);

    ServerFight fight;
    if (!fight.start(body, own ? own->mapId : defaultMap,
            {.title = title, .legionBuff = true, .canUseBuff = true},
            {"LegionWarManager", 593, "processFightRetCode"}))
        return false;

    initFightEvent(fight, type);
    returnLastUI(fight);
    fight.enter();
    return true;
}

bool LegionWarManager::getFightPlayerResult(bool& won, int& coin, int& seriesId, int& exp) const {
    const LegionWarDesigExp first = value_at(fightAward.desigExp, 0, {.seriesId = 1});
    won = fightWon;
    coin = fightAward.coin;
    seriesId = first.seriesId;
    exp = first.exp;
    return true;
}

bool LegionWarManager::getFightLeaderResult(bool& won, int& damage, int& score) const {
    won = fightWon;
    damage = fightDamage;
    score = fightScore;
    return true;
}

} // namespace qelvo
