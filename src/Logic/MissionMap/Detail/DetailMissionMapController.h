#pragma once

#include "Foundation/Subscriptions.h"
#include "Logic/Map/UITiledView.h"
#include "Logic/MissionMap/Effects/DetailMissionMapEffectController.h"
#include "Logic/MissionMap/FrameWorker.h"
#include "Logic/WorldBroadcast.h"

#include <set>

namespace qelvo {

/// The view of the detail map. It gets touches after the windows and before the island map.
class DetailMissionMap : public UITiledView {
public:
    bool init() override;
};

/// Shows the detail map for the chapter window: brings the view its tiles, and keeps a node over them for all
/// that stands on the map.
class DetailMissionMapController : public UITiledViewDataSource {
public:
    /// Runs after every move of the map.
    std::function<void()> onViewPortMoved;

    DetailMissionMapController();
    virtual ~DetailMissionMapController();

    /// Once, before all else.
    void initWithViewSize(engine::Size size);
    /// Every frame: loads a few of the tiles that are waiting.
    void update(float dt) { worker.update(dt); }

    void showView(engine::Node* parent);
    void hide();
    /// The smoke and sparkles of the chapter that `setMapMovingPosition` named.
    void showEffects();
    void hideEffects() { effects.removeEffectFromParent(); }

    /// Brings a point to the middle of the view, as far as the bound lets it.
    void setMapMovingPosition(int chapter, engine::Point point, const Bound& bound, bool animated);
    /// What `onSectionHint` tells when an animated move has arrived.
    void setHint(int id, WorldBroadcast::HintMode mode);
    engine::Point getViewPortPosition() const { return view->getViewPortPosition().toPoint(); }
    /// Its children stand in the map's points.
    engine::Node* getObjContainer() const { return objects.get(); }

    /// Off, the view's requests are only collected until `flushGIDs`.
    void setAutoFlushGid(bool on) { autoFlush = on; }
    void flushGIDs();

    void getTextureWithGID(const TileGID& gid) override;
    engine::Texture* getDefaultTexture() override { return nullptr; }
    engine::Size getTileSize() override;
    int getVisibleTileRow() override;
    int getVisibleTileColumn() override;

private:
    void serve(const TileGID& gid);
    void alignObjects();

    engine::Ref<DetailMissionMap> view;
    engine::Ref<engine::ColorNode> objects;
    DetailMissionMapEffectController effects;
    FrameWorker worker;

    int chapterId = 0;
    std::set<TileGID> pending;
    bool autoFlush = true;
    int hintId = -1;
    WorldBroadcast::HintMode hintMode = WorldBroadcast::HintMode::mission;
    Subscriptions subscriptions;
};

} // namespace qelvo
