/*
 * Keeps the buffs of a fighter in a row and hands each request on to the BuffNode with that id.
 * The nodes report back: one that was removed drops out of the list and the row closes up, one
 * whose name has gone frees the line it held. So removeBuff only asks, and removeBuffFromList
 * follows when the node is ready.
 */
#include "Logic/Fight/Figure/BuffListBar.h"

#include "Logic/Fight/Figure/BuffNode.h"

namespace qelvo {

namespace {

constexpr size_t mostIcons = 8;
constexpr float iconGap = 10, nameLineHeight = 35;

} // namespace

BuffListBar::BuffListBar() = default;
BuffListBar::~BuffListBar() = default;

void BuffListBar::addBuff(int id, int representId, int rounds, bool iconVisible, const std::string& name) {
    auto* buff = engine::create<BuffNode>();
    addChild(buff);
    buff->setParentBar(this);
    buff->setId(id);
    // The order counts: setRepresentId loads an icon only if it is visible, the pips of
    // setRoundCount stand on that icon's height, and playAddEffect needs the figure.
    buff->setIconVisible(iconVisible);
    buff->setRepresentId(representId);
    buff->setNpcFigure(figure);
    buff->setRoundCount(rounds, 0);
    buff->setName(name);
    buff->setOnRemovedCallback(alive.only([this](int removed) { removeBuffFromList(removed); }));
    buff->setOnActiveEnd(alive.only([this](int ended) { buffActiveEnd(ended); }));

    buffs.emplace_back(buff);
    buff->playAddEffect();
    adjustPos();
}

void BuffListBar::removeBuff(int id) {
    if (BuffNode* buff = find(id))
        buff->remove();
}

void BuffListBar::activeBuff(int id) {
    if (BuffNode* buff = find(id))
        buff->active(getFreeOffset(id));
}

void BuffListBar::setBuffRound(int id, int rounds, int unused) {
    if (BuffNode* buff = find(id))
        buff->setRoundCount(rounds, unused);
}

void BuffListBar::removeBuffFromList(int id) {
    std::erase(buffs, find(id));
    adjustPos();
}

void BuffListBar::clear() {
    removeAllChildren();
    // A node that ends here runs its onActiveEnd, which frees the line of a name still showing;
    // that touches nameSlots, not this list.
    buffs.clear();
}

BuffNode* BuffListBar::find(int id) const {
    const auto found = std::ranges::find_if(buffs, [id](const auto& buff) { return buff->getId() == id; });
    return found != buffs.end() ? found->get() : nullptr;
}

void BuffListBar::adjustPos() {
    float x = 0;
    for (size_t i = 0; i < buffs.size(); ++i) {
        BuffNode& buff = *buffs[i];
        if (!buff.getIconVisible())
            continue;
        buff.setPositionX(x);
        buff.setVisible(i < mostIcons);
        x += buff.getContentSize().width + iconGap;
    }
}

engine::Point BuffListBar::getFreeOffset(int id) {
    const auto slot = std::ranges::find_if(nameSlots, [](const auto& holder) { return !holder; });
    if (slot != nameSlots.end())
        *slot = id;
    return {0, nameLineHeight * static_cast<float>(slot - nameSlots.begin())};
}

void BuffListBar::buffActiveEnd(int id) {
    if (const auto slot = std::find(nameSlots.begin(), nameSlots.end(), id); slot != nameSlots.end())
        slot->reset();
}

} // namespace qelvo
