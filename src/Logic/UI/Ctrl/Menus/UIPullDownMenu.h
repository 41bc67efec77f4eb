#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

class UIMenuGroup;

/// A button that opens a list of choices and shows the one that was made.
class UIPullDownMenu : public UIWndBase {
public:
    UIPullDownMenu();

    /// The first text is the title, which shows until something is chosen. Up to ten more are the choices.
    void initMenu(const std::vector<std::string>& texts);
    /// The function gets the index of the choice, 0 for the first after the title.
    void setCallBackFunc(std::function<void(int choice)> function) { onChosen = std::move(function); }
    /// Closes the list and forgets the choice.
    void resetMenu();
    /// The same, and there are no choices any more.
    void cleanMenu();

    void onLoaded() override;
    void onEnter() override;
    void onHide() override;

private:
    void onBtnMain();
    void choose(int choice);
    void setOpen(bool open);
    /// Brings all parts in line with what the menu holds and whether it is open.
    void refresh();
    UIControlButton* addButton(int choice);

    UIMenuGroup* menuGroup = nullptr; // holds a button for each choice
    engine::NineSlice* spr9Bcg = nullptr;
    UIControlButton* btnMain = nullptr;
    engine::Sprite* sprDown = nullptr;
    UIControlButton* btnDown = nullptr;

    std::vector<std::string> texts;
    std::function<void(int)> onChosen;
    int chosen = -1;
    bool isOpen = false;
};

} // namespace qelvo
