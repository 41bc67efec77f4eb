/*
 * Makes up the other players and ranks them together with the account. Each is built from a
 * number, the place in the list of names, which sets strength, traits and position on the map; the
 * dice are seeded with it, so everyone comes out the same on each start. The list is made on first
 * use, sorted by power and then left alone. Other functions rely on that: a place in the list is a
 * rank, and pointers into it stay valid.
 */
#include "desktop/Server/World/Roster.h"

#include "Core/Npc/NpcModule.h"
#include "Foundation/Random.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Account.h"
#include "desktop/Server/World/Arena/Bosses.h"
#include "desktop/Server/World/Streets/Relations.h"

#include <algorithm>
#include <cmath>

namespace qelvo::desktop {

namespace {

using Trait = MadeUpPlayer::Trait;

// Men and women in turn.
constexpr const char* names[] = {"Magnus", "Aurora", "Orion", "林小雨", "Felix", "Luna☆", "风中追风", "Ivy",
    "Hugo", "Nora", "Jasper", "Mia❤", "Oscar", "Hazel", "陈大海", "Clara", "Theo", "Poppy", "Arlo", "月下猫",
    "Milo", "Freya", "Ezra", "Daisy", "Finn", "Iris", "Rowan", "Olive", "Silas", "白小鹿", "Otto", "Ruby",
    "Emil", "Willow", "山那边", "Maya", "Leon", "Elsa", "Bruno", "Tessa", "Caspar", "Juno", "Nico", "Pearl",
    "Axel", "桃子汽水", "Remy", "Sage", "Tobias", "Flora", "Dante", "Lotte", "王小虎", "Nina", "Idris",
    "Zara", "Kenji", "Amara", "Mateo", "Yuki", "Anton", "Bea", "Cyrus", "Dahlia", "Elio", "Faye", "Gus",
    "Hana", "Ivan", "Jade", "Kai", "Lila", "Marco", "星星糖", "Noel", "Opal", "Pablo", "Quinn", "Rafa",
    "Suki", "Tariq", "Uma", "Viktor", "Wanda", "Xavi", "Yara", "Zeke", "Alba", "老船长", "Cleo", "Dev",
    "Edda", "Fritz", "Greta", "Hal", "Inga", "Joss", "Kira", "Midge", "Minnow"};
constexpr int count = static_cast<int>(std::size(names));

/// By their place in the list of names.
constexpr std::pair<int, Trait> traits[] = {{0, Trait::strong}, {70, Trait::conqueredByAnother},
    {73, Trait::isProtected}, {76, Trait::makesWait}, {count - 2, Trait::weak}, {count - 1, Trait::petless}};

/// Worn in turn; 0 is none.
constexpr int designations[] = {13, 3, 2, 0, 12, 4, 0, 1, 11, 0};

// Numbers 20 to 59 share crowdSpot. No number in traits may fall among them, as offset_of looks at
// the crowd first.
constexpr int crowdFrom = 20, crowdSize = 40;
constexpr LocationCoordinate crowdSpot{-0.42, -0.55};

/// The strongest are far ahead of the middle.
int level_for(float strength, int least, int most) {
    // The share is strength to the power of 1.5. Between 2 and 40, a strength of 0.25 gives an
    // eighth of the 38 levels, so level 6. Above 1 it goes past the upper end: 1.3 gives 58.
    return least + static_cast<int>(static_cast<float>(most - least) * strength * std::sqrt(strength));
}

/// Stronger players have rarer pets, further evolved.
std::shared_ptr<Npc> make_pet(long long id, float strength, RandomNumberGenerator& dice) {
    // Strength 0.6 gives 5 and a roll of 2 makes it 7; with form 2 that is type 702. The clamp
    // keeps strong players, who would reach 12, at family 10.
    const int family = std::clamp(static_cast<int>(strength * 9) + dice.between(0, 3), 1, 10);
    const int form = strength > 0.85f ? 3 : strength > 0.55f ? 2 : 1;
    const int level = level_for(strength, 2, 40) + dice.between(0, 2);
    return client().npcModule.createNpc(id, family * 100 + form, level, 0);
}

/// An attack, then a heal and a summon: stronger players have more of them, from deeper in their trees.
std::vector<std::pair<int, int>> pick_skills(float strength, RandomNumberGenerator& dice) {
    // Strength 0.5 allows sizes below 1.75, so two skills, numbered 1 to 6 in their series and of
    // level 5. Strength 0 gets none.
    std::vector<std::pair<int, int>> skills;
    for (const int series : {300, 400, 500})
        if (static_cast<float>(skills.size()) < 3.5f * strength)
            skills.emplace_back(series + dice.between(1, 3 + static_cast<int>(6 * strength)),
                1 + static_cast<int>(8 * strength));
    return skills;
}

/// Whether the icon of somebody there would lie under the world boss, who takes the taps around him as well.
bool is_under_boss(LocationCoordinate offset) {
    // Offsets are measured from the player, so this holds for somebody standing at home.
    const double north = home.latitude + offset.latitude - boss_rules::place.latitude;
    const double east = home.longitude + offset.longitude - boss_rules::place.longitude;
    return std::abs(east) < 1.05 && north > -1.5 && north < 0.75;
}

/// Whether it would lie under the buttons in the lower left corner, as the streets first show.
bool is_under_buttons(LocationCoordinate offset) {
    return offset.longitude > -4.4 && offset.longitude < -1.5 && offset.latitude > -3.7 &&
           offset.latitude < -2;
}

/// Apart from each other at the zoom to which the star diagram leads.
LocationCoordinate spot_on_spiral(int number) {
    // Each place turns by the golden angle, and the distance grows with the square root, which
    // spreads the spots evenly. The number only counts down on free spots, so blocked ones are
    // passed over and no two players get the same.
    for (int place = 0;; ++place) {
        const double angle = place * 2.39996, distance = 0.8 + 0.6 * std::sqrt(place);
        const LocationCoordinate spot{0.8 * distance * std::sin(angle), 1.3 * distance * std::cos(angle)};
        if (!is_under_boss(spot) && !is_under_buttons(spot) && number-- == 0)
            return spot;
    }
}

/// Those with a trait stand close by, on an arc to the north, where their icons leave the player in sight.
LocationCoordinate offset_of(int number, const MadeUpPlayer& player) {
    if (number >= crowdFrom && number < crowdFrom + crowdSize)
        return crowdSpot;

    if (player.trait != Trait::none) {
        // The six traits run from 1 to 6, so this goes from -2.5 to 2.5 and the arc is even on
        // both sides. The outermost stand 0.7 degrees aside and about 0.06 north.
        const double aside = static_cast<int>(player.trait) - 3.5;
        return {0.28 - 0.035 * aside * aside, 0.28 * aside};
    }

    // Those after the crowd take up the spiral where the first twenty left it: number 60 gets spot
    // 20.
    return spot_on_spiral(number < crowdFrom ? number : number - crowdSize);
}

// Strength falls evenly from 1 for the first name to 0 for the last. The order of the rolls
// matters: one more or one fewer changes all that this player rolls afterwards.
MadeUpPlayer make_player(int number) {
    RandomNumberGenerator dice(7919 * (number + 1));
    const float strength = 1 - static_cast<float>(number) / (count - 1);

    MadeUpPlayer player;
    player.id = 20'001 + number;
    player.name = names[number];
    player.gender = number % 2;
    player.avatar = number % 4 == 3 ? "" : "avatar" + std::to_string(player.id);
    player.designation = designations[number % std::size(designations)];
    for (const auto& [whose, trait] : traits)
        if (whose == number)
            player.trait = trait;
    player.offset = offset_of(number, player);

    const int heroType = (strength > 0.8f ? 3 : 1) + player.gender;
    // The character has ten times the player's id and the pets the next three: 20001 has 200010
    // and 200011 to 200013. So the ids of two players can't meet.
    player.character = client().npcModule.createNpc(player.id * 10, heroType, level_for(strength, 3, 45), 0);
    const int pets = player.trait == Trait::petless ? 0 : player.trait == Trait::weak ? 1 : 3;
    for (int i = 1; i <= pets; ++i) {
        player.team.push_back(
            make_pet(player.id * 10 + i, player.trait == Trait::strong ? 1.3f : strength, dice));
        player.power += player.team.back()->getFightPoint();
    }
    player.skills = pick_skills(strength, dice);
    return player;
}

} // namespace

const std::vector<MadeUpPlayer>& roster() {
    static const auto& players = *[] {
        auto* made = new std::vector<MadeUpPlayer>; // never destroyed: their rules may go first
        for (int number = 0; number < count; ++number)
            made->push_back(make_player(number));
        // Players of equal power stay in the order of their names, so their ranks are the same
        // every time.
        std::stable_sort(made->begin(), made->end(),
            [](const MadeUpPlayer& a, const MadeUpPlayer& b) { return a.power > b.power; });
        return made;
    }();
    return players;
}

const MadeUpPlayer* made_up_player(long long id) {
    for (const MadeUpPlayer& player : roster())
        if (player.id == id)
            return &player;
    return nullptr;
}

// Relies on traits giving each trait to somebody; the result of the search is not checked.
const MadeUpPlayer& made_up_player(Trait trait) {
    return *std::find_if(roster().begin(), roster().end(),
        [trait](const MadeUpPlayer& player) { return player.trait == trait; });
}

const MadeUpPlayer& rival_for(int power, const std::vector<const MadeUpPlayer*>& players) {
    // The first at or below four fifths of the power is the strongest such player, as the list is
    // sorted: 1000 looks for 800 or less.
    const auto weaker = std::ranges::find_if(
        players, [reach = power * 4 / 5](const MadeUpPlayer* player) { return player->power <= reach; });
    return weaker == players.end() ? *players.back() : **weaker;
}

int ranking_power(const Account& account) {
    return account.power() + relations(account).powerWon;
}

int rank_of(const Account& account) {
    // Whoever has the same power counts as ahead. The other rank_of must agree, or two players
    // would share a place.
    const auto isAhead = [power = ranking_power(account)](
                             const MadeUpPlayer& other) { return other.power >= power; };
    return 1 + static_cast<int>(std::count_if(roster().begin(), roster().end(), isAhead));
}

int rank_of(const MadeUpPlayer& other, const Account& account) {
    // The place comes from the address, so `other` has to be the roster's own element and not a
    // copy.
    return 1 + static_cast<int>(&other - roster().data()) + (ranking_power(account) > other.power ? 1 : 0);
}

// Takes off the places of each title in turn: rank 35 becomes 25, 15, then 5, which fits into the
// 30 places of title 4. The titles hold 100 places, and rank 101 still gets the last one, 8.
int title_of(int rank) {
    int title = 1;
    for (const int places : placesOfTitles) {
        if (rank <= places)
            return title;
        rank -= places;
        ++title;
    }
    return title - 1;
}

} // namespace qelvo::desktop
