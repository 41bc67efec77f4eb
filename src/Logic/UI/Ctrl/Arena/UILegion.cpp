/*
 * Builds a legion's marker from sprites and runs its radar animation. init lays out the parts
 * around the throne's centre, initWithLegionInfo supplies data and radius, and setLegionType picks
 * the pictures for the legion's side. startScanAction then grows the rings to the radius and,
 * after the second one, lets the circle blink if that side is at war. Radius and side are the
 * state these steps share: the scale is computed when a scan starts, the side is read again when
 * the circle is due. A tap goes through openWar to the war window.
 */
#include "Logic/UI/Ctrl/Arena/UILegion.h"

#include "Engine/Actions/Actions.h"
#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Map/AMapUtil.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int legionWarFunction = 15;

constexpr float smallestRange = 0.3f, largestRange = 5;
constexpr float ringStartScale = 0.2f;
// The first ring runs from 0 to 3.3 seconds, the second from 1.2 to 4.5. Fading takes up the last
// 1.5 seconds of each run.
constexpr float ringPause = 1.2f, ringSeconds = 3.3f, ringFadeSeconds = 1.5f;

/// Keys of the image table.
struct Looks {
    const char* ring;
    const char* throne;
};

Looks looks_of(LegionType side) {
    switch (side) {
    case LEGION_SELF:
        return {"LEGION_WAR_SELF", "LEGION_WAR_THRONE_SELF"};
    case LEGION_ENEMY:
        return {"LEGION_WAR_ENEMY", "LEGION_WAR_THRONE_SELECTED"};
    default:
        return {"LEGION_WAR_NEUTRAL", "LEGION_WAR_THRONE_UNSELECTED"};
    }
}

bool is_at_war_with_player(LegionType side) {
    return side == LEGION_SELF || side == LEGION_ENEMY;
}

} // namespace

UILegion* UILegion::create() {
    return engine::create<UILegion>();
}

bool UILegion::init() {
    if (!MapObj::init())
        return false;

    throne = addPicture("LEGION_WAR_THRONE_UNSELECTED");
    if (!throne->getTexture())
        return false;
    // Size and anchor must be set before the centre is read, as it is derived from both.
    setContentSize(throne->getContentSize());
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(false);
    const engine::Point centre = getAnchorPointInPoints();
    throne->setPosition(centre);
    throne->setScale(0.8f);

    for (engine::Sprite** circle : {&rings[0], &rings[1], &range}) {
        *circle = addPicture("LEGION_WAR_SELF");
        (*circle)->setPosition(centre);
        (*circle)->setVisible(false);
    }

    namePlate = addPicture("LEGION_WAR_NAME");
    namePlate->setPosition(centre + engine::Point{0, -25});
    namePlate->setScaleX(0.8f);

    lblName = engine::create<UILabelTTF>("", "Helvetica_Bold", 14.0f);
    lblName->setPosition(centre + engine::Point{0, -24});
    addChild(lblName);
    return true;
}

engine::Sprite* UILegion::addPicture(const char* key) {
    auto* sprite = engine::create<engine::Sprite>();
    load_picture_key(sprite, key);
    addChild(sprite);
    return sprite;
}

void UILegion::initWithLegionInfo(const LegionInfo& info) {
    legion = info;
    radius = static_cast<float>(info.screenRadius);
    lblName->setString(info.name);
}

void UILegion::setLegionType(LegionType newSide, DisplayType display) {
    range->setVisible(false);
    side = newSide;

    const Looks looks = looks_of(side);
    for (engine::Sprite* ring : rings)
        load_picture_key(ring, looks.ring);
    // A neutral legion's circle isn't shown, so it may keep its former picture.
    if (is_at_war_with_player(side))
        load_picture_key(range, looks.ring);
    load_picture_key(throne, looks.throne);

    if (display == DISPLAY_ENLARGED)
        throne->setScale(1.25f);
    else if (display == DISPLAY_NORMAL)
        throne->setScale(1);
}

void UILegion::setOpacity(unsigned char opacity) {
    for (engine::Sprite* part :
        std::initializer_list<engine::Sprite*>{rings[0], rings[1], range, throne, lblName, namePlate})
        part->setOpacity(opacity);
}

void UILegion::refreshLegionRanges() {
    // Latitudes are in millionths of a degree, so 31'230'000 stands for 31.23. The radius is the
    // screen distance in y between two points on the same longitude, which is why it changes with
    // the zoom.
    const auto mapY = [this](long long latitude) {
        return gps_coord_assist::locationToScreenPoint({latitude / 1e6, legion.longitude / 1e6}).y;
    };
    radius = static_cast<float>(mapY(legion.radiusLatitude) - mapY(legion.latitude));
    startScanAction();
}

// A picture 100 wide has a radius of 50, so a territory of 120 points needs a scale of 2.4. One of
// 400 would need 8 and is held at 5; a radius of 0 ends at 0.3. A picture without width gets 1,
// which avoids a division by zero.
float UILegion::rangeScale(const engine::Sprite& circle) const {
    const float ownRadius = circle.getContentSize().width / 2;
    return ownRadius > 0 ? std::clamp(radius / ownRadius, smallestRange, largestRange) : 1;
}

void UILegion::startScanAction() {
    using namespace engine;
    // A scan may still be running; its actions would pull at the rings along with the new ones.
    stopScanAction();
    scan(*rings[0], 0);
    scan(*rings[1], ringPause);

    range->setScale(rangeScale(*range));
    range->stopAllActions();
    // After 1.2 + 3.3 = 4.5 seconds the second ring is done. The side is read then, so a change
    // during the sweep still counts.
    range->after(ringPause + ringSeconds, [this] {
        range->setVisible(is_at_war_with_player(side));
        // The endless sequence begins with a fade-in, so the circle has to start out dark.
        range->setOpacity(0);
        range->runAction(repeat_forever(sequence({fade_in(1.2f), delay(1), fade_out(1.2f)})));
    });
}

// Two sequences run side by side on the ring: one waits, shows it at once and grows it, the other
// fades it out. For the first ring the fade starts at 3.3 - 1.5 = 1.8 seconds and ends with the
// growth. The closing shrink leaves the ring small and dark for the next scan.
void UILegion::scan(engine::Sprite& ring, float wait) const {
    using namespace engine;
    const auto shrink = [&ring] {
        ring.setScale(ringStartScale);
        ring.setOpacity(0);
    };
    ring.setVisible(true);
    shrink();
    ring.runAction(
        sequence({delay(wait), fade_in(0), scale_to(ringSeconds, rangeScale(ring)), call(shrink)}));
    ring.runAction(sequence({delay(wait + ringSeconds - ringFadeSeconds), fade_out(ringFadeSeconds)}));
}

void UILegion::stopScanAction() {
    for (engine::Sprite* ring : rings)
        ring->stopAllActions();
    range->setVisible(false);
}

void UILegion::setOnClickedEnable() {
    setOnClicked([this] { openWar(); });
}

void UILegion::openWar() const {
    if (client().functionManager.isFunctionLocked(legionWarFunction))
        return toast("LEGION_WAR_LEGION_LOCKED");

    LegionWarManager& war = client().legionWarManager;
    if (!war.getIsLegionWarBegins())
        return toast("LEGION_WAR_LEGION_NOT_BEGIN");

    // The selection is set first, so it is in place by the time the window opens.
    war.setSelectedLegionId(legion.legionId);
    client().uiSystem.openWnd("legion_war");
}

} // namespace qelvo
