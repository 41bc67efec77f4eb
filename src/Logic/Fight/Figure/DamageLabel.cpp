/*
 * Floats the numbers of hits upwards and removes each when its time is up. show splits a hit into
 * one to six numbers, and addNumber gives each its text, colours and place, and a chain of actions
 * that waits, pops it up, shrinks it and takes it away. Numbers on their way are children of the
 * node, so their tags and places tell where the next hit fits, and a retired node leaves when none
 * are left.
 */
#include "Logic/Fight/Figure/DamageLabel.h"

#include "Core/Represent/LabelBMFontGradient.h"
#include "Engine/Actions/Actions.h"
#include "Foundation/Calls.h"
#include "Foundation/Random.h"

namespace qelvo {

using namespace engine;

namespace {

constexpr int mostNumbers = 6;
constexpr float tiny = 0.01f;

struct Gradient {
    Color3 top, bottom;
};

Gradient gradient_of(const DamageInfo& hit) {
    if (hit.miss)
        return {{120, 115, 100}, {234, 234, 234}};
    if (!hit.damage)
        return {{0, 192, 50}, {192, 255, 0}};
    if (hit.critical)
        return {{120, 30, 0}, {255, 0, 0}};
    if (hit.amount < 10000)
        return {{225, 122, 0}, {255, 236, 40}};
    if (hit.amount < 100000)
        return {{230, 50, 0}, {255, 225, 50}};
    return {{219, 13, 13}, {255, 105, 28}};
}

/// Each has something to show.
int numbers_of(const DamageInfo& hit) {
    return hit.miss ? 1 : std::clamp(std::min(hit.bloodSplit, hit.amount), 1, mostNumbers);
}

/// The numbers of a split hit add up to its amount.
std::string text_of(const DamageInfo& hit, int index) {
    const long long amount = hit.amount, count = numbers_of(hit);
    // Differences between running totals that are rounded down lose nothing: 100 in three parts
    // gives 33, 33 and 34. long long has room for the product with any int amount.
    const long long share = amount * (index + 1) / count - amount * index / count;
    return hit.miss ? "MISS" : (hit.damage ? "-" : "+") + std::to_string(share);
}

/// The parts of a split hit go left and right in turn.
float sideways(const DamageInfo& hit, int index) {
    if (numbers_of(hit) < 2)
        return 0;
    static RandomNumberGenerator random;
    const auto shift = static_cast<int>(random.between(0.5f, 1.f) * (index % 2 == 0 ? -30.f : 30.f));
    // Critical numbers go 15 to 30 points aside, others 1 to 3.
    return static_cast<float>(hit.critical ? shift : shift / 10);
}

} // namespace

float DamageLabel::show(const DamageInfo& hit, std::function<void()> done) {
    if (!hit.miss && hit.amount == 0) {
        call_copy(done);
        return 0;
    }

    // Each call gets a tag above those in use: the numbers of one hit share it and don't push each
    // other down, while those of earlier hits do.
    int highestTag = 0;
    for (const Node* child : getChildren())
        highestTag = std::max(highestTag, child->getTag());

    float length = 0;
    for (int i = 0; i < numbers_of(hit); ++i)
        length = std::max(length, addNumber(hit, i, highestTag + 1));
    if (done)
        after(length, std::move(done));
    return length;
}

float DamageLabel::addNumber(const DamageInfo& hit, int index, int tag) {
    LabelBMFontGradient* label = LabelBMFontGradient::create();
    label->setFntFile(fontFile);
    label->setString(text_of(hit, index));
    label->setStartColor(gradient_of(hit).top);
    label->setEndColor(gradient_of(hit).bottom);
    label->setPositionY(placeBelowOthers(tag));
    label->setVisible(false);
    label->setScale(tiny);
    addChild(label, 0, tag);

    const float peak = hit.critical && !hit.miss ? 1.4f : 1;
    // Takes 1.2 seconds in all, as long as the rise that runs beside it. With an interval of 0.2,
    // the third number is gone after 1.6.
    NodeAction* pop =
        sequence({move_by(0, {sideways(hit, index), 0}), parallel({scale_to(0.2f, 2 * peak), fade_in(0.2f)}),
            scale_to(0.3f, peak), delay(0.6f), scale_to(0.1f, tiny), hide()});
    NodeAction* life = sequence({delay(static_cast<float>(index) * hit.bloodInterval), engine::show(),
        parallel({pop, move_by(1.2f, {0, 160})}), call([this, label] {
            label->removeFromParent();
            leaveIfRetired();
        })});
    return label->runAction(life)->getDuration();
}

float DamageLabel::placeBelowOthers(int tag) const {
    float y = 0;
    for (const Node* other : getChildren()) {
        // A number 40 high that is still at 0 puts the new one at -28; once it has risen by 28 it
        // no longer counts, as y starts at 0 and only goes down.
        if (other->getTag() != tag)
            y = std::min(y, other->getPosition().y - 0.7f * other->getContentSize().height);
    }
    return y;
}

void DamageLabel::retire() {
    retired = true;
    leaveIfRetired();
}

void DamageLabel::leaveIfRetired() {
    if (retired && getChildren().empty())
        removeFromParent();
}

} // namespace qelvo
