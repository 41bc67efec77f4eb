/*
 * Fills and highlights the rows of player lists. Three setters take the records of three lists and
 * hand them to one shared fill, which stores the list type and the player id besides setting the
 * labels. Those two fields later steer the clicks: the portrait asks for that player's details,
 * and the friend row's button sends a follow request only for a nearby player. setCheck keeps the
 * checked flag and the look of the row together.
 */
#include "Logic/UI/Ctrl/Social/Players/PlayerCells.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Ranks/RankLooks.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

// The whole row's x position while it is checked. It is set, not added, so checking a row twice
// doesn't move it twice.
constexpr float checkedStep = 23;

/// Nothing, follow, take a soul, send a soul.
constexpr const char* buttonTitles[] = {"", "关 注", "领 魂", "送 魂"};

} // namespace

PlayerCell::PlayerCell() {
    bind("layerAll", layerAll);
    bind("portrait", portrait);
    bind("lblName", lblName);
    bind("lblConquerorName", lblConquerorName);
    bind("lblDistance", lblDistance);
    bind("sprConqueror", sprConqueror);
    bind("sprNoConqueror", sprNoConqueror);
    bind("sprBcgDark", sprBcgDark);
    bind("sprBcgLight", sprBcgLight);
    bind("sprFlash", sprFlash);
    bind("sprRankTitle", sprRankTitle);
}

void PlayerCell::onLoaded() {
    // The call is virtual, so a derived row's own setCheck runs here too and a fresh row starts
    // unchecked.
    setCheck(false);
    // The handler reads playerId at the time of the click, so it stays right when fill gives the
    // row another player.
    portrait->setOnClick(
        [this](UIPlayerPortrait*) { client().nearbyPlayerManager.requestNearByPlayerDetail(playerId); });
}

template<class Record> void PlayerCell::fill(CellType type, long long id, const Record& player, int level) {
    cellType = type;
    playerId = id;
    lblName->setString(as_typed(player.get_player_name()));
    if (type != CellType::nearby || player.___exist("distance"))
        lblDistance->setString(player.get_distance());

    // An id of 0 means that there is no conqueror. The name is then emptied, so that none is left
    // from an earlier player, and exactly one of the two signs shows.
    const bool conquered = player.get_conqueror_id() != 0;
    lblConquerorName->setString(conquered ? as_typed(player.get_conqueror_name()) : "");
    sprConqueror->setVisible(conquered);
    sprNoConqueror->setVisible(!conquered);

    portrait->setPlayerInRow(player.get_title_id(), player.get_avatar(), player.get_gender(), level);
    load_title_crest(sprRankTitle, player.get_title_id());
}

void PlayerCell::setFollowInfo(const ResponseFollowInfo& player) {
    fill(CellType::followed, player.get_player_id(), player, player.get_level());
}

void PlayerCell::setSubordinateInfo(const ResponseSubordinate& player) {
    fill(CellType::subordinate, player.get_player_id(), player, player.get_player_level());
}

void PlayerCell::setNearbyPlayerInfo(const ResponseNearbyPlayerDetail& player) {
    // The id is in the outer record, while the name, level and other shown values come from the
    // character inside it.
    const ResponseNearbyCharacter character = player.get_character();
    fill(CellType::nearby, player.get_player_id(), character, character.get_level());
}

void PlayerCell::setCheck(bool on) {
    checked = on;
    sprBcgLight->setVisible(on);
    sprBcgDark->setVisible(!on);
    layerAll->setPositionX(on ? checkedStep : 0);
    show_blinking(sprFlash, on, 0.8f, 1.2f);
}

UICellFriend::UICellFriend() {
    bind("btn", btn);
    on("onClickBtn", &UICellFriend::onClickBtn);
}

void UICellFriend::onClickBtn() {
    if (cellType == CellType::none)
        return;
    if (cellType == CellType::subordinate)
        return btn->setTitleLabelString(buttonTitles[1]);

    if (cellType == CellType::nearby)
        client().nearbyPlayerManager.requestFollowPlayer(playerId);
    // Followed and nearby rows both get here. The button goes at once, without waiting for an
    // answer to a request.
    btn->setVisible(false);
    btn->setTitleLabelString(buttonTitles[0]);
}

UICellPlayer::UICellPlayer() {
    bindOptional("btn%d", buttons);
}

// Hides the buttons in both states, checked or not. The layout may have fewer than two, and the
// missing ones stay null.
void UICellPlayer::setCheck(bool on) {
    PlayerCell::setCheck(on);
    for (UIControlButton* button : buttons)
        if (button)
            button->setVisible(false);
}

} // namespace qelvo
