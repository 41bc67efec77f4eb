/*
 * Builds, saves and repairs a player's state. An account begins either with fill() or by reading
 * through keep(), which serves both directions; reading turns stored pets back into live ones and
 * then mends the ids that refer to them. The pets live in one map, while team and defenders hold
 * only their ids, so a pet has to go through leave(). Records of features are made when first
 * asked for, from their stored form if there is one.
 */
#include "desktop/Server/World/Account.h"

#include "Core/Npc/NpcModule.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Shop/Shop.h"
#include "desktop/Server/World/Team/Team.h"
#include "desktop/Server/World/Time.h"

#include <algorithm>
#include <nlohmann/json.hpp>

namespace qelvo::desktop {

namespace {

constexpr long long characterId = 1;
constexpr PetGift firstPet{301, 3};

// Enough to try everything at once: raising, evolving, fostering, selling and giving up. The first three are
// the team.
constexpr PetGift veteransPets[] = {{901, 30}, {602, 22}, {502, 22}, {701, 12}, {402, 14}, {301, 10, 2},
    {101, 12}, {101, 4, 3}, {201, 3, 3}, {2021}, {2001, 1, 6}, {2002, 1, 3}, {2003}, {2011, 1, 2}, {2012},
    {103, 40}, {901, 35}};
constexpr std::pair<int, int> veteransMaterials[] = {{2031, 12}, {2032, 6}, {2033, 2}, {2041, 8}};

struct StoredPet {
    long long id = 0;
    int type = 0, level = 1, xp = 0;

    void keep(Archive& archive) {
        archive("id", id)("type", type)("level", level, 1, Account::highestLevel)("xp", xp);
    }
};

/// Gifts may have brought more than comes back by itself.
void regain(int& points, int most, long long& since, int secondsEach) {
    // Only whole steps are paid, and `since` moves by just these, so the remainder counts next
    // time: 650 seconds at 300 each give 2 points and leave 50. At the maximum the time still
    // moves on, so nothing piles up. A `since` in the future gives 0.
    const long long gained = std::max(0LL, now() - since) / secondsEach;
    since += gained * secondsEach;
    if (points < most)
        points = static_cast<int>(std::min<long long>(points + gained, most));
}

} // namespace

Account::Account(World& world)
    : world(world), storedRecords(std::make_unique<Archive::Json>(Archive::Json::object())) {}

Account::~Account() = default;

// Expects gender and zone to be set and the account to be empty otherwise, since pets and team are
// added to.
void Account::fill() {
    character = client().npcModule.createNpc(
        characterId, gender == 0 ? 1 : 2, isVeteran() ? 25 : 1, isVeteran() ? 450 : 0);
    if (isVeteran()) {
        for (const PetGift& gift : veteransPets)
            for (int i = 0; i < gift.count; ++i)
                addPet(gift.typeId, gift.level);
        materials.insert(std::begin(veteransMaterials), std::end(veteransMaterials));
    } else {
        addPet(firstPet.typeId, firstPet.level);
    }
    // Ids rise in order of creation, so the pets made first come first. A newcomer's only pet has
    // id 2, and the team becomes 2, 0, 0.
    for (const auto& [petId, pet] : pets)
        team.push_back(petId);
    team.resize(teamSize);

    coin = isVeteran() ? 250'000 : 2'000;
    diamond = isVeteran() ? 3'000 : 50;
    skillPoints = isVeteran() ? 100 : 0;
    vp = isVeteran() ? mostVp - 10 : mostVp;
    cp = mostCp;
    vpAt = cpAt = now();
    day = today();
}

// Reading expects an account without pets: an id that is already in `pets` would count as a
// duplicate.
void Account::keep(Archive& archive) {
    archive("id", id)("zone", zone, 1, 3)("name", name)("gender", gender, 0, 1);
    archive("avatar", avatar)("hd_avatar", hdAvatar)("day", day);
    archive("latitude", location.latitude, -90, 90)("longitude", location.longitude, -180, 180);
    archive("coin", coin)("diamond", diamond)("skill_points", skillPoints)("credit", credit);
    archive("vp", vp)("vp_at", vpAt)("cp", cp)("cp_at", cpAt);
    archive("vip_level", vipLevel);

    // A pet whose type the content lacks lives on as the unknown type but is stored with the type
    // it came with, so saving doesn't lose it.
    const auto store = [this](const Npc& pet) -> StoredPet {
        const int type = pet.getType().type_id;
        const auto missing = missingTypes.find(pet.id);
        const bool isMissing = type == NpcType::unknown().type_id && missing != missingTypes.end();
        return {pet.id, isMissing ? missing->second : type, pet.getLevel(), pet.getXP()};
    };
    StoredPet hero = character ? store(*character) : StoredPet();
    std::vector<StoredPet> owned;
    for (const auto& [petId, pet] : pets)
        owned.push_back(store(*pet));
    archive("character", hero)("pets", owned)("last_pet", lastPet);
    archive("team", team)("defenders", defenders)("materials", materials);

    if (archive.isReading()) {
        const auto revive = [this](const StoredPet& pet) {
            auto npc = client().npcModule.createNpc(pet.id, pet.type, pet.level, pet.xp);
            if (npc->getType().type_id != pet.type)
                missingTypes[pet.id] = pet.type;
            return npc;
        };
        hero.id = characterId;
        character = revive(hero);
        // Raised above every stored id first, or a fresh id could take that of a pet still to
        // come: of 5, 5 and 9 the second 5 becomes 10.
        for (const StoredPet& pet : owned)
            lastPet = std::max(lastPet, pet.id);
        for (StoredPet& pet : owned) {
            if (pet.id <= characterId || pets.contains(pet.id))
                pet.id = ++lastPet;
            pets[pet.id] = revive(pet);
        }
        mend();
    }
    // Records in use are written anew over their stored form. Those that nobody asked for keep the
    // form in which they were read.
    for (const auto& [key, record] : records) {
        Archive inner((*storedRecords)[key] = Archive::Json::object(), Archive::writing);
        record.keep(record.value.get(), inner);
    }
    archive("records", *storedRecords);
}

void Account::mend() {
    // The new team grows while the old one is walked, so a repeated id counts once and positions
    // stay: 4, 4, 99 becomes 4, 0, 0 when 99 isn't owned.
    for (std::vector<long long> named = std::exchange(team, {}); const long long petId : named)
        team.push_back(pets.contains(petId) && !contains(team, petId) ? petId : 0);
    team.resize(teamSize);
    std::erase_if(defenders, [this](long long petId) { return !pets.contains(petId); });

    constexpr int mostDaysAhead = 2; // between the ends of the world
    day = std::min(day, today() + mostDaysAhead);
    // A time in the future would stop points from coming back until the clock had reached it.
    vpAt = std::min(vpAt, now());
    cpAt = std::min(cpAt, now());
    follow_vip_level(*this);
}

// The value sits behind a pointer of its own, so the reference from record() stays valid when
// other records are added.
void* Account::findRecord(const char* key, Record (*make)()) const {
    if (const auto found = records.find(key); found != records.end())
        return found->second.value.get();

    const Record& record = records[key] = make();
    if (storedRecords->contains(key)) {
        Archive stored((*storedRecords)[key], Archive::reading);
        record.keep(record.value.get(), stored);
    }
    return record.value.get();
}

Npc& Account::addPet(int typeId, int level) {
    auto pet = client().npcModule.createNpc(++lastPet, typeId, level, 0);
    return *(pets[lastPet] = std::move(pet));
}

std::shared_ptr<Npc> Account::find(long long petId) const {
    const auto found = pets.find(petId);
    return found == pets.end() ? nullptr : found->second;
}

bool Account::isBusy(long long petId) const {
    // 0 marks a gap in the team and would otherwise be found there as a busy pet.
    return petId > 0 && (contains(team, petId) || contains(defenders, petId));
}

void Account::leave(long long petId) {
    pets.erase(petId);
    std::replace(team.begin(), team.end(), petId, 0LL);
    std::erase(defenders, petId);
}

std::vector<std::shared_ptr<Npc>> Account::teamPets() const {
    std::vector<std::shared_ptr<Npc>> members;
    for (const long long petId : team)
        members.push_back(find(petId));
    return members;
}

int Account::power() const {
    int count = 0, sum = 0;
    for (const auto& pet : teamPets()) {
        if (pet) {
            ++count;
            sum += pet->getFightPoint();
        }
    }
    return sum + fight_points_of_skills(*this) + fight_points_of_designation(*this, count, sum);
}

std::vector<ResponseNpc> Account::petList() const {
    std::vector<ResponseNpc> list;
    for (const auto& [petId, pet] : pets)
        list.push_back(to_message<ResponseNpc>(*pet));
    return list;
}

void Account::earn(int coins) {
    coin = std::min(coin + coins, mostCoin);
}

void Account::rest() {
    regain(vp, mostVp, vpAt, secondsForVp);
    regain(cp, mostCp, cpAt, secondsForCp);
}

void Account::tellOnce(std::string key, const JsonObject& news) {
    // The news become text at once, so later changes don't reach them.
    toTell.emplace_back(std::move(key), news.write());
}

} // namespace qelvo::desktop
