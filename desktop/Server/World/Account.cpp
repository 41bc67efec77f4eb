#include "desktop/Server/World/Account.h"

#include "Core/Npc/NpcModule.h"
#include "Engine/Base/Clock.h"
#include "Logic/Client.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

struct Gift {
    int typeId, level, count;
};

// Enough to try everything at once: raising, evolving, fostering, selling and giving up.
constexpr Gift first_pets[] = {{901, 30, 1}, {601, 18, 1}, {501, 16, 1}, {701, 12, 1}, {402, 14, 1},
    {301, 10, 2}, {101, 12, 1}, {101, 4, 3}, {201, 3, 3}, {2021, 1, 1}, {2001, 1, 6}, {2002, 1, 3},
    {2003, 1, 1}, {2011, 1, 2}, {2012, 1, 1}};
constexpr Gift first_materials[] = {{2031, 1, 12}, {2032, 1, 6}, {2033, 1, 2}, {2041, 1, 8}};
constexpr size_t team_size = 3;

} // namespace

void Account::fill() {
    const NpcModule& rules = Client::getSingleton().npcModule;
    character = rules.createNpc(1, gender == 0 ? 1 : 2, 25, 0);
    for (const Gift& gift : first_pets)
        for (int i = 0; i < gift.count; ++i)
            addPet(gift.typeId, gift.level);
    for (const Gift& gift : first_materials)
        materials[gift.typeId] = gift.count;
    for (const auto& [petId, pet] : pets)
        if (team.size() < team_size)
            team.push_back(petId);

    coin = 50'000;
    diamond = 300;
    skillPoints = 5;
    vp = most_vp / 2;
    restedAt = engine::Clock::instance().seconds();
}

Npc& Account::addPet(int typeId, int level) {
    auto pet = Client::getSingleton().npcModule.createNpc(++lastPet, typeId, level, 0);
    return *(pets[lastPet] = std::move(pet));
}

std::shared_ptr<Npc> Account::find(long long petId) const {
    const auto found = pets.find(petId);
    return found == pets.end() ? nullptr : found->second;
}

bool Account::isBusy(long long petId) const {
    const auto has = [petId](const std::vector<long long>& ids) {
        return std::find(ids.begin(), ids.end(), petId) != ids.end();
    };
    return has(team) || has(defenders);
}

void Account::leave(long long petId) {
    pets.erase(petId);
    std::erase(team, petId);
    std::erase(defenders, petId);
}

void Account::earn(int coins) {
    coin = std::min(coin + coins, most_coin);
}

void Account::rest() {
    const double now = engine::Clock::instance().seconds();
    const int gained = static_cast<int>((now - restedAt) / seconds_for_vp);
    restedAt += gained * seconds_for_vp;
    // Gifts may have brought more than comes back by itself.
    if (vp < most_vp)
        vp = std::min(vp + gained, most_vp);
}

std::vector<ResponseNpc> Account::petList() const {
    std::vector<ResponseNpc> list;
    for (const auto& [petId, pet] : pets)
        list.push_back(to_message<ResponseNpc>(*pet));
    return list;
}

} // namespace qelvo::desktop
