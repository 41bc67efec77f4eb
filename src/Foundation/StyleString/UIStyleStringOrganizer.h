#pragma once

#include <string>

namespace qelvo {

struct UIStyleString;

/// Turns a marked-up text such as `Costs <color=255,0,0; size=30>12<> coins` into the text that is shown and
/// its styled runs. A tag holds `name=value` items between semicolons; what the names mean is the renderer's.
class UIStyleStringOrganizer {
public:
    /// Replaces the shown text and adds to the runs. A tag without text behind it makes no run.
    static void organizeToStyleString(const std::string& source, UIStyleString& out);
};

} // namespace qelvo
