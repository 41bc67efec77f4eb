/*
 * Lays out a tree of pet types as portraits, from the root on the right to its descendants on the
 * left. `create` measures the tree, takes the root's place from that and lets `buildFosterTree`
 * add portraits and arrows recursively. `measure` runs the same calculation without building
 * anything, so a list can reserve the room first.
 */
#include "Logic/UI/Ctrl/Pets/Manual/UIPetFosterTree.h"

#include "Core/Npc/FosterTree.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

#include <cmath>

namespace qelvo {

namespace {

constexpr float step = 150;   // from a pet to what it becomes
constexpr int spread = 360;   // the height that the children of one pet share
constexpr float scale = 0.8f; // of portraits

UIPlayerPortrait* new_portrait() {
    return load_control<UIPlayerPortrait>("player_portrait");
}

// Hands over the same `step` and `spread` that `buildFosterTree` uses. If one of the two used
// other distances, the portraits would no longer fit the measured size. `rootY` receives the
// height at which the root has to stand.
engine::Size size_of(const FosterTree& tree, const UIPlayerPortrait& sample, float& rootY) {
    return client().npcModule.getFosterTreeSize(
        &tree, sample.getContentSize() * scale, step, spread / 2, spread, rootY);
}

} // namespace

UIPetFosterTree* UIPetFosterTree::create(const FosterTree* tree) {
    // A control that fails to initialise is left to the autorelease pool, so it needs no delete
    // here.
    UIPetFosterTree* control = engine::autoreleased(new UIPetFosterTree);
    return control->initWithFosterTree(tree) ? control : nullptr;
}

engine::Size UIPetFosterTree::measure(const FosterTree& tree) {
    const UIPlayerPortrait* sample = tree.root ? new_portrait() : nullptr;
    float rootY = 0;
    return sample ? size_of(tree, *sample, rootY) : engine::Size{};
}

bool UIPetFosterTree::initWithFosterTree(const FosterTree* tree) {
    const UIPlayerPortrait* sample = tree && tree->root ? new_portrait() : nullptr;
    if (!sample || !init())
        return false;

    float rootY = 0;
    setContentSize(size_of(*tree, *sample, rootY));
    // Counts from the middle of the control, so the root's right edge touches the control's. With
    // a width of 500 and portraits 100 wide, scaled to 80, the root's centre is at 210 and its
    // edge at 250.
    const float rootX = (getContentSize().width - scale * sample->getContentSize().width) / 2;
    buildFosterTree(tree->root.get(), {rootX, rootY});
    return true;
}

void UIPetFosterTree::buildFosterTree(const FosterTreeNode* node, engine::Point place) {
    UIPlayerPortrait* portrait = new_portrait();
    const auto pet = client().npcModule.createNpc(1, node->typeId, 1, 0);
    portrait->setNpc(pet);
    portrait->showLevelLabel(false);
    portrait->showTitleFrame(false);
    portrait->showFrame(false);
    portrait->showGender(false);
    portrait->setVisible(true);
    portrait->setScale(scale);
    // With the anchor in its middle, a portrait's place is its centre, which is also where the
    // arrows start and end.
    portrait->ignoreAnchorPointForPosition(false);
    portrait->setAnchorPoint({0.5f, 0.5f});
    portrait->setPosition(place);
    // The handler holds its own copy of `pet`, which it needs long after this method has returned.
    portrait->setOnClick([pet](UIPlayerPortrait*) { open_pet_pager({pet}, 0); });
    addChild(portrait);

    // Spaces the children evenly around their parent's height. One child gets a gap of 180 and a
    // rise of 0, two get 120 and stand at -60 and 60, three get 90 and stand at -90, 0 and 90.
    const int gap = spread / (static_cast<int>(node->children.size()) + 1);
    for (int rise = -spread / 2; const auto& child : node->children) {
        rise += gap;
        const engine::Point childPlace = place + engine::Point{-step, static_cast<float>(rise)};
        buildFosterTree(child.get(), childPlace);
        addArrow(place, childPlace);
    }
}

void UIPetFosterTree::addArrow(engine::Point from, engine::Point to) {
    auto* arrow = engine::create<engine::Sprite>();
    load_picture_key(arrow, "IMG_ARROW");
    // Halfway between the two portraits, turned in the direction of the child.
    arrow->setPosition((from + to) / 2);
    arrow->setRotation(engine::rotation_along(to - from));
    addChild(arrow);
}

} // namespace qelvo
