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
        std::string headTitle = {}; // while any will do
        int firstId = 0;            // what the button with tag 1 stands for
        int id = any;
    };

    void initUI();
    void onShow() override;
    void setButtonTouchPriority();
    void showAction();
    void hideAction();

    void filterCamp(engine::Control* sender, unsigned) { filterBy(camp, profession, sender); }
    void filterProfession(engine::Control* sender, unsigned) { filterBy(profession, camp, sender); }
    void filterBy(Filter& filter, Filter& other, engine::Control* sender);
    /// Opens or closes the filter's menu. The other one closes.
    static void toggle(Filter& filter, Filter& other);
    void choose(Filter& filter, const UIControlButton& button);
    void refreshBackdrops();
    void getData();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabview = nullptr;
    engine::Node* layerButtons = nullptr;
    Filter camp, profession{.firstId = 1};

    UIWndAction arriving, leaving{0.5f};
    std::vector<PetManualManager::PetManualData> lines; // that pass both filters
};

} // namespace qelvo
