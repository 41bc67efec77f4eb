#pragma once

#include "Logic/UI/Motion/ChoiceRows.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <unordered_map>

namespace qelvo {

/// A question and its answers.
struct IncidentSelectionInfo {
    static constexpr int nobody = -1, player = 1;

    int speakerId = nobody; // else of the plots' speakers
    std::string tip;
    /// By option id. The layout's buttons stand for the ids 1, 2 and 3.
    std::unordered_map<int, std::string> selections;
};

/// "incident_select": somebody asks, and the player chooses one of up to three answers. Its owner fills it,
/// then sets the callbacks, shows it, and hides it when an answer will do.
class UIIncidentSelect : public UIWndBase {
public:
    /// Gets the option id of each tap.
    std::function<void(int option)> selectionCallback;
    /// Runs once, when the window has slid out and closed.
    std::function<void()> afterHideCallback;

    UIIncidentSelect();

    /// Also drops the callbacks of the owner before.
    void setIncidentSelectionInfo(const IncidentSelectionInfo& info);

    /// Slides out first; off stage it closes at once, and without the callback.
    void hide() override;
    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;

    void setSelections(const std::unordered_map<int, std::string>& selections);
    void setSpeaker(int speakerId);
    void setPortrait(const std::string& path);
    void onSelectBtnClicked(engine::Control* sender, unsigned event);

    engine::Node* bottomDark = nullptr;
    engine::Sprite* sprSpeaker = nullptr;
    UIStyleLabelTTF* lblTip = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::Node* groupTop = nullptr;
    engine::Node* groupBottom = nullptr;
    engine::Node* buttonContainer = nullptr;
    engine::Node* groupBtns[ChoiceRows::count] = {};
    UIControlButton* buttons[ChoiceRows::count] = {};
    UIStyleLabelTTF* labels[ChoiceRows::count] = {};

    ChoiceRows choices;
    int selectedTag = 1;
    bool ready = false;
    VensoMenuCover menuCover;
};

} // namespace qelvo
