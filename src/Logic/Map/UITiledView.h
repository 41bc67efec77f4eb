#pragma once

#include "Core/Map/MapPoint.h"
#include "Foundation/Event.h"
#include "Logic/Map/EaseStop.h"
#include "Logic/Map/UITiledViewDataSource.h"
#include "Logic/UI/Layers/UINodeRGBA.h"

#include <optional>

namespace qelvo {

class UITiledContentView;

/// A rectangle in map points.
struct Bound {
    float left = 0, right = 0, bottom = 0, top = 0;
};

/// A window onto a map that is far larger than any texture. The player drags, flings and pinches it. Its
/// viewport position is the map point in the middle of the view.
///
///     view->setContentSize(size);
///     view->initWithDataSource(&source);
///     view->setEntireMapSize(mapSize);
///     view->setViewPortPosition(x, y, false);
class UITiledView : public UINodeRGBA {
public:
    /// A finger has gone down there.
    Event<const MapPoint&> onTouched;
    /// By a drag, a fling or `setViewPortPosition`; not by a pinch.
    Event<> onViewPortMoved;
    Event<const TileGID&> onCenterTileChanged;
    /// An animated move has arrived.
    Event<> onMoveEnded;

    UITiledView();
    ~UITiledView() override;

    /// The source has to live as long as the view is in use.
    virtual void initWithDataSource(UITiledViewDataSource* dataSource);
    /// Also lets the viewport move over all of it.
    virtual void setEntireMapSize(engine::Size size);
    /// What can be seen stays inside.
    virtual void setMovingBound(const Bound& bound) { movingBound = bound; }
    virtual Bound getBoundInViewPort() const;
    /// An animated move takes 0.3 seconds, and fingers don't stop it.
    virtual void setViewPortPosition(double x, double y, bool animated);
    MapPoint getViewPortPosition() const { return viewport; }
    /// The zoom level in the ids of the tiles that are asked for from now on.
    virtual void setZLevel(int z);
    const TileGID& getCenterGID() const;

    void setContentViewScale(float scale);
    float getContentViewScale() const;
    void setMinContentViewScale(float scale);
    void setMaxContentViewScale(float scale);
    engine::Point getContentViewAnchorPointInPoints() const;

    void setPinchingListener(std::function<void(float before, float after)> listener);
    void setPinchEndListener(std::function<void()> listener);
    /// Every drag ends in a fling, so this tells that the map has come to rest.
    void setFlingEndListener(std::function<void()> listener);
    void setTouchPriority(int priority);
    /// Dragging and flinging; on at first.
    void enableTouchMove(bool enable) { dragEnabled = enable; }

    /// The source's answer. A tile that isn't wanted any more is dropped.
    void updateTileTexture(const TileGID& gid, engine::Texture* texture);
    /// Asks for the tiles that were cleared.
    void refreshTiledTextures();
    void clearTiledTextures();
    void clearTiledWithDefaultTexture();

    void onEnter() override;
    void onExit() override;
    void update(float dt) override;

private:
    /// What a fling's velocity is worked out from. Times are seconds on the engine's clock.
    struct Drag {
        engine::Point sum;
        double downTime = 0;
        std::optional<double> lastMoveTime;
        double moveGap = 0;

        /// Notes the pause since the last move.
        void step(double now);
    };
    struct AnimatedMove {
        MapPoint start, target;
        float elapsed = 0;
    };

    void onFingerDown(engine::Point place);
    void onFingerMoved(engine::Point delta);
    void onFingerReleased();
    void onPinching(float before, float after);

    /// The map follows so many points of the screen.
    void shift(engine::Point delta);
    void moveTo(MapPoint position);
    void stepAnimatedMove(float dt);
    /// In map points.
    MapPoint halfView() const;
    MapPoint clamped(MapPoint position) const;
    void refreshViewPortContent(bool force);
    void updateContentOrigin();

    engine::Ref<UITiledContentView> content;
    UITiledViewDataSource* source = nullptr;
    engine::Size mapSize;
    Bound movingBound;
    MapPoint viewport;
    MapPoint contentOrigin; // the lower left corner of the grid

    bool dragEnabled = true;
    Drag drag;
    EaseStop fling;
    AnimatedMove move;
    std::function<void(float, float)> pinchingListener;
};

} // namespace qelvo
