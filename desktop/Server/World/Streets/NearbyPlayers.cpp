/*
 * Answers the map of nearby players and the cards that describe them. The reported location is
 * stored in the account, and the roster's made-up players are placed around it, so it moves them
 * all. A search filters the roster, sorts it by distance and returns one batch of icons. Cards for
 * a list of ids and for a name both go through card_of, which turns either the player or a roster
 * member into a Trainer, so that describe fills in the same fields for both.
 */
#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"

#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"
#include "desktop/Server/World/Streets/Streets.h"
#include "desktop/Server/World/Team/Team.h"
#include "desktop/Server/World/World.h"

#include <algorithm>
#include <cmath>

namespace qelvo::desktop {

namespace {

constexpr size_t batchSize = 64; // the crowd, and two dozen others
// A longer list of ids is cut to its first hundred. Each card walks the whole roster, so this
// bounds the work of one request.
constexpr size_t mostCards = 100;

JsonObject report_location(Account& account, const RequestReportLocation& request) {
    account.location = LocationCoordinate::fromMillionths(request.get_latitude(), request.get_longitude());
    return {};
}

// Searching

bool meets(int condition, const MadeUpPlayer& other, const Account& account, int ownPower) {
    // One condition at a time; search wants all of them met, so male and female together find
    // nobody.
    switch (condition) {
    case RequestNearbyPlayers::male:
        return other.gender == 0;
    case RequestNearbyPlayers::female:
        return other.gender != 0;
    case RequestNearbyPlayers::conquered:
        return conqueror_of(other, account).id != 0;
    case RequestNearbyPlayers::free:
        return conqueror_of(other, account).id == 0;
    case RequestNearbyPlayers::weaker:
        return other.power < ownPower;
    case RequestNearbyPlayers::matching:
        // Within a quarter of the player's own power, ends included: with 1000 that is 750 to
        // 1250. The quarter is rounded down.
        return std::abs(other.power - ownPower) <= ownPower / 4;
    // A condition not known here lets everybody through, so it doesn't narrow the search.
    default:
        return true;
    }
}

ResponseNearbyPlayer icon_of(const MadeUpPlayer& other, const Account& account) {
    const LocationCoordinate place = other.placeNear(account.location);
    // Computed once, since the title depends on the rank as well.
    const int rank = rank_of(other, account);
    return ResponseNearbyPlayer()
        .set_player_id(other.id)
        .set_latitude(place.latitudeInMillionths())
        .set_longitude(place.longitudeInMillionths())
        .set_character_type_id(other.character->getType().type_id)
        .set_power_rank(rank)
        .set_title_id(title_of(rank))
        .set_gender(other.gender)
        .set_avatar(other.avatar)
        .set_conqueror_id(conqueror_of(other, account).id);
}

/// The nearest first. After the last batch comes the first again.
ResponseNearbyPlayers search(Account& account, const RequestNearbyPlayers& request) {
    // Distances are measured from the point in the request, which may differ from the account's
    // location, around which the others are placed.
    const auto middle = LocationCoordinate::fromMillionths(request.get_latitude(), request.get_longitude());
    const std::vector<int> conditions = request.get_conditions();
    // Taken once before the loop, as every comparison of power needs the same value.
    const int ownPower = account.power();

    std::vector<std::pair<double, const MadeUpPlayer*>> byDistance;
    for (const MadeUpPlayer& other : roster()) {
        const auto isMet = [&](int condition) { return meets(condition, other, account, ownPower); };
        const LocationCoordinate place = other.placeNear(account.location);
        // Without conditions all_of is true, and the whole roster is found.
        if (std::all_of(conditions.begin(), conditions.end(), isMet))
            byDistance.emplace_back(
                std::hypot(place.latitude - middle.latitude, place.longitude - middle.longitude), &other);
    }
    std::sort(byDistance.begin(), byDistance.end());

    auto batch = static_cast<size_t>(std::max(request.get_next_times(), 0));
    // With 150 found, batch 2 holds the last 22, and batch 3 would start at 192, so it becomes
    // batch 0. When nobody is found, this also gives 0 and the loop below adds nothing.
    if (batch * batchSize >= byDistance.size())
        batch = 0;
    auto reply = ResponseNearbyPlayers().set_players({});
    for (size_t i = batch * batchSize; i < std::min(byDistance.size(), (batch + 1) * batchSize); ++i)
        reply.add_players(icon_of(*byDistance[i].second, account));
    // Returns the number of the batch really sent, which is 0 after a wrap or a negative request.
    return reply.set_next_times(static_cast<int>(batch));
}

// Cards

/// What the player and the roster have in common.
struct Trainer {
    // Both trainer_of functions fill these fields by position, so a change of order here must be
    // made there too.
    long long id;
    std::string name, avatar, hdAvatar;
    int gender, fightPoints, power, rank, credit;
    // Refers to the account's or the roster's own character, so a Trainer must not outlive it.
    // card_of uses it only within one call.
    const Npc& character;
    std::vector<std::shared_ptr<Npc>> team;
    std::vector<SkillInfo> skills;
    ResponseArenaNearbyPutOnDesig designation;
    LocationCoordinate place;
    std::string distance;
    Conqueror conqueror;
};

// The power shown as fight points and the one used for ranking come from different functions here;
// for a made-up player they are the same number.
Trainer trainer_of(const Account& account) {
    return {account.id, account.name, account.avatar, account.hdAvatar, account.gender, account.power(),
        ranking_power(account), rank_of(account), account.credit, *account.character, account.teamPets(),
        skills_in_grooves(account), worn_designation(account), account.location, "0 km",
        conqueror_of(account)};
}

Trainer trainer_of(const MadeUpPlayer& other, const Account& account) {
    std::vector<SkillInfo> skills;
    for (const auto& [id, level] : other.skills)
        skills.push_back({id, level});
    // A made-up player has one picture for both sizes, and a credit of a quarter of the power:
    // 1000 gives 250.
    return {other.id, other.name, other.avatar, other.avatar, other.gender, other.power, other.power,
        rank_of(other, account), other.power / 4, *other.character, other.team, skills,
        worn_designation(other), other.placeNear(account.location), distance_text(other, account),
        conqueror_of(other, account)};
}

ResponseNearbyCharacter describe(const Trainer& trainer, const Account& account) {
    ResponseNearbyCharacter character;
    character.set_player_name(trainer.name).set_avatar(trainer.avatar).set_hd_avatar(trainer.hdAvatar);
    character.set_type_id(trainer.character.getType().type_id).set_gender(trainer.gender);
    character.set_level(trainer.character.getLevel()).set_xp(trainer.character.getXP());
    character.set_fight(trainer.fightPoints).set_power(trainer.power).set_power_credit(trainer.credit);
    character.set_power_rank(trainer.rank).set_title_id(title_of(trainer.rank));
    character.set_latitude(trainer.place.latitudeInMillionths());
    character.set_longitude(trainer.place.longitudeInMillionths()).set_distance(trainer.distance);
    character.set_conqueror_id(trainer.conqueror.id).set_conqueror_name(trainer.conqueror.name);
    character.set_conqueror_fight(trainer.conqueror.power);
    for (const SkillInfo& skill : trainer.skills)
        character.add_armed_skills(SkillJsonObject().set_skill_id(skill.skillId).set_level(skill.level));

    // Counted by asking every roster member for its conqueror, which works alike for the player
    // and for made-up players, who keep no list of subordinates.
    int women = 0, men = 0;
    for (const MadeUpPlayer& other : roster())
        if (conqueror_of(other, account).id == trainer.id)
            ++(other.gender == 0 ? men : women);
    return character.set_male_subor(men).set_female_subor(women);
}

ResponseNearbyPlayerDetailList show_cards(Account& account, const RequestNearbyPlayerDetailList& request) {
    std::vector<long long> ids = request.get_player_ids();
    ids.resize(std::min(ids.size(), mostCards));
    auto reply = ResponseNearbyPlayerDetailList().set_players({});
    for (const long long id : ids)
        reply.add_players(card_of(id, account));
    return reply;
}

ResponseNearbyPlayerDetail search_by_name(Account& account, const RequestSearchNearbyPlayer& request) {
    const std::string name = request.get_player_name();
    // Only an exact match counts, and the roster comes before the player's own name.
    for (const MadeUpPlayer& other : roster())
        if (other.name == name)
            return card_of(other.id, account);
    // For an unknown name the id 0, which stands for nobody, is passed on, and card_of is left to
    // refuse it.
    return card_of(name == account.name ? account.id : 0, account);
}

} // namespace

ResponseNearbyPlayerDetail card_of(long long playerId, const Account& account) {
    // Null for the player's own id as well, so the id must be compared before the card is refused.
    const MadeUpPlayer* other = made_up_player(playerId);
    auto card = ResponseNearbyPlayerDetail().set_player_id(playerId);
    if (!other && playerId != account.id)
        return card.set_ret(card.noSuchPlayer);

    const Trainer trainer = other ? trainer_of(*other, account) : trainer_of(account);
    card.set_ret(card.found).set_character(describe(trainer, account));
    for (const std::shared_ptr<Npc>& pet : trainer.team) {
        // An empty place in the team is sent as 0, so the ids keep their positions. The list of
        // NPCs below leaves such places out and may be shorter.
        card.add_follow_pet_ids(pet ? pet->id : 0);
        if (pet)
            card.add_follow_npcs(ResponseTeamNpc()
                                     .set_id(pet->id)
                                     .set_type_id(pet->getType().type_id)
                                     .set_level(pet->getLevel()));
    }
    // An id of 0 means that no designation is worn, and the field is then left unset.
    if (trainer.designation.get_id() != 0)
        card.set_put_on_desig(trainer.designation);
    return card;
}

void add_nearby_players(World& world) {
    world.answer("/world/report_location", report_location);
    world.answer("/world/nearby_players", search);
    world.answer("/world/nearby_players_detail", show_cards);
    world.answer("/world/search_player_by_name", search_by_name);
}

} // namespace qelvo::desktop
