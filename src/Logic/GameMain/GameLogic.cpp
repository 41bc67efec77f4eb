/*
 * Sets the game's parts up in three steps: initGameLogics() for managers and modules, initScenes()
 * for the scenes, initOthers() for what depends on the profile and the settings file. The helpers
 * above them open tables and hand them to the manager or module that reads them. A helper whose
 * table is missing skips its own init and returns, and the remaining helpers still run. Everything
 * hangs on the one Client, which the functions fetch themselves. Windows are attached to a scene
 * whenever it is entered.
 */
#include "Logic/GameMain/GameLogic.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Profile/Settings.h"
#include "Core/Profile/UserProfile.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Core/Skill/BuffModule.h"
#include "Core/Skill/SkillModule.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/Log.h"
#include "Logic/Carnival/ExchangeSoulManager.h"
#include "Logic/Client.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Incident/IncidentController.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Managers/Arena/StarDiagramManager.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/Managers/Fights/BuffManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/MusicManager.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/Managers/Pets/StrongMananger.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/Shop/IAPManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Mission/ExpressPayManager.h"
#include "Logic/Mission/MissionChapterManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/MissionMap/MissionMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Scenes/BasecampScene.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/LoginScene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Scenes/WorldScene.h"
#include "Logic/UI/Ctrl/Texts/BulletinBoard.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/Guide/GuideManager.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/UISystem.h"
#include "platform/Publisher/Vensolix.h"

#include <algorithm>
#include <initializer_list>
#include <string>

namespace qelvo {

namespace {

constexpr int platformId = 10010;

/// The step is the function that asks.
LogPlace at(int line, const char* step = __builtin_FUNCTION()) {
    // As a default argument, __builtin_FUNCTION() is evaluated where at() is called, so the step
    // is the name of the init function around it. Wrapping the call in another helper would put
    // that helper's name into the log.
    return {"Logic/Scenes/LoadingScene", line, step};
}

// Holds the file by reference: opening it through the list fills the caller's own TabFile, which
// must outlive the call of open().
struct Table {
    TabFile& file;
    const char* path;
    LogPlace place;
};

/// Opens them in this order, up to the first that is missing.
bool open(std::initializer_list<Table> tables) {
    // all_of stops at the first false, so the tables after a missing one stay unopened. Callers
    // therefore use their tables only when the result is true.
    return std::all_of(tables.begin(), tables.end(),
        [](const Table& table) { return check(table.file.open(table.path), table.place); });
}

// The pattern of the helpers with one table: open it, and only then run init. The table is a local
// that ends with the function, so init has to take what it needs before it returns.
void init_animation_manager(Client& client) {
    TabFile table;
    if (open({{table, "client/settings/represent/animations.txt", at(431)}}))
        check(client.animationManager.init(table), at(432));
}

void init_particle_manager(Client& client) {
    TabFile table;
    if (open({{table, "client/settings/represent/particles.txt", at(439)}}))
        check(client.particleManager.init(table), at(440));
}

void init_sound_manager(Client& client) {
    TabFile table;
    if (open({{table, "client/settings/represent/sounds.txt", at(447)}}))
        check(client.getSoundManager()->init(table), at(448));
}

void init_buff_manager(Client& client) {
    TabFile table;
    if (open({{table, "client/settings/represent/buff_represents.txt", at(455)}}))
        check(client.buffManager.init(table), at(456));
}

// All five tables or nothing: if the third is missing, the last two aren't tried and the manager
// isn't initialised.
void init_reputation_manager(Client& client) {
    ReputationTabFiles tables;
    if (open({
            {tables.represents, "client/settings/represent/reputation_represents.txt", at(463)},
            {tables.levels, "client/settings/represent/reputation_levels.txt", at(464)},
            {tables.boxTypes, "client/settings/represent/reputation_box_type.txt", at(465)},
            {tables.boxes, "common/settings/reputation/reputation_box.txt", at(466)},
            {tables.boxRewards, "common/settings/reputation/reputation_box_reward.txt", at(467)},
        }))
        check(client.reputationManager.init(tables), at(468));
}

// Two stages. The character's skill tree is read only after the skill module has been initialised;
// if that fails, the character skill manager is left out too.
void init_skill_module(Client& client) {
    SkillModule::SkillSettings skills;
    if (!open({
            {skills.active_skill_represents, "client/settings/represent/active_skill_represents.txt",
                at(476)},
            {skills.skills, "common/settings/skill/skills.txt", at(477)},
            {skills.character_fight, "common/settings/character/character_fight.txt", at(478)},
        }) ||
        !check(client.skillModule.init(skills), at(479)))
        return;

    CharacterSkillManager::CharacterSkillSettings characterSkills;
    if (open({
            {characterSkills.tree, "common/settings/skill/character_skill_tree.txt", at(482)},
            {characterSkills.positions, "client/settings/skill/character_skill_pos.txt", at(483)},
        }))
        check(client.characterSkillManager.init(characterSkills), at(484));
}

void init_buff_module(Client& client) {
    TabFile table;
    if (open({{table, "common/settings/buff/buff.txt", at(492)}}))
        client.buffModule.init(table);
}

// The conditions run from left to right: twelve tables, then the properties, then the module
// itself. The first failure ends the function, so the discharge manager is set up only on top of a
// working NPC module.
void init_npc_module(Client& client) {
    NpcModule::NpcSettings pets;
    if (!open({
            {pets.profession, "common/settings/npc/profession.txt", at(501)},
            {pets.npc_camp, "common/settings/npc/npc_camp.txt", at(502)},
            {pets.evolve_model, "common/settings/npc/evolve_model.txt", at(503)},
            {pets.growth_model, "common/settings/npc/growth_model.txt", at(504)},
            {pets.pet_type_definition, "common/settings/npc/pet_type_definition.txt", at(505)},
            {pets.npc_exp, "common/settings/npc/npc_exp.txt", at(506)},
            {pets.npc_figure, "client/settings/represent/npc_figure.txt", at(507)},
            {pets.npc, "common/settings/npc/npc.txt", at(508)},
            {pets.npc_starbar_bg, "client/settings/represent/npc_starbar_bg.txt", at(509)},
            {pets.train_feed_type, "common/settings/npc/train_feed_type.txt", at(510)},
            {pets.train_model, "common/settings/npc/train_model.txt", at(511)},
            {pets.npc_foster, "common/settings/npc/npc_foster.txt", at(512)},
        }) ||
        !check(pets.properties.open("common/settings/npc/npc.properties"), at(513)) ||
        !check(client.npcModule.init(pets), at(516)))
        return;

    // The discharge manager gets the same properties that were opened above, which is why this
    // belongs in the same function, while pets still exists.
    TabFile xp, products;
    if (open({
            {xp, "common/settings/npc/discharge_exp.txt", at(519)},
            {products, "common/settings/npc/discharge_product.txt", at(521)},
        }))
        check(client.getNpcDischargeManager()->init(xp, products, pets.properties), at(523));
}

// Each && guards the next step: tables, module, manager. The manager is given the address of the
// client's own module, so it sees that module only after a successful init, and the module has to
// stay where it is as long as the manager uses it.
void init_designation_module(Client& client) {
    DesignationModule::DesignationTabFile tables;
    if (open({
            {tables.designations, "common/settings/designation/designation.txt", at(596)},
            {tables.usageScenarios, "common/settings/designation/usage_scenario.txt", at(597)},
            {tables.conditions, "common/settings/designation/designation_condition.txt", at(598)},
            {tables.specialEffects, "common/settings/designation/special_effect.txt", at(599)},
            {tables.series, "common/settings/designation/designation_series.txt", at(600)},
            {tables.npcKinds, "common/settings/designation/designation_npc_kind.txt", at(601)},
            {tables.characters, "common/settings/character/character.txt", at(602)},
        }) &&
        check(client.designationModule.init(tables), at(605)))
        check(client.designationManager.init(&client.designationModule), at(606));
}

void init_rank_module(Client& client) {
    check(client.rankManager.init(), at(535));
}

/// Windows live in whatever scene is running.
void attach_windows(Scene& scene) {
    // Called for the scene that runs during set-up and, as the handler of sceneEntered, for each
    // scene entered later. The UI system has to be initialised before.
    scene.setUIRootNode(Client::getSingleton().uiSystem.getUIRootNode());
}

} // namespace

// Runs in a fixed order: managers whose init takes no table, then the table readers, then further
// managers, and the windows near the end. Keep new steps behind those they read from. The table
// readers return nothing, so a failure among them doesn't stop the sequence.
void initGameLogics() {
    Client& client = Client::getSingleton();
    client.getMusicManager()->init();
    client.getPlayerManager()->init();
    client.missionManager.init();
    client.notificationManager.init();
    client.messageManager.init();
    client.nearbyPlayerManager.init();
    client.imagePathConfig.init();
    client.getVipManager()->init();
    client.getPlayerAvatarManager()->init();
    client.getCarnivalManager()->init();
    client.missionMapManager.init();
    client.busyManager.init();
    client.arenaManager.init();
    client.iapManager.init();
    client.tickRequestServer.init();
    client.strongManager.init();
    client.starDiagramManager.init();
    client.legionWarManager.init();
    client.soulManager.init();
    client.exchangeSoulManager.init();
    client.proclamationManager.init();
    client.worldBossManager.init();

    init_animation_manager(client);
    init_particle_manager(client);
    init_sound_manager(client);
    init_buff_manager(client);
    init_reputation_manager(client);
    init_skill_module(client);
    init_buff_module(client);
    // Comes after the skill and buff modules have had their turn, and before the designations,
    // which are read further down.
    init_npc_module(client);

    client.awardsManager.init();
    client.getIncidentManager()->init();
    IncidentController::getSingleton().init();
    init_designation_module(client);
    client.effectManager.init();
    client.titleTypes.init();
    client.getFightManager()->init();
    client.expressPayManager.init();
    init_rank_module(client);

    // The UI system comes first, since attach_windows() asks it for its root node.
    client.uiSystem.init();
    // This scene was entered before, so it can't wait for sceneEntered and gets the windows here.
    // With no scene running, the step is skipped.
    if (std::shared_ptr<Scene> loading; client.sceneManager.getRunningScene(loading))
        attach_windows(*loading);

    client.triggerManager.init();
    client.petManualManager.init();
    client.missionChapterManager.init();
    // The result is dropped; the call is made only so that the board exists from now on.
    BulletinBoard::getSingleton();
}

// Registers the scenes under the names by which they are known to the scene manager.
void initScenes() {
    Client& client = Client::getSingleton();
    SceneManager& scenes = client.sceneManager;
    // Subscribed before the scenes are inserted, so that none can be entered without getting the
    // windows.
    scenes.sceneEntered += attach_windows;
    scenes.insert<WorldScene>("world");
    scenes.insert<LoginScene>("login");
    // The fight manager receives a plain pointer to the scene, so it must not use it beyond the
    // scene's life.
    client.getFightManager()->initWithScene(scenes.insert<FightScene>("fight").get());
    scenes.insert<BasecampScene>("basecamp");
}

// Applies the saved sound choices, starts the remaining managers and then sets the publisher's
// platform up from the settings file.
void initOthers(const PropertiesFile& settings) {
    Client& client = Client::getSingleton();
    UserProfile profile;
    // Must be opened before the two questions below, which read the player's stored choices.
    profile.open();
    if (profile.isMusicOn())
        client.getMusicManager()->unMute(false, true);
    else
        client.getMusicManager()->mute(false, true);
    if (profile.isSoundOn())
        client.getSoundManager()->unMute(true);
    else
        client.getSoundManager()->mute(true);

    client.getHintManager()->init();
    client.guideManager.init();
    client.functionManager.init();
    client.taskManager.init();

    // These values hold when the settings lack the key: quick login is on, the special login by
    // name off.
    bool quickLogin = true, nameSpecialLogin = false;
    settings.getBool(quickLogin, "quick_login");
    settings.getBool(nameSpecialLogin, "name_special_login");
    client.getSettings()->setSupportQuickLogin(quickLogin);
    client.getSettings()->setSupportNameSpecialLogin(nameSpecialLogin);

    Vensolix& platform = Vensolix::getSingleton();
    platform.setAppId(platformId);
    // The condition tests whether the key can be read, not its value: an entry of false still
    // calls useSandbox(false), while a missing one leaves the platform's own setting alone.
    if (bool sandbox = false; settings.getBool(sandbox, "use_vensolix_sandbox"))
        platform.useSandbox(sandbox);
    // Without its key the platform stays off.
    if (std::string key; check(settings.getString(key, "vensolix_app_key"), LogPlace("GameLogic"))) {
        // Key and menu position, like the id and the sandbox choice above, are given before
        // init(), which comes last.
        platform.setAppKey(key.c_str());
        platform.setFlowMenuPos(100, 200);
        platform.init();
    }
    // Outside the block above, so the shop gets a charge type even when the platform stays off. It
    // is asked for after the set-up, not before.
    client.iapManager.setChargeType(platform.getChargeType());
}

} // namespace qelvo
