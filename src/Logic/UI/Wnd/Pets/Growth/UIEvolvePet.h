#pragma once

#include "Logic/UI/Wnd/Pets/Growth/ChangePage.h"

namespace qelvo {

/// "pet_evolve": a pet that is old enough takes its next form, for coins and sacrifices. The page shows which
/// skills that brings.
class UIEvolvePet : public ChangePage {
public:
    UIEvolvePet();

    void showAction() override;
    void hideAction() override;
    /// Lists the pets anew, slides the rows in and selects the first.
    void runTableViewAction();

    void onLoaded() override;

private:
    /// The skills of the next form that the page tells of, by id; -1 for none.
    struct NewSkills {
        int talent = -1;
        int general = -1;
    };

    void onShow() override;
    void refreshList() override;
    void showSelection() override;
    void showTalents();
    void showGeneralSkill();
    void showNeeds();
    int coinCost() const;

    void onBtnEvolve();
    bool checkConditions() const;
    void sendEvolveRequest();
    void celebrate(const std::vector<long long>& result);

    engine::Node* unusedLayers[4] = {};
    engine::Node* layerSkill[2] = {}; // the talent's row and the general skill's, as the labels below
    engine::LabelTTF* labSkillLeft[2] = {};
    engine::LabelTTF* labSkillRight[2] = {};
    engine::LabelTTF* labEvolveNeedLevel = nullptr;
    engine::LabelTTF* labCoinCost = nullptr;
    UIPullDownMenu* pullDownSort = nullptr;

    NewSkills newSkills;
};

} // namespace qelvo
