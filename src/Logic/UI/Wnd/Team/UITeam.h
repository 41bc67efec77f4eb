#pragma once

#include "Logic/UI/Ctrl/Pets/PetRows.h"
#include "Logic/UI/Ctrl/Team/UITeamCtrl.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <array>

namespace qelvo {

enum class ShowAbilityMode;

/// "team": the formation beside the list of all pets. Changes stay in the window until the server has stored
/// them. It also leads to the bag, which lies over it and hands back with `refresh`.
class UITeam : public UIWndBase {
public:
    UITeam();

    /// Begins anew with the player's team, and slides in.
    void refresh();
    void playFlyInAnimation();
    /// Slides out and stays open.
    void playerHideAction();

    void onLoaded() override;

private:
    enum class ClickedButton { ok, sale, petBag };

    /// The list, and the team as it is being put together.
    class PetsTableView : public PetRows {
    public:
        explicit PetsTableView(UITeam& window) : window(window) {}

        void reload();
        /// A pet id for each position, 0 for an empty one.
        std::vector<long long> getTeam() const;
        bool isTeamChanged() const;
        int filledPositions() const;

        // What the player did in the formation.
        void swap(UITeamCtrl::Position a, UITeamCtrl::Position b);
        void cancel(UITeamCtrl::Position position);

    private:
        static constexpr long long empty = -1;

        void fillRow(UICellPetCommon& row, int index) override { showRow(row, index, false); }
        void select(int index) override;
        void showRow(UICellPetCommon& row, int index, bool animate);
        void refreshVisibleRows();
        void onChanged();
        void setSlot(UITeamCtrl::Position position, const std::shared_ptr<Npc>& pet);
        UITeamCtrl::Position positionOf(const Npc& pet) const;
        UITeamCtrl::Position firstEmptyPosition() const;

        UITeam& window;
        std::array<long long, UITeamCtrl::positionCount> slotIds{empty, empty, empty};
    };

    void onShow() override;
    void onHide() override;

    void showAsChanged(bool changed);
    void checkSaleButton();
    void checkPetBagButton();
    void process(ClickedButton button);
    static void leadOn(ClickedButton button);
    static void openBag(ShowAbilityMode mode);
    void slideOutAndHide();

    UITeamCtrl* teamCtrl = nullptr;
    engine::LabelTTF* lblCapacity = nullptr;
    UITableView* tabviewPets = nullptr;
    engine::Node *layerLeft = nullptr, *layerTable = nullptr, *layerButtons = nullptr;
    UIControlButton *btnExit = nullptr, *btnSure = nullptr, *btnSale = nullptr, *btnShow = nullptr;

    UIWndAction panels;
    PetsTableView rows{*this};
    VensoMenuCover menuCover;
};

} // namespace qelvo
