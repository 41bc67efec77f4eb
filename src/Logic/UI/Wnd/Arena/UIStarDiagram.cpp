/*
 * Shows the star map or the legion diagram in one window, and zooms from a tapped place into the
 * world map. switchStarDiagramToMode sets which view and which buttons are visible, and data
 * arrives through the events registered in initUI. A valid touch switches the world map to that
 * place, hides the controls and runs touchEffect, which ends by hiding the window. The closing
 * event takes the same way out, from the middle of the window.
 */
#include "Logic/UI/Wnd/Arena/UIStarDiagram.h"

#include "Core/Protocols/Messages/Arena/LegionWar.h"
#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Input/Touch.h"
#include "Engine/Rendering/RenderTexture.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Managers/Arena/StarDiagramManager.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/Stars/LegionView.h"
#include "Logic/UI/Ctrl/Arena/Stars/StarDiagramView.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossRank.h"

namespace qelvo {

namespace {

constexpr int streetZoomLevel = 7;
constexpr float zoomSeconds = 1, zoomScale = 5, pauseSeconds = 0.5f;
constexpr int rippleAnimation = 53, zoomMusic = 6, zoomSound = 2035;

} // namespace

UIStarDiagram::UIStarDiagram() {
    bind("layerBcg", layerBcg);
    bind("lblDec", lblDec);
    bind("sprStarDiagramBackground", sprStarDiagramBackground);
    bind("sprEnterLegionWar", sprEnterLegionWar);
    bind("sprEnterStarDiagram", sprEnterStarDiagram);
    bind("sprBack", sprBack);
    bind("btnResetLocation", btnResetLocation);
    bind("btnLegionRank", btnLegionRank);
    bind("btnEnterLegion", btnEnterLegion);
    on("onClickBtnCastle", [] { client().sceneManager.switchTo("basecamp"); });
    on("onBtnThroneClicked", &UIStarDiagram::switchStarDiagramMode);
    on("onBtnResetLocationClicked", [] { client().legionWarManager.requestResetLegion(); });
    on("onBtnLegionRankClicked", &UIStarDiagram::openLegionRank);

    // Paired with the call in the destructor, so the count follows the object's life and not its
    // being shown or hidden.
    client().updateHideVensoMenuCount(true);
}

UIStarDiagram::~UIStarDiagram() {
    client().updateHideVensoMenuCount(false);
}

void UIStarDiagram::initUI() {
    engine::Textures::instance().loadInBackground(image_path("STAR_IMG"));

    starView = StarDiagramView::create();
    legionView = LegionView::create();
    legionView->setTouchEnabled(false);
    layerBcg->addChild(starView);
    layerBcg->addChild(legionView);
    // Never added to the window: isTouchInside only reads its pixels.
    landMask = engine::create<engine::Sprite>();
    load_picture_key(landMask.get(), "STAR_MASK_IMG");

    StarDiagramManager& diagram = client().starDiagramManager;
    // Registered before updateData, so that an event raised by that call is heard. starView has to
    // exist by then, because the handler uses it.
    registerListenEvent(diagram.starDistEvent, [this](bool closed) { onStarDist(closed); });
    diagram.updateData();

    LegionWarManager& war = client().legionWarManager;
    registerListenEvent(war.generalInfoEvent, [this] { legionView->showLegions(); });
    registerListenEvent(war.resetLegionEvent, [this, &war] {
        // Set before the redraw, so that showLegions already runs with the new reason.
        war.setFailToChangeReason(CHANGE_IMPOSSIBLE);
        legionView->showLegions();
    });
    legionView->initThroneDiagram();
    // On a new day one may change the legion again.
    afterEachReturn([this, &war] {
        // The star map needs no request here, since each switch to the legions sends one.
        if (mode == legionDiagram)
            war.requestLegionWarGeneralInfo();
    });

    blink(lblDec, 1.6f, 2);
    // Comes last, as it shows and hides the views created above.
    switchStarDiagramToMode(starMap);
}

void UIStarDiagram::onStarDist(bool closed) {
    if (closed)
        return touchEffect(convertToWorldSpace(middle_of(*this)));

    starView->updateData();
}

void UIStarDiagram::switchStarDiagramMode() {
    if (mode == legionDiagram)
        return switchStarDiagramToMode(starMap);

    switchStarDiagramToMode(legionDiagram);
    // The view is switched at once and may show older data, until generalInfoEvent redraws the
    // legions.
    client().legionWarManager.requestLegionWarGeneralInfo();
}

void UIStarDiagram::switchStarDiagramToMode(StarDiagramMode newMode) {
    mode = newMode;
    const bool legions = mode == legionDiagram;

    starView->setVisible(!legions);
    sprEnterLegionWar->setVisible(!legions);
    legionView->setVisible(legions);
    sprEnterStarDiagram->setVisible(legions);
    btnResetLocation->setVisible(legions);
    btnLegionRank->setVisible(legions);

    load_picture_key(
        sprStarDiagramBackground, legions ? "LEGION_WAR_LEGION_DIAGRAM" : "LEGION_WAR_STAR_DIAGRAM");
    // Both pictures are placed by their lower left corner, so they start at the same point
    // whatever their sizes.
    sprStarDiagramBackground->setAnchorPoint({0, 0});
}

void UIStarDiagram::openLegionRank() {
    // Without ranks the player gets a message in place of an empty list.
    if (client().legionWarManager.getLegionRanks().empty())
        return toast("LEGION_WAR_NO_RANK");
    client().uiSystem.openWnd("world_boss_rank", {UIWorldBossRank::legionWar});
}

bool UIStarDiagram::isTouchInside(const engine::Touch& touch) const {
    // The mask is read only for points within the window. A fully transparent pixel counts as
    // outside, so the mask has to line up with the window's own coordinates.
    return covers(touch.getLocation()) && engine::alpha_at(*landMask, convertTouchToNodeSpace(touch)) != 0;
}

void UIStarDiagram::onTouchEnded(engine::Touch& touch) {
    const StarDiagramManager& diagram = client().starDiagramManager;
    if (!isTouchInside(touch) || !diagram.canConvertToLocation())
        return toast("WORLD_TOUCH_NOT_INSIDE");
    // Only the first accepted touch goes on, so a second tap during the zoom can't start it again.
    // Refused taps return before this and leave the flag alone, so the player can try another
    // place.
    if (std::exchange(touched, true))
        return;

    // The window is centred on the screen, and may be wider.
    const engine::Size screen = engine::Director::instance().getWinSize();
    // With a window 1200 wide on a screen of 1000, the shift is 600 - 500 = 100, and a touch at x
    // = 300 means 400 on the diagram.
    const engine::Point onDiagram =
        touch.getLocation() + middle_of(*this) - engine::Point{screen.width / 2, screen.height / 2};
    // Latitude comes first, taken from y, then longitude from x.
    client().worldMapManager.switchToWorldSceneWithLocation(
        {diagram.pointYConvertLocationLat(onDiagram.y), diagram.pointXConvertLocationLon(onDiagram.x)},
        streetZoomLevel);
    client().nearbyPlayerManager.requestNearbyPlayers(false);

    // Takes the controls away before the zoom, which would otherwise run with them still in view.
    set_visible(
        {sprEnterLegionWar, sprEnterStarDiagram, sprBack, btnResetLocation, btnLegionRank, btnEnterLegion},
        false);
    touchEffect(touch.getLocation());
    client().legionWarManager.requestLegionWarGeneralInfo();
}

void UIStarDiagram::touchEffect(engine::Point screenPoint) {
    // The anchor goes to the point, without moving the picture, so that it grows around it.
    const engine::Point place = layerBcg->convertToNodeSpace(screenPoint);
    const engine::Size size = getContentSize();
    // Without this the position would refer to the corner and not to the anchor.
    layerBcg->ignoreAnchorPointForPosition(false);
    // The anchor is a fraction of the size: the point (300, 200) in a window of 1200 by 800 gives
    // (0.25, 0.25). This takes the layer to be as large as the window.
    layerBcg->setAnchorPoint({place.x / size.width, place.y / size.height});
    // Moving the position by as much as the anchor moved leaves the layer's corner at its parent's
    // origin.
    layerBcg->setPosition(layerBcg->getAnchorPointInPoints());
    layerBcg->setScale(1);
    // Has to follow the lines above: only with the corner at the origin and a scale of 1 does a
    // point in the layer's space also serve as a position in its parent, which move_to expects.
    const engine::Point target = layerBcg->convertToNodeSpace(convertToWorldSpace(middle_of(*this)));

    starView->setIsDraw(false);
    // The blinking begun in initUI would otherwise go on working on the label that is hidden next.
    lblDec->stopAllActions();
    lblDec->setVisible(false);

    // Moving, growing and fading share one second and the pause takes half of one, so the window
    // hides about 1.5 seconds after the ripple starts.
    layerBcg->runAction(engine::sequence({engine::call([this, place] { playRipple(place); }),
        engine::parallel({engine::move_to(zoomSeconds, target), engine::scale_to(zoomSeconds, zoomScale),
            engine::fade_out(zoomSeconds)}),
        engine::delay(pauseSeconds), engine::call([this] { hide(); })}));
}

void UIStarDiagram::playRipple(engine::Point place) {
    auto* ripple = engine::create<engine::Sprite>();
    ripple->setPosition(place);
    // As a child of the layer the ripple takes part in the zoom, and `place` is already in the
    // layer's coordinates.
    layerBcg->addChild(ripple);
    ripple->runAction(client().animationManager.createAnimation(rippleAnimation, false, false).get());

    client().playBG(zoomMusic, true, true);
    client().playSound(zoomSound, false);
}

} // namespace qelvo
