#pragma once

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Pets.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace qelvo::desktop {

/// What the world keeps of one player. Amounts may change at any time: the next reply tells the game.
struct Account {
    static constexpr int most_vp = 60, most_coin = 100'000'000, most_diamond = 1'000'000, most_pets = 200;
    static constexpr double seconds_for_vp = 300;

    long long id = 0;
    std::string name;
    int gender = 0; // 0 is male
    std::shared_ptr<Npc> character;

    std::map<long long, std::shared_ptr<Npc>> pets;
    std::vector<long long> team, defenders;
    std::map<int, int> materials; // 0 once used up, so that the game hears of it

    int coin = 0, diamond = 0, vp = 0, skillPoints = 0;
    std::set<std::string> usedCodes;

    // Of the present session.
    std::string token;
    int lastRequest = 0;
    std::map<std::string, std::string> told; // the news as the game knows them

    /// With what every player begins.
    void fill();
    Npc& addPet(int typeId, int level);
    /// Null when the player has no such pet.
    std::shared_ptr<Npc> find(long long petId) const;
    /// Pets of the team and defenders are neither sold nor sacrificed.
    bool isBusy(long long petId) const;
    /// The pet is gone, from the team too.
    void leave(long long petId);
    void earn(int coins);
    /// Gains the vitality that has come back since the last call.
    void rest();

    std::vector<ResponseNpc> petList() const;

private:
    long long lastPet = 1; // the character's
    double restedAt = 0;   // by the game's clock
};

/// The four keys of a pet, which a character's message has as well.
template<class Message> Message to_message(const Npc& pet) {
    Message message;
    message.set_npc_id(pet.id)
        .set_type_id(pet.getType().type_id)
        .set_level(pet.getLevel())
        .set_xp(pet.getXP());
    return message;
}

} // namespace qelvo::desktop
