#pragma once

#include "Engine/Base/Counted.h"

#include <vector>

namespace qelvo {

class UIControlButton;

/// A row of tabs: buttons of which the one clicked last shows as selected. What a click does besides is up to
/// the button's own handler. Keep it as a plain member of the window:
///
///     UITabButton tabs{UITabButton::colorTitle | UITabButton::showBackground};
///     tabs.addButton(btnAll); // in onLoaded
///     tabs.selectTabButtons(btnAll);
class UITabButton : public engine::Counted {
public:
    /// How the selected button differs from the others.
    enum Look : unsigned {
        colorTitle = 1,     // white, the others grey; and it shows its lit face, if the layout gives it one
        showBackground = 2, // only this one has its picture
    };

    /// The tag of a tab's child that shows only while the tab is selected.
    static constexpr int litFace = 1;

    explicit UITabButton(unsigned look = colorTitle);
    UITabButton(const UITabButton&) = delete;
    UITabButton& operator=(const UITabButton&) = delete;
    ~UITabButton() override;

    /// Null, and a button that is in the group already, are ignored.
    void addButton(UIControlButton* button);
    /// Selects this one and no other. Null changes nothing.
    void selectTabButtons(UIControlButton* button);

    void selectButton(UIControlButton* button) const { show(*button, true); }
    void unSelectButton(UIControlButton* button) const { show(*button, false); }

private:
    void show(UIControlButton& button, bool selected) const;

    std::vector<engine::Ref<UIControlButton>> buttons;
    unsigned look;
};

} // namespace qelvo
