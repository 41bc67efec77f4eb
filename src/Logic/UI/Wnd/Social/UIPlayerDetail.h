/*
 * Declares a window that joins a player's card with a table of their pets. It is itself the
 * table's source, through a private base, and answers from the members filled when a card is set.
 */
#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <memory>
#include <vector>

namespace qelvo {

class Npc;
class UIPlayerDetailCtrl;
struct CharacterInfo;
struct DesigTipsInfo;

/// "player_detail": a player's card beside their team. It shows whoever the server described last: ask with
/// NearbyPlayerManager::requestNearByPlayerDetail or PlayerManager::requestMyDetail.
class UIPlayerDetail : public UIWndBase, private UITabViewCtrl {
public:
    UIPlayerDetail();

    void onLoaded() override;

private:
    using Pets = std::vector<std::shared_ptr<Npc>>;

    void onShow() override;
    void onHide() override { menuCover.set(false); }

    // The card is not stored here but read from detailInfo, so it changes as soon as setPlayerInfo
    // hands over another one.
    const CharacterInfo& shown() const;
    void showOwnCard();
    // Both ways of getting a card end here, so the team, its ids and the buttons change together.
    void setPlayerInfo(const CharacterInfo& player, const Pets& team, const std::vector<long long>& teamIds,
        const DesigTipsInfo& designation);
    void refreshButtons();

    void locate();
    void onClickBtnConquer();
    void onClickBtnConqueror();
    void onClickBtnExit();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UIPlayerDetailCtrl* detailInfo = nullptr;
    UITableView* tabviewPets = nullptr;
    engine::LabelTTF* lblCapacity = nullptr;
    UIControlButton* btnConquer = nullptr;
    UIControlButton* btnConqueror = nullptr;
    UIControlButton* btnReputation = nullptr;
    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;
    engine::Node* layerButtons = nullptr;

    UIWndAction panels;
    // Set while the window is shown and released in onHide.
    VensoMenuCover menuCover;
    // Without gaps, so a row of the table is an index into it and every entry can be dereferenced.
    Pets pets;
    std::vector<long long> followingPetIds; // by position; 0 for a gap
};

} // namespace qelvo
