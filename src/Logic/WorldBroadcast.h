#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <functional>

namespace qelvo {

class Player;
class Scene;

/// The notice board of the game: happenings that concern many and belong to nobody. Whoever sees one fires
/// it; who wants to know listens.
class WorldBroadcast : public virtual FinalClass<WorldBroadcast, true> {
public:
    /// What a hint's number stands for.
    enum class HintMode { mission, chapter };

    /// A new account's data are in place.
    Event<Player&> onPlayerLoaded;
    Event<> onMissionRewardDone;

    // The window of a mission chapter. Chapters are numbered for each difficulty.
    Event<int> onMissionChapterShown;
    Event<int> onMissionChapterChanged;
    Event<> onMissionChapterHidden;
    Event<> onMissionChapterHideStart;
    /// Chapter, section and difficulty to show.
    Event<int, int, int> onSectionDetailUpdate;

    /// For every scene that the SceneManager knows.
    Event<Scene&> onSceneEnter;
    Event<Scene&> onSceneExit;

    // Fights and their ends.
    Event<int> onMissionFightStart;
    Event<> spareEvent1;
    /// The player has read the result; who started the fight goes on.
    Event<> onBattleResultClosed;
    /// Time to leave the fight scene.
    Event<> onFightExit;
    /// Chapter, section, stars before and now.
    Event<int, int, int, int> onSectionStarRaised;
    /// Chapter and section that the player wants to enter. A listener that sets the flag calls the function
    /// itself, when it is ready.
    Event<int, int, bool&, std::function<void()>> onMissionEntering;
    /// Chapter, section, whether it was won, whether stars were gained; flag and function as above.
    Event<int, int, bool, bool, bool&, std::function<void()>> onMissionFightFinished;

    Event<> onTeamReset;
    Event<> spareEvent2;
    Event<> onSkillPointsChanged;
    Event<> onAvatarUploaded;
    /// The street map has gone to a player.
    Event<> onWorldMapPlayerFocused;
    /// The scene from before a fight is back.
    Event<> onReturnFromFight;
    Event<> onStrategyVideoReturn;

    Event<> onMissionChapterFadeOutStart;
    Event<> onMissionChapterFadeOutEnd;
    Event<> onDetailMapOpen;
    /// Bring this chapter into view.
    Event<int> onGotoMissionChapter;
    Event<> onCastleClicked;

    /// Place on screen and amount of an award that flies to its counter, and what to do there.
    Event<const engine::Point&, int, std::function<void()>> onAwardFly;
    Event<const engine::Point&, int, std::function<void()>> spareEvent3;
    Event<> onCoinBarRefresh;
    /// A soul's value, and where it was picked up.
    Event<int, const engine::Point&> onSoulTouched;
    Event<int> onSoulCollected;

    /// The base camp stands, and windows may open over it.
    Event<> onBasecampLoaded;
    Event<int, HintMode> onTaskHintInChapter;
    Event<int, HintMode> onSectionHint;
    Event<> onTaskHintOtherChapter;
    Event<> onAvatarChangeClicked;
    /// Whether an entry of the carnival has an award to fetch.
    Event<int, bool> onCarnivalEntryAward;
};

} // namespace qelvo
