/*
 * Shows one arena seat, held by a player or by a team of pets, and opens the team window when its
 * portrait is tapped. setSeat picks the portrait by the type of holder, then sets the lock state,
 * the colour of the name and the tap. The tap leads to open_seat, which passes on the seat as it
 * was when shown.
 */
#include "Logic/UI/Ctrl/Arena/Seats/UIArenaNode.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Log.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Arena/ArenaSeats.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Arena/Ladder/UITeamDetail.h"

namespace qelvo {

namespace {

constexpr engine::Color3 lockedColor{180, 180, 180}, openColor = colors::green, ownColor = colors::yellow;

void open_seat(const ArenaNode& seat, long long arenaId) {
    // The window takes one id for either kind of holder, and the type passed beside it tells
    // which. Any other type gives 0.
    const long long holder = seat.type == ArenaNode::petTeam  ? seat.teamId
                             : seat.type == ArenaNode::player ? seat.playerId
                                                              : 0;
    UISystem& ui = client().uiSystem;
    ui.openWnd(
        "team_detail", {UITeamDetail::arenaMode, seat.type, holder, seat.locked, arenaId, seat.nodeId});
    // The name is not among the arguments of openWnd, so it is set once the window exists.
    if (auto* window = ui.getWnd<UITeamDetail>("team_detail"))
        window->setTeamName(seat.name);
}

} // namespace

UIArenaNode::UIArenaNode() {
    bind("sprBcg", sprBcg);
    bind("sprAvatarBcg", sprAvatarBcg);
    bind("playerPortrait", playerPortrait);
    bind("sprLock", sprLock);
    bind("sprChallenge", sprChallenge);
    bind("lblName", lblName);
}

void UIArenaNode::setSeat(const ArenaNode& seat, long long arenaId) {
    lblName->setString(as_typed(seat.name));
    sprAvatarBcg->setVisible(seat.isOwn);
    playerPortrait->showLevelLabel(false);
    playerPortrait->showGender(seat.type == ArenaNode::player);

    if (seat.type == ArenaNode::player)
        playerPortrait->setAvatar(seat.titleId, seat.avatar, seat.gender);
    else if (!showTeamPortrait(seat.teamId))
        return;

    setLockState(seat.locked);
    // Must come after setLockState, which sets the colour of the name too. An own seat is thus
    // yellow even when locked.
    if (seat.isOwn)
        lblName->setColor(ownColor);
    // Seat and arena id are captured by value, so the tap does not depend on the caller's list
    // still being there.
    playerPortrait->setOnClick([seat, arenaId](UIPlayerPortrait*) { open_seat(seat, arenaId); });
}

bool UIArenaNode::showTeamPortrait(int teamId) {
    const auto pets = arena_team(teamId);
    if (!check(pets.has_value(), {"UICellArena"}))
        return false;

    playerPortrait->showTitleFrame(false); // of a player who had this control before
    // A known team without pets is no failure: the portrait keeps its picture and setSeat goes on.
    if (pets->empty())
        return true;
    // The first pet stands for the whole team. A type without a figure leaves the portrait as it
    // was.
    if (const NpcFigureType* figure = client().npcModule.getNpcTypeById(pets->front().typeId).figure)
        playerPortrait->setPortraitFile(figure->icon);
    return true;
}

void UIArenaNode::setLockState(bool locked) {
    sprLock->setVisible(locked);
    sprBcg->setVisible(!locked);
    sprChallenge->setVisible(!locked);
    lblName->setColor(locked ? lockedColor : openColor);
}

} // namespace qelvo
