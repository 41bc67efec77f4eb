#pragma once

#include "Engine/Nodes/Node.h"

#include <array>
#include <functional>

namespace qelvo {

/// The entrance and exit of a window in which somebody offers up to three choices: frames from above and
/// below, the speaker from the left, and the rows one after the other from the right.
///
///     choices.attach(*this, groupTop, groupBottom, sprSpeaker, layerOptions); // in onLoaded
///     choices.in();                                                           // in onShow
///     choices.out(selected, [this] { hide(); });
class ChoiceRows {
public:
    static constexpr int count = 3;

    /// Where the nodes stand now is their place. They belong to the window, which has to outlive this.
    template<class Row>
    void attach(engine::Node& window, engine::Node* top, engine::Node* bottom, engine::Node* speaker,
        Row* const (&rows)[count]) {
        attachParts(window, top, bottom, speaker, {rows[0], rows[1], rows[2]});
    }
    /// Gives a row another place.
    void setRowY(int index, float y);

    /// Hidden rows take no part.
    void in();
    /// The chosen row goes to the place of the middle one and leaves last; -1 is none. `done` doesn't run
    /// when the window is hidden or comes in again meanwhile.
    void out(int chosen, std::function<void()> done);

private:
    struct Part {
        engine::Node* node = nullptr;
        engine::Point place;
    };

    void attachParts(engine::Node& owner, engine::Node* topFrame, engine::Node* bottomFrame,
        engine::Node* speakerFigure, std::array<engine::Node*, count> rowNodes);
    /// The frames and the speaker, each with where it waits.
    std::array<std::pair<Part, engine::Point>, 3> surroundings() const;

    engine::Node* window = nullptr;
    Part top, bottom, speaker;
    std::array<Part, count> rows;
};

} // namespace qelvo
