#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class LegionView;
class StarDiagramView;

/// The door from the base camp to the streets: the whole land at night, with either all players as stars or
/// the legions. A tap on the land zooms in, and the street map of that place takes over.
class UIStarDiagram : public UIWndBase {
public:
    enum StarDiagramMode { starMap, legionDiagram };

    UIStarDiagram();
    ~UIStarDiagram() override;

    void onLoaded() override { initUI(); }
    void onTouchEnded(engine::Touch& touch) override;

private:
    void initUI();
    void onStarDist(bool closed);

    void switchStarDiagramMode();
    void switchStarDiagramToMode(StarDiagramMode newMode);
    void openLegionRank();

    /// On the land, not in the sea.
    bool isTouchInside(const engine::Touch& touch) const;
    /// Zooms into this point of the screen, and closes the window.
    void touchEffect(engine::Point screenPoint);
    void playRipple(engine::Point place);

    engine::Layer* layerBcg = nullptr;
    engine::LabelTTF* lblDec = nullptr;
    engine::Sprite* sprStarDiagramBackground = nullptr;
    engine::Sprite* sprEnterLegionWar = nullptr;
    engine::Sprite* sprEnterStarDiagram = nullptr;
    engine::Sprite* sprBack = nullptr;
    UIControlButton* btnResetLocation = nullptr;
    UIControlButton* btnLegionRank = nullptr;
    UIControlButton* btnEnterLegion = nullptr;

    // Children of the background.
    StarDiagramView* starView = nullptr;
    LegionView* legionView = nullptr;

    engine::Ref<engine::Sprite> landMask;
    StarDiagramMode mode = starMap;
    bool touched = false;
};

} // namespace qelvo
