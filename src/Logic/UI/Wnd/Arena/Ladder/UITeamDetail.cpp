/*
 * Shows who holds a seat of the arena and starts the challenge for it. onShow reads the window's
 * arguments into `seat`, then draws a team of pets at once from the local table, or asks the
 * server for a player and draws when the reply comes. The button uses the same `seat`, so it has
 * to be filled before a tap can be handled.
 */
#include "Logic/UI/Wnd/Arena/Ladder/UITeamDetail.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Foundation/Log.h"
#include "Logic/DesignationSystem/DesigTips.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/WornTitle.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Managers/Arena/ArenaSeats.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Team/UITeamVideo.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

#include <algorithm>

namespace qelvo {

namespace {

// The order in which the opener passes the arguments; argumentCount is thereby the least number
// that onShow accepts.
enum Argument { modeArg, typeArg, holderArg, lockedArg, arenaArg, nodeArg, argumentCount };

/// A team of three fights in the places 0, 2 and 4.
int figure_slot(int place) {
    // Place 0 gives slot 0, place 2 slot 1 and place 4 slot 2. Any other place also falls into
    // slot 0.
    return place == 2 || place == 4 ? place / 2 : 0;
}

std::shared_ptr<Npc> opposing_pet(int typeId, int level) {
    return client().npcModule.createNpc(1, typeId, level, 0);
}

} // namespace

UITeamDetail::UITeamDetail() {
    bind("teamCtrl", teamCtrl);
    bind("btnOK", btnOK);
    on("onClickBtnOK", [this] { onClickBtnOK(); });
}

void UITeamDetail::onShow() {
    const std::vector<long long>& args = getWndArgs();
    if (args.size() < argumentCount || args[modeArg] != arenaMode)
        return;

    // Assigns the whole struct, so playerId goes back to 0 and a team of pets can't inherit the
    // player of an earlier show.
    seat = {.arenaId = static_cast<int>(args[arenaArg]), .nodeId = args[nodeArg]};
    if (args[typeArg] == ArenaNode::petTeam) {
        showPetTeam(static_cast<int>(args[holderArg]));
    } else if (args[typeArg] == ArenaNode::player) {
        seat.playerId = args[holderArg];
        teamCtrl->setSkillVisible(true);
        // The reply comes later and draws into this window, hence the wrapper around the callback.
        client().arenaManager.requestHolder(seat.arenaId, seat.nodeId, seat.playerId,
            alive.only([this](const ResponseArenaNodeDetail& reply) { showPlayer(reply); }));
    }
    btnOK->setVisible(args[lockedArg] == 0);
}

void UITeamDetail::showPlayer(const ResponseArenaNodeDetail& reply) {
    int slot = 0;
    for (const ResponseArenaHeroSkill& skill : reply.get_hero_skills())
        teamCtrl->setSkill(skill.get_skill_id(), skill.get_level(), slot++);

    // A field that the reply lacks leaves its part of the window as it was.
    if (reply.___exist("pet_list")) {
        for (const ResponseArenaPetList& pet : reply.get_pet_list()) {
            // The reply holds one total for the team, so each pass sets the same number;
            // showPetTeam has to add it up instead.
            teamCtrl->setFightPower(reply.get_fight_point());
            teamCtrl->setFigure(
                opposing_pet(pet.get_type_id(), pet.get_level()), figure_slot(pet.get_pos()), false);
        }
        teamCtrl->setDirection(true);
    }

    if (reply.___exist("put_on_desig"))
        teamCtrl->setDeignationInfo(worn_title(reply.get_put_on_desig()));
}

void UITeamDetail::showPetTeam(int teamId) {
    const auto members = arena_team(teamId);
    if (!check(members.has_value(), {"UITeamDetail"}))
        return;

    int power = 0;
    for (const ArenaTeamPet& member : *members) {
        // Only even places fight. Skipping the odd ones keeps them out of the total, and out of
        // slot 0, where figure_slot would put them.
        if (member.place % 2 != 0)
            continue;
        const std::shared_ptr<Npc> pet = opposing_pet(member.typeId, member.level);
        teamCtrl->setFigure(pet, figure_slot(member.place), false);
        power += pet->getFightPoint();
    }
    teamCtrl->setDirection(true);
    teamCtrl->setFightPower(power);
    teamCtrl->setSkillVisible(false);
}

void UITeamDetail::onClickBtnOK() const {
    const Player& player = client().player;
    // The list may hold null entries, so its size alone doesn't tell whether a pet follows.
    if (std::ranges::none_of(player.getFollowingPets(), [](const auto& pet) { return pet != nullptr; }))
        return toast("ARENA_ERROR_CODE_G");

    const ArenaInfo& own = player.getArenaInfo();
    if (own.challengeTimes < 1)
        return toast("ARENA_ERROR_CODE_B");
    // An arenaId of -1 means that the player holds no seat. Without one, or with one in this same
    // arena, no question is asked.
    if (own.arenaId == -1 || own.arenaId == seat.arenaId)
        return challenge(seat);

    // Winning here costs the seat in the other arena.
    confirm(text("ARENA_ERROR_CODE_I"), text("ARENA_ERROR_CODE_J"), [seat = seat] { challenge(seat); });
}

// Static, with the seat by value, so the answer to the confirmation needs nothing of the window.
// The challenge itself is handed over as `start`, for toFightByDesig to run.
void UITeamDetail::challenge(Seat seat) {
    const auto start = [seat] { client().arenaManager.challenge(seat.arenaId, seat.nodeId, seat.playerId); };
    client().designationManager.toFightByDesig(DesigFightType::arena, start, -1);
}

} // namespace qelvo
