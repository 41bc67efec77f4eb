/*
 * Writes the coins and experience of a mission reward on three tagged cards, spreads the cards
 * evenly and builds the animation that reveals them. init has to succeed first, as everything else
 * relies on the layer and the places it records; setReward then fills the amounts that placing,
 * totals and reveals are computed from. reveal only returns an action, which the caller runs,
 * first for the experience and then for the coins, because a flip expects the experience side to
 * be lying open. finish jumps to the end state instead.
 */
#include "Logic/UI/Wnd/Fights/Result/RewardCards.h"

#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelProtocol.h"
#include "Engine/Nodes/ColorNode.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/Missions/RewardDisplay.h"

namespace qelvo {

namespace {

// Half of stepSeconds: a picture lands in the first half of a step and its labels fade in during
// the second.
constexpr float halfStep = 0.5f;
constexpr int dropSound = 2011;

/// It appears when the card has landed.
void fade_in_later(engine::Node* label) {
    if (!label)
        return;
    label->setVisible(false);
    label->runAction(engine::sequence({engine::delay(halfStep), engine::show(), engine::fade_in(halfStep)}));
}

void show_whole(engine::Node* node) {
    // Stopped first, so that a waiting fade or scaling can't change the node again afterwards.
    node->stopAllActions();
    node->setVisible(true);
    if (engine::ColorNode* colored = engine::color_node(node))
        colored->setOpacity(255);
}

} // namespace

bool RewardCards::init(engine::Node& cardLayer) {
    layer = &cardLayer;
    // The tags 0 to 2 are the values of CardTag. When a card is missing, places is filled only up
    // to it, so the caller must not go on after false.
    for (int tag = 0; tag < count; ++tag) {
        const engine::Node* card = layer->getChildByTag(tag);
        if (!card)
            return false;
        places[tag] = card->getPosition();
    }
    return true;
}

engine::Node* RewardCards::sideOf(int card, AwardTag side) const {
    // The path goes down by tags: first the card, then its side. contentOf adds the content as a
    // third step.
    const int tags[] = {card, side};
    return recursiveChildByTags(layer, tags);
}

engine::Node* RewardCards::contentOf(int card, AwardTag side, ContentNodeTag content) const {
    const int tags[] = {card, side, content};
    return recursiveChildByTags(layer, tags);
}

void RewardCards::setReward(const ResponseMissionReward& reward) {
    // The base card joins the plain amount and the buff: 100 coins and 20 from the buff show as
    // 120. The star card has no experience.
    amounts[baseCard] = {
        sum_of({reward.get_coin(), reward.get_buff_coin()}), sum_of({reward.get_xp(), reward.get_buff_xp()})};
    amounts[vipCard] = {reward.get_vip_coin(), reward.get_vip_xp()};
    amounts[starCard] = {reward.get_star_coin(), 0};

    for (int card = 0; card < count; ++card) {
        for (const AwardTag side : {coinSide, expSide}) {
            // Both sides stay hidden until drop or flip shows them.
            if (engine::Node* face = sideOf(card, side))
                face->setVisible(false);
            if (auto* value = dynamic_cast<engine::LabelProtocol*>(contentOf(card, side, valueLabel)))
                value->setString(std::to_string(amounts[card][side]));
        }
    }
    place();
}

void RewardCards::place() {
    const auto& [a, b, c] = places;
    // Starts from the recorded places, not from where the cards stand now, so repeated rewards
    // don't shift them further and further.
    std::array<engine::Point, count> wanted = places;

    const int withData = hasData(baseCard) + hasData(vipCard) + hasData(starCard);
    if (withData == 1) {
        // A single card with data goes to the middle. With none or all three, the cards keep their
        // recorded places.
        wanted = {hasData(baseCard) ? b : a, b, hasData(starCard) ? b : c};
    } else if (withData == 2) {
        // For places at 0, 300 and 600 this gives 100 and 500, both 200 from the middle.
        const engine::Point left = (a * 2 + b) * (1 / 3.0f), right = (b + c * 2) * (1 / 3.0f);
        // The VIP card takes the right spot beside the base card, but the left one beside the star
        // card.
        wanted = {
            hasData(baseCard) ? left : a, hasData(baseCard) ? right : left, hasData(starCard) ? right : c};
    }

    for (int tag = 0; tag < count; ++tag)
        if (engine::Node* card = layer->getChildByTag(tag))
            card->setPosition(wanted[tag]);
}

int RewardCards::total(AwardTag side) const {
    return sum_of({amounts[baseCard][side], amounts[vipCard][side], amounts[starCard][side]});
}

RewardCards::CardAction RewardCards::actionOf(CardTag card, AwardTag side) const {
    if (amounts[card][side] < 1)
        return CardAction::none;
    // Coins turn over a card that already lies there with its experience. A card without
    // experience, such as the star card, has nothing to turn and drops with its coins.
    return side == coinSide && amounts[card][expSide] > 0 ? CardAction::flip : CardAction::drop;
}

engine::NodeAction* RewardCards::reveal(AwardTag side) {
    std::vector<engine::NodeAction*> steps;
    for (const CardTag card : {baseCard, vipCard, starCard}) {
        const CardAction action = actionOf(card, side);
        if (action == CardAction::none)
            continue;

        // The steps run later, so card, side and action are captured by value, and this object
        // must outlive the action. A card without an amount adds neither a step nor a pause: two
        // cards with coins take two seconds.
        steps.push_back(engine::call(
            [this, card, side, action] { action == CardAction::drop ? drop(card, side) : flip(card); }));
        steps.push_back(engine::delay(stepSeconds));
    }
    return engine::sequence(steps);
}

void RewardCards::drop(CardTag card, AwardTag side) {
    engine::Node* face = sideOf(card, side);
    if (!face)
        return;

    client().playSound(dropSound, false);
    face->setVisible(true);
    if (engine::Node* picture = face->getChildByTag(icon)) {
        picture->setVisible(true);
        // The picture starts tenfold and transparent, reaches its size after half a second and
        // full opacity after one.
        picture->setScale(10);
        if (engine::ColorNode* colored = engine::color_node(picture))
            colored->setOpacity(0);
        picture->runAction(engine::parallel({engine::scale_to(halfStep, 1), engine::fade_in(stepSeconds)}));
    }
    fade_in_later(face->getChildByTag(valueLabel));
    fade_in_later(face->getChildByTag(secondLabel));
}

void RewardCards::flip(CardTag card) {
    engine::Node* experience = sideOf(card, expSide);
    engine::Node* coins = sideOf(card, coinSide);
    if (!coins)
        return;

    coins->setVisible(true);
    // If the layout has no experience side, the coins simply appear without turning.
    if (experience) {
        flipCards.initNode(experience, coins);
        flipCards.runAction(halfStep);
    }
    fade_in_later(coins->getChildByTag(valueLabel));
}

void RewardCards::finish() {
    // Stops the turning card, but not the sequence from reveal: its node isn't known here, so the
    // caller has to stop that one, or further cards would still drop.
    flipCards.stopAction();
    for (int card = 0; card < count; ++card) {
        for (const AwardTag side : {coinSide, expSide}) {
            engine::Node* face = sideOf(card, side);
            if (!face)
                continue;

            face->setVisible(side == coinSide);
            for (engine::Node* content : face->getChildren())
                show_whole(content);
            // A drop that was cut short leaves the picture at anything up to tenfold size.
            if (engine::Node* picture = face->getChildByTag(icon))
                picture->setScale(1);
        }
    }
}

} // namespace qelvo
