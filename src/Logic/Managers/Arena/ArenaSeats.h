#pragma once

#include <optional>
#include <string>
#include <vector>

/// The seats of one arena, and how they fall into the rows of a list.
namespace qelvo {

struct ResponseArenaCatalog;

/// One seat, held by a player or by a team of pets.
struct ArenaNode {
    enum Type { player = 0, petTeam = 1 };

    int nodeId = 0;
    std::string name;
    int type = petTeam;
    int teamId = 0; // in the missions' table of teams

    long long playerId = 0;
    std::string avatar;
    int gender = 0, titleId = 0, characterTypeId = 0;

    bool locked = false;
    bool isOwn = false;
};

struct ArenaLayer {
    static constexpr int seatsInRow = 4;

    int layerId = 0;
    bool locked = false;
    std::vector<ArenaNode> seats;

    int rows() const { return (static_cast<int>(seats.size()) + seatsInRow - 1) / seatsInRow; }
};

/// Without the seats that the game can't show. The player's own is told by the name.
std::vector<ArenaLayer> read_arena_layers(const ResponseArenaCatalog& reply, const std::string& playerName);

/// Where in its row the mark of an open layer stands.
enum class AlignmentType { top, centre, bottom };
/// Which part of the frame around an open layer a row has.
enum class BlueFrameState { none, whole, first, middle, last };

/// What one row of the list shows.
struct ArenaRow {
    int layer = 0; // its index
    int firstSeat = 0, seatCount = 0;
    bool endsLayer = false;
    BlueFrameState frame = BlueFrameState::none;
    std::optional<AlignmentType> challengeMark; // one row of an open layer has it

    bool operator==(const ArenaRow&) const = default;
};

std::vector<ArenaRow> arena_rows(const std::vector<ArenaLayer>& layers);
/// The first row of the first layer that is open.
std::optional<int> first_open_row(const std::vector<ArenaLayer>& layers);

/// A member of a seat's team of pets.
struct ArenaTeamPet {
    int place = 0; // in the fight, 0 to 5
    int typeId = 0, level = 1;
};

/// In the order of their places. Nothing when the table of teams lacks this one.
std::optional<std::vector<ArenaTeamPet>> arena_team(int teamId);

} // namespace qelvo
