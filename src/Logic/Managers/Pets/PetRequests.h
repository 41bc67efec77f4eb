#pragma once

#include <functional>
#include <vector>

namespace qelvo {

struct ResponseNpcEvolve;
struct ResponseNpcTrain;
struct ResponseNpcUpgrade;
struct ResponseSellPets;

/// What the player has the server do with pets. The reply changes the player's pets and coins, and a refusal
/// is told, whether or not the caller still lives. Then `onEnd` gets it; null when no usable reply came.

/// The pet eats the others.
void upgrade_pet(
    long long id, const std::vector<long long>& food, std::function<void(const ResponseNpcUpgrade*)> onEnd);
void evolve_pet(long long id, const std::vector<long long>& sacrifices,
    std::function<void(const ResponseNpcEvolve*)> onEnd);
/// `way` is the id of a NpcFosterFeedType.
void foster_pet(long long id, int way, const std::vector<long long>& sacrifices,
    std::function<void(const ResponseNpcTrain*)> onEnd);
void sell_pets(const std::vector<long long>& ids, std::function<void(const ResponseSellPets*)> onEnd);

} // namespace qelvo
