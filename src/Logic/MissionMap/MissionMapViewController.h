#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Mission/MissionRecords.h"
#include "Logic/MissionMap/FrameWorker.h"

#include <list>
#include <map>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class MissionIslandArea;
class MissionMapView;
class UIMissionChapter;

/// Makes the island map a part of the game: puts the islands on it, keeps their badges and the arrows up to
/// date, and opens and closes their chapters. It remembers where the player has been, to return there after a
/// fight.
class MissionMapViewController {
public:
    /// How a chapter's window shows an area.
    struct AreaState {
        int areaId = 0;
        MissionDifficulty difficulty = MissionDifficulty::normal;
        int section = 0;        // the one opened last
        bool overwrite = false; // it counts instead of what is remembered of the area
    };

    MissionMapViewController();
    virtual ~MissionMapViewController();

    // For the scene.

    void initWithParentView(engine::Node* parent);
    MissionMapView* getView() const { return view.get(); }
    MissionMapView* getMapView() const { return view.get(); }
    /// At each entry; with `visibleNow` what is on the screen is loaded at once.
    void loadView(bool visibleNow);
    void unloadView();
    void loadMapTextures(bool visibleNow);
    void unloadMapTextures();
    void refreshMissionMap();
    void update(float dt) { worker.update(dt); }

    /// As a tap on the island does. A closed one tells why, and gives false.
    bool tryOpenDetailMap(int areaId);
    void openDetailMapWithAnimation(const AreaState& state);
    /// Turns and zooms, but opens nothing.
    void scrollIslandToCenter(const AreaState& state);
    /// Already zoomed in. Null when the player has been nowhere yet.
    UIMissionChapter* openLastMissionChapter();
    void openLastMissionChapterAndSectionDetailUI();

    /// Makes the area the one that was visited last, and gives the state that counts for it.
    const AreaState& visitChapterArea(const AreaState& state);
    void updateChapterAreaState(int areaId, MissionDifficulty difficulty, int section);

private:
    void updateVisibility();
    void loadIslands();
    void unloadIslands();
    void updateHintState();
    void hideHintState();
    void updateArrows();

    UIMissionChapter* openDetailMap(const AreaState& state, bool delayTextures);
    void gotoChapter(int chapterId);
    void openAfterFadeOut(const AreaState& state);
    void closeMissionChapterMapWithAnimation();

    engine::Ref<MissionMapView> view;
    std::map<int, engine::Ref<MissionIslandArea>> islandAreas;
    FrameWorker worker;                // gives the islands their shapes
    std::list<AreaState> visitedAreas; // the latest last
    bool underFullWindow = false, underChapter = false;
    bool chapterFadesOut = false;
    Subscriptions subscriptions;
};

} // namespace qelvo
