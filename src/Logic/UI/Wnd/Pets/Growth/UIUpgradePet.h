#pragma once

#include "Logic/Managers/Pets/Meal.h"
#include "Logic/UI/Wnd/Pets/Growth/GrowthPage.h"
#include "Logic/UI/Wnd/Pets/Growth/PetUpgradeTableView.h"

namespace qelvo {

class UINpcExpBar;
class UIPropertyBarCommon;
struct ResponseNpcUpgrade;

/// "pet_upgrade": a pet eats up to six others and gains their XP. The page shows beforehand what that will
/// bring and cost.
class UIUpgradePet : public GrowthPage {
public:
    UIUpgradePet();

    void showAction() override;
    void hideAction() override;
    /// Empties the slots, lists the pets anew and slides the rows in.
    void runTableViewAction();

    void onLoaded() override;
    void onEnter() override;

private:
    using AutoFill = PetUpgradeTableView::AutoFill;

    void initExpBar();
    void initMenus();
    void onShow() override;
    void onHide() override;
    void onLockChanged() override;
    void refreshList() override;
    void keepUp() override { rows.refresh(true); }

    // What is chosen, and what it would bring
    void refreshUpgradeData();
    void showTarget();
    void refreshXPAndCoinAndAdd();
    void showExpected(const std::shared_ptr<Npc>& eater);
    void switchToAutoFill(bool on);
    void doAutoFillPet();
    void checkLevelLimitAndButton();

    // The request
    /// False, and the player is told, when something is missing.
    bool checkChoice() const;
    void onBtnDisabled() const { checkChoice(); }
    void onBtnOnUpgrade();
    void sendUpgradeRequest();

    // The celebration
    void celebrate(const std::shared_ptr<Npc>& eater, const ResponseNpcUpgrade& reply);
    void showCritical(int multiple);
    void clearTheTable();

    UITurntable* turnTable = nullptr;
    UITableView* tableView = nullptr;
    engine::Node *layerUpgradeTableView = nullptr, *layerUpgradeShow = nullptr, *layerPets = nullptr;
    engine::Node *layerPropertys = nullptr, *layerExp = nullptr, *layerCoin = nullptr;
    UIPropertyBarCommon* properties[3] = {}; // hit points, attack, speed
    UINpcExpBar* progressBar = nullptr;
    engine::Node* expBarParts[4] = {};
    engine::LabelTTF *labLevel = nullptr, *labLevelAdd = nullptr, *labExpAdd = nullptr, *labCoin = nullptr;
    UIControlButton* upgradeButtons[2] = {};
    engine::Node* layerBtnUpgrade[2] = {}; // without a target, and with one
    UIControlButton* btnAuto = nullptr;
    UIPullDownMenu *pullDownFill = nullptr, *pullDownSort = nullptr;

    PetUpgradeTableView rows;
    bool hasTarget = false; // at the last refresh
    Meal meal;
    bool levelRise = false;
    AutoFill autoFill = AutoFill::none;
    bool autoFilling = false; // the slots fill again after each meal
    bool rareConfirmed = false;
    engine::Ref<engine::Node> critical;
};

} // namespace qelvo
