/*
 * Stretches sprites into lines between skill nodes and lets them grow after a wait. Each sprite is
 * paired with a helper node: an action on the helper is the wait, an action on the sprite is the
 * growth. Lines already grown therefore don't count as pending.
 */
#include "Logic/UI/Ctrl/Team/UISkillRelyLine.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/NineSlice.h"

#include <algorithm>
#include <cmath>

namespace qelvo {

UISkillRelyLine::UISkillRelyLine() {
    bind("sc9Line%d", sc9Lines);
}

void UISkillRelyLine::onLoaded() {
    setTouchShield(false);
    for (int i = 0; i < lineCount; ++i)
        addChild(lines[i] = engine::autoreleased(new RelyLine(sc9Lines[i])));
}

void UISkillRelyLine::showRelyLine(int index, bool visible) {
    if (index >= 0 && index < lineCount)
        sc9Lines[index]->setVisible(visible);
}

void UISkillRelyLine::updateRelyLine(int index, engine::Point from, engine::Point to, float delay) {
    if (index >= 0 && index < lineCount)
        lines[index]->place(from, to, delay);
}

void UISkillRelyLine::hideAllRelyLines() {
    for (RelyLine* line : lines)
        line->hide();
}

bool UISkillRelyLine::isHideAll() const {
    return std::ranges::none_of(lines, &RelyLine::isPending);
}

void UISkillRelyLine::RelyLine::place(engine::Point from, engine::Point to, float delay) {
    const engine::Point way = to - from;
    // The points are in the tree's coordinates, the sprite's place is relative to its parent. From
    // (300, 200) with the parent at (260, 180) gives (40, 20).
    sprite->setPosition(from - sprite->getParent()->getPosition());
    sprite->setContentSize({way.length(), sprite->getContentSize().height});
    sprite->setRotation(engine::rotation_towards(way));

    // A line that two branches share grows with the one that gets there first.
    if (!isPending())
        after(delay, [this] { grow(); });
}

void UISkillRelyLine::RelyLine::grow() {
    sprite->stopAllActions();
    sprite->setScaleX(0.01f);
    sprite->setScaleY(1);
    sprite->setVisible(true);
    // The line reaches full length in 0.3 seconds while thickening to 1.25, then settles back in
    // 0.15.
    sprite->runAction(engine::sequence({engine::scale_to(0.3f, 1, 1.25f), engine::scale_to(0.15f, 1)}));
}

void UISkillRelyLine::RelyLine::hide() {
    // Ends the wait as well, or the line would appear after being hidden.
    stopAllActions();
    sprite->stopAllActions();
    sprite->setVisible(false);
}

} // namespace qelvo
