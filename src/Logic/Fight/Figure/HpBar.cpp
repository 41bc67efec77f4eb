/*
 * Shows hit points as a coloured fill in a segmented bar, with a level badge at its left. setHp
 * either shows new values at once or cuts the change into steps, which runSteps passes to show one
 * at a time, each after its wait. show skips values that are already up; otherwise refreshFullHpUI
 * sizes the bar by the base, and then refreshCurHpUI fits the fill into that size. The waiting
 * step and the slide have a tag each, so that a newer one replaces the older.
 */
#include "Logic/Fight/Figure/HpBar.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Logic/UI/Common/Pictures.h"

#include <cfloat>
#include <climits>

namespace qelvo {

using engine::create;

namespace {

constexpr int stepTag = 10001, slideTag = 10008;
constexpr float segmentWidth = 20, fillMargin = 5, narrowestFill = 3;

struct Color {
    float upToRatio;
    const char* picture;
};
constexpr Color colors[] = {{0.25f, "HP_RED"}, {0.5f, "HP_YELLOW"}, {1, "HP_GREEN"}};

int segments_for(int baseHp) {
    return baseHp < 1000 ? 3 : baseHp < 10000 ? 4 : 5;
}

engine::Sprite* sprite_of(const char* key) {
    auto* sprite = create<engine::Sprite>();
    load_picture_key(sprite, key);
    return sprite;
}

engine::SpriteFrame* frame_of(const char* key) {
    return sprite_of(key)->displayFrame();
}

void set_side_insets(engine::NineSlice& slices, float inset) {
    slices.setInsets({.left = inset, .right = inset});
}

} // namespace

bool HpBar::init() {
    // The order matters: buildBar needs the last of these pictures, and refreshFullHpUI moves the
    // separators and the badge that the two build calls make.
    for (size_t i = 0; i < fillPictures.size(); ++i)
        fillPictures[i] = frame_of(colors[i].picture);
    buildBar();
    buildLevel();
    refreshFullHpUI();
    return true;
}

void HpBar::buildBar() {
    background = create<engine::NineSlice>();
    background->setSpriteFrame(frame_of("HP_BACKGROUND"));
    set_side_insets(*background, 7);
    background->setAnchorPoint({0, 0});

    root = create<Node>();
    root->setContentSize(background->getPreferredSize());
    // Held at its centre, so it grows to both sides when segments are added.
    root->setAnchorPoint({0.5f, 0.5f});
    root->addChild(background);
    addChild(root);

    fill = create<engine::NineSlice>();
    setHpBarWithFile(fillPictures.back().get());
    root->addChild(fill);

    for (engine::Sprite*& separator : separators) {
        separator = sprite_of("HP_SEPARATE");
        separator->setAnchorPoint({0.5f, 0});
        separator->setPositionY((root->getContentSize().height - separator->getContentSize().height) / 2);
        root->addChild(separator);
    }
}

void HpBar::buildLevel() {
    engine::Sprite* badge = sprite_of("HP_LEVEL");
    badge->setAnchorPoint({0, 0});
    const engine::Size size = badge->getContentSize();

    levelLabel = create<engine::LabelTTF>("", "Helvetica-Bold", 18.f);
    levelLabel->setVerticalAlignment(engine::VerticalAlignment::center);
    levelLabel->setPosition(size.width / 2, size.height / 2);

    levelNode = create<Node>();
    levelNode->setContentSize(size);
    levelNode->setAnchorPoint({1, 0.5f});
    levelNode->addChild(badge);
    levelNode->addChild(levelLabel);
    addChild(levelNode, textZ);
}

void HpBar::setHpBarWithFile(engine::SpriteFrame* picture) {
    fill->setSpriteFrame(picture);
    set_side_insets(*fill, 3);
    fill->setAnchorPoint({0, 0});
    fill->setPosition(fillMargin, (root->getContentSize().height - fill->getContentSize().height) / 2);
}

void HpBar::setLevel(int level) {
    levelLabel->setString(std::to_string(level));
}

engine::Size HpBar::getHpBcgSize() const {
    return background->getContentSize();
}

void HpBar::setHp(int current, int base, int steps, float interval) {
    if (pendingSteps.empty() && steps == 1 && std::abs(interval) < FLT_EPSILON) {
        stopActionByTag(stepTag); // the last step may still wait, with older hit points
        show(current, base);
        return;
    }

    // A new change starts where the queued ones will end, not at what the bar shows now.
    const long long from = pendingSteps.empty() ? currentHp : pendingSteps.back().hp;
    const long long change = current - from;
    // At most one step for each hit point, and at least one, which also keeps the clamp's upper
    // end from falling below its lower. From 100 to 70 in 3 steps gives 90, 80 and 70. No change
    // still gives one step, as the base may differ.
    const long long count = std::clamp<long long>(steps, 1, std::max(std::abs(change), 1LL));
    for (long long i = 1; i <= count; ++i)
        pendingSteps.push_back({static_cast<int>(from + change * i / count), base, interval});
    runSteps();
}

void HpBar::runSteps() {
    if (pendingSteps.empty())
        return;

    // A step that was still waiting is dropped. Steps hold the hit points to show, not
    // differences, so later ones still come out right.
    stopActionByTag(stepTag);
    const Step step = pendingSteps.front();
    pendingSteps.pop_front();
    after(step.interval, [this, step] {
        show(step.hp, step.base);
        runSteps();
    })->setTag(stepTag);
}

void HpBar::show(int current, int base) {
    if (current == currentHp && base == baseHp)
        return;

    currentHp = current;
    baseHp = base;
    refreshFullHpUI();
    refreshCurHpUI();
}

void HpBar::refreshFullHpUI() {
    const int segments = segments_for(baseHp);
    const engine::Size size{
        static_cast<float>(segments) * segmentWidth, background->getPreferredSize().height};
    background->setPreferredSize(size);
    root->setContentSize(size);

    for (int i = 1; engine::Sprite * separator : separators) {
        separator->setPositionX(static_cast<float>(i) * segmentWidth);
        separator->setVisible(i++ < segments);
    }
    // The badge's right edge lies one point inside the bar's left end: a bar of 60 puts it 29 left
    // of the centre.
    levelNode->setPositionX(root->getPosition().x + 1 - size.width / 2);
}

void HpBar::refreshCurHpUI() {
    // Prevents a division by 0 and keeps the share at 1 or less, so that the search for a colour
    // ends at green at the latest. 250 of 1000 is red, 251 is yellow.
    if (baseHp < 1 || currentHp > baseHp)
        return;

    const float share = static_cast<float>(currentHp) / static_cast<float>(baseHp);
    size_t color = 0;
    while (share > colors[color].upToRatio)
        ++color;
    const float oldWidth = fill->getPreferredSize().width;
    setHpBarWithFile(fillPictures[color].get());

    fill->setVisible(currentHp >= 1);
    if (currentHp < 1)
        return;

    // It slides from its old width to the new one.
    const float width = std::max(narrowestFill, share * (getHpBcgSize().width - 2 * fillMargin));
    fill->setPreferredSize({width, fill->getPreferredSize().height});
    // A bar of 80 has 70 for the fill: going from full to half, it gets a width of 35 and starts
    // at scale 2, as wide as it was.
    fill->setScaleX(oldWidth / width);
    fill->stopActionByTag(slideTag);
    fill->runAction(engine::scale_to(0.3f, 1))->setTag(slideTag);
}

} // namespace qelvo
