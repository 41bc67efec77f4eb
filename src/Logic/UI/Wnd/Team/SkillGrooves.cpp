/*
 * Turns taps, equip presses and drags into an arrangement of skills, kept in `staged` with one id
 * per groove. A change is written to `staged` before its animation starts, and when the single
 * flying icon arrives the groove is redrawn from `staged`. Since the flights share that icon, a
 * new one goes through carry(), which stops the old flight and redraws the opened grooves. The
 * drag handlers use isCarried() to tell an icon under a finger from one that is flying by itself.
 */
#include "Logic/UI/Wnd/Team/SkillGrooves.h"

#include "Core/Npc/Npc.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Team/UISkillGroove.h"
#include "Logic/UI/Ctrl/Team/UISkillTree.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int landingSound = 2039;
// A skill that is dragged beyond these leaves its groove.
constexpr float rowLeft = 60, rowRight = 580, rowTop = 180;

CharacterSkillManager& skills() {
    return client().characterSkillManager;
}

// An id that findSkill() does not know leaves the sprite's picture as it was, so showSkill() also
// sets the groove's state.
void load_skill_icon(engine::Sprite* sprite, int skillId) {
    if (const CharacterSkill* skill = skills().findSkill(skillId))
        load_picture(sprite, skill->getType()->icon_path);
}

} // namespace

// `staged` starts as mostGrooves zeros, so skillIn() has slots to index even before the first
// refresh(). The handlers capture `this`, so the object has to stay at its address.
SkillGrooves::SkillGrooves(
    std::span<UISkillGroove* const, shown> grooves, UISkillTree& tree, engine::Sprite& flyingIcon)
    : grooves(grooves), tree(tree), flyingIcon(flyingIcon), staged(CharacterSkillManager::mostGrooves) {
    // The order in the span fixes each groove's index, which is also its slot in `staged`: the
    // first groove edits staged[0], the third staged[2].
    for (int index = 0; UISkillGroove * groove : grooves) {
        groove->setIndex(index++);
        subscriptions.listen(groove->clickEvent, [this](UISkillGroove& tapped) { onClick(tapped); });
        subscriptions.listen(
            groove->putOffEvent, [this](UISkillGroove& tapped) { putOffSkill(tapped.getIndex()); });
        subscriptions.listen(groove->dragMoveEvent,
            [this](UISkillGroove& dragged, engine::Point world) { dragFromGroove(dragged, world); });
        subscriptions.listen(
            groove->dragEndEvent, [this](UISkillGroove& dragged) { endDragFromGroove(dragged); });
    }
    subscriptions.listen(tree.equipEvent, [this](UISkillNode* node) { equip(node); });
    subscriptions.listen(
        tree.dragMoveEvent, [this](UISkillNode* node, engine::Point world) { dragFromTree(node, world); });
    subscriptions.listen(tree.dragEndEvent, [this](UISkillNode* node) { endDragFromTree(node); });
}

// What they hold

void SkillGrooves::refresh() {
    hideFlyingIcon(); // it would land on an arrangement that is gone
    // The rings go out before `staged` is replaced, because afterwards the old ids are no longer
    // known.
    for (const int id : staged)
        showEquipRing(id, false);
    staged = skills().getEquipSkills();
    // Padding with zeros keeps a short list indexable: two equipped ids become those two followed
    // by empty slots. A longer list is not cut.
    staged.resize(std::max<size_t>(staged.size(), CharacterSkillManager::mostGrooves));

    const auto& prices = skills().getBuySkillGrooveCostInfo();
    const auto& hero = client().player.getCharacter().npc;
    for (UISkillGroove* groove : grooves) {
        const auto index = static_cast<size_t>(groove->getIndex());
        // With one groove opened, index 0 shows its skill, while 1 and 2 compare the hero's level
        // with the price entry of the same index. Without a hero they count as locked, and a
        // groove with no price entry keeps its state.
        if (groove->getIndex() < skills().getGrooveNum())
            showSkill(*groove);
        else if (index < prices.size())
            groove->setState(hero && hero->getLevel() >= prices[index].get_level() ? SKILL_GROOVE_OPENABLE
                                                                                   : SKILL_GROOVE_LOCKED);
    }
    showEquipRings();
}

// 0 marks an empty slot, so it is ruled out first; otherwise one empty groove would make 0 count
// as held. The search covers slots beyond the shown grooves, too.
bool SkillGrooves::holds(int skillId) const {
    return skillId != 0 && contains(staged, skillId);
}

// Reads the first `shown` slots, which the resize in refresh() guarantees. A skill in a later slot
// does not count here.
bool SkillGrooves::isEmpty() const {
    return std::all_of(staged.begin(), staged.begin() + shown, [](int id) { return id == 0; });
}

// The clamp is needed because a character can have more grooves than are shown: 4 becomes 3, and
// first() must not be asked for more than the span holds.
std::span<UISkillGroove* const> SkillGrooves::opened() const {
    return grooves.first(static_cast<size_t>(std::clamp(skills().getGrooveNum(), 0, shown)));
}

int& SkillGrooves::skillIn(const UISkillGroove& groove) {
    return staged[static_cast<size_t>(groove.getIndex())];
}

// The state depends on whether the skill is found, not on the id being other than 0, so an unknown
// id is shown as an empty groove.
void SkillGrooves::showSkill(UISkillGroove& groove) {
    load_skill_icon(groove.getSprSkillIcon(), skillIn(groove));
    groove.setState(skills().findSkill(skillIn(groove)) ? SKILL_GROOVE_EQUIPPED : SKILL_GROOVE_EMPTY);
}

void SkillGrooves::showEquipRing(int skillId, bool visible) const {
    if (UISkillNode* node = skillId != 0 ? tree.getSkillNodeBySkillID(skillId) : nullptr)
        node->showEquipRing(visible);
}

void SkillGrooves::showEquipRings() const {
    for (const int id : staged)
        showEquipRing(id, true);
}

// Without the holds() test, a skillId of 0 would match the empty grooves and select them.
void SkillGrooves::showSelection(int skillId) const {
    for (UISkillGroove* groove : grooves)
        groove->showSelectLayer(holds(skillId) && value_at(staged, groove->getIndex()) == skillId);
}

void SkillGrooves::hideSelection() const {
    for (UISkillGroove* groove : grooves)
        groove->showSelectLayer(false);
}

// Taps

void SkillGrooves::onClick(UISkillGroove& groove) {
    // The other grooves lose their selection even if this tap ends in a message.
    for (UISkillGroove* other : grooves)
        if (other != &groove)
            other->showSelectLayer(false);

    switch (groove.getState()) {
    case SKILL_GROOVE_LOCKED: {
        const int level = value_at(skills().getBuySkillGrooveCostInfo(), groove.getIndex()).get_level();
        return toast_text(cut_utf8(text("SKILL_CHARACTER_LEVEL_UNLOCK", level), 63));
    }
    case SKILL_GROOVE_OPENABLE:
        return skills().buySkillGroove();
    case SKILL_GROOVE_EMPTY:
        return toast("SKILL_CLICK_EQUIP_BTN");
    case SKILL_GROOVE_EQUIPPED:
        groove.showSelectLayer(!groove.isSelectLayerVisible());
        return call_copy(onSkillTapped, skillIn(groove));
    }
}

// The order of the checks decides which message appears: already held, then no free groove, then
// not learned.
void SkillGrooves::equip(UISkillNode* node) {
    if (!node)
        return;
    const int id = node->getSkillID();
    if (holds(id))
        return toast("SKILL_CAN_NOT_EQUIP_AGAIN");

    // By what is staged: a groove whose icon is still on its way looks empty.
    const auto free = std::ranges::find_if(
        opened(), [this](const UISkillGroove* groove) { return !skills().findSkill(skillIn(*groove)); });
    // Each opened() call makes a new span, but over the same groove array, so iterators from two
    // calls can be compared.
    if (free == opened().end())
        return toast("SKILL_NO_GROOVE");
    if (!skills().isLearned(id))
        return toast("SKILL_EQUIP_LEARNED_SKILL");

    UISkillGroove& target = **free;
    const engine::Point start = placeOf(*node), end = placeOf(*target.getSprSkillIcon());
    // carry() redraws the opened grooves from `staged`. If the new id were written first, the
    // target would show the skill before the icon has flown there.
    carry(id);
    skillIn(target) = id;
    node->showEquipRing(true);

    flyingIcon.setPosition(start);
    // From (100, 100) to (300, 400) the two points between are (250, 100) and (300, 250).
    // Capturing `&target` refers to the groove itself, not to a local variable, so it is still
    // valid on arrival.
    flyingIcon.runAction(engine::sequence(
        {engine::bezier_to(0.4f, start + engine::Point{150, 0}, end - engine::Point{0, 150}, end),
            engine::hide(), engine::call([this, &target] { land(target); })}));
}

// An empty groove is left alone. The exchange clears the slot and yields the old id, whose ring
// must go out.
void SkillGrooves::putOffSkill(int index) {
    if (value_at(staged, index) == 0)
        return;
    showEquipRing(std::exchange(staged[static_cast<size_t>(index)], 0), false);
    grooves[static_cast<size_t>(index)]->setState(SKILL_GROOVE_EMPTY);
}

// The flying icon

engine::Point SkillGrooves::placeOf(const engine::Node& node) const {
    // A position is relative to the node's parent, and the two parents may differ, so it goes
    // through world space.
    return flyingIcon.getParent()->convertToNodeSpace(
        node.getParent()->convertToWorldSpace(node.getPosition()));
}

/// Takes the icon for a new way. Where a flight is cut short, the grooves show what it would have brought.
void SkillGrooves::carry(int skillId) {
    flyingIcon.stopAllActions();
    for (UISkillGroove* groove : opened())
        showSkill(*groove);
    load_skill_icon(&flyingIcon, skillId);
    flyingIcon.setVisible(true);
}

// Draws what is staged now, not what set out: if the slot has changed during the flight, the newer
// content appears.
void SkillGrooves::land(UISkillGroove& groove) {
    client().playSound(landingSound, false);
    showSkill(groove);
}

void SkillGrooves::hideFlyingIcon() const {
    flyingIcon.stopAllActions();
    flyingIcon.setVisible(false);
}

/// It is under a finger, and not on a flight of its own.
bool SkillGrooves::isCarried() const {
    return flyingIcon.isVisible() && flyingIcon.numberOfRunningActions() == 0;
}

UISkillGroove* SkillGrooves::grooveAt(engine::Point world, const UISkillGroove* except) const {
    for (UISkillGroove* groove : opened())
        if (groove != except && groove->covers(world))
            return groove;
    return nullptr;
}

// Drags

void SkillGrooves::dragFromTree(UISkillNode* node, engine::Point world) {
    const int id = node->getSkillID();
    // holds() also ignores further moves of the same drag once the skill has been put into a
    // groove.
    if (!skills().isLearned(id) || holds(id) || !node->isCanDragSkill())
        return;

    if (!isCarried())
        carry(id);
    flyingIcon.setPosition(flyingIcon.getParent()->convertToNodeSpace(world));

    UISkillGroove* target = grooveAt(world);
    if (!target)
        return;
    node->setSkillDragFlag(false);
    // The slot takes the new id and hands back the replaced one. With 7 in the groove and 9
    // dragged in, the ring of 7 goes out and that of 9 lights up. This happens on touching the
    // groove, without waiting for the finger to lift.
    showEquipRing(std::exchange(skillIn(*target), id), false);
    showEquipRing(id, true);
    flyingIcon.runAction(engine::sequence({engine::move_to(0.3f, placeOf(*target->getSprSkillIcon())),
        engine::hide(), engine::call([this, target] { land(*target); })}));
}

void SkillGrooves::endDragFromTree(UISkillNode* node) {
    if (!isCarried())
        return;
    // The texture tells whether the carried icon is this node's; if it is another's, it is hidden
    // instead of flown here.
    if (flyingIcon.getTexture() != node->getSprSkillIcon()->getTexture())
        return hideFlyingIcon();
    if (!node->isCanDragSkill())
        return;

    node->setSkillDragFlag(false);
    flyingIcon.runAction(engine::sequence({engine::move_to(0.6f, placeOf(*node)), engine::hide()}));
}

void SkillGrooves::dragFromGroove(UISkillGroove& groove, engine::Point world) {
    if (groove.getState() != SKILL_GROOVE_EQUIPPED || !groove.isCanDragSkill())
        return;

    if (!isCarried()) {
        // carry() redraws this groove as well, so its own icon is hidden after the call, not
        // before.
        carry(skillIn(groove));
        groove.getSprSkillIcon()->setVisible(false);
    }
    const engine::Point place = flyingIcon.getParent()->convertToNodeSpace(world);
    flyingIcon.setPosition(place);

    // The limits are in the coordinates of the icon's parent and have no lower edge: (600, 100)
    // takes the skill out, (300, 100) does not. They are tested before the grooves, so leaving
    // wins over swapping.
    if (place.x < rowLeft || place.x > rowRight || place.y > rowTop) {
        groove.setSkillDragFlag(false);
        hideFlyingIcon();
        putOffSkill(groove.getIndex());
    } else if (UISkillGroove* target = grooveAt(world, &groove)) {
        groove.setSkillDragFlag(false);
        swap(groove, *target);
    }
}

// With 7 in the source and 9 in the target, the slots are exchanged at once. 7 flies to the target
// and lands, then the same icon is loaded with 9 and flies to the source. If the target was empty,
// the source is shown empty straight away and nothing flies back.
void SkillGrooves::swap(UISkillGroove& source, UISkillGroove& target) {
    std::swap(skillIn(source), skillIn(target));
    if (skillIn(source) == 0)
        showSkill(source);

    // Once the dragged icon has landed, the displaced one flies the other way.
    const auto arrive = [this, &source, &target] {
        land(target);
        if (skillIn(source) == 0)
            return flyingIcon.setVisible(false);
        load_skill_icon(&flyingIcon, skillIn(source));
        flyBackTo(source);
    };
    flyingIcon.runAction(
        engine::sequence({engine::move_to(0.2f, placeOf(*target.getSprSkillIcon())), engine::call(arrive)}));
}

void SkillGrooves::endDragFromGroove(UISkillGroove& groove) {
    // A groove emptied by this drag is no longer in the equipped state, and an icon already flying
    // is not carried, so neither is sent back.
    if (groove.getState() != SKILL_GROOVE_EQUIPPED || !groove.isCanDragSkill() || !isCarried() ||
        flyingIcon.getTexture() != groove.getSprSkillIcon()->getTexture())
        return;

    groove.setSkillDragFlag(false);
    flyBackTo(groove);
}

// The final showSkill() draws the groove's icon again after dragFromGroove() has hidden it.
void SkillGrooves::flyBackTo(UISkillGroove& groove) {
    flyingIcon.runAction(engine::sequence({engine::move_to(0.5f, placeOf(*groove.getSprSkillIcon())),
        engine::hide(), engine::call([this, &groove] { showSkill(groove); })}));
}

} // namespace qelvo
