/*
 * Builds a page with a grid of nearby players' icons and a radar scan beside it. Each row of the
 * grid has one title and each column one group size and relationship. The radar sits in an area of
 * its own, whose endless action starts the scan again and again.
 */
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Social/PlayerAvatarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Streets/UIRadarScan.h"
#include "Logic/World/NearbyPlayerIcon.h"
#include "Pages.h"

using namespace qelvo;
using namespace qelvo::engine;

namespace gallery {

namespace {

/// The first four titles, alone and as ever larger groups.
void add_icons(Node* page) {
    for (int title = 1; title <= 4; ++title) {
        for (int column = 0; const int count : {1, 2, 40, 150}) {
            NearbyPlayerIcon* icon = NearbyPlayerIcon::autoCreate();
            icon->setRankTitleCount(title, column + 1, count);
            icon->setRelationship(SuperiorSubordinateRelationship(column));
            client().getPlayerAvatarManager()->setPlayerAvatarAsync(
                icon->getAvatar(), "", title, AvatarSize::badge);
            // Title 1 in column 0 lands at (690, 425), title 4 in column 3 at (1050, 35). The
            // column is counted up here, after its other uses.
            icon->setPosition(
                static_cast<float>(690 + 120 * column++), static_cast<float>(555 - 130 * title));
            page->addChild(icon);
        }
    }
}

} // namespace

Node* street_markers_page() {
    auto* page = create<Node>();
    add_icons(page);

    auto* area = create<Node>();
    area->setContentSize({660, 560});
    page->addChild(area, -1);
    auto* radar = create<UIRadarScan>();
    area->addChild(radar);
    // The area runs the action and also holds the radar, so the captured pointer lasts as long as
    // the action needs it.
    area->runAction(repeat_forever(sequence({call([radar] { radar->show(); }), delay(4.6f)})));
    return page;
}

} // namespace gallery
