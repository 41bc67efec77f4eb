/*
 * Puts what is asked of a buff in a queue, so that its name can finish before anything else
 * happens. setRoundCount, active and remove each add an entry and call processNextEvent, which
 * works through them until an active one sets busy; the end of the name clears it and starts the
 * queue again. Icon, pips and name are children of the node, but the effects sit on the figure, so
 * the destructor has to take them away.
 */
#include "Logic/Fight/Figure/BuffNode.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Managers/Fights/BuffManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

using engine::create;
using engine::Sprite;

namespace {

constexpr int mostPips = 9;

/// Where an effect sits on the figure; every other code is its centre.
enum PositionCode { atHead = 0, atFeet = 2 };

/// A file, or "frame,sheet": icons on the bar's sheet are drawn in one go with it.
bool load_icon(Sprite& icon, const std::string& path) {
    if (path.find(',') == path.npos)
        return load_picture(&icon, path);
    return icon.initWithSpriteFrame(ImagePathConfig::getSprFrameByPath(path));
}

} // namespace

bool BuffNode::init() {
    icon = create<Sprite>();
    icon->setAnchorPoint({0, 0});
    addChild(icon);

    shine = create<Sprite>();
    shine->setVisible(false);
    addChild(shine);

    nameLabel = create<engine::LabelTTF>("", "Helvetica-Bold", 30.f);
    nameLabel->setAnchorPoint({0.5f, 0});
    nameLabel->setVerticalAlignment(engine::VerticalAlignment::bottom);
    nameLabel->enableShadow({1.5f, -1.5f});
    nameLabel->setSkewX(15);
    addChild(nameLabel);
    resetNameLabel();
    return true;
}

BuffNode::~BuffNode() {
    // Lets the bar free the line of a name that is cut off in the middle. The same id may have
    // been reported before, when its name ended.
    call_copy(onActiveEnd, id);
    for (const auto& effect : effects)
        effect->removeFromParent();
}

void BuffNode::setRepresentId(int representId) {
    info = client().buffManager.getBuffInfo(representId);
    // info stays set even where no icon is shown, since the effects on the figure need it.
    if (!info || !iconVisible || !load_icon(*icon, info->icon_file))
        return;

    const engine::Size size = icon->getContentSize();
    setContentSize(size);
    shine->setPosition(size.width / 2, size.height / 2);
}

const std::string& BuffNode::getName() const {
    return nameLabel->getString();
}

void BuffNode::setName(const std::string& name) {
    nameLabel->setString(name);
}

Sprite* BuffNode::addEffectSprite(int positionCode) {
    const float half = figure->getFigureHeight() / 2;
    auto* sprite = create<Sprite>();
    sprite->setPositionY(positionCode == atHead ? half : positionCode == atFeet ? -half : 0);
    figure->getBuffEffectNode()->addChild(sprite);
    effects.emplace_back(sprite);
    return sprite;
}

void BuffNode::playAddEffect() {
    if (!figure || !info || info->add_effect_id < 0)
        return;
    addEffectSprite(info->add_effect_pos)
        ->runAction(client().animationManager.createAnimation(info->add_effect_id, true, false).get());
}

void BuffNode::setRoundCount(int rounds, int /*unused*/) {
    // Stored at once, while the redraw may wait: if 3 and then 2 come in while the name shows,
    // both redraws draw 2.
    roundCount = rounds;
    queue(Happening::roundCount);
}

void BuffNode::active(engine::Point offset) {
    nameLabel->setPosition(nameLabel->getPosition() + offset);
    queue(Happening::active);
}

void BuffNode::remove() {
    queue(Happening::remove);
}

void BuffNode::queue(Happening happening) {
    happenings.push_back(happening);
    processNextEvent();
}

void BuffNode::processNextEvent() {
    while (!happenings.empty() && !busy) {
        const Happening next = happenings.front();
        happenings.pop_front();

        switch (next) {
        case Happening::roundCount:
            refreshRoundIcon();
            break;
        case Happening::active:
            playActive();
            break;
        case Happening::remove: {
            // Leaving the parent and the bar's list may drop the last references, while the id and
            // the callback are still needed. After this the loop must not go on: the node may be
            // gone, and entries behind this one are dropped.
            const engine::KeepAlive self(this);
            removeFromParent();
            call_copy(onRemoved, id);
            return;
        }
        }
    }
}

void BuffNode::playActive() {
    if (figure && info && info->active_effect_id >= 0) {
        const auto animation =
            client().animationManager.createAnimation(info->active_effect_id, false, false);
        // When the animation is over the sprite is only hidden; it stays in effects until the buff
        // ends.
        addEffectSprite(info->active_effect_pos)
            ->runAction(engine::sequence({animation.get(), engine::hide()}));
    }
    shineIcon();
    popUpName();
    busy = true;
    call_copy(onActiveBegan, id);
}

void BuffNode::shineIcon() {
    if (!iconVisible)
        return;
    if (!shineAnimation)
        shineAnimation = client().animationManager.createAnimation(shineAnimationId, false, false);

    // An earlier shine is ended first, or its hide would cut this one short.
    shine->stopAllActions();
    shine->setVisible(true);
    shine->runAction(engine::sequence({shineAnimation.get(), engine::hide()}));
}

void BuffNode::popUpName() {
    nameLabel->setVisible(true);
    nameLabel->runAction(
        engine::sequence({engine::scale_to(0.4f, 1), engine::delay(0.6f), engine::call([this] {
                              // Cleared first, so that the queue can move again. processNextEvent
                              // comes last, because a waiting remove may end the node.
                              busy = false;
                              resetNameLabel();
                              call_copy(onActiveEnd, id);
                              processNextEvent();
                          })}));
}

void BuffNode::resetNameLabel() {
    nameLabel->setPosition(0, icon->getPosition().y + 25);
    nameLabel->setScale(0.2f);
    nameLabel->setVisible(false);
}

void BuffNode::refreshRoundIcon() {
    // A buff that starts with 12 rounds shows no pips until 9 are left.
    if (!iconVisible || roundCount > mostPips)
        return;

    // Only the difference is added or taken off, at the right end; a negative count shows none.
    // Pips 10 wide stand at 0, 12 and 24.
    const auto wanted = static_cast<size_t>(std::max(roundCount, 0));
    for (; pips.size() > wanted; pips.pop_back())
        pips.back()->removeFromParent();
    while (pips.size() < wanted) {
        auto* pip = create<Sprite>();
        load_picture_key(pip, "ROUND_COUNT_FILE");
        pip->setAnchorPoint({0, 0});
        pip->setPosition(static_cast<float>(pips.size()) * (pip->getContentSize().width + 2),
            icon->getContentSize().height);
        addChild(pip);
        pips.push_back(pip);
    }
}

} // namespace qelvo
