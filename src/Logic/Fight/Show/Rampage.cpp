/*
 * Stages the opening of a skill cast on the fight map and then lets the cast go on. play() copies
 * the cast into element and chooses by rampage_type: the small show is a chain of portrait
 * actions, while the big and the super show lower the veil and end in finishShow(). Each of these
 * paths leads to goOn(), which calls the continuation. The steps read the caster from element,
 * which stays filled until the skill's finish event or reset() empties it. init() has to come
 * first, since it creates the nodes that the shows use.
 */
#include "Logic/Fight/Show/Rampage.h"

#include "Core/Npc/Npc.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Skill/ActiveSkill.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Fight/Show/FocusMask.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

using engine::create;
using engine::Point;

namespace {

// The raise is added to the figure's own order, so it counts only together with that: a figure at
// 10500 comes to 20500 and stands before the veil at 20000, one at 9000 comes to 19000 and stays
// behind it.
constexpr int veilZ = 20000, beforeTheVeil = 10000;
constexpr int bigShowSound = 2044;
constexpr int boysEffect = 9, girlsEffect = 10;

} // namespace

bool Rampage::init(FightScene* fightScene) {
    scene = fightScene;
    // createElements() lays everything out by this size, so it must be set before that call.
    setContentSize(engine::Director::instance().getWinSize());
    setVisible(false);
    scene->getMap().addChild(this);
    createElements();

    // No figure is held beyond its command.
    subscriptions.listen(
        client().getFightManager()->getFightController()->skillFinishEvent, [this] { element.reset(); });
    return true;
}

void Rampage::createElements() {
    const auto [width, height] = getContentSize();
    const Point PARTICLE_POS{width / 2, height / 2};

    // FocusMask::create() gives null for an empty size and the result is used at once, so each
    // side is at least 1.
    focusMask = FocusMask::create(std::max(static_cast<int>(width), 1), std::max(static_cast<int>(height), 1),
        engine::PixelFormat::RGBA4444);
    // The veil is no child of this node, so setVisible(false) here doesn't hide it; only
    // focusOut() lifts it.
    scene->getMap().getNearLayer()->addChild(focusMask, veilZ);

    portrait = create<engine::Sprite>();
    portrait->setScale(0.7f);
    addChild(portrait);

    nameLabel = create<engine::LabelTTF>("", "Helvetica-Bold", 60.f);
    nameLabel->setVerticalAlignment(engine::VerticalAlignment::bottom);
    // With a window of 1136 x 640 the centre is (568, 320) and the name stands at (568, 270).
    // playSmall() later changes x alone.
    nameLabel->setPosition(PARTICLE_POS - Point{0, 50});
    nameLabel->setSkewX(15);
    addChild(nameLabel);

    effectNode = create<Node>();
    effectNode->setPosition(PARTICLE_POS);
    addChild(effectNode);
}

// A cast without a caster is ignored, its continuation included.
void Rampage::play(const RampageElement& cast) {
    if (!cast.caster)
        return;

    // A copy, because the shows end long after this call has returned and still need the caster
    // and the continuation.
    element = cast;
    setVisible(true);
    switch (element.skill->represent->rampage_type) {
    case noShow:
        return goOn();
    case bigShow:
        return playBig();
    case superShow:
        return playSuper();
    default:
        return playSmall();
    }
}

bool Rampage::isOffense() const {
    return element.caster->getTag() == SIDE_OFFENSE;
}

void Rampage::playSmall() {
    const float width = getContentSize().width;
    const bool offense = isOffense();
    const Point NPC_PORTRAIT_POS_OFFENSE{width, 0}; // the corner that the offense looks at
    // At a width of 900 the name stands at 600 for the offense and at 300 for the other side, away
    // from the portrait's edge.
    const float LBL_NAME_POS_X = offense ? width * 2 / 3 : width / 3;

    // It waits just beyond the edge of its own side.
    portrait->stopAllActions();
    load_picture(portrait, element.caster->getFigureType()->half_portrait);
    // The offense's portrait has its right edge at x = 0, the other one its left edge at the full
    // width, so both start wholly outside.
    portrait->setAnchorPoint({offense ? 1.f : 0.f, 0});
    portrait->setPosition(offense ? Point{} : NPC_PORTRAIT_POS_OFFENSE);
    portrait->setFlipX(offense);
    portrait->setVisible(true);
    nameLabel->setPositionX(LBL_NAME_POS_X);

    // Exactly the drawn width, so the portrait ends flush with the edge. A picture 500 wide at
    // scale 0.7 moves by 350, to the left for the defending side. The size must be read after
    // load_picture().
    const Point way{portrait->getContentSize().width * portrait->getScale() * (offense ? 1.f : -1.f), 0};
    // The steps after goOn() touch only the portrait, so they don't mind if element is emptied
    // meanwhile.
    portrait->runAction(engine::sequence({engine::ease_back_in(engine::move_by(0.2f, way)),
        engine::delay(0.5f), engine::call([this] { goOn(); }), engine::move_by(0.2f, -way), engine::hide()}));
}

// Takes the HP bar and the aura off the caster and pauses it; finishShow() undoes all three.
void Rampage::playBig() {
    NpcFigure& caster = *element.caster;
    caster.setZOrder(caster.getZOrder() + beforeTheVeil); // and stays in front afterwards
    caster.showHP(false);
    caster.showAura(false);
    caster.prepareCast();
    caster.pauseAction();

    blackMaskOn([this] { finishShow(); });
    // No callback here: the spotlight's stay decides when the show ends, however long this effect
    // runs.
    caster.showVisualEffect({.effectId = element.skill->represent->rampage_effect_id}, nullptr);
    client().playSound(bigShowSound, false);
}

int Rampage::superShowEffect() {
    return client().player.getCharacter().gender ? girlsEffect : boysEffect;
}

// Here the effect's end finishes the show, so the veil gets no callback; with one, finishShow()
// could run twice.
void Rampage::playSuper() {
    blackMaskOn(nullptr);

    EffectManager& effects = client().effectManager;
    const float length = effects.playEffect(
        effectNode, superShowEffect(), [this] { finishShow(); }, this, !isOffense());
    // An endless effect gives no end to wait for. It is cleared and the show finished at once, or
    // the cast would hang.
    if (length == EffectManager::endless) {
        effects.clearEffect(effectNode);
        finishShow();
    }
}

// Puts the veil over the window wherever the layer has scrolled to. The window's corner is turned
// into layer coordinates, and the anchor is added because the node's position is the veil's
// centre. With the layer at x = -300 and a veil of 960 x 640 anchored in its middle, that gives
// (300, 0) + (480, 320) = (780, 320).
void Rampage::blackMaskOn(std::function<void()> callback) {
    const engine::Layer* ground = scene->getMap().getNearLayer();
    focusMask->setPosition(
        ground->convertToNodeSpace({0, 0}) + focusMask->getSprite()->getAnchorPointInPoints());
    // The light is counted from the veil's left edge, so the layer's shift is added to the
    // figure's x: 500 on a layer at -300 becomes 200.
    focusMask->focusIn(
        element.caster->getFigureCenter() + Point{ground->getPosition().x, 0}, std::move(callback));
    // Tells reset() that there is a veil to lift.
    veiled = true;
}

// The common end of the big and the super show. goOn() comes last, when the veil is lifted and the
// caster restored, because the continuation may start anything, even another show.
void Rampage::finishShow() {
    veiled = false;
    focusMask->focusOut();
    if (NpcFigure* caster = element.caster.get()) {
        caster->showHP(true);
        caster->showAura(true);
        caster->resumeAction();
    }
    setVisible(false);
    goOn();
}

void Rampage::goOn() {
    call_once(element.continuation);
}

// Drops the continuation with element, and stops whatever could still call goOn(): the portrait's
// actions in unLoadResource() and the veil's waiting callback through focusOut().
void Rampage::reset() {
    setVisible(false);
    setPosition(0, 0);
    stopAllActions(); // a shake
    unLoadResource();
    element.reset();
    // The flag is cleared in the same step, so a second reset() doesn't lift the veil again.
    if (std::exchange(veiled, false))
        focusMask->focusOut();
}

void Rampage::unLoadResource() {
    portrait->setVisible(false);
    // The running sequence contains the call of goOn(), so hiding the portrait alone wouldn't keep
    // the cast from going on.
    portrait->stopAllActions();
    clear_picture(portrait);
    client().effectManager.clearEffect(effectNode);
}

} // namespace qelvo
