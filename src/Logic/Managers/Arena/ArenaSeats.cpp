/*
 * Turns the server's catalogue of an arena into layers of seats, and the layers into the rows of a
 * list, with up to four seats in each. arena_rows and first_open_row both rely on
 * ArenaLayer::rows(), so they count rows alike and have to be given the same layers. arena_team
 * stands apart: it looks up the pets of a team in the missions' table.
 */
#include "Logic/Managers/Arena/ArenaSeats.h"

#include "Core/Protocols/Messages/Arena/Arena.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

// A seat counts only when its type and the part that belongs to it are both there. The fields of
// the other kind of holder keep their defaults.
std::optional<ArenaNode> read_seat(const ResponseArenaNode& node) {
    ArenaNode seat;
    seat.nodeId = node.get_node_id();
    seat.name = node.get_node_name();
    seat.type = node.get_type();

    if (seat.type == ArenaNode::petTeam && node.___exist("pet")) {
        seat.teamId = node.get_pet().get_team_id();
        return seat;
    }
    if (seat.type == ArenaNode::player && node.___exist("player")) {
        const ResponseArenePlayer holder = node.get_player();
        seat.playerId = holder.get_player_id();
        seat.avatar = holder.get_avatar();
        seat.gender = holder.get_gender();
        seat.titleId = holder.get_title_id();
        seat.characterTypeId = holder.get_character_type_id();
        return seat;
    }
    return std::nullopt;
}

BlueFrameState frame_of(int row, int rows) {
    // Asked first, since a single row is also row 0 and would otherwise get the frame of a first
    // row.
    if (rows == 1)
        return BlueFrameState::whole;
    if (row == 0)
        return BlueFrameState::first;
    return row == rows - 1 ? BlueFrameState::last : BlueFrameState::middle;
}

} // namespace

std::vector<ArenaLayer> read_arena_layers(const ResponseArenaCatalog& reply, const std::string& playerName) {
    const bool isPlayersArena = reply.get_avatar().get_arena_id() == reply.get_arena_id();

    std::vector<ArenaLayer> layers;
    for (const ResponseArenaLayer& message : reply.get_layers()) {
        ArenaLayer& layer = layers.emplace_back();
        layer.layerId = message.get_layer_id();
        layer.locked = message.get_is_lock() == 1;

        for (const ResponseArenaNode& node : message.get_nodes()) {
            std::optional<ArenaNode> seat = read_seat(node);
            // A seat that is left out leaves no gap: the later ones move up, and a layer without
            // any seats left has no rows.
            if (!seat)
                continue;
            seat->locked = layer.locked;
            // Names are compared only in the arena where the player stands, so a namesake in
            // another arena isn't marked.
            seat->isOwn =
                isPlayersArena && seat->type == ArenaNode::player && seat->name == shown_name(playerName);
            layer.seats.push_back(std::move(*seat));
        }
    }
    return layers;
}

std::vector<ArenaRow> arena_rows(const std::vector<ArenaLayer>& layers) {
    std::vector<ArenaRow> rows;
    for (int index = 0; index < std::ssize(layers); ++index) {
        const ArenaLayer& layer = layers[index];
        const int count = layer.rows();

        for (int inLayer = 0; inLayer < count; ++inLayer) {
            ArenaRow& row = rows.emplace_back();
            row.layer = index;
            row.firstSeat = inLayer * ArenaLayer::seatsInRow;
            // Ten seats make (10 + 3) / 4 = 3 rows, which start at seats 0, 4 and 8 and hold 4, 4
            // and 2.
            row.seatCount = std::min<int>(std::ssize(layer.seats) - row.firstSeat, ArenaLayer::seatsInRow);
            row.endsLayer = inLayer == count - 1;
            // The rows of a locked layer keep the defaults, no frame and no mark.
            if (layer.locked)
                continue;

            // The mark goes to row (count - 1) / 2. Of 3 rows that is row 1, at its centre; of 4
            // rows it is row 1 too, but at its bottom.
            row.frame = frame_of(inLayer, count);
            // The middle of an even number of rows is the line between two.
            if (inLayer == (count - 1) / 2)
                row.challengeMark = count % 2 == 1 ? AlignmentType::centre : AlignmentType::bottom;
        }
    }
    return rows;
}

std::optional<int> first_open_row(const std::vector<ArenaLayer>& layers) {
    int row = 0;
    for (const ArenaLayer& layer : layers) {
        if (!layer.locked)
            return row;
        // Locked layers of 2 and 3 rows put the first open row at 5.
        row += layer.rows();
    }
    return std::nullopt;
}

std::optional<std::vector<ArenaTeamPet>> arena_team(int teamId) {
    const TabRow row = client().missionManager.getMissionTabFiles().team.getRow(teamId);
    // An unknown team gives nothing, while a known one without pets gives an empty list.
    if (row.isNullRow())
        return std::nullopt;

    std::vector<ArenaTeamPet> pets;
    for (int place = 0; place < MissionTabFiles::teamSlots; ++place) {
        // Places count from 0 but columns from 1, so place 0 reads enemy1_id. An id below 1 is an
        // empty place, and the pets after it keep their own place numbers.
        const int typeId = row.getInt(text_format("enemy%d_id", place + 1), -1);
        if (typeId > 0)
            pets.push_back({place, typeId, row.getInt(text_format("enemy%d_level", place + 1), 1)});
    }
    return pets;
}

} // namespace qelvo
