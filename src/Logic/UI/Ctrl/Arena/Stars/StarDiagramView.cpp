/*
 * Turns player counts per map cell into scattered star sprites and renders them, with the blinks
 * and a mask, into a texture. The init steps build the layers first, then their blend modes, then
 * the list of twinkling tags. updateData rebuilds blinks and stars from the managers. From then on
 * update changes opacity and visibility of randomly picked stars about ten times a second, and
 * draw renders the layers again. A star's tag is its index in the star list, which ties the
 * twinkling to the sprites.
 */
#include "Logic/UI/Ctrl/Arena/Stars/StarDiagramView.h"

#include "Core/Npc/Npc.h"
#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Engine/Rendering/RenderTexture.h"
#include "Engine/Textures/Textures.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Managers/Arena/StarDiagramManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

#include <GLES2/gl2.h>
#include <algorithm>
#include <cmath>

namespace qelvo {

namespace {

constexpr int width = 1136, height = 640;
constexpr int blinkAnimation = 48;
// An offset is drawn below this bound and then given a sign, so it runs from -24 to 24.
constexpr int scatter = 25; // pixels from a cell's centre

constexpr int twinklingStars = 100;
constexpr int twinklesPerStep = 30;
constexpr float twinkleSeconds = 0.1f;
// Opacity is this plus a random number below 56, so it stays within 200 to 255 and fits a byte.
constexpr int dimmest = 200;

} // namespace

bool StarDiagramView::init() {
    if (!Layer::init())
        return false;
    initView();
    return true;
}

void StarDiagramView::initView() {
    // The layers must exist before initFixationStar sets their blend modes.
    initRenderTexture();
    initFixationStar();
    initEffect();
    scheduleUpdate();
}

void StarDiagramView::initRenderTexture() {
    starLayer = engine::create<engine::SpriteBatch>();
    starLayer->setTexture(engine::Textures::instance().load(image_path("STAR_SMALL_PNG")));
    blinkLayer = engine::create<engine::SpriteBatch>();
    blinkLayer->setTexture(client().animationManager.getAnimationTexture(blinkAnimation));

    picture = engine::create<engine::RenderTexture>(width, height);
    picture->setContentSize({width, height});
    picture->getSprite()->setAnchorPoint({0, 1}); // it is upside down
    picture->addChild(starLayer);
    picture->addChild(blinkLayer);
    addChild(picture);

    mask = engine::create<engine::Sprite>();
    load_picture_key(mask, "STAR_MASK_IMG");
    mask->setAnchorPoint({0, 0});
    // The result is the picture's colour times the sum of mask colour and mask alpha. Transparent
    // black gives 0 and wipes the pixel; where the sum is 1 the pixel stays as it was.
    mask->setBlendFunc({GL_DST_COLOR, GL_SRC_ALPHA});
    picture->addChild(mask);
}

void StarDiagramView::initFixationStar() {
    twinkleTags.clear();
    // Overlapping stars brighten without running past full: 0.5 over 0.5 gives 0.5 + 0.5 * 0.5 =
    // 0.75.
    starLayer->setBlendFunc({GL_ONE, GL_ONE_MINUS_SRC_COLOR});
    blinkLayer->setBlendFunc({GL_SRC_ALPHA, GL_ONE_MINUS_SRC_COLOR});
}

void StarDiagramView::initEffect() {
    maxStars = client().starDiagramManager.getMaxStarNumber();
    // pickTwinkleTag may index any of these entries, so the list has its full size before the
    // first update, even with no stars yet.
    twinkleTags.assign(twinklingStars, 0);
}

void StarDiagramView::draw() {
    if (!isDraw)
        return;

    // The mask has to come last, since it multiplies what the two layers have already drawn.
    picture->begin({0, 0, 0, 0});
    starLayer->visit();
    blinkLayer->visit();
    mask->visit();
    picture->end();
}

void StarDiagramView::updateData() {
    updateBlink();
    updateStars();
    updateBoss();
}

void StarDiagramView::updateBlink() {
    if (!blinkLayer->getTexture())
        return;

    blinkLayer->removeAllChildren();
    for (const engine::Point place : client().starDiagramManager.getTopPlayerLocation()) {
        const engine::Ref blink = engine::create<engine::Sprite>(blinkLayer->getTexture());
        blink->setBlendFunc(engine::Blend::straight());
        blink->setPosition(place);
        blinkLayer->addChild(blink.get());
        blink->runAction(client().animationManager.createAnimation(blinkAnimation, true, true).get());

        // Until the animation's first step it would show the whole sheet.
        blink->setVisible(false);
        // The handler keeps its own reference, so the sprite outlives a new updateBlink that takes
        // it off the layer before the timer fires.
        timers.after(FPS(1), [blink] { blink->setVisible(true); });
    }
}

void StarDiagramView::updateStars() {
    // The list holds bare pointers to the layer's children. Both are emptied together, ahead of
    // the texture check, so no pointer to a removed star is left.
    stars.clear();
    starLayer->removeAllChildren();
    if (!starLayer->getTexture())
        return;

    const StarDiagramManager& diagram = client().starDiagramManager;
    for (int row = 0; row < diagram.getHorizontalPiece(); ++row) {
        for (int column = 0; column < diagram.getVerticalPiece(); ++column) {
            int players = 0;
            engine::Point centre;
            diagram.getPlayerNumber(row, column, players, centre);
            for (int left = getDrawPoints(players); left > 0; --left)
                drawStar(centre, players);
        }
    }

    // With fewer stars than tags the old tags stay, which is why their users compare them with the
    // star count. A tag may be drawn twice.
    if (getStarCount() >= twinklingStars)
        for (int& tag : twinkleTags)
            tag = random.nextInt(getStarCount());
}

void StarDiagramView::drawStar(engine::Point centre, int players) {
    if (getStarCount() > maxStars)
        return;

    const int signX = random.nextInt(2) == 1 ? -1 : 1;
    const int signY = random.nextInt(2) == 1 ? -1 : 1;
    const int x = signX * random.nextInt(scatter);
    const int y = signY * random.nextInt(scatter);

    auto* star = engine::create<engine::Sprite>(starLayer->getTexture());
    // The count before push_back is the index this star is about to get.
    star->setTag(getStarCount());
    star->setScale(getStarScale(players));
    star->setPosition(centre + engine::Point{static_cast<float>(x), static_cast<float>(y)});
    starLayer->addChild(star);
    stars.push_back(star);
}

int StarDiagramView::getDrawPoints(int players) {
    // Half the natural logarithm, cut to a whole number, times five. One player gives 0, raised to
    // 1, so 5 stars; 1000 players give 3.45, so 15 stars. Counts below 1 leave before the
    // logarithm.
    return players < 1 ? 0 : 5 * std::clamp(static_cast<int>(std::log(players) * 0.5), 1, 15);
}

// One player gives 0.5, and the size grows to 1 at 51 players. From 512 on the second formula
// already exceeds its bound (1.522), so the scale is 0.8.
float StarDiagramView::getStarScale(int players) {
    // Crowded cells get smaller stars again, as they have so many.
    const double scale = players < 512 ? std::clamp(players * 0.01 + 0.49, 0.5, 1.0)
                                       : std::clamp(players * 0.002 + 0.498, 0.5, 0.8);
    return static_cast<float>(scale);
}

void StarDiagramView::updateBoss() {
    const WorldBossManager& boss = client().worldBossManager;
    const std::shared_ptr<Npc>& hero = client().player.getCharacter().npc;
    // Without a character, or below the level from the boss settings, no mark is added.
    if (!hero || hero->getLevel() < boss.getWorldBossSeting().get_icon_show_level())
        return;

    auto* mark = engine::create<engine::Sprite>();
    load_picture_key(mark, "STAR_BOSS_PNG");
    const engine::Point place = boss.getWorldBossEnter().position;
    // Rounds to whole units before scaling to millionths: 12.6 becomes 13'000'000.
    mark->setPosition(client().starDiagramManager.convertToScreenPoint(
        std::llround(place.x) * 1'000'000, std::llround(place.y) * 1'000'000));
    addChild(mark);
}

void StarDiagramView::update(float dt) {
    twinkleTime += dt;
    if (twinkleTime < twinkleSeconds)
        return;
    // The time beyond the step is dropped, so a long frame causes one twinkle step and not
    // several.
    twinkleTime = 0;
    if (stars.empty())
        return;

    for (int i = 0; i < twinklesPerStep; ++i) {
        if (const int tag = pickTwinkleTag(); tag >= 1 && tag < getStarCount()) {
            stars[tag]->setOpacity(static_cast<uint8_t>(dimmest + random.nextInt(256 - dimmest)));
            stars[tag]->setVisible(true);
        }
    }
    blinkStar();
}

// Tosses a coin for the visibility of each star it picks. It comes after the loop in update, which
// shows its picks, and so can hide some of them again. The first tag beyond the star count ends
// it.
void StarDiagramView::blinkStar() {
    for (int i = 0; i < twinklesPerStep; ++i) {
        const int tag = pickTwinkleTag();
        if (tag >= getStarCount())
            return;
        stars[tag]->setVisible(random.nextInt(2) != 0);
    }
}

int StarDiagramView::pickTwinkleTag() {
    return twinkleTags[random.nextInt(twinklingStars)];
}

} // namespace qelvo
