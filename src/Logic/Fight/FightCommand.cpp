/*
 * Splits a fight script into a command list and two team queues, which the playback then uses up
 * step by step. `setCommand` refills all of them together, so no position is left over from an
 * earlier script, and `reset` does the same with an empty one. `character_look` stands apart and
 * only needs a team.
 */
#include "Logic/Fight/FightCommand.h"

#include "Foundation/Values.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

// The script's reason is the index: 0 gives the first key. `init` runs over `endReasons`, so this
// list needs at least as many entries as that array.
constexpr const char* endReasonKeys[] = {"FIGHT_END_REASON_A", "FIGHT_END_REASON_B", "FIGHT_END_REASON_C",
    "FIGHT_END_REASON_D", "FIGHT_END_REASON_E", "FIGHT_END_REASON_F", "FIGHT_END_REASON_G"};

bool take_first(std::deque<ResponseTeamBody>& teams, ResponseTeamBody& team) {
    if (teams.empty())
        return false;
    team = teams.front();
    teams.pop_front();
    return true;
}

} // namespace

void FightCommand::init() {
    for (size_t i = 0; i < endReasons.size(); ++i)
        endReasons[i] = text(endReasonKeys[i]);
}

bool FightCommand::setCommand(const ResponseFightBody& newBody) {
    body = newBody;
    validStages = body.___exist("stage_valid") ? body.get_stage_valid() : -1;
    commands = body.get_cmds();
    commandIndex = 0;

    // Kept in locals so that begin() and end() belong to the same container, even with a getter
    // that returns a copy.
    const auto offense = body.get_offense_team(), defense = body.get_defense_team();
    offenseTeams.assign(offense.begin(), offense.end());
    defenseTeams.assign(defense.begin(), defense.end());
    return true;
}

void FightCommand::reset() {
    setCommand({});
}

std::string FightCommand::getFightEndReason() const {
    return body.___exist("fight_fail_reason") ? value_at(endReasons, body.get_fight_fail_reason()) : "";
}

FightCommand::SoulInfo FightCommand::getSoulInfo() const {
    const ResponseSoulInfoBody souls = body.get_soul_info();
    return {souls.get_valid() == 1, souls.get_current(), souls.get_max()};
}

bool FightCommand::getNextOffenseTeamBody(ResponseTeamBody& team) {
    return take_first(offenseTeams, team);
}

bool FightCommand::getNextDefenseTeamBody(ResponseTeamBody& team) {
    return take_first(defenseTeams, team);
}

const ResponseCommandBody* FightCommand::nextCommand() {
    return commandIndex < commands.size() ? &commands[commandIndex++] : nullptr;
}

int character_look(const ResponseTeamBody& team) {
    const int own = team.get_character().get_type_id();
    if (!team.___exist("put_on_desig"))
        return own;
    // A result below 1 means that the title has no look of its own, and the character's type
    // stays.
    const int look =
        client().designationManager.getDesignationFigureID(team.get_put_on_desig().get_id(), own);
    return look >= 1 ? look : own;
}

} // namespace qelvo
