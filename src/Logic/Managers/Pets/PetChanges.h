#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"

#include <vector>

namespace qelvo {

class JsonObject;
struct ResponseNpc;

/// What the server's replies do to the player's collection. Pets are named by id, since a sync may have
/// built them all anew while the request was under way.

/// Null when the player has no such pet.
std::shared_ptr<Npc> players_pet(long long id);
/// Gives the player a pet that the server has granted.
std::shared_ptr<Npc> gain_pet(long long id, int typeId, int level);
/// The same for records with "id", "type_id" and "level".
template<class Record> void gain_pets(const std::vector<Record>& granted) {
    for (const Record& pet : granted)
        gain_pet(pet.get_id(), pet.get_type_id(), pet.get_level());
}
void remove_pets(const std::vector<long long>& ids);
/// The coins that are left after paying or selling. A reply that names none, or a debt, leaves them alone.
void take_remain_coin(const JsonObject& reply, int remainCoin);
/// For a list that the server has found out of date.
void replace_pets(const std::vector<ResponseNpc>& pets);

} // namespace qelvo
