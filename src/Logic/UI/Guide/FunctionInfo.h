#pragma once

#include "Engine/Base/Geometry.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

class UIControlButton;

/// The lock on one button: a mark that shows it, and an invisible cover that takes the button's taps. It
/// looks its button up anew each time, and does nothing while that button's window doesn't exist.
class FunctionInfo {
public:
    bool locked = true;

    int function_id = 0;
    std::string content;      // the answer to a tap while it is locked
    std::string success_desc; // and to the first one afterwards
    int node_type = 0;
    std::string ui_name;
    std::vector<int> child_tag;
    int level = 0;
    std::string lock_path, unlocked_path;
    bool silent = false; // it opens without telling the player
    int vertical_alignment = 0, horizontal_alignment = 0;
    engine::Point offset;

    void addMarks(std::function<void()> onClick) const;
    /// The lock's picture, or the open lock's, which blinks.
    void showState() const;
    /// After the window got a new touch priority.
    void raiseCover() const;
    void resetMarks() const;

private:
    UIControlButton* findButton() const;
};

} // namespace qelvo
