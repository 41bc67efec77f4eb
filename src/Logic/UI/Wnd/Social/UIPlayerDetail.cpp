/*
 * Shows a player's card, their team of pets and the buttons for conquest, and follows changes
 * while it does. Cards arrive from two sides, a described player's through onPlayerDetailShown and
 * the player's own through showOwnCard, and both end in setPlayerInfo. That method hands the card
 * to detailInfo, which shown() reads from then on, so buttons, listeners and requests all refer to
 * the same player. Most buttons send a request and leave the display to the events that answer it.
 */
#include "Logic/UI/Wnd/Social/UIPlayerDetail.h"

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Post.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Ctrl/Social/Players/UIPlayerDetailCtrl.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

// This is just the second number of the capacity label; it does not limit how many pets are shown.
constexpr int teamSize = 3;

long long own_id() {
    return static_cast<long long>(client().player.getPlayerId());
}

} // namespace

UIPlayerDetail::UIPlayerDetail() {
    bind("detailInfo", detailInfo);
    bind("tabviewPets", tabviewPets);
    bind("lblCapacity", lblCapacity);
    bind("btnConquer", btnConquer);
    bind("btnConqueror", btnConqueror);
    bind("btnReputation", btnReputation);
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("layerButtons", layerButtons);
    on("onClickBtnExit", &UIPlayerDetail::onClickBtnExit);
    on("onClickBtnConquer", &UIPlayerDetail::onClickBtnConquer);
    on("onClickBtnConqueror", &UIPlayerDetail::onClickBtnConqueror);
    on("onClickBtnReputation", [] { client().uiSystem.openWnd("reputation"); });
}

void UIPlayerDetail::onLoaded() {
    attachTo(*tabviewPets);
    tabviewPets->setTouchEnabled(false);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);
    panels.add(layerButtons, UIWndAction::right);

    registerListenEvent(detailInfo->locateClickedEvent, [this] { locate(); });
    registerListenEvent(detailInfo->followClickedEvent, [this] { detailInfo->toggleFollow(); });

    NearbyPlayerManager& players = client().nearbyPlayerManager;
    registerListenEvent(players.onFollowListChanged, [this] { detailInfo->refreshFollowBtn(); });
    // The buttons are renewed for any card, but a request is made only if the own card is up with
    // another conqueror on it. If it names 5 and the event brings 9, the detail is requested; if
    // the event brings 5, it is not.
    registerListenEvent(players.onConquerorChanged, [this](long long id) {
        refreshButtons();
        // How strong the player's own new conqueror is, only the detail tells.
        if (shown().playerId == own_id() && shown().conquerorId != id)
            repeat_quietly([] { client().getPlayerManager()->requestMyDetail(false); });
    });
    registerListenEvent(players.onConquestChanged, [this, &players] {
        if (!isRunning()) // a fight may just have closed it
            return;
        // The follow-up request has to match the card: another player's is refreshed by id, the
        // own one through the PlayerManager.
        if (shown().isOther)
            players.refreshNearbyPlayerDetail(shown().playerId);
        else
            client().getPlayerManager()->requestMyDetail(false);
    });
    registerListenEvent(players.onPlayerDetailShown,
        [this](long long, const CharacterInfo& card, const Pets& team, const std::vector<long long>& teamIds,
            const DesigTipsInfo& designation) { setPlayerInfo(card, team, teamIds, designation); });

    // A sync only freshens the own card; the reply to a request for it replaces any.
    registerListenEvent(client().getPlayerManager()->onPlayerDataUpdated, [this](bool onlyIfOwn) {
        // With onlyIfOwn set, a card of some other player stays up; without it, the own card takes
        // its place.
        if (!onlyIfOwn || shown().playerId == own_id())
            showOwnCard();
    });
}

void UIPlayerDetail::onShow() {
    client().nearbyPlayerManager.requestFollowList(true);
    refreshButtons();
    panels.showAction();
    tabviewPets->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    // onHide takes this cover away again, so the two calls have to stay paired.
    menuCover.set(true);
}

void UIPlayerDetail::onClickBtnExit() {
    tabviewPets->playEffect(EFFECT_OUT, LEFT_TO_RIGHT);
    // Hiding waits for the panels to finish, since an immediate hide() would cut off their way
    // out.
    panels.hideAction([this] { hide(); });
}

// The player

const CharacterInfo& UIPlayerDetail::shown() const {
    return detailInfo->getCharacterInfo();
}

// The own card is put together from data the client already holds, so no request is sent from
// here.
void UIPlayerDetail::showOwnCard() {
    CharacterInfo card;
    client().getPlayerManager()->getCharacterInfo(card);

    const Pets team = client().player.getFollowingPets();
    std::vector<long long> teamIds;
    // A gap in the team becomes 0 instead of being skipped, so that each id keeps its position:
    // pets 11, none and 12 give {11, 0, 12}.
    for (const auto& pet : team)
        teamIds.push_back(pet ? pet->id : 0);

    const DesignationManager& designations = client().designationManager;
    setPlayerInfo(card, team, teamIds, designations.getDesigTipsInfo(designations.getEquipedDesigID()));
}

void UIPlayerDetail::setPlayerInfo(const CharacterInfo& player, const Pets& team,
    const std::vector<long long>& teamIds, const DesigTipsInfo& designation) {
    btnConquer->setVisible(player.isOther);
    btnReputation->setVisible(!player.isOther);
    detailInfo->showFollowBtn(player.isOther);
    detailInfo->showLocateBtn(player.isOther);
    // shown() reads the card from detailInfo, so this has to come before refreshButtons, which
    // would otherwise judge the previous player.
    detailInfo->setCharacterInfo(player);
    detailInfo->setDeignationInfo(designation);

    // The ids keep their gaps while the pets lose theirs, so the two no longer share indexes. From
    // {11, 0, 12} two pets remain, and the second is still found at position 2. Both are set
    // before the reload because the cells read them.
    followingPetIds = teamIds;
    pets = team;
    std::erase(pets, nullptr);
    tabviewPets->reloadData();
    lblCapacity->setString(text_format("%d / %d", pets.size(), teamSize));

    detailInfo->refreshFollowBtn();
    refreshButtons();
}

void UIPlayerDetail::refreshButtons() {
    // A conqueror id of 0 or less means there is none to visit.
    btnConqueror->setEnabled(shown().conquerorId > 0, [] { toast("NEARBY_NOT_CONQUEROR"); });
    // A player whom the user has already conquered cannot be conquered again. If the shown player
    // is the user's own conqueror, the same button offers a revolt instead.
    btnConquer->setEnabled(shown().conquerorId != own_id(), [] { toast("NEARBY_NOT_CONQUER_SUBOR"); });

    const bool revolt = client().nearbyPlayerManager.isMyConqueror(shown().playerId);
    btnConquer->setTitleLabelString(text(revolt ? "MSG_BTN_TITLE_REVOLT" : "MSG_BTN_TITLE_CONQUER"));
}

// Buttons

void UIPlayerDetail::locate() {
    // Without a card, or with the own one, there is nobody to look for on the map.
    if (shown().playerId == 0 || !shown().isOther)
        return;
    client().worldMapManager.switchToWorldSceneWithCharacterInfo(shown());
    hide();
}

void UIPlayerDetail::onClickBtnConquer() {
    if (shown().playerId == 0 || !shown().isOther)
        return;
    // The id is copied, so the fight is aimed at the player who was tapped even if another card
    // arrives before it starts. Whether it is a counterattack or a challenge is decided when this
    // runs, not at the tap.
    const auto attack = [id = shown().playerId] {
        NearbyPlayerManager& players = client().nearbyPlayerManager;
        if (players.isMyConqueror(id))
            players.requestCounterattackPlayer(id);
        else
            players.requestChallengePlayer(id);
    };
    client().designationManager.toFightByDesig(DesigFightType::conquest, attack, -1);
}

// The reply comes back through onPlayerDetailShown, so the conqueror's card replaces this one in
// the same window.
void UIPlayerDetail::onClickBtnConqueror() {
    if (shown().conquerorId > 0)
        client().nearbyPlayerManager.requestNearByPlayerDetail(shown().conquerorId);
}

// The team

unsigned UIPlayerDetail::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(pets.size());
}

void UIPlayerDetail::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellPetCommon*>(cell);
    if (!row)
        return;
    const auto& pet = pets[index];
    // The pet is looked up by id because its row is not its position in the team. With {11, 0,
    // 12}, pet 12 in row 1 gets position 2, and a pet that is not among the ids gets -1. The test
    // for a positive id keeps a pet with id 0 from matching a gap.
    const auto place = std::ranges::find(followingPetIds, pet->id);
    const bool follows = pet->id > 0 && place != followingPetIds.end();

    row->setTouchable(false);
    row->setBtnDetailVisible(true);
    row->setContent(pet, ShowAbilityMode::abilities);
    row->setFollow(follows ? static_cast<int>(place - followingPetIds.begin()) : -1);
    row->disCheck(false);
}

} // namespace qelvo
