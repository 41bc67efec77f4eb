#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

#include <set>

namespace qelvo {

class UINodeRGBA;
class UIPetFigure;
class UIPetObtain;
class UIPetSkillIcons;

/// "pet_manual_evolve", the pages of the manual: the heads of all pets in all their forms, and beside them
/// the chosen one at level 1, as a picture or as a figure.
class UIPetManualEvolve : public UIWndBase, private UITabViewCtrl {
public:
    UIPetManualEvolve();

    /// Before `show`. It opens on this pet's type, or where it was when the manual lacks that.
    void setContent(const std::shared_ptr<Npc>& pet);

    void onLoaded() override { initUI(); }

private:
    void initUI();
    void onShow() override;
    void onHide() override;
    void refreshTabView();
    void runShowAction();

    void select(int index);
    void checkCount();
    void switchImage();
    /// The picture shrinks, changes and grows again.
    void flip(bool pictureOnly);
    void showDetail(bool pictureOnly);
    void showFacts(const std::shared_ptr<Npc>& pet);
    void showAbilities(const Npc& pet);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    engine::Node* nodeWhirlPoolFaster = nullptr;
    engine::Node* nodeImage = nullptr;
    UIPetFigure* petFigure = nullptr;
    engine::Sprite *sprLevelLight = nullptr, *sprWhirlPool = nullptr, *sprImage = nullptr;
    engine::Sprite *sprEvolve = nullptr, *sprCamp = nullptr, *sprProfession = nullptr;
    engine::LabelTTF *lblName = nullptr, *lblDesc = nullptr;
    UINodeRGBA* layerDesc = nullptr;
    UIPetSkillIcons* petSkillIcons = nullptr;
    UIPetObtain* petObtain = nullptr;
    engine::Node* layerAbility = nullptr;
    UITableView* tabviewPets = nullptr;

    PetList pets;
    int selected = 0;
    bool pictureMode = true;
    std::set<int> viewedTypes; // whose pictures are still in the caches
};

/// Opens that window on the pet's type.
void open_pet_in_manual(const std::shared_ptr<Npc>& pet);

} // namespace qelvo
