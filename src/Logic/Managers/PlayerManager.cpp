#include "Logic/Managers/PlayerManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/PlayerSync.h"
#include "Core/Protocols/Post.h"
#include "Core/Skill/CharacterSkill.h"
#include "Engine/Network/HttpQueue.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int shortestPause = 1, longestPause = 60; // seconds
constexpr Seconds longestWait(5);                   // of the player, for the sync after a lost reply

bool is_logged_in() {
    return !HttpClient::getSingleton().getLoginToken().empty();
}

/// From the request for a fight until its scene is left: the server gives the reward at once, but the player
/// sees it at the end. Title news wait just as long.
bool is_fight_on() {
    return is_in_fight_scene() || client().getFightManager()->isRunning() ||
           client().designationManager.getDesigTipTimeType() == DesigTipTimeType::afterFight;
}

void apply_detail(const ResponseMyDetail& detail) {
    Player& player = client().player;
    player.setFemaleSubordinateNum(detail.get_female_subor());
    player.setMaleSubordinateNum(detail.get_male_subor());
    player.setPowerPoint(detail.get_power());
    player.setCredit(detail.get_power_credit());
    player.setConquerorID(detail.get_conqueror_id());
    if (detail.___exist("conqueror_fight"))
        player.setConquerorFight(detail.get_conqueror_fight());
    player.getCharacter().titleId = detail.get_title_id();
}

} // namespace

void PlayerManager::init() {
    HttpClient& http = HttpClient::getSingleton();
    subscriptions.listen(
        http.replyLostEvent, [this](bool playerKnows) { playerKnows ? repairAtOnce() : markBadData(); });
    subscriptions.listen(http.httpResponseEvent, [this](int status, const std::string&) {
        // As soon as the server is back, there is no need to wait. But what fails after each sync must not
        // bring the next one at once.
        if (status == 200 && isRepairPlanned && isServerAway)
            repair();
        // Replies come in order, those to what was asked by `afterSync` among them.
        if (syncsUnderWay == 0 && !engine::HttpQueue::instance().isSending())
            stopWaiting();
    });
}

void PlayerManager::markBadData() {
    // Requests go one after the other: a sync under way will tell of this one, too.
    if (!is_logged_in() || isRepairPlanned || syncsUnderWay > 0)
        return;
    repairPause = std::clamp(2 * repairPause, shortestPause, longestPause);
    repairAfter(repairPause);
}

void PlayerManager::repairAtOnce() {
    if (!is_logged_in())
        return;
    isPutOff = false;
    repairPause = 0;
    if (syncsUnderWay == 0)
        repair();
    if (syncsUnderWay > 0)
        keepWaiting();
}

void PlayerManager::keepWaiting() {
    if (std::exchange(isWaiting, true))
        return;
    client().busyManager.showLoading(false);
    waitingTimer.after(longestWait, [this] { stopWaiting(); });
}

void PlayerManager::stopWaiting() {
    if (!std::exchange(isWaiting, false))
        return;
    waitingTimer.clear();
    client().busyManager.hideLoading();
}

void PlayerManager::repairAfter(int seconds) {
    isRepairPlanned = true;
    repairTimer.clear();
    repairTimer.after(Seconds(seconds), [this] { repair(); });
}

void PlayerManager::repair() {
    // Between two floors of the tower the news count at once, and the rest afterwards.
    if (is_fight_on() && (isPutOff || !client().missionManager.isBetweenFloors()))
        return repairAfter(shortestPause);
    requestSync(true);
}

void PlayerManager::syncData() {
    requestSync(false);
}

void PlayerManager::requestSync(bool quiet) {
    isRepairPlanned = false;
    repairTimer.clear();
    ++syncsUnderWay;

    if (quiet)
        HttpClient::getSingleton().setShowDefaultFailedMessage(false);
    const auto isApplied = std::make_shared<bool>(false);
    post<ResponseSyncData>("/player/sync_data", RequestSyncData().set_type(RequestSyncData::everything),
        {"PlayerManager", 84, "operator()"},
        [this, isApplied](ResponseSyncData& reply) {
            if (reply.get_type() != RequestSyncData::everything)
                return;
            isPutOff = is_fight_on();
            if (isPutOff)
                return repairAfter(shortestPause);
            ResponseSyncDataContent content;
            *isApplied = check(content.parse(reply.get_data()), {"PlayerManager", 87, "operator()"});
            if (*isApplied)
                apply(content);
        },
        {"type"}, {.onEnd = [this, isApplied](bool answered) {
            --syncsUnderWay;
            isServerAway = !answered;
            if (*isApplied)
                onCaughtUp();
        }});
}

void PlayerManager::apply(const ResponseSyncDataContent& content) {
    isRepairPlanned = false;
    // What fails again soon after is the same trouble: each repair builds all pets anew.
    repairTimer.clear();
    repairTimer.after(Seconds(longestPause), [this] { repairPause = 0; });

    Player& player = client().player;

    // What the reply leaves out stays: an answer without pets must not cost the player all of them.
    const auto hero = player.getCharacter().npc;
    if (hero && content.___exist("character_level"))
        hero->upgrade(content.get_character_level(), content.get_character_xp());
    if (content.___exist("pets"))
        replace_pets(content.get_pets());
    for (const int chapter : content.get_unlocked_plots())
        client().taskManager.unlockPlot(chapter);
    for (const int function : content.get_unlocked_funcs())
        client().functionManager.unlockFunction(function, false);
    if (content.___exist("tasks")) {
        client().taskManager.clearAllTasks();
        client().taskManager.setAllVisibleTasks(content.get_tasks(), true);
    }

    onPlayerDataUpdated(true);
}

void PlayerManager::afterSync(std::function<void()> run) {
    onCaughtUp += [run = std::move(run)] {
        repeat_quietly(run);
        return true;
    };
}

void PlayerManager::repeatLost(int repeated, std::function<void()> ask) {
    if (repeated == 0)
        return afterSync(std::move(ask));
    // Not after a sync: the failure has brought that one, and it would bring the next failure.
    const int pause = 5 << std::min(repeated - 1, 7);
    subscriptions.after(Seconds(pause), [ask = std::move(ask)] { repeat_quietly(ask); });
}

void PlayerManager::addPet(const ResponseNpc& pet) {
    const auto npc =
        client().npcModule.createNpc(pet.get_npc_id(), pet.get_type_id(), pet.get_level(), pet.get_xp());
    npc->levelChangeEvent +=
        [](Npc&, int, int) { client().getHintManager()->onRefreshHint(HintManager::petEvolve); };
    client().player.getPets().add(npc, false);
}

bool PlayerManager::requestMyDetail(bool openWindow) {
    post<ResponseMyDetail>("/player/my_detail", RequestMyDetail(), {"PlayerManager", 35, "operator()"},
        [this, openWindow](ResponseMyDetail& reply) {
            apply_detail(reply);
            if (openWindow)
                client().uiSystem.openWnd("player_detail");
            onPlayerDataUpdated(false);
        },
        {"power"});
    return true;
}

void PlayerManager::getCharacterInfo(CharacterInfo& info) const {
    Player& player = client().player;
    const Character& character = player.getCharacter();

    info.isOther = false;
    info.playerId = player.getPlayerId();
    info.playerName = player.getPlayerName();
    info.avatar = player.getPlayerAvatarId();
    info.hdAvatar = player.getPlayerHDAvatarId();
    info.gender = character.gender;
    info.titleId = character.titleId;

    if (const auto& hero = character.npc) {
        info.typeId = hero->getType().type_id;
        info.evolveLevel = hero->getType().star_level;
        info.expModelId = hero->getType().exp_model_id;
        info.level = hero->getLevel();
        info.xp = hero->getXP();
    }

    info.power = player.getPowerPoint();
    info.powerRank = player.getPowerRank();
    info.fightPoint = player.getFightPoint();
    info.conquerorId = client().nearbyPlayerManager.getConquerorID();
    info.conquerorFight = player.getConquerorFight();
    info.powerCredit = player.getCredit();
    info.maleSubordinateNum = player.getMaleSubordinateNum();
    info.femaleSubordinateNum = player.getFemaleSubordinateNum();

    // The contract skill grows with all points spent, and has no level of its own.
    constexpr int contractSkill = CharacterSkillManager::contractSkill;
    CharacterSkillManager& skills = client().characterSkillManager;
    std::shared_ptr<CharacterSkill> skill;
    if (skills.getSkill(skill, contractSkill))
        info.armedSkills.push_back({contractSkill, skills.getTotalInputSP()});
    for (const int id : skills.getEquipSkills()) {
        if (skills.getSkill(skill, id))
            info.armedSkills.push_back({id, skill->getLevel()});
    }
}

} // namespace qelvo
