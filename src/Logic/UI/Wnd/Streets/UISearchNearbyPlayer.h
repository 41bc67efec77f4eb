#pragma once

#include "Logic/UI/Ctrl/Menus/UITabButton.h"
#include "Logic/UI/UIWndBase.h"

#include <array>
#include <map>

namespace qelvo::engine {
class EditBox;
} // namespace qelvo::engine

namespace qelvo {

/// "search_nearby_player": chooses which players the street map shows, or looks for one by name.
class UISearchNearbyPlayer : public UIWndBase {
public:
    UISearchNearbyPlayer();
    ~UISearchNearbyPlayer() override;

    void onLoaded() override;

private:
    static constexpr size_t groupCount = 3; // gender, state, strength

    void onShow() override;
    void onOK();

    engine::Node* layerEditBox = nullptr;
    UIControlButton* btnOK = nullptr;
    engine::LabelTTF* lblSex = nullptr;
    engine::LabelTTF* lblState = nullptr;
    engine::LabelTTF* lblFightPoint = nullptr;
    engine::LabelTTF* lblName = nullptr;
    std::map<int, UIControlButton*> filterButtons; // by the condition that each stands for

    engine::Ref<engine::EditBox> nameField;
    std::array<UITabButton, groupCount> groups{UITabButton(UITabButton::showBackground),
        UITabButton(UITabButton::showBackground), UITabButton(UITabButton::showBackground)};
    /// The manager gets it with OK, when no name is typed.
    std::vector<int> windowFilter;
};

} // namespace qelvo
