#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "desktop/Server/World/Archive.h"

#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace qelvo::desktop {

class World;

/// Each zone begins differently. The numbers are their codes.
enum class Zone {
    newcomers = 1, // level 1, one pet, story, guide and locks
    veterans = 2,  // weeks of play behind, everything unlocked, something for every window
    offSeason = 3, // the same, with boss, war and star map closed
};

/// Where the player lives: the login, the GPS and the map's settings agree on it.
constexpr LocationCoordinate home{31.2304, 121.4737};

/// What the world keeps of one player. Amounts may change at any time: the next reply tells the game.
struct Account {
    static constexpr int mostCoin = 99'999'999, mostDiamond = 1'000'000;
    static constexpr int secondsForVp = 300, secondsForCp = 900;
    static constexpr size_t teamSize = 3;
    static constexpr int highestLevel = 200; // of all that the tables of experience know

    explicit Account(World& world);
    ~Account();

    World& world;
    long long id = 0;
    Zone zone = Zone::newcomers;
    std::string name, avatar, hdAvatar;
    int gender = 0; // 0 is male
    std::shared_ptr<Npc> character;
    LocationCoordinate location = home;

    std::map<long long, std::shared_ptr<Npc>> pets;
    std::vector<long long> team; // three ids, 0 for a gap
    std::vector<long long> defenders;
    std::map<int, int> materials; // 0 once used up, so that the game hears of it

    int coin = 0, diamond = 0, vp = 0, cp = 0, skillPoints = 0, credit = 0;
    // The maxima are those of the VIP level.
    int vipLevel = 0, mostVp = 60, mostCp = 10, mostPets = 200;
    int day = 0; // of the last request

    // Of the present session.
    std::string token;
    int lastRequest = 0;

    bool isVeteran() const { return zone != Zone::newcomers; }

    /// A feature's own state, made at first use and kept with the account:
    ///
    ///     struct ArenaRecord {
    ///         static constexpr char key[] = "arena";
    ///         int challenges = 5;
    ///         void keep(Archive& archive) { archive("challenges", challenges); }
    ///     };
    ///     --account.record<ArenaRecord>().challenges;
    template<class R> R& record() const {
        const auto make = []() -> Record {
            return {
                std::make_shared<R>(), [](void* value, Archive& to) { static_cast<R*>(value)->keep(to); }};
        };
        return *static_cast<R*>(findRecord(R::key, make));
    }

    /// With what a player of its zone begins.
    void fill();
    void keep(Archive& archive);

    Npc& addPet(int typeId, int level);
    /// Null when the player has no such pet.
    std::shared_ptr<Npc> find(long long petId) const;
    bool hasRoomFor(int morePets) const { return std::ssize(pets) + morePets <= mostPets; }
    /// Pets of the team and defenders are neither sold nor sacrificed.
    bool isBusy(long long petId) const;
    /// The pet is gone; in the team it leaves a gap.
    void leave(long long petId);
    /// The team by position, null for a gap.
    std::vector<std::shared_ptr<Npc>> teamPets() const;
    /// The fight points of pets, skills and title: the number that the game shows.
    int power() const;
    std::vector<ResponseNpc> petList() const;

    void earn(int coins);
    /// Gains the vitality and the conquest points that have come back since the last call.
    void rest();

    // Beside what World::tell tells whenever it has changed:
    /// Goes with the next reply, after the other news.
    void tellOnce(std::string key, const JsonObject& news);
    /// The news of this key go with the next reply, although they haven't changed.
    void tellAgain(const std::string& key) { told.erase(key); }
    /// The news of this key wait for the reply after the next.
    void holdBack(std::string key) { heldBack.insert(std::move(key)); }

private:
    friend class World;

    struct Record {
        std::shared_ptr<void> value;
        void (*keep)(void* value, Archive&);
    };
    void* findRecord(const char* key, Record (*make)()) const;
    /// What has been read may come from a damaged file.
    void mend();

    mutable std::map<std::string, Record> records;
    std::unique_ptr<Archive::Json> storedRecords; // as read, for those that nobody has asked for yet

    std::map<long long, int> missingTypes;   // by pet: types that the content lacks at present
    long long lastPet = 1;                   // the character's
    long long vpAt = 0, cpAt = 0;            // when the last point came back
    std::map<std::string, std::string> told; // the news as the game knows them
    std::vector<std::pair<std::string, std::string>> toTell;
    std::set<std::string> heldBack;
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
