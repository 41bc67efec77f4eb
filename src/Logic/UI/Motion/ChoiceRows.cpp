/*
 * Keeps a resting place for each node and slides the nodes between there and a spot outside the
 * window. The places are read off the nodes when they are attached, so that has to come before
 * `in` and `out`. The slides, and the timer on the window that calls `done`, carry one tag, so a
 * new entrance or exit takes the place of the earlier one on each node it moves.
 */
#include "Logic/UI/Motion/ChoiceRows.h"

#include "Engine/Actions/Actions.h"

namespace qelvo {

namespace {

using engine::delay;
using engine::move_to;
using engine::sequence;

constexpr engine::Point aside{800, 0};
constexpr float frameSeconds = 0.4f;
constexpr float rowInSeconds = 0.25f, rowInGap = 0.2f;
constexpr float rowOutSeconds = 0.13f, rowOutGap = 0.1f;
constexpr float chosenSeconds = 0.5f, chosenRest = 0.1f;
constexpr int slideTag = 812'300;

void slide(engine::Node* node, engine::NodeAction* action) {
    // Only an earlier slide ends here; actions without this tag go on.
    node->stopActionByTag(slideTag);
    node->runAction(action)->setTag(slideTag);
}

} // namespace

void ChoiceRows::attachParts(engine::Node& owner, engine::Node* topFrame, engine::Node* bottomFrame,
    engine::Node* speakerFigure, std::array<engine::Node*, count> rowNodes) {
    const auto part = [](engine::Node* node) { return Part{node, node->getPosition()}; };
    window = &owner;
    top = part(topFrame);
    bottom = part(bottomFrame);
    speaker = part(speakerFigure);
    std::transform(rowNodes.begin(), rowNodes.end(), rows.begin(), part);
}

void ChoiceRows::setRowY(int index, float y) {
    Part& row = rows[static_cast<size_t>(index)];
    row.place.y = y;
    row.node->setPosition(row.place);
}

// Each part waits its own full height or width beyond the edge: in a window 640 high, a top frame
// of 100 waits at y = 740.
std::array<std::pair<ChoiceRows::Part, engine::Point>, 3> ChoiceRows::surroundings() const {
    return {{
        {top, {top.place.x, window->getContentSize().height + top.node->getContentSize().height}},
        {bottom, {bottom.place.x, -bottom.node->getContentSize().height}},
        {speaker, {-speaker.node->getContentSize().width, speaker.place.y}},
    }};
}

void ChoiceRows::in() {
    // Drops the `done` that an unfinished `out` still has waiting.
    window->stopActionByTag(slideTag);
    for (const auto& [part, away] : surroundings()) {
        part.node->setPosition(away);
        slide(part.node, move_to(frameSeconds, part.place));
    }

    float wait = 0;
    for (const Part& row : rows) {
        if (row.node->isVisible()) {
            row.node->setPosition(row.place + aside);
            slide(row.node, sequence({delay(wait), move_to(rowInSeconds, row.place)}));
        }
        // Hidden rows use up their turn too: the third row starts after 0.4 s even when the second
        // is hidden.
        wait += rowInGap;
    }
}

void ChoiceRows::out(int chosen, std::function<void()> done) {
    engine::Node* last = nullptr;
    float leaving = 0, wait = 0;
    for (int index = 0; const Part& row : rows) {
        if (row.node->isVisible() && index == chosen) {
            last = row.node;
        } else if (row.node->isVisible()) {
            slide(row.node, sequence({delay(rowOutGap * static_cast<float>(index)),
                                move_to(rowOutSeconds, row.place + aside)}));
            wait = rowOutGap * leaving++ + rowOutSeconds;
        }
        ++index;
    }

    if (last) {
        const engine::Point middle = rows[1].place;
        slide(last, sequence({delay(wait), engine::ease_exponential_out(move_to(chosenSeconds, middle)),
                        delay(chosenRest), move_to(chosenSeconds, middle + aside)}));
        // The chosen row's rest and its way out aren't counted, so the frames set off as it
        // reaches the middle.
        wait += chosenSeconds;
    }

    for (const auto& [part, away] : surroundings()) {
        part.node->setPosition(part.place);
        slide(part.node, sequence({delay(wait), move_to(frameSeconds, away)}));
    }
    // With three visible rows and none chosen, `wait` is 0.1 × 2 + 0.13 = 0.33 s, and `done` runs
    // after 0.73 s.
    slide(window, sequence({delay(wait + frameSeconds), engine::call(std::move(done))}));
}

} // namespace qelvo
