/*
 * Keeps the soul count of a fight and the list of orbs still afloat. createSoul() puts an orb
 * under root and lists it until its destroyed callback strikes it off. A touched orb doesn't raise
 * the count by itself: that happens when onSoulCollected arrives. setValid(true) must precede
 * setCurCount() and setMaxCount(), which are ignored otherwise.
 */
#include "Logic/Fight/Souls/SoulCollector.h"

#include "Core/Npc/Npc.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/Souls/SoulNode.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr int minimumLevel = 1;

} // namespace

void SoulCollector::init() {
    // Dropping the old subscription first keeps a second init() from counting every soul twice.
    subscriptions.clear();
    subscriptions.listen(
        client().getWorldBroadcast()->onSoulCollected, [this](int value) { onSoulNodeCollected(value); });
}

void SoulCollector::notifyChangedEvent() const {
    call_copy(soulCallback);
}

void SoulCollector::removeOrbs() {
    // The list is emptied before the loop, while the exchanged copy keeps the orbs alive until
    // each is removed.
    for (const auto& orb : std::exchange(orbs, {}))
        orb->removeFromParent();
}

void SoulCollector::reset() {
    removeOrbs();
    initialCount = currentCount = maxCount = 0;
    valid = false;
}

bool SoulCollector::isValid() const {
    const auto& character = client().player.getCharacter().npc;
    return valid && character && character->getLevel() >= minimumLevel;
}

void SoulCollector::setCurCount(int count) {
    if (isValid())
        initialCount = currentCount = std::max(count, 0);
}

void SoulCollector::setMaxCount(int count) {
    if (isValid())
        maxCount = std::max(count, 0);
}

int SoulCollector::getSoulCollected() const {
    return std::max(currentCount - initialCount, 0);
}

void SoulCollector::costSoul(int count) {
    if (!isValid())
        return;
    // Never below 0: a cost of 8 with 5 left takes 5. The setters keep currentCount from being
    // negative, which std::clamp needs.
    currentCount -= std::clamp(count, 0, currentCount);
    notifyChangedEvent();
}

void SoulCollector::createSoul(engine::Point place, int zOrder, int value, int soulType) {
    if (!isValid() || !root || (maxCount != 0 && currentCount == maxCount))
        return;

    auto* orb = engine::create<SoulNode>();
    root->addChild(orb, zOrder);
    orb->setPosition(place);
    orb->setValue(value);
    orb->setSoulScaleByType(soulType);
    orb->floating();
    orb->setDestroyedCallback([this, orb] { std::erase(orbs, static_cast<engine::Node*>(orb)); });
    orbs.emplace_back(orb);
}

void SoulCollector::onSoulNodeCollected(int value) {
    // The test keeps the clamp's upper bound above 0. With 8 of 10, a value of 5 adds only 2.
    if (currentCount < maxCount)
        currentCount += std::clamp(value, 0, maxCount - currentCount);
    notifyChangedEvent();
}

} // namespace qelvo
