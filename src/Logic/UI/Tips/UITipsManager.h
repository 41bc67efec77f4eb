#pragma once

#include <string>
#include <vector>

namespace qelvo {

/// Explains parts of windows while the player holds a finger on them. A table says which parts, and what
/// about them.
class UITipsManager {
public:
    /// Without its table, nothing is explained.
    bool init();

    /// For each new window, once. A part that the window lacks, or that is no control, ends the list.
    void registerClickListener(const std::string& window) const;

private:
    struct TipsInfo {
        int id = -1;
        std::string window;
        std::vector<int> tags; // the way from the window to the control
        std::string title, summary, detail;

        /// The finger has come down on the control.
        void clickInvocate() const;
    };

    std::vector<TipsInfo> tips;
};

} // namespace qelvo
