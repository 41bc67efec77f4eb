/*
 * Places a marker per legion on the star diagram and stretches a line between the two that fight.
 * initThroneDiagram fills the marker list from the war manager's table, and has to run before the
 * other methods find anything to work on. showLegions then passes the two ids at war to
 * setLegionsState, starts the scans and lays the line. That line is one node, made hidden in init
 * and moved on later calls.
 */
#include "Logic/UI/Ctrl/Arena/Stars/LegionView.h"

#include "Engine/Drawing/NineSlice.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/UILegion.h"

#include <cmath>
#include <limits>

namespace qelvo {

namespace {

// The line lies above the neutral markers but below the two at war, so its ends vanish under their
// thrones.
enum ZOrder { neutralZ = 1, lineZ, atWarZ };
constexpr float lineHeight = 2; // a thinner one falls between the pixels of a small screen

} // namespace

bool LegionView::init() {
    if (!Layer::init())
        return false;
    initLegionView();
    return true;
}

void LegionView::initLegionView() {
    throneLine = engine::create<engine::NineSlice>();
    throneLine->init(image_path("LEGION_WAR_LINE"));
    throneLine->setVisible(false);
    addChild(throneLine);
}

void LegionView::initThroneDiagram() {
    for (const LegionInfo& legion : client().legionWarManager.getLegionInfos()) {
        UILegion* marker = UILegion::create();
        if (!marker)
            continue;
        marker->initWithLegionInfo(legion);
        marker->setRadius(static_cast<float>(legion.screenRadius));
        marker->setPosition(legion.screenPosition);
        marker->setTouchEnabled(false);
        addChild(marker);
        markers.push_back(marker);
    }
    initThroneLine();
}

void LegionView::showLegions() {
    const LegionWarManager& war = client().legionWarManager;
    // Sides come before the scans, because setLegionType swaps the ring pictures and the scan
    // takes its scale from their size.
    setLegionsState(war.getCurrentLegionId(), war.getEnemyLegionId(war.getCurrentLegionId()));
    for (UILegion* marker : markers)
        marker->startScanAction();
    initThroneLine();
}

void LegionView::setLegionsState(int ownId, int enemyId) {
    for (UILegion* marker : markers) {
        const int id = marker->getLegionId();
        const LegionType side = id == ownId ? LEGION_SELF : id == enemyId ? LEGION_ENEMY : LEGION_NEUTRAL;
        marker->setLegionType(side, DISPLAY_NORMAL);
        marker->setZOrder(side == LEGION_NEUTRAL ? neutralZ : atWarZ);
    }
}

void LegionView::initThroneLine() {
    // The table numbers its legions from 0, in order: ids serve as indexes.
    const LegionWarManager& war = client().legionWarManager;
    const int own = war.getCurrentLegionId();
    const int enemy = war.getEnemyLegionId(own);
    if (!isIndexValid(own) || !isIndexValid(enemy))
        return;

    const engine::Point from = markers[own]->getPosition(), to = markers[enemy]->getPosition();
    const engine::Point way = from - to;
    if (std::abs(way.x) < std::numeric_limits<float>::epsilon())
        return;

    // With the anchor in its middle, the line can be put on the midpoint and turned there. Ends at
    // (100, 50) and (400, 450) give a length of 500 around (250, 250).
    throneLine->setAnchorPoint({0.5f, 0.5f});
    throneLine->setContentSize({way.length(), lineHeight});
    throneLine->setRotation(engine::rotation_along(way));
    throneLine->setPosition((from + to) / 2);
    throneLine->setVisible(true);
    throneLine->setZOrder(lineZ);
}

void LegionView::resetAllLegions() {
    for (UILegion* marker : markers)
        marker->stopScanAction();
}

} // namespace qelvo
