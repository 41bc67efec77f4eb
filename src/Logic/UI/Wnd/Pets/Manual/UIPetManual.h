#pragma once

#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIMenuGroup;

/// "pet_manual": a card for every line of pets, which two menus narrow down by camp and by profession.
class UIPetManual : public UIWndBase, private UITabViewCtrl {
public:
    UIPetManual();

    void onLoaded() override { initUI(); }

private:
    static constexpr int any = -1;

    /// A head button, and the choices that unfold from it. Buttons are told apart by their tags.
    struct Filter {
        UIControlButton* head = nullptr;
        UIMenuGroup* menu = nullptr;
        engine::NineSlice* backdrop = nullptr;
        std::string headTitle;
        int id = any;
    };

    void initUI();
    void onShow() override;
    void setButtonTouchPriority();
    void showAction();
    void hideAction();

    void filterCamp(engine::Control* sender, unsigned);
    void filterProfession(engine::Control* sender, unsigned);
    void clickSwitchCamp() { toggle(camp, profession); }
    void clickSwitchProfession() { toggle(profession, camp); }
    void switchCamp(const UIControlButton& button);
    void switchProfession(const UIControlButton& button);
    /// Opens or closes the filter's menu. The other one closes.
    static void toggle(Filter& filter, Filter& other);
    void choose(Filter& filter, const UIControlButton& button, int id);
    void refreshBackdrops();
    void getData();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabview = nullptr;
    engine::Node* layerButtons = nullptr;
    Filter camp, profession;

    UIWndAction arriving, leaving{0.5f};
    std::vector<PetManualManager::PetManualData> lines; // that pass both filters
};

} // namespace qelvo
