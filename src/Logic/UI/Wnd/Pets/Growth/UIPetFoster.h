#pragma once

#include "Core/Npc/FosterTree.h"
#include "Logic/UI/Wnd/Pets/Growth/ChangePage.h"

namespace qelvo {

/// "pet_foster": a pet becomes one with more stars, for money and sacrifices, if the server's dice agree;
/// else it is lost. Paying more buys a better chance.
class UIPetFoster : public ChangePage {
public:
    UIPetFoster();

    void onLoaded() override { initFosterUI(); }

private:
    enum EvolvePosition { BEFORE_FOSTER = 201, AFTER_FOSTER = 202 };

    void initFosterUI();
    void onShow() override;

    void showSelection() override { fosterRefresh(); }
    void fosterRefresh();
    void refreshTableViewState();
    void refreshRate();
    void refreshPullDownRate();
    void refreshFosterFeed();
    void chooseOption(int index);
    void showOption();
    void refreshFosterNeedLabel();
    void findAndShowSacrifice();

    void onBtnFoster();
    bool checkFosterState() const;
    void sendEvolveRequest(); // to foster the pet
    void showOutcome(bool fostered, int typeId, int level);
    void fosterSuccessEffect(int typeId, int level);

    engine::Node* layerLogic = nullptr;
    engine::Node* layerFoster = nullptr;
    engine::Node* layerNoBabyPet = nullptr;
    engine::LabelTTF *lblDiamondCost = nullptr, *labCoinCost = nullptr, *lblSuccessRate = nullptr;
    UIPullDownMenu* pullDownAddRate = nullptr;

    PetIdentity optionsOwner;
    std::vector<NpcFosterFeedType> options; // the first is the plain one
    NpcFosterFeedType chosen;
};

} // namespace qelvo
