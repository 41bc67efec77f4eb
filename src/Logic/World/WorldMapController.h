#pragma once

#include "Logic/Map/MapViewController.h"
#include "Logic/World/NearbyPlayerMergeManager.h"

#include <map>
#include <memory>
#include <vector>

namespace qelvo {

class MapObj;
class MMEDisplayBaseNode;
class WorldMapManager;
class WorldPlayerObj;
struct CharacterAvatarInfo;
struct ResponseNearbyPlayer;

/// The street map of the world scene, with the player, other players, legions and the world boss on it. It
/// follows the player until it is moved; then an arrow leads back. Other features may have it show one player
/// alone, until others are searched for or the scene is left.
class WorldMapController : public MapViewController {
public:
    explicit WorldMapController(WorldMapManager& manager);
    ~WorldMapController() override;

    void initWithViewSize(engine::Size size) override;
    void viewWillAppear() override;
    void viewWillDisappear() override;

    void updatePlayerLocation(const LocationCoordinate& location);
    /// Hides the other players and goes to this one.
    void pinFocusPlayerObj(const CharacterAvatarInfo& info);

protected:
    void processViewPortMovingEvent() override;
    void processViewPortMoveEndEvent() override;
    void processPinchingEvent(float scale) override;
    void processPinchEndEvent() override;

private:
    void addArrow(engine::Size size);
    void refreshArrow();
    void onArrowClicked();

    void showOwnFigure();
    /// In place of those that are shown.
    void showNearbyPlayers(const std::vector<ResponseNearbyPlayer>& players);
    void removeNearbyPlayers();

    void addLegions();
    void refreshLegions();
    void refreshLegionRanges();
    void removeLegions();

    void addWorldBoss();
    void removeWorldBoss();

    void pinAt(MapObjBase& object, const LocationCoordinate& location);

    WorldMapManager& world;

    std::shared_ptr<WorldPlayerObj> playerMarker;
    std::shared_ptr<MapObj> arrow;
    bool followPlayer = true;
    bool locateOnAppear = true;

    std::map<long long, std::shared_ptr<NearbyPlayerGroup>> groups; // by player id
    /// Built while the scene changes, and used again: dozens at once would take longer than a frame.
    std::vector<std::shared_ptr<NearbyPlayerGroup>> spareGroups;
    std::shared_ptr<NearbyPlayerGroup> focusGroup;
    bool focusMode = false;
    NearbyPlayerMergeManager merger;

    std::map<long long, engine::Ref<UILegion>> legions;
    Subscriptions legionListeners;
    std::shared_ptr<MMEDisplayBaseNode> boss;
};

} // namespace qelvo
