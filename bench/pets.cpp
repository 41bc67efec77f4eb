// 500 pets: built from the server's record, sorted, filtered and searched for sacrifices.

#include "Support/Pets.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/PlayerSync.h"
#include "Logic/Client.h"
#include "Logic/Managers/Pets/Lists/NpcFilters.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Pets/Lists/NpcSort.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"

#include <benchmark/benchmark.h>

using namespace qelvo;
using namespace qelvo::npc_util;

namespace {

// Fills the player's bag with 500 pets and times adding, sorting, filtering and searching them.
// record() makes the server's messages, own_pets() turns them into the player's pets, and the
// benchmarks work on the list it returns or on the player directly. The player belongs to the
// Client singleton, so pets stay there between benchmarks until cleanAllNpc() clears them.
constexpr int count = 500;

Player& player() {
    return Client::getSingleton().player;
}

// The ids are the numbers 1000 to 1499 in mixed order, without duplicates, because 7919 and 500
// share no factor: i = 1 gives 1419 and i = 2 gives 1338.
std::vector<ResponseNpc> record() {
    add_up_formulas();
    load_pets();
    ResponseSyncDataContent content;
    for (int i = 0; i < count; ++i)
        content.add_pets(ResponseNpc()
                             .set_npc_id(1000 + i * 7919 % count)
                             .set_type_id(i % 10 * 100 + 101 + i % 3)
                             .set_level(1 + i % 39)
                             .set_xp(i % 10));
    // Writing and parsing again yields pets as they come out of a server's text, not as the
    // setters left them.
    ResponseSyncDataContent received;
    received.parse(content.write());
    return received.get_pets();
}

// Clears the bag first, since earlier benchmarks leave their pets in it. The following and
// defending ids all lie between 1000 and 1499, so they name pets of this record.
PetList own_pets() {
    player().getPets().cleanAllNpc();
    for (const ResponseNpc& pet : record())
        PlayerManager::addPet(pet);
    player().getFollowingPetIds() = {1003, 1100, 1400};
    player().getDefendingPets() = {1005, 1006, 1007};
    return player().getPets().getAll();
}

void build(benchmark::State& state) {
    const auto pets = record();
    for (auto _ : state) {
        // Clearing is part of the measured time, and without it each round would add the same ids
        // to a full bag.
        player().getPets().cleanAllNpc();
        for (const ResponseNpc& pet : pets)
            PlayerManager::addPet(pet);
    }
}
BENCHMARK(build)->Unit(benchmark::kMicrosecond);

void sort(benchmark::State& state, const std::function<void(PetList&)>& order) {
    const PetList pets = own_pets();
    for (auto _ : state) {
        // Each round starts from a copy in the original order; sorting one list again and again
        // would time input that is already sorted. The copy counts in every result.
        PetList list = pets;
        order(list);
        benchmark::DoNotOptimize(list);
    }
}
BENCHMARK_CAPTURE(sort, player_info, sort_npc_for_player_info)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(sort, sell, sort_npc_for_sell_pet)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(sort, fight_point, [](PetList& list) {
    // The first 100 pets serve as both special lists, and building that list is timed along with
    // the sort.
    const PetList special(list.begin(), list.begin() + 100);
    sort_npc_for_sort_common(list, special, special, fightPoint);
})->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(sort, filter_for_sale, [](PetList& list) {
    PetList out;
    filter_sell_npc_by_star(list, out, 4);
})->Unit(benchmark::kMicrosecond);

void find_sacrifices(benchmark::State& state) {
    const PetList pets = own_pets();
    for (auto _ : state) {
        PetList found;
        findSacrificeList(found, 101, pets.front(), 1, {pets.begin(), pets.begin() + 5});
        benchmark::DoNotOptimize(found);
    }
}
BENCHMARK(find_sacrifices)->Unit(benchmark::kMicrosecond);

/// What the hint on the main screen asks after every sync.
void look_for_pets_that_can_evolve(benchmark::State& state) {
    // Called for what it does to the player; the returned list isn't needed.
    own_pets();
    player().getCoin().setValue(1000000000);
    for (auto _ : state)
        benchmark::DoNotOptimize(no_evolve_pet());
}
BENCHMARK(look_for_pets_that_can_evolve)->Unit(benchmark::kMicrosecond);

} // namespace

int main(int argc, char** argv) {
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
