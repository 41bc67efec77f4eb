/*
 * Decides whether the player meets a task's condition, by a switch over the condition's type. The
 * first parameter is the least amount wanted or, for pets, the id of a limit. Fight point and pet
 * answers stay in the object once worked out, so a player who has changed needs a new object.
 */
#include "Logic/Task/AcceptanceTest.h"

#include "Core/Npc/Npc.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskRecords.h"

#include <cstdio>

namespace qelvo {

namespace {

/// `params` are type, level and value.
bool has_reputation(const Player& player, const std::vector<int>& params) {
    if (params.size() != 3)
        return false;
    // The first entry of the type decides, by level and then by value. If level 3 and value 500
    // are asked, level 4 with 0 passes and level 3 with 499 fails.
    for (const ReputationInfo& info : player.getReputationInfos())
        if (info.typeId == params[0])
            return std::pair(info.level, info.current) >= std::pair(params[1], params[2]);
    return false;
}

} // namespace

bool AcceptanceTest::isSatisfied(const AcceptCondition& condition) {
    // `front` below needs an element.
    if (condition.params.empty())
        return false;

    Player& player = client().player;
    const int least = condition.params.front();
    switch (condition.type) {
    case AcceptCondition::level:
        return player.getCharacter().npc && player.getCharacter().npc->getLevel() >= least;
    case AcceptCondition::never:
        return false;
    case AcceptCondition::fightPoint:
        if (!fightPoint)
            fightPoint = player.getFightPoint();
        return *fightPoint >= least;
    case AcceptCondition::power:
        return player.getPowerPoint() >= least;
    case AcceptCondition::coins:
        return player.getCoin().getValue() >= static_cast<unsigned>(least);
    case AcceptCondition::diamonds:
        return player.getDiamond().getValue() >= static_cast<unsigned>(least);
    case AcceptCondition::boughtDiamonds:
        return player.getTotalChargeDiamonds() >= least;
    case AcceptCondition::vipDays:
        return client().getVipManager()->getRemainVipDays() >= least;
    case AcceptCondition::pets:
        return hasPets(least);
    case AcceptCondition::reputation:
        return has_reputation(player, condition.params);
    default:
        std::fputs("undifined ", stdout);
        return false;
    }
}

bool AcceptanceTest::hasPets(int petLimitId) {
    // A known id keeps its entry; a new one gets a false entry, filled in below.
    const auto [entry, isNew] = enoughPets.try_emplace(petLimitId);
    if (isNew) {
        TaskManager::Pets fitting;
        const int wanted = client().taskManager.petLimitFilter(
            petLimitId, client().player.getPets().getAll(), fitting, false);
        // A negative count fails whatever was found, while 0 passes without a single pet. If 2 are
        // wanted, two or more fitting pets pass.
        entry->second = wanted >= 0 && std::ssize(fitting) >= wanted;
    }
    return entry->second;
}

} // namespace qelvo
