// How a figure is built, measured and shown. What it does is in NpcFigureActions.cpp.
#include "Logic/Fight/Figure/NpcFigure.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Core/Represent/TintSprite.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/MotionStreak.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Foundation/SharedObject.h"
#include "Logic/Fight/Figure/BuffListBar.h"
#include "Logic/Fight/Figure/DamageLabel.h"
#include "Logic/Fight/Figure/HpBar.h"
#include "Logic/Fight/Figure/UIRotate3DNode.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigFigure.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

using engine::create;
using engine::Point;
using engine::Sprite;

namespace {

// Turns a pet and its type into a node with picture, shadow, aura, bar and name, lays these out
// and decides what can be seen. createWithNpc sets the pet, then build adds the children and lays
// them out once without any measurements. The first stand measures the standing frames and has
// placeParts do the layout again. Whether bar and aura are seen depends on the sprite's visibility
// and on a switch for each, which keeps its value while the pet is hidden.
constexpr float largestScale = 1.2f;
constexpr float roomAboveHead = 35;
constexpr int streakZ = 9990;

// The ground times the picture's colour is added to the ground times one minus the picture's
// alpha. A black pixel with an alpha of 0.5 so leaves half of the ground's light.
constexpr engine::Blend darkening{0x0306, 0x0303}; // DST_COLOR, ONE_MINUS_SRC_ALPHA
constexpr engine::Blend glowing{1, 1};             // ONE, ONE

/// Puts black copies around a text that never changes: a green name has to be read on grass too.
void add_outline(engine::LabelTTF& label) {
    // The corner left out is {1, -1}, which the shadow at {1.5, -1.5} from buildHpBar covers.
    for (const Point corner : {Point{-1, -1}, Point{-1, 1}, Point{1, 1}}) { // the shadow is the fourth
        auto* copy = create<engine::LabelTTF>(label.getString(), label.getFontName(), label.getFontSize());
        copy->setColor({0, 0, 0});
        copy->setAnchorPoint({});
        copy->setPosition(corner);
        label.addChild(copy, -1);
    }
}

} // namespace

std::shared_ptr<NpcFigure> NpcFigure::createWithNpc(const std::shared_ptr<Npc>& npc, bool standNow) {
    if (!npc || !npc->getType().figure)
        return nullptr;

    auto figure = make_shared_ccobject_with_init<NpcFigure>();
    // build reads the pet and the type, so both are set before it.
    figure->npc = npc;
    figure->figureType = npc->getType().figure;
    figure->build();
    if (standNow)
        figure->stand();
    return figure;
}

NpcFigure::NpcFigure() = default;

NpcFigure::~NpcFigure() {
    // Streak and damage label are children of the figure's parent, so they don't go away together
    // with the figure.
    if (streak)
        streak->removeFromParent();
    if (damageLabel)
        damageLabel->retire();
}

// The order of the children is the order of drawing. Besides, buildParticles hands the particles
// to the sprite, which has to exist by then, and placeParts needs the bar and what hangs on it.
void NpcFigure::build() {
    const EvolveLevel& evolveLevel = npc->getEvolveLevel();
    // A size of 1.5 and a type scale of 1 give 1.5, which is cut to 1.2. The effect's scale is cut
    // separately.
    scale = std::min(evolveLevel.npc_size * figureType->scale, largestScale);
    const float effectScale = std::min(evolveLevel.npc_size * figureType->effect_scale, largestScale);

    buildDesignation();

    shadow = create<Sprite>();
    load_picture_key(shadow, "SHADOW_PNG_NAME");
    shadow->setBlendFunc(darkening);
    addChild(shadow);

    buildAura();

    sprite = create<TintSprite>();
    sprite->setShouldTintColor(figureType->should_tint_color);
    sprite->setTintColor(evolveLevel.npc_color);
    sprite->setScale(scale);
    addChild(sprite);

    buildParticles(effectScale);

    effectSprite = create<Sprite>();
    effectSprite->setScale(effectScale);
    addChild(effectSprite);

    buildHpBar();
    // Nothing is measured yet, so the bar waits 35 points above the feet until the first stand.
    placeParts();
}

// Leaves designationCell null if the type's title is incomplete or the control doesn't load, so
// its users have to test it.
void NpcFigure::buildDesignation() {
    const std::string &name = figureType->designation_name, &picture = figureType->designation_image_path;
    if (figureType->designation_id < 1 || name.empty() || picture.empty())
        return;

    auto* cell = load_control<UICellDesigFigure>("cell_designation_figure");
    if (!cell)
        return;
    cell->setProperty(name, picture);
    cell->setScale(0.65f);
    cell->setAnchorPoint({0.5f, 0.5f});
    addChild(cell);
    designationCell = cell;
}

void NpcFigure::buildAura() {
    auraRotator = create<UIRotate3DNode>();
    auraRotator->yScale = 0.4f;
    auraRotator->step = 6;
    addChild(auraRotator);

    aura = create<Sprite>();
    aura->setBlendFunc(glowing);
    auraRotator->addChild(aura);

    // refreshAura can run here, although the sprite doesn't exist yet, because it touches just the
    // aura and its rotator.
    if (load_picture(aura, auraPictureOf(*npc)))
        refreshAura(true);
}

std::string NpcFigure::auraPictureOf(const Npc& npc) {
    const int id = npc.getEvolveLevel().aura_id;
    return id >= 1 ? text_format(client().imagePathConfig.getImageSrcPath("PET_AURA"), id) : "";
}

void NpcFigure::buildParticles(float effectScale) {
    if (figureType->particle_id >= 1)
        particles = client().particleManager.createParticle(figureType->particle_id);
    if (!particles)
        return;

    particles->setScale(effectScale);
    particles->setAnchorPoint({0.5f, 0.5f});
    particles->setPositionType(engine::ParticleSystem::PositionType::grouped);
    sprite->setParticleEffect(particles);
    addChild(particles.get());
}

void NpcFigure::buildHpBar() {
    hpBar = create<HpBar>();
    hpBar->setAnchorPoint({0.5f, 0.5f});
    hpBar->setLevel(getLevel());
    // One step without an interval shows the value at once.
    hpBar->setHp(getCurrentHP(), npc->getBaseHP(), 1, 0);
    addChild(hpBar);

    buffList = create<BuffListBar>();
    buffList->setFigure(this);
    hpBar->addChild(buffList);
    buffEffectNode = make_shared_ccobject_with_init<Node>();
    hpBar->addChild(buffEffectNode.get(), -1); // behind the bar

    nameLabel = create<engine::LabelTTF>(getName(), "Helvetica-Bold", 20.f);
    nameLabel->enableShadow({1.5f, -1.5f});
    nameLabel->setAnchorPoint({0.5f, 1});
    nameLabel->setColor({65, 182, 69});
    add_outline(*nameLabel);
    hpBar->addChild(nameLabel, HpBar::textZ);
}

/// Halfway between the mean frame and the tallest, so that the bar neither hops nor hangs far above.
void NpcFigure::refreshAllPosition() {
    const auto frames = client().animationManager.getAnimationFrames(figureType->stand);
    size = {100, 100};
    centerHeight = 50;

    if (!frames.empty()) {
        float widths = 0, heights = 0, offsets = 0;
        // highest starts from a frame and not from 0, or offsets of -5 and -3 would give 0 instead
        // of -3.
        float tallest = 0, highest = frames.front()->getOffset().y;
        for (const auto& frame : frames) {
            widths += frame->getRect().width;
            heights += frame->getRect().height;
            offsets += frame->getOffset().y;
            tallest = std::max(tallest, frame->getRect().height);
            highest = std::max(highest, frame->getOffset().y);
        }
        const auto count = static_cast<float>(frames.size());
        // Frames 80 and 120 high have a mean of 100 and so give 110. In the same way, offsets of
        // 40 and 60 put the centre at 55.
        size = {widths / count, (tallest + heights / count) / 2};
        centerHeight = (highest + offsets / count) / 2;
    }
    placeParts();
}

void NpcFigure::placeParts() {
    const engine::Size bar = hpBar->getHpBcgSize();
    // The centre plus half the height is the top of the picture. A centre of 55, a height of 110
    // and a scale of 1.2 give 132, and the bar sits at 167.
    const float barHeight = scale * (centerHeight + size.height / 2) + roomAboveHead;

    effectSprite->setPositionY(centerHeight * scale);
    hpBar->setPositionY(barHeight);
    buffList->setPosition(-bar.width / 2, bar.height / 2 + 5);
    // The node is a child of the bar, so the bar's height is taken off again: 66 - 167 = -101 in
    // the same example.
    buffEffectNode->setPositionY(centerHeight * scale - barHeight);
    nameLabel->setPositionY(-bar.height / 2);
    if (designationCell)
        designationCell->setPositionY(barHeight);
}

const std::string& NpcFigure::getName() const {
    return npc->getName();
}
int NpcFigure::getLevel() const {
    return npc->getLevel();
}
int NpcFigure::getCurrentHP() const {
    return npc->getCurrentHP();
}
int NpcFigure::getBaseAttack() const {
    return npc->getBaseAttack();
}
int NpcFigure::getBaseSpeed() const {
    return npc->getBaseSpeed();
}
int NpcFigure::getBaseCriticalStrike() const {
    return npc->getBaseCriticalStrike();
}
int NpcFigure::getBaseEvasion() const {
    return npc->getBaseEvasion();
}
bool NpcFigure::isAlive() const {
    return npc->isAlive();
}

// The streak is not a child of the figure, so it has to be moved along here while it follows.
void NpcFigure::setPosition(Point position) {
    Node::setPosition(position);
    if (streak && streak->isFollowing())
        streak->setPosition(position);
}

engine::Rect NpcFigure::getFigureFrameRect() const {
    return sprite->getFrameRect();
}

// The member scale stays as it was built, so getFigureHeight, getFigureCenter and the place of the
// bar don't change with this.
void NpcFigure::setNpcScale(float newScale) {
    sprite->setScale(newScale);
}

float NpcFigure::getNpcScale() const {
    return sprite->getScale();
}

void NpcFigure::faceTo(bool left) {
    sprite->setFlipX(left);
    effectSprite->setFlipX(left);
}

bool NpcFigure::isFaceLeft() const {
    return sprite->isFlipX();
}

void NpcFigure::showMotionStreak(bool on) {
    if (on && !streak) {
        auto* picture = create<Sprite>();
        load_picture_key(picture, "STREAK_PNG_NAME");
        streak = create<engine::MotionStreak>(0.3f, 3.f, 64.f, engine::Color3{}, picture->getTexture());
    }
    if (!streak)
        return;

    // Without a parent there is nowhere to put the streak. It is added by a later call with on,
    // once the figure has one.
    if (on && !streak->getParent() && getParent()) {
        getParent()->addChild(streak.get(), streakZ);
        streak->setPosition(getPosition());
    }
    streak->reset();
    streak->setFollowing(on);
}

void NpcFigure::fadeIn(float seconds) {
    prepareFade();
    for (Sprite* part : {aura, shadow, static_cast<Sprite*>(sprite)})
        part->setOpacity(0);

    aura->runAction(engine::sequence({engine::fade_in(seconds), engine::call([this] { runAuraActions(); })}));
    shadow->runAction(engine::fade_in(seconds));
    sprite->runAction(engine::sequence({engine::fade_in(seconds), engine::call([this] { finishFade(); })}));
}

void NpcFigure::fadeOut(float seconds) {
    prepareFade();
    aura->runAction(engine::fade_out(seconds));
    shadow->runAction(engine::fade_out(seconds));
    sprite->runAction(engine::sequence({engine::fade_out(seconds), engine::call([this] { finishFade(); })}));
}

void NpcFigure::prepareFade() {
    setVisible(true);
    hpBar->setVisible(false);
    showDesignation(false);
    // The aura's pulse is endless and changes the opacity too, so it would work against the fade.
    aura->stopAllActions();
}

void NpcFigure::finishFade() {
    showHP(true);
    showDesignation(true);
}

void NpcFigure::setFigureVisible(bool visible) {
    // This comes first because showHP looks at the sprite: were it still hidden, the bar would
    // stay hidden as well.
    sprite->setVisible(visible);
    showHP(visible);
    showDesignation(visible);
    refreshAura(auraSwitch && visible);
}

void NpcFigure::showHP(bool show) {
    const bool visible = hpSwitch && show && sprite->isVisible();
    // hit doesn't update a hidden bar, so the bar takes the pet's present hit points before it
    // appears again.
    if (visible && !hpBar->isVisible())
        hpBar->setHp(getCurrentHP(), npc->getBaseHP(), 1, 0);
    hpBar->setVisible(visible);
}

void NpcFigure::setHPSwitch(bool on) {
    // Set before showHP, which reads it. While it is off, the showHP(true) in stand shows nothing
    // either.
    hpSwitch = on;
    showHP(on);
}

void NpcFigure::showDesignation(bool show) {
    if (designationCell)
        designationCell->setVisible(show);
}

void NpcFigure::showAura(bool on) {
    // Remembered even while the sprite is hidden, so that setFigureVisible(true) later shows the
    // aura or leaves it off accordingly.
    auraSwitch = on;
    refreshAura(on && sprite->isVisible());
}

void NpcFigure::refreshAura(bool show) {
    aura->setVisible(show);
    auraRotator->setEnable(show && aura->getTexture());
    aura->stopAllActions();
    if (show)
        runAuraActions();
}

void NpcFigure::runAuraActions() {
    using namespace engine;
    aura->stopAllActions();
    if (!aura->getTexture())
        return;
    // Both loops take one second each way, so the aura is smallest, at 0.9, just when it is
    // dimmest, at 120.
    aura->runAction(repeat_forever(sequence({scale_to(1, 0.9f), scale_to(1, 1)})));
    aura->runAction(repeat_forever(sequence({fade_to(1, 120), fade_to(1, 255)})));
}

void NpcFigure::showParticle(bool on) {
    if (!particles)
        return;
    if (on && sprite->isVisible())
        particles->restart();
    else
        particles->stop();
}

// The figure keeps no buffs itself. These calls go on to the list on the bar, which showDie
// clears.
void NpcFigure::addBuff(int id, int representId, int rounds, bool iconVisible, const std::string& name) {
    buffList->addBuff(id, representId, rounds, iconVisible, name);
}
void NpcFigure::removeBuff(int id) {
    buffList->removeBuff(id);
}
void NpcFigure::setBuffRound(int id, int rounds, int unused) {
    buffList->setBuffRound(id, rounds, unused);
}
void NpcFigure::activeBuff(int id) {
    buffList->activeBuff(id);
}

} // namespace qelvo
