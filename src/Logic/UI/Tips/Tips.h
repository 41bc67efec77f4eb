#pragma once

#include <functional>
#include <string>

namespace qelvo::engine {
class Control;
} // namespace qelvo::engine

namespace qelvo {

/// Opens the popup that explains something. An empty text takes no room.
void show_tips(const std::string& title, const std::string& summary, const std::string& detail);

/// `show` runs when a finger comes down on the button, and the tips go once it lifts. What it uses has to
/// live as long as the button.
void explain_while_held(engine::Control& button, std::function<void()> show);

} // namespace qelvo
