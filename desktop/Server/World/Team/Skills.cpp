/*
 * Teaches skills, places them in grooves, and sells grooves and skill points. All of it works on
 * one `SkillRecord` per account, next to the account's points, coins and diamonds. Lessons and
 * grooves are first worked out on copies, by `plan` and `arrange`, and written only when these
 * agree, so a refused request changes nothing. The points spent aren't stored but reckoned from
 * the levels, for resetting, for the conditions of a series and for fight points. At the login the
 * game gets the record and the price lists.
 */
#include "Core/Protocols/Messages/Login.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Team/Team.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

constexpr int mostGrooves = CharacterSkillManager::mostGrooves;
// Sent as the price in a currency that isn't charged.
constexpr int notAsked = -1;

struct GroovePrice {
    int level, diamond;
};
// Indexed by the number of grooves already open: with one open, the next needs level 10 and 100
// diamonds. The first row is the groove that is open from the start, and is only told to the game.
constexpr GroovePrice groovePrices[mostGrooves] = {{1, 0}, {10, 100}, {30, 300}, {45, 600}};

struct PointsOffer {
    int points, diamond;
};
// Sold in this order, each once: 15 points for 350 diamonds altogether.
constexpr PointsOffer pointsOffers[] = {{5, 50}, {5, 100}, {5, 200}};

using Levels = std::map<int, int>; // by skill; only learned ones

/// For its row and its prices only: its level is the game's, not the account's. Null for what can't be
/// learned.
const CharacterSkill* learnable(int skillId) {
    return skillId == CharacterSkillManager::contractSkill
               ? nullptr
               : client().characterSkillManager.findSkill(skillId);
}

struct SkillRecord {
    static constexpr char key[] = "skills";

    Levels levels;
    // Stays `mostGrooves` long, with 0 for an empty groove.
    std::vector<int> grooves = std::vector<int>(mostGrooves);
    // From 1 to `mostGrooves`; `buy_groove` uses it as an index and `arrange` as an offset.
    int openGrooves = 1;
    int pointsBought = 0;

    void keep(Archive& archive) {
        archive("levels", levels)("grooves", grooves)("open_grooves", openGrooves, 1, mostGrooves);
        archive("points_bought", pointsBought);
        // What is read may not fit the present tables: levels are cut to the highest that the
        // skill has, the grooves brought to their full length, and a groove whose skill isn't
        // learned is emptied.
        if (!archive.isReading())
            return;
        for (auto& [id, level] : levels)
            if (const CharacterSkill* skill = learnable(id))
                level = std::min(level, skill->getType()->max_level);
        grooves.resize(mostGrooves);
        for (int& id : grooves)
            id = levels.contains(id) ? id : 0;
    }
};

// Looks without adding, so that `Levels` keeps only learned skills; any other is at 0.
int level_in(const Levels& levels, int skillId) {
    const auto found = levels.find(skillId);
    return found == levels.end() ? 0 : found->second;
}

// Sums what the skills that pass `counts` cost from level 0 to their present one. A skill that
// `learnable` doesn't find adds nothing.
template<class Counts> int points_in(const Levels& levels, Counts counts) {
    int sum = 0;
    for (const auto& [id, level] : levels)
        if (const CharacterSkill* skill = learnable(id); skill && counts(*skill->getType()))
            sum += skill->getLearnSkillCostSp(0, level);
    return sum;
}

// Learning

/// What a request would lead to.
struct Lesson {
    // All of the player's skills as they would be afterwards, not just the raised ones.
    Levels levels;
    std::vector<SkillJsonObject> raised;
    int points = 0, coins = 0;
};

/// `ok`, or why the reply refuses, as with `plan` and `arrange`.
int check_conditions(const Account& account, const CharacterSkillType& type, const Levels& levels) {
    // The two lists belong together by position. `levels` are those after the lesson, so a
    // prerequisite learned by the same request counts.
    for (size_t k = 0; k < type.rely_skills_id.size(); ++k)
        if (level_in(levels, type.rely_skills_id[k]) < type.rely_skills_level[k])
            return ResponseLearnSkill::lacksPrerequisite;
    if (account.character->getLevel() < type.character_level)
        return ResponseLearnSkill::characterTooLow;

    // The skill's own points don't count towards its series: with 12 points in the series, 5 of
    // them in this skill, a `series_sp_input` of 10 refuses, as 7 is too few.
    const auto isSibling = [&type](const CharacterSkillType& other) {
        return other.series == type.series && other.skill_id != type.skill_id;
    };
    const bool isOpen = points_in(levels, isSibling) >= type.series_sp_input;
    return isOpen ? ResponseLearnSkill::ok : ResponseLearnSkill::seriesTooLow;
}

// Works out the lesson without touching the account. `learn` takes any result but 0 as a refusal,
// so `ok` must be 0.
int plan(const Account& account, const std::vector<SkillJsonObject>& wanted, Lesson& lesson) {
    lesson.levels = account.record<SkillRecord>().levels;
    for (const SkillJsonObject& entry : wanted) {
        const CharacterSkill* skill = learnable(entry.get_skill_id());
        if (!skill)
            return ResponseLearnSkill::unknownSkill;
        // Measured from the lesson's levels, so a skill listed at 2 and then at 3 is charged once
        // for each rise.
        const int from = level_in(lesson.levels, entry.get_skill_id()), to = entry.get_level();
        if (to < from || to > skill->getType()->max_level)
            return ResponseLearnSkill::badLevel;
        // Nothing to pay or tell. This also keeps an unlearned skill asked for at level 0 out of
        // `levels`.
        if (to == from)
            continue;

        lesson.levels[entry.get_skill_id()] = to;
        lesson.raised.push_back(entry);
        lesson.points += skill->getLearnSkillCostSp(from, to);
        lesson.coins += skill->getLearnSkillCostCoin(from, to);
    }

    // After the loop, so that a skill and what it relies on may be listed in any order.
    for (const SkillJsonObject& entry : lesson.raised)
        if (const int ret =
                check_conditions(account, *learnable(entry.get_skill_id())->getType(), lesson.levels))
            return ret;
    if (account.skillPoints < lesson.points)
        return ResponseLearnSkill::noPoints;
    return account.coin < lesson.coins ? ResponseLearnSkill::noCoin : ResponseLearnSkill::ok;
}

// Expects a lesson that `plan` has just approved for this account, as it checks nothing and
// replaces all levels.
void teach(Account& account, const Lesson& lesson) {
    account.record<SkillRecord>().levels = lesson.levels;
    account.skillPoints -= lesson.points;
    account.coin -= lesson.coins;
    for (const SkillJsonObject& entry : lesson.raised)
        did(account, {Deed::skillLearned, entry.get_skill_id()});
}

ResponseLearnSkill learn(Account& account, const RequestLearnSkill& request) {
    Lesson lesson;
    if (const int ret = plan(account, request.get_skills(), lesson))
        return ResponseLearnSkill().set_ret(ret);
    teach(account, lesson);
    return ResponseLearnSkill().set_ret(ResponseLearnSkill::ok).set_skills(lesson.raised);
}

// Equipping

/// Makes `wanted` a list of all grooves. What it has beyond them goes into the first empty ones.
template<class Reply> int arrange(std::vector<int>& wanted, const Levels& levels, int openGrooves) {
    // 0 is an empty groove and may repeat; a skill may not.
    for (const int id : wanted) {
        if (id != 0 && !learnable(id))
            return Reply::unknownSkill;
        if (id != 0 && level_in(levels, id) < 1)
            return Reply::notLearned;
        if (id != 0 && std::ranges::count(wanted, id) > 1)
            return Reply::equippedTwice;
    }

    // Takes from the back until the list fits: with four grooves, {100, 0, 0, 0, 400} becomes
    // {100, 400, 0, 0}. A surplus 0 is dropped, but a surplus skill that finds no empty groove is
    // refused.
    while (std::ssize(wanted) > mostGrooves) {
        const int extra = wanted.back();
        wanted.pop_back();
        const auto empty = std::ranges::find(wanted, 0);
        if (empty != wanted.end())
            *empty = extra;
        else if (extra != 0)
            return Reply::noGroove;
    }
    wanted.resize(mostGrooves);
    // Grooves that aren't open yet must be empty, also after the moving above: with only one open,
    // the 400 in the second is refused.
    const bool isFull =
        std::any_of(wanted.begin() + openGrooves, wanted.end(), [](int id) { return id != 0; });
    if (isFull)
        return Reply::noGroove;
    return Reply::ok;
}

ResponsePutOnSkill put_on(Account& account, const RequestPutOnSkill& request) {
    SkillRecord& record = account.record<SkillRecord>();
    // A copy, as `arrange` may change the list even when it refuses.
    std::vector<int> grooves = request.get_skills_in_groove();
    using Reply = ResponsePutOnSkill;
    if (const int ret = arrange<Reply>(grooves, record.levels, record.openGrooves))
        return Reply().set_ret(ret);

    record.grooves = grooves;
    return Reply().set_ret(Reply::ok).set_skills_in_groove(grooves);
}

// Does both or neither: the grooves are checked before anything is taught, and against the levels
// after the lesson, so a skill can be learned and equipped at once. The codes of `plan` are those
// of `ResponseLearnSkill` and are passed on as they are, so both messages must number them alike.
ResponseLearnAndPutOnSkill learn_and_put_on(Account& account, const RequestLearnAndPutOnSkill& request) {
    SkillRecord& record = account.record<SkillRecord>();
    Lesson lesson;
    std::vector<int> grooves = request.get_skills_in_groove();
    ResponseLearnAndPutOnSkill reply;
    int ret = plan(account, request.get_skills(), lesson);
    if (ret == reply.ok)
        ret = arrange<ResponseLearnAndPutOnSkill>(grooves, lesson.levels, record.openGrooves);
    reply.set_ret(ret);
    if (ret == reply.ok) {
        teach(account, lesson);
        record.grooves = grooves;
        reply.set_skills(lesson.raised);
        reply.set_skills_in_groove(grooves);
    }
    return reply;
}

// What has a price

ResponseResetSkillTree reset(Account& account, const RequestResetSkillTree&) {
    SkillRecord& record = account.record<SkillRecord>();
    // Reckoned before the levels are cleared, as the price and the points given back both depend
    // on it.
    const int spent = skill_points_spent(account);
    const int price =
        ScriptCalculator::getSingleton().callGlobalFunction("character_skill_tree_reset_sp_cost", spent);
    if (account.coin < price)
        return ResponseResetSkillTree().set_ret(ResponseResetSkillTree::noCoin);

    // All points come back for a price in coins. The grooves are emptied too, since they may hold
    // only learned skills; how many are open stays.
    account.coin -= price;
    account.skillPoints += spent;
    record.levels.clear();
    std::ranges::fill(record.grooves, 0);
    return ResponseResetSkillTree().set_ret(ResponseResetSkillTree::ok);
}

ResponseBuySkillGroove buy_groove(Account& account, const RequestBuySkillGroove&) {
    using Reply = ResponseBuySkillGroove;
    const auto answer = [](int ret) { return Reply().set_ret(ret); };

    SkillRecord& record = account.record<SkillRecord>();
    // Before the lookup, which would run past the table with all grooves open.
    if (record.openGrooves >= mostGrooves)
        return answer(Reply::allOpen);
    const GroovePrice& price = groovePrices[record.openGrooves];
    if (account.character->getLevel() < price.level)
        return answer(Reply::locked);
    if (account.diamond < price.diamond)
        return answer(Reply::noDiamond);

    account.diamond -= price.diamond;
    ++record.openGrooves;
    return answer(Reply::ok);
}

ResponseBuySP buy_points(Account& account, const RequestBuySP&) {
    using Reply = ResponseBuySP;
    const auto answer = [](int ret) { return Reply().set_ret(ret); };

    SkillRecord& record = account.record<SkillRecord>();
    // Here too the check comes first: with all offers bought there is no row to look up.
    if (record.pointsBought >= std::ssize(pointsOffers))
        return answer(Reply::soldOut);
    const PointsOffer& offer = pointsOffers[record.pointsBought];
    if (account.diamond < offer.diamond)
        return answer(Reply::noDiamond);

    account.diamond -= offer.diamond;
    account.skillPoints += offer.points;
    ++record.pointsBought;
    return answer(Reply::ok);
}

// The login

template<class Row> Row for_diamonds(int diamond) {
    return Row().set_cost_diamond(diamond).set_cost_vip(notAsked).set_cost_coin(notAsked);
}

void describe(Account& account, ResponsePlayer& player) {
    const SkillRecord& record = account.record<SkillRecord>();
    // The character, and the settings below, are copied, filled and put back, which keeps what
    // they already held. Without setting them again the changes would be lost.
    ResponseCharacter character = player.get_character();
    character.set_sp_bought_times(record.pointsBought).set_obtained_groove(record.openGrooves);
    character.set_skills_in_groove(record.grooves).set_cur_skills({});
    for (const auto& [id, level] : record.levels)
        character.add_cur_skills(SkillJsonObject().set_skill_id(id).set_level(level));
    player.set_character(character);

    ResponseSettings settings = player.get_settings();
    ResponseSettingMisc prices = settings.get_misc();
    for (const GroovePrice& price : groovePrices)
        prices.add_skill_groove_infos(
            for_diamonds<ResponseSkillGrooveCostInfo>(price.diamond).set_level(price.level));
    for (const PointsOffer& offer : pointsOffers)
        prices.add_sp_infos(for_diamonds<ResponseSpCostInfo>(offer.diamond).set_sp(offer.points));
    player.set_settings(settings.set_misc(prices));
}

/// A veteran knows the first attack and the first heal, and fights with the attack.
void school(Account& account) {
    if (!account.isVeteran())
        return;
    // Skill 400 is learned but sits in no groove. No points are charged for either.
    SkillRecord& record = account.record<SkillRecord>();
    record.levels = {{100, 2}, {400, 1}};
    record.grooves[0] = 100;
}

} // namespace

int skill_points_spent(const Account& account) {
    return points_in(account.record<SkillRecord>().levels, [](const CharacterSkillType&) { return true; });
}

std::vector<SkillInfo> skills_in_grooves(const Account& account) {
    const SkillRecord& record = account.record<SkillRecord>();
    std::vector<SkillInfo> skills;
    for (const int id : record.grooves)
        if (id != 0)
            skills.push_back({id, level_in(record.levels, id)});
    return skills;
}

// Adds up results of the game's scripts: one for the points spent on all skills, and one for each
// equipped skill by its own function, from level and grade. A learned skill outside the grooves
// counts only through its points.
int fight_points_of_skills(const Account& account) {
    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    int sum = scripts.callGlobalFunction("contract_fight", skill_points_spent(account));
    for (const auto& [id, level] : skills_in_grooves(account))
        if (const CharacterSkill* skill = learnable(id))
            sum += scripts.callGlobalFunction(skill->getType()->fight_func, level, skill->getType()->grade);
    return sum;
}

void add_skills(World& world) {
    world.answer("/npc/learn_skills", learn);
    world.answer("/npc/put_on_skill", put_on);
    world.answer("/npc/learn_and_put_on_skills", learn_and_put_on);
    world.answer("/npc/reset_skill_tree", reset);
    world.answer("/npc/buy_skill_groove", buy_groove);
    world.answer("/npc/buy_sp", buy_points);
    world.accountCreated += school;
    world.loggingIn += describe;
}

} // namespace qelvo::desktop
