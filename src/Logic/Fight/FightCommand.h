#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"

#include <array>
#include <deque>
#include <string>
#include <vector>

namespace qelvo {

/// Reads through a fight script: hands out each command and each team once, in order.
class FightCommand final {
public:
    struct SoulInfo {
        bool valid = false;
        int current = 0, max = 0;
    };

    /// Looks up the texts of the end reasons.
    void init();
    bool setCommand(const ResponseFightBody& newBody);
    void reset();

    int getMaxStageCount() const { return body.get_stage_total(); }
    /// -1 when the script doesn't say.
    int getValidStageCount() const { return validStages; }
    /// 1 when the offense won.
    int getFightResult() const { return body.isWon() ? 1 : 0; }
    /// Empty without a known reason.
    std::string getFightEndReason() const;
    SoulInfo getSoulInfo() const;

    // False, with `team` unchanged, when there is none left.
    bool getNextOffenseTeamBody(ResponseTeamBody& team);
    bool getNextDefenseTeamBody(ResponseTeamBody& team);
    /// Null after the last. It lives until the next script is set.
    const ResponseCommandBody* nextCommand();

private:
    std::array<std::string, 7> endReasons;
    ResponseFightBody body;
    int validStages = -1;
    std::vector<ResponseCommandBody> commands;
    size_t commandIndex = 0;
    std::deque<ResponseTeamBody> offenseTeams, defenseTeams;
};

/// The type that a team's character is shown as: some titles come with a look of their own.
int character_look(const ResponseTeamBody& team);

} // namespace qelvo
