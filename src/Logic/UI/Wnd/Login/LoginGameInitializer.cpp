/*
 * Spreads one login reply over the player and the managers. The public function passes on the
 * server's time, prepares the profile of a new account, then works through the reply helper by
 * helper. Order matters: pets are added before the defending ones are checked against them, and
 * the hints and onLoginLoaded come last, when the data is in place. Fields tested with ___exist
 * are optional, and when one is absent the matching state stays as it was.
 */
#include "Logic/UI/Wnd/Login/LoginGameInitializer.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Profile/UserProfile.h"
#include "Core/Protocols/Messages/Login.h"
#include "Foundation/Log.h"
#include "Foundation/Time/Times.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Managers/ClientTrackManager.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

/// False when the profile can't be opened.
bool welcome_new_account() {
    // Runs only for new accounts, and before any player data is filled in. A false result makes
    // the caller stop there, so no character, pets or settings are taken from the reply.
    UserProfile profile;
    if (!check(profile.open(), {"LoginGameInitializer", 297, "init_game_after_login_game"}))
        return false;
    profile.setFirstFlash(true);
    profile.save();

    ClientTrackManager::getSingleton().enableTrack(true);
    // The broadcast isn't told at once, because the player is still unfilled here. The handler
    // reads client().player when a scene is entered, not when it is registered.
    client().sceneManager.sceneEntered += [](Scene&) {
        client().getWorldBroadcast()->onPlayerLoaded(client().player);
        return true;
    };
    return true;
}

void init_character(Player& player, const ResponsePlayer& reply) {
    const ResponseCharacter info = reply.get_character();
    Character& character = player.getCharacter();
    CharacterSkillManager& skills = client().characterSkillManager;

    character.skillManager = &skills;
    character.gender = info.get_gender() != 0;
    // The plain type is only the starting value. A title replaces it with the type that belongs to
    // that title and gender, so this has to be settled before the NPC is created below.
    int type = info.get_type_id();
    if (info.___exist("title_id")) {
        character.titleId = info.get_title_id();
        type = client().titleTypes.getTypeIdByTitle(info.get_title_id(), info.get_gender());
    }
    character.setNpc(client().npcModule.createNpc(info.get_npc_id(), type, info.get_level(), info.get_xp()));

    // Each of these four fields is tested by itself, so a reply that brings only some of them
    // changes only those.
    if (info.___exist("sp_bought_times"))
        skills.setSpBoughtTimes(info.get_sp_bought_times());
    if (info.___exist("obtained_groove"))
        skills.setGrooveNum(info.get_obtained_groove());
    if (info.___exist("skills_in_groove"))
        skills.setEquipSkills(info.get_skills_in_groove());
    if (info.___exist("cur_skills"))
        skills.updateCharacterSkills(info.get_cur_skills());
}

void init_pets(const ResponsePlayer& reply) {
    for (const ResponseNpc& pet : reply.get_pets())
        PlayerManager::addPet(pet);
}

void init_following_pets(Player& player, const ResponsePlayer& reply) {
    // Overwrites the whole list through the reference, so ids from an earlier login don't linger.
    player.getFollowingPetIds() = reply.get_follow_pet_ids();
}

/// Those that the player doesn't own are left out.
void init_defending_pets(Player& player, const ResponsePlayer& reply) {
    auto& defending = player.getDefendingPets();
    defending = reply.get_defend_pet_ids();
    // Needs init_pets to have run, or every id would be dropped. For defending ids 3 and 8 with
    // only pet 3 owned, 3 remains. The found pet itself isn't used, only whether the search
    // succeeded.
    std::erase_if(defending, [&player](long long id) {
        std::shared_ptr<Npc> pet;
        return !player.getPets().find(pet, id);
    });
}

// Passes the server's limits and intervals to those who apply them. init_basic_info calls this, so
// the limits are set after the pets were added but before tasks and designations are read.
void init_settings(Player& player, const ResponseSettings& settings) {
    const ResponseSettingPlayerBasic most = settings.get_player_basic();
    player.getVP().setMaxValue(most.get_max_vp());
    player.getCoin().setMaxValue(most.get_max_coin());
    player.getDiamond().setMaxValue(most.get_max_diamond());
    player.getCP().setMaxValue(most.get_max_cp());

    client().tickRequestServer.setSyncInterval(static_cast<float>(settings.get_sync_interval()));

    const ResponseSettingMisc misc = settings.get_misc();
    client().strategyVideoManager.setMaxStrategy(misc.get_max_strategy());
    client().rankManager.setPowerRankSize(settings.get_num_within_charts());
    client().nearbyPlayerManager.setMaxFollowNum(misc.get_max_follow());
    client().nearbyPlayerManager.setMaxSubordinateNum(misc.get_max_subordinate());
    if (misc.___exist("sp_infos"))
        client().characterSkillManager.getBuySpCostInfo() = misc.get_sp_infos();
    // Like the SP costs above, these are written through the reference the manager returns, and
    // only if the reply has them; otherwise the manager keeps what it held.
    if (misc.___exist("skill_groove_infos"))
        client().characterSkillManager.getBuySkillGrooveCostInfo() = misc.get_skill_groove_infos();

    const ResponseSettingNpc npc = settings.get_npc();
    NpcSetting& pets = NpcSetting::getSingleton();
    pets.max_npc_levels = npc.get_max_npc_levels();
    pets.feed_offer_xp_ratio = npc.get_feed_offer_xp_ratio();
    pets.max_pet_num = npc.get_max_pet_num();
}

void init_basic_info(Player& player, const ResponsePlayer& reply) {
    const ResponseBasicInfo info = reply.get_basic_info();
    player.setPlayerId(info.get_player_id());
    player.setPlayerName(info.get_player_name());
    player.setPlayerAvatarId(info.get_avatar());
    player.setPlayerHDAvatarId(info.get_hd_avatar());

    init_settings(player, reply.get_settings());
}

void init_location(Player& player, const ResponsePlayer& reply) {
    const ResponsePlayerLocation location = reply.get_location();
    // Latitude goes first, then longitude, both as the reply has them; fromMillionths does the
    // scaling.
    player.setLocation(LocationCoordinate::fromMillionths(location.get_latitude(), location.get_longitude()));
}

void init_rename_info(Player& player, const ResponsePlayer& reply) {
    const ResponseRenameInfo rename = reply.get_rename_info();
    player.setRenameInfo({rename.get_renamed_times(), rename.get_next_cost_diamond()});
}

void init_task_info(const ResponsePlayer& reply) {
    // The tasks are handed over as one list, while functions and plot chapters are unlocked one at
    // a time. Empty lists unlock nothing.
    client().taskManager.setAllVisibleTasks(reply.get_tasks(), false);
    for (const int function : reply.get_unlocked_funcs())
        client().functionManager.unlockFunction(function, true);
    for (const int chapter : reply.get_unlocked_plots())
        client().taskManager.unlockPlot(chapter);
}

/// Progress never exceeds what the condition asks for.
DesigConditionData condition_data(const ResponseAcquireConditions& condition) {
    // Starts at 0, so if the manager leaves the maximum unset, positive progress is cut to 0. With
    // a maximum of 10, progress 12 becomes 10 and progress 7 stays 7.
    int most = 0;
    client().designationManager.getAcquireConditionMaxProgress(condition.get_id(), most);
    return {condition.get_id(), std::min(condition.get_progress(), most)};
}

void init_designation_info(Player& player, const ResponsePlayer& reply) {
    // Without this field the player's designations aren't touched at all, not even the one worn.
    if (!reply.___exist("designations"))
        return;
    const ResponseDesignations titles = reply.get_designations();
    player.setEquipDesignationID(titles.get_put_on());
    for (const ResponseDesigExp& series : titles.get_desig_exp())
        player.setDesignationSeries({series.get_series_id(), series.get_exp(), series.get_level()});

    // Each title is built up completely, with its own conditions and then its special effects,
    // before the player gets it. Handing it over earlier could leave the player with a title that
    // lacks some of them.
    for (const ResponseDesigChanged& title : titles.get_desig_changed()) {
        PlayerDesignation designation;
        designation.setDesigData({title.get_id(), 0});
        for (const ResponseAcquireConditions& condition : title.get_acquire_conditions())
            designation.setAcquireConditionData(condition_data(condition));
        for (const ResponseSpecialEffects& effect : title.get_special_effects()) {
            // An effect has conditions of its own, apart from the title's. They go through the
            // same cap and are collected first, so that the effect is added whole.
            DesigSpecialData special{effect.get_id(), {}};
            for (const ResponseAcquireConditions& condition : effect.get_conditions())
                special.conditions.push_back(condition_data(condition));
            designation.setSpecialData(special);
        }
        player.setDesignationInfo(designation);
    }
}

} // namespace

void init_game_after_login_game(const ResponseLogin& reply) {
    Player& player = client().player;
    const ResponsePlayer info = reply.get_player();

    // Comes before everything else, so the server's time is set even when the new account's
    // profile can't be opened and the function returns early.
    times::set_freeze_time(MilliSeconds(reply.get_server_time()));
    // For an existing account the first test already fails, and welcome_new_account isn't called.
    if (reply.get_is_new_account() && !welcome_new_account())
        return;

    init_character(player, info);
    init_pets(info);
    init_following_pets(player, info);
    init_defending_pets(player, info);
    init_basic_info(player, info);
    init_location(player, info);
    init_rename_info(player, info);
    init_task_info(info);
    init_designation_info(player, info);
    client().nearbyPlayerManager.loadLastConquerInfo(info);
    // Which pets can grow depends on the settings and on the unlocked functions as well.
    player.getPets().refreshPetRelatedHints();
    // Stays last, so whatever it sets off finds the player filled in.
    player.onLoginLoaded();
}

} // namespace qelvo
