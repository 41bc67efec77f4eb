/*
 * Checks how a catalogue reply becomes layers of seats, how layers are cut into rows of at most
 * four, and which row the list scrolls to. The first two tests share the fixed reply in read(),
 * the others build bare layers with layer().
 */
#include "Logic/Managers/Arena/ArenaSeats.h"

#include "Core/Protocols/Messages/Arena/Arena.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

ArenaLayer layer(int seats, bool locked = false) {
    return {.locked = locked, .seats = std::vector<ArenaNode>(seats)};
}

// The reply describes arena 1, so any other argument makes it an arena that isn't the player's
// own.
std::vector<ArenaLayer> read(int playersArena) {
    ResponseArenaCatalog reply;
    reply.parse(R"({"arena_id": 1, "layers": [
        {"is_lock": 1, "nodes": [
            {"node_id": 1, "type": 0, "node_name": "wren", "player": {"player_id": 9007199254740993}},
            {"node_id": 2, "type": 2, "player": {}, "pet": {}},
            {"node_id": 3, "type": 0, "pet": {}},
            {"node_id": 4, "type": 1, "player": {}}]},
        {"is_lock": 2, "nodes": [
            {"node_id": 5, "type": 1, "node_name": "Wren", "pet": {"team_id": 7}},
            {"node_id": 6, "type": 0, "node_name": "Wren", "player": {}}]}]})");
    reply.set_avatar(ResponseArenaAvatar().set_arena_id(playersArena));
    return read_arena_layers(reply, "Wren");
}

} // namespace

TEST(ArenaSeats, seats_that_cannot_be_shown_are_dropped) {
    const auto layers = read(1);
    // Of four nodes one is left: the second has type 2, the third has type 0 but no player, and
    // the fourth type 1 but no pet.
    ASSERT_EQ(layers[0].seats.size(), 1u);
    // This is 2^53 + 1, which a double can't hold, so the id has to stay an integer throughout.
    EXPECT_EQ(layers[0].seats[0].playerId, 9007199254740993);
    EXPECT_TRUE(layers[0].seats[0].locked);
    EXPECT_FALSE(layers[1].seats[0].locked);
    EXPECT_EQ(layers[1].seats[0].teamId, 7);
}

TEST(ArenaSeats, the_own_seat_is_a_players_with_the_exact_name_in_the_own_arena) {
    const auto layers = read(1);
    // The first name differs in case, and the second belongs to a pet's seat.
    EXPECT_FALSE(layers[0].seats[0].isOwn);
    EXPECT_FALSE(layers[1].seats[0].isOwn);
    EXPECT_TRUE(layers[1].seats[1].isOwn);
    EXPECT_FALSE(read(0)[1].seats[1].isOwn);
}

TEST(ArenaSeats, open_layers_are_framed_and_marked_in_their_middle) {
    using enum BlueFrameState;
    constexpr std::optional<AlignmentType> noMark;
    // Five seats make rows of 4 and 1, and the empty layer 1 makes none. With two rows the mark
    // sits at the bottom of the first, with three in the centre of the second.
    const std::vector<ArenaRow> expected = {
        {0, 0, 4, false, none, noMark},
        {0, 4, 1, true, none, noMark},
        {2, 0, 4, true, whole, AlignmentType::centre},
        {3, 0, 4, false, first, AlignmentType::bottom},
        {3, 4, 1, true, last, noMark},
        {4, 0, 4, false, first, noMark},
        {4, 4, 4, false, middle, AlignmentType::centre},
        {4, 8, 1, true, last, noMark},
    };
    EXPECT_EQ(arena_rows({layer(5, true), layer(0), layer(4), layer(5), layer(9)}), expected);
}

TEST(ArenaSeats, the_list_scrolls_to_the_first_open_layer_if_there_is_one) {
    // Counts rows, not layers: the locked layers take 1 + 2 rows, so the open one starts at row 3.
    EXPECT_EQ(first_open_row({layer(3, true), layer(5, true), layer(9), layer(1)}), 3);
    EXPECT_EQ(first_open_row({layer(3, true)}), std::nullopt);
}
