/*
 * Builds the game's managers, modules and caches as members of one block, Client::Impl, and hands
 * them out through references and getters. Members are constructed in the order of declaration and
 * destroyed in reverse, so that order is what settles who may rely on whom. The constructor first
 * completes Impl, then binds the public references to it, and last connects two lookups: texts by
 * key and designations by id. The destructor empties the director, the scenes and the windows
 * while the managers still live; only then does Impl go.
 */
#include "Logic/Client.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/ObjectManager.h"
#include "Core/Profile/Settings.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Core/Skill/BuffModule.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Director/Director.h"
#include "Foundation/Caches/CommonCache.h"
#include "Foundation/Caches/TabFileCache.h"
#include "Foundation/Caches/TextureCache.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Foundation/Time/Application.h"
#include "Logic/Carnival/ExchangeSoulManager.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Managers/ActiveBeautyManager.h"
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
#include "Logic/Managers/JumpManager.h"
#include "Logic/Managers/MusicManager.h"
#include "Logic/Managers/Notifications/NotificationManager.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/Managers/Pets/StrongMananger.h"
#include "Logic/Managers/Pets/TitleTypes.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/RoleUpgradeManager.h"
#include "Logic/Managers/Shop/IAPManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/PlotMoviesManager.h"
#include "Logic/Managers/Tasks/PlotPropsManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/Mission/ExpressPayManager.h"
#include "Logic/Mission/MissionChapterManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/MissionMap/MissionMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/UI/Ctrl/Texts/StyledTexts.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/Guide/GuideManager.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"
#include "platform/Publisher/Vensolix.h"

namespace qelvo {

namespace {

/// Open windows use these services as they go, so the services have to be older.
struct Services {
    // Asking for a singleton here is the whole purpose: the results are dropped, and what counts
    // is that the calls come before the first manager is constructed.
    Services() {
        Application::getSingleton();
        StyledTexts::getSingleton();
        Vensolix::getSingleton();
    }
};

} // namespace

/// Each one is built after those above it and goes before them.
struct Client::Impl {
    // Has to stay the first member. Moved below a manager, it would ask for the services only
    // after that manager had been built.
    Services services;

    // The members from here to vipManager have no public reference in Client and are reached
    // through its getters.
    HintManager hintManager;
    PlayerManager playerManager;
    FightManager fightManager;
    IncidentManager incidentManager;
    WorldBroadcast worldBroadcast;
    SoundManager soundManager;
    MusicManager musicManager;
    CarnivalManager carnivalManager;
    Settings settings;
    NpcDischargeManager npcDischargeManager;
    PlayerAvatarManager playerAvatarManager;
    VipManager vipManager;

    // From here on each member has a public reference of the same name in Client. A new one needs
    // three edits: the member here, the reference in Client.h and its binding in the constructor.
    ObjectManager objectManager;
    SceneManager sceneManager;
    Player player;
    TabFileCache tabFileCache;
    TextureCache textureCache;
    CommonCache commonCache;
    MessageManager messageManager;
    NotificationManager notificationManager;
    AwardsManager awardsManager;
    RankManager rankManager;
    MissionManager missionManager;
    AnimationManager animationManager;
    ParticleManager particleManager;
    SkillModule skillModule;
    BuffModule buffModule;
    // Takes the two modules above it, so it has to stay below both.
    NpcModule npcModule{skillModule, buffModule};
    UISystem uiSystem;
    WorldMapManager worldMapManager;
    NearbyPlayerManager nearbyPlayerManager;
    IAPManager iapManager;
    GuideManager guideManager;
    PlotManager plotManager;
    ImagePathConfig imagePathConfig;
    FunctionManager functionManager;
    BuffManager buffManager;
    ReputationManager reputationManager;
    TitleTypes titleTypes;
    CharacterSkillManager characterSkillManager;
    MissionMapManager missionMapManager;
    TaskManager taskManager;
    TriggerManager triggerManager;
    PlotPropsManager plotPropsManager;
    PlotMoviesManager plotMoviesManager;
    BusyManager busyManager;
    PetManualManager petManualManager;
    StrategyVideoManager strategyVideoManager;
    ArenaManager arenaManager;
    RoleUpgradeManager roleUpgradeManager;
    TickRequestServer tickRequestServer;
    StarDiagramManager starDiagramManager;
    // Gets the two managers that it works with and a way to play sounds. The lambda keeps the
    // address of Impl, which holds because Impl is made once on the heap and isn't moved. Its
    // sounds pass false for `atOnce`, so they are queued.
    EffectManager effectManager{
        animationManager, particleManager, [this](int id) { soundManager.playSound(id, false, -1); }};
    ActiveBeautyManager activeBeautyManager;
    ExpressPayManager expressPayManager;
    // Serves the text lookup that the constructor of Client installs. That happens after all of
    // Impl is built, so the members above can't count on this lookup in their own constructors.
    LanguageDictionary dictionary;
    StrongMananger strongManager;
    MissionChapterManager missionChapterManager;
    JumpManager jumpManager;
    LegionWarManager legionWarManager;
    MaterialManager materialManager;
    SoulManager soulManager;
    ExchangeSoulManager exchangeSoulManager;
    DesignationModule designationModule;
    DesignationManager designationManager;
    ProclamationManager proclamationManager;
    WorldBossManager worldBossManager;
};

// `impl` is the first data member of Client, so it is complete before the references are bound,
// whatever the order of this list. The references point into the heap block and stay good until
// the destructor has run.
Client::Client()
    : impl(std::make_unique<Impl>()), objectManager(impl->objectManager), sceneManager(impl->sceneManager),
      player(impl->player), tabFileCache(impl->tabFileCache), textureCache(impl->textureCache),
      commonCache(impl->commonCache), messageManager(impl->messageManager),
      notificationManager(impl->notificationManager), awardsManager(impl->awardsManager),
      rankManager(impl->rankManager), missionManager(impl->missionManager),
      animationManager(impl->animationManager), particleManager(impl->particleManager),
      skillModule(impl->skillModule), buffModule(impl->buffModule), npcModule(impl->npcModule),
      uiSystem(impl->uiSystem), worldMapManager(impl->worldMapManager),
      nearbyPlayerManager(impl->nearbyPlayerManager), iapManager(impl->iapManager),
      guideManager(impl->guideManager), plotManager(impl->plotManager),
      imagePathConfig(impl->imagePathConfig), functionManager(impl->functionManager),
      buffManager(impl->buffManager), reputationManager(impl->reputationManager),
      titleTypes(impl->titleTypes), characterSkillManager(impl->characterSkillManager),
      missionMapManager(impl->missionMapManager), taskManager(impl->taskManager),
      triggerManager(impl->triggerManager), plotPropsManager(impl->plotPropsManager),
      plotMoviesManager(impl->plotMoviesManager), busyManager(impl->busyManager),
      petManualManager(impl->petManualManager), strategyVideoManager(impl->strategyVideoManager),
      arenaManager(impl->arenaManager), roleUpgradeManager(impl->roleUpgradeManager),
      tickRequestServer(impl->tickRequestServer), starDiagramManager(impl->starDiagramManager),
      effectManager(impl->effectManager), activeBeautyManager(impl->activeBeautyManager),
      expressPayManager(impl->expressPayManager), dictionary(impl->dictionary),
      strongManager(impl->strongManager), missionChapterManager(impl->missionChapterManager),
      jumpManager(impl->jumpManager), legionWarManager(impl->legionWarManager),
      materialManager(impl->materialManager), soulManager(impl->soulManager),
      exchangeSoulManager(impl->exchangeSoulManager), designationModule(impl->designationModule),
      designationManager(impl->designationManager), proclamationManager(impl->proclamationManager),
      worldBossManager(impl->worldBossManager) {
    // The parser is a singleton and not part of Impl, so this lambda could outlive the Client that
    // it captures. The destructor therefore has to take it back.
    TabFileFeatureParser::getSingleton().textOfKey = [this](
                                                         const char* key) { return dictionary.forKey(key); };
    // Lets npcModule ask about designations without knowing their manager. The lambda is held by
    // npcModule itself, which goes with Impl, so the destructor doesn't reset it. For an unknown
    // id it returns false and leaves both strings as they were.
    npcModule.findDesignation = [this](int id, std::string& name, std::string& imagePath) {
        return designationManager.getDesigNameAndImagePath(id, name, imagePath);
    };
}

// Defined here and not in the header because the unique_ptr needs the complete Impl to delete it.
// The body runs before any member is destroyed, so whatever it closes can still reach every
// manager. Afterwards Impl is destroyed from worldBossManager up to services.
Client::~Client() {
    // Windows and scenes listen to managers and use them as they go.
    engine::Director::instance().shutDown();
    // Scenes and windows are emptied by hand, since waiting for the destructors of their managers
    // would be too late: the members declared below uiSystem, such as taskManager and dictionary,
    // are gone by then.
    sceneManager.removeAll();
    uiSystem.removeAll();
    // Comes after the windows and scenes have gone, so they can still look up texts while they
    // close, and before the dictionary that the lambda reads is destroyed.
    TabFileFeatureParser::getSingleton().textOfKey = nullptr;
}

// The same call as the one that effectManager makes, except that the caller chooses whether to
// queue.
void Client::playSound(int id, bool atOnce) {
    impl->soundManager.playSound(id, atOnce, -1);
}
void Client::playBG(int id, bool loop, bool remember) {
    impl->musicManager.playBG(id, loop, remember);
}
void Client::showVensoMenu(bool visible) {
    Vensolix::getSingleton().showMenu(visible);
}
// Passes on one window's wish for the count, whereas showVensoMenu passes a plain flag.
void Client::updateHideVensoMenuCount(bool hide) {
    Vensolix::getSingleton().updateHideMenuCount(hide);
}

// This getter and those below return the address of a member of Impl, so the result isn't null.
// The Client keeps ownership: callers must not delete the pointer or keep it beyond the life of
// the Client.
HintManager* Client::getHintManager() {
    return &impl->hintManager;
}
PlayerManager* Client::getPlayerManager() {
    return &impl->playerManager;
}
FightManager* Client::getFightManager() {
    return &impl->fightManager;
}
IncidentManager* Client::getIncidentManager() {
    return &impl->incidentManager;
}
WorldBroadcast* Client::getWorldBroadcast() {
    return &impl->worldBroadcast;
}
SoundManager* Client::getSoundManager() {
    return &impl->soundManager;
}
MusicManager* Client::getMusicManager() {
    return &impl->musicManager;
}
CarnivalManager* Client::getCarnivalManager() {
    return &impl->carnivalManager;
}
Settings* Client::getSettings() {
    return &impl->settings;
}
NpcDischargeManager* Client::getNpcDischargeManager() {
    return &impl->npcDischargeManager;
}
PlayerAvatarManager* Client::getPlayerAvatarManager() {
    return &impl->playerAvatarManager;
}
VipManager* Client::getVipManager() {
    return &impl->vipManager;
}

} // namespace qelvo
