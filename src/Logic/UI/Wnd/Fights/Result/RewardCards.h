#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/Motion/UIFlipCards.h"

#include <array>

namespace qelvo::engine {
class NodeAction;
} // namespace qelvo::engine

namespace qelvo {

struct ResponseMissionReward;

/// The three cards of the battle result. Each drops with its experience and then turns over to its coins.
/// Cards, sides and contents are found by their tags; what the layout lacks is skipped.
class RewardCards {
public:
    enum CardTag : int { baseCard, vipCard, starCard };
    enum AwardTag : int { coinSide, expSide };
    enum ContentNodeTag : int { icon, valueLabel, secondLabel };
    enum class CardAction { drop, flip, none };

    static constexpr int count = 3;
    static constexpr float stepSeconds = 1;

    /// Where the cards stand now is their place. False when one is missing.
    bool init(engine::Node& cardLayer);

    /// Writes the amounts on the cards and hides them. Those with any stand evenly around the middle.
    void setReward(const ResponseMissionReward& reward);
    int total(AwardTag side) const;
    CardAction actionOf(CardTag card, AwardTag side) const;

    /// The steps that show this side of all cards, one after the other. They last as long as they take.
    engine::NodeAction* reveal(AwardTag side);
    /// As things stand when all steps have run: every card shows its coins.
    void finish();

private:
    engine::Node* sideOf(int card, AwardTag side) const;
    engine::Node* contentOf(int card, AwardTag side, ContentNodeTag content) const;
    bool hasData(CardTag card) const { return amounts[card][coinSide] > 0 || amounts[card][expSide] > 0; }
    void place();
    void drop(CardTag card, AwardTag side);
    void flip(CardTag card);

    engine::Node* layer = nullptr;
    std::array<engine::Point, count> places;
    std::array<std::array<int, 2>, count> amounts = {}; // by card and side
    UIFlipCards flipCards;
};

} // namespace qelvo
