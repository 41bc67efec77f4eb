#pragma once

#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <memory>

namespace qelvo {

class ActiveBeautyManager;
class AnimationManager;
class ArenaManager;
class AwardsManager;
class BuffManager;
class BuffModule;
class BusyManager;
class CarnivalManager;
class CharacterSkillManager;
class CommonCache;
class DesignationManager;
class DesignationModule;
class EffectManager;
class ExchangeSoulManager;
class ExpressPayManager;
class FightManager;
class FunctionManager;
class GuideManager;
class HintManager;
class IAPManager;
class ImagePathConfig;
class IncidentManager;
class JumpManager;
class LanguageDictionary;
class LegionWarManager;
class MaterialManager;
class MessageManager;
class MissionChapterManager;
class MissionManager;
class MissionMapManager;
class MusicManager;
class NearbyPlayerManager;
class NotificationManager;
class NpcDischargeManager;
class NpcModule;
class ObjectManager;
class ParticleManager;
class PetManualManager;
class Player;
class PlayerAvatarManager;
class PlayerManager;
class PlotManager;
class PlotMoviesManager;
class PlotPropsManager;
class ProclamationManager;
class RankManager;
class ReputationManager;
class RoleUpgradeManager;
class SceneManager;
class Settings;
class SkillModule;
class SoulManager;
class SoundManager;
class StarDiagramManager;
class StrategyVideoManager;
class StrongMananger;
class TabFileCache;
class TaskManager;
class TextureCache;
class TickRequestServer;
class TitleTypes;
class TriggerManager;
class UISystem;
class VipManager;
class WorldBossManager;
class WorldBroadcast;
class WorldMapManager;

/// The root of the game: owns every manager for the life of the process. Everybody reaches the others through
/// it, `client().taskManager` (Shortcuts.h), from source files only.
///
/// Building it loads nothing; the loading scene does. A manager must not ask for the Client in its own
/// constructor, when there is none yet.
class Client : public Singleton<Client, Client>, public virtual FinalClass<Client, true> {
    struct Impl;
    std::unique_ptr<Impl> impl;

public:
    Client();
    ~Client();

    /// Queued unless `atOnce`: a burst of sounds is spread over the next frames.
    void playSound(int id, bool atOnce);
    /// `remember` makes it the track that the music comes back to.
    void playBG(int id, bool loop, bool remember);

    // The publisher's floating menu, and how many open windows want it hidden.
    void showVensoMenu(bool visible);
    void updateHideVensoMenuCount(bool hide);

    HintManager* getHintManager();
    PlayerManager* getPlayerManager();
    FightManager* getFightManager();
    IncidentManager* getIncidentManager();
    WorldBroadcast* getWorldBroadcast();
    SoundManager* getSoundManager();
    MusicManager* getMusicManager();
    CarnivalManager* getCarnivalManager();
    Settings* getSettings();
    NpcDischargeManager* getNpcDischargeManager();
    PlayerAvatarManager* getPlayerAvatarManager();
    VipManager* getVipManager();

    ObjectManager& objectManager;
    SceneManager& sceneManager;
    Player& player;
    TabFileCache& tabFileCache;
    TextureCache& textureCache;
    CommonCache& commonCache;
    MessageManager& messageManager;
    NotificationManager& notificationManager;
    AwardsManager& awardsManager;
    RankManager& rankManager;
    MissionManager& missionManager;
    AnimationManager& animationManager;
    ParticleManager& particleManager;
    SkillModule& skillModule;
    BuffModule& buffModule;
    NpcModule& npcModule;
    UISystem& uiSystem;
    WorldMapManager& worldMapManager;
    NearbyPlayerManager& nearbyPlayerManager;
    IAPManager& iapManager;
    GuideManager& guideManager;
    PlotManager& plotManager;
    ImagePathConfig& imagePathConfig;
    FunctionManager& functionManager;
    BuffManager& buffManager;
    ReputationManager& reputationManager;
    TitleTypes& titleTypes;
    CharacterSkillManager& characterSkillManager;
    MissionMapManager& missionMapManager;
    TaskManager& taskManager;
    TriggerManager& triggerManager;
    PlotPropsManager& plotPropsManager;
    PlotMoviesManager& plotMoviesManager;
    BusyManager& busyManager;
    PetManualManager& petManualManager;
    StrategyVideoManager& strategyVideoManager;
    ArenaManager& arenaManager;
    RoleUpgradeManager& roleUpgradeManager;
    TickRequestServer& tickRequestServer;
    StarDiagramManager& starDiagramManager;
    EffectManager& effectManager;
    ActiveBeautyManager& activeBeautyManager;
    ExpressPayManager& expressPayManager;
    LanguageDictionary& dictionary;
    StrongMananger& strongManager;
    MissionChapterManager& missionChapterManager;
    JumpManager& jumpManager;
    LegionWarManager& legionWarManager;
    MaterialManager& materialManager;
    SoulManager& soulManager;
    ExchangeSoulManager& exchangeSoulManager;
    DesignationModule& designationModule;
    DesignationManager& designationManager;
    ProclamationManager& proclamationManager;
    WorldBossManager& worldBossManager;
};

} // namespace qelvo
