/*
 * Keeps the skills of the player's character in step with the server. The tables are read once
 * into the catalogue and the trees; after that, learned levels and equipped skills come from
 * replies. Sending a request leaves levels and grooves alone: its callback applies what an
 * agreeing reply says and then fires the events, so that listeners find the new state. Purchases
 * check the purse, ask the player and only then post. A save whose reply is lost is handed over to
 * be repeated, while a lost reset or groove purchase is recognised by comparing the purse with
 * what was noted before sending.
 */
#include "Logic/Managers/Team/CharacterSkillManager.h"

#include "Core/Protocols/Post.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr const char* logFile = "CharacterSkillManager";

// Used for learnSkill and also for the learning half of save, so ResponseLearnAndPutOnSkill must
// give these refusals the same numbers as ResponseLearnSkill.
constexpr RetText learnTexts[] = {
    {ResponseLearnSkill::noCoin, "NOT_ENOUGH_COIN"},
    {ResponseLearnSkill::noPoints, "SKILL_NO_ENOUGH_SP_B"},
    {ResponseLearnSkill::unknownSkill, "SKILL_NOT_EXIST"},
    {ResponseLearnSkill::lacksPrerequisite, "SKILL_RELY_SKILL_LEVEL_LOW_B"},
    {ResponseLearnSkill::characterTooLow, "SKILL_CHARACTER_LEVEL_LOW"},
    {ResponseLearnSkill::seriesTooLow, "SKILL_NO_ENOUGH_SERIES_SP_B"},
    {ResponseLearnSkill::badLevel, "SKILL_LEVEL_INVALID"},
};
// A template because two replies, ResponsePutOnSkill and ResponseLearnAndPutOnSkill, each bring
// their own constants under these names.
template<class Reply>
constexpr RetText putOnTexts[] = {
    {Reply::noGroove, "SKILL_NO_GROOVE"},
    {Reply::unknownSkill, "SKILL_NOT_EXIST"},
    {Reply::notLearned, "SKILL_EQUIP_LEARNED_SKILL"},
    {Reply::equippedTwice, "SKILL_CAN_NOT_EQUIP_AGAIN"},
};
constexpr RetText resetTexts[] = {{ResponseResetSkillTree::noCoin, "NOT_ENOUGH_COIN"}};
constexpr RetText buyGrooveTexts[] = {
    {ResponseBuySkillGroove::noDiamond, "NOT_ENOUGH_DIAMOND"},
    {ResponseBuySkillGroove::noVipDays, "NOT_ENOUGH_VIP_DAYS"},
    {ResponseBuySkillGroove::allOpen, "SKILL_GROOVE_NUM_LIMIT"},
    {ResponseBuySkillGroove::locked, "SKILL_GROOVE_UNLOCK"},
    {ResponseBuySkillGroove::noCoin, "NOT_ENOUGH_COIN"},
};
constexpr RetText buySpTexts[] = {
    {ResponseBuySP::noDiamond, "NOT_ENOUGH_DIAMOND"},
    {ResponseBuySP::noVipDays, "NOT_ENOUGH_VIP_DAYS"},
    {ResponseBuySP::soldOut, "SHOP_BUY_LIMIT"},
    {ResponseBuySP::noCoin, "NOT_ENOUGH_COIN"},
};

/// Tells the player why not, when the server didn't agree.
template<class Reply> bool accepted(const Reply& reply, std::span<const RetText> refusals) {
    const int ret = reply.get_ret();
    if (ret != Reply::ok)
        toast_ret(ret, refusals, "UNKNOWN_ERROR");
    return ret == Reply::ok;
}

// The level sent is the one to be reached, not the number of steps: going from 2 to 4 sends 4.
// That is why save can send the same entry again without asking for more.
template<class Request> Request request_for(const std::vector<SkillInfo>& skills) {
    Request request;
    for (const SkillInfo& skill : skills)
        request.add_skills(SkillJsonObject().set_skill_id(skill.skillId).set_level(skill.level));
    return request;
}

struct Price {
    // Marks a currency that is not part of the price. 0 is different: the currency is asked for,
    // and owning nothing is enough.
    static constexpr int notAsked = -1;

    template<class Row>
    explicit Price(const Row& row)
        : diamonds(row.get_cost_diamond()), vipDays(row.get_cost_vip()), coins(row.get_cost_coin()) {}

    int diamonds, vipDays, coins;
};

/// Whether the player can pay. If not, a box says what is missing.
bool checkCost(const Price& price) {
    // Owning exactly the price suffices: with 80 asked, 79 falls short and 80 does not.
    const auto lacks = [](long long have, int asked) { return asked != Price::notAsked && have < asked; };
    const auto shortage = [](const char* key, int asked) {
        return cut_utf8(text_format("%s%d", text(key), asked), 63);
    };
    const auto refuse = [](const std::string& message, const char* button) {
        client().uiSystem.MsgBox(
            text("TITLE_OF_INFORMATION"), message, [](int) {}, {text("BUTTON_CANCEL"), text(button)});
    };

    Player& player = client().player;
    VipManager& vip = *client().getVipManager();
    // Every currency that is asked for must suffice, but only the first shortage is shown, in the
    // order diamonds, VIP days, coins. Missing diamonds go through the VIP manager instead of the
    // plain box.
    if (lacks(player.getDiamond().getValue(), price.diamonds))
        vip.askBuyGoods(
            text("NOT_ENOUGH_DIAMOND"), shortage("NOT_ENOUGH_DIAMOND", price.diamonds), GoodsType::diamond);
    else if (lacks(vip.getRemainVipDays(), price.vipDays))
        refuse(shortage("VIP_NOT_ENOUGH_VIP_DAY", price.vipDays), "BUTTON_CHARGE");
    else if (lacks(player.getCoin().getValue(), price.coins))
        refuse(shortage("NOT_ENOUGH_COIN", price.coins), "SHOP_EXCHANGE");
    else
        return true;
    return false;
}

/// What a purchase takes, and how much of that the player has, in the first currency that the price asks for.
struct Charge {
    int amount = 0;
    const char* unit = nullptr; // null when no currency is asked for
    long long owned = 0;
};

// Looks at the currencies in the same order as checkCost. Diamonds -1, VIP days 5 and coins 100
// give an amount of 5 with the days that remain; the coins are left out. What is owned is read
// anew on each call, which the purchase of grooves needs to compare the purse before and after.
Charge charge_for(const Price& price) {
    Player& player = client().player;
    if (price.diamonds != Price::notAsked)
        return {price.diamonds, "RESOURCE_DIAMOND_UNIT", player.getDiamond().getValue()};
    if (price.vipDays != Price::notAsked)
        return {price.vipDays, "RESOURCE_VIP_UNIT", client().getVipManager()->getRemainVipDays()};
    if (price.coins != Price::notAsked)
        return {price.coins, "AWARD_VALUE_TYPE_COIN", player.getCoin().getValue()};
    return {};
}

/// The text of `key` with what is bought and what it costs; empty when no currency is asked for.
std::string price_text(const char* key, int goods, const Price& price) {
    const Charge charge = charge_for(price);
    return charge.unit ? text(key, goods, charge.amount, text(charge.unit)) : "";
}

void confirm_purchase(const std::string& question, std::function<void()> go) {
    confirm(cut_utf8(question, 255), std::move(go));
}

} // namespace

// Tables

bool CharacterSkillManager::init(const CharacterSkillSettings& tables) {
    // The order matters: linking looks skills up in the trees, and the positions are only filled
    // into rows that the catalogue already has.
    readCatalogue(tables.tree);
    linkRelyBackSkills();
    readPositions(tables.positions);
    return ScriptCalculator::getSingleton().loadScript("client/scripts/client_skill.js");
}

void CharacterSkillManager::readCatalogue(const TabFile& table) {
    using Type = CharacterSkillType;
    static const auto fields = RowFields<Type>()
                                   .col("skill_id", &Type::skill_id)
                                   .col("name", &Type::name)
                                   .col("desc", &Type::desc)
                                   .col("series", &Type::series)
                                   .col("grade", &Type::grade)
                                   .col("node_id", &Type::node_id)
                                   .col("max_level", &Type::max_level)
                                   .col("character_level", &Type::character_level)
                                   .col("series_sp_input", &Type::series_sp_input)
                                   .col("cost_sp_func", &Type::cost_sp_func)
                                   .col("cost_coin_func", &Type::cost_coin_func)
                                   .col("fight_func", &Type::fight_func)
                                   .col("rely_skills_id", &Type::rely_skills_id)
                                   .col("rely_skills_level", &Type::rely_skills_level);

    read_rows(table, fields, [this](Type& row) {
        // A prerequisite without a level asks for nothing. From here on both lists are equally long.
        const size_t pairs = std::min(row.rely_skills_id.size(), row.rely_skills_level.size());
        // Ids 11 and 12 with the single level 3 leave just 11 at level 3, and a level without an
        // id is dropped as well. Code that walks the prerequisites uses one index for both lists
        // and would read past the end of the shorter one.
        row.rely_skills_id.resize(pairs);
        row.rely_skills_level.resize(pairs);

        trees.addSkillTree(row.series);
        // The trees get the address of the row inside the map, not of the temporary `row`.
        // Elements of a std::map stay where they are when others are added, so these pointers
        // remain valid; a container that moves its elements would break them. If an id occurs
        // twice, emplace keeps the first row.
        trees.addSkill(&catalogue.emplace(row.skill_id, row).first->second);
    });
}

// Builds the opposite direction of the prerequisites, grouped by the level that is needed. If
// skill 12 needs skill 11 at level 3, then 12 is added to relyBackSkills[3] of skill 11. Lowering
// a staged skill uses this to find who depends on its present level. Ids are appended, so a second
// run would list each of them twice.
void CharacterSkillManager::linkRelyBackSkills() {
    std::shared_ptr<CharacterSkill> skill;
    for (int series = 1; series <= seriesCount; ++series) {
        for (int node = 1; node <= nodeCount; ++node) {
            if (!getSkill(skill, series, node))
                continue;
            const CharacterSkillType& type = *skill->getType();
            // A prerequisite that names an unknown skill gets no link here; it is refused when
            // somebody tries to learn the dependent skill.
            for (size_t k = 0; k < type.rely_skills_id.size(); ++k)
                if (CharacterSkill* needed = findSkill(type.rely_skills_id[k]))
                    needed->relyBackSkills[type.rely_skills_level[k]].push_back(type.skill_id);
        }
    }
}

// Rows of this table carry just the id, the icon and the place. They are copied field by field
// into the known row, because replacing the whole row would wipe what readCatalogue has read. The
// trees see the change through their pointers.
void CharacterSkillManager::readPositions(const TabFile& table) {
    using Type = CharacterSkillType;
    static const auto fields = RowFields<Type>()
                                   .col("skill_id", &Type::skill_id)
                                   .col("icon_path", &Type::icon_path)
                                   .col("pos_x", &Type::pos_x)
                                   .col("pos_y", &Type::pos_y);

    read_rows(table, fields, [this](Type& row) {
        auto* known = find_in(catalogue, row.skill_id);
        if (!known)
            return;
        known->icon_path = std::move(row.icon_path);
        known->pos_x = row.pos_x;
        known->pos_y = row.pos_y;
    });
}

// What the character has

bool CharacterSkillManager::getSkill(std::shared_ptr<CharacterSkill>& skill, int skillId) const {
    // The trees are addressed by series and node, so the catalogue translates the id first.
    const auto* known = find_in(catalogue, skillId);
    return known && getSkill(skill, known->series, known->node_id);
}

bool CharacterSkillManager::getSkill(std::shared_ptr<CharacterSkill>& skill, int seriesId, int nodeId) const {
    return trees.getSkill(skill, seriesId, nodeId);
}

// The plain pointer outlives the local shared_ptr because the trees go on holding the skill.
// Changes made through it, such as setLevel, therefore last.
CharacterSkill* CharacterSkillManager::findSkill(int skillId) const {
    std::shared_ptr<CharacterSkill> skill;
    getSkill(skill, skillId);
    return skill.get();
}

bool CharacterSkillManager::isLearned(int skillId) const {
    const CharacterSkill* skill = findSkill(skillId);
    return skill && skill->getLevel() >= 1;
}

// Meant for real skill ids: 0 stands for an empty groove and would be found in the list.
bool CharacterSkillManager::isPutOn(int skillId) const {
    return contains(equipSkills, skillId);
}

int CharacterSkillManager::getFightPoint() const {
    int sum = 0;
    // Ids for which no skill is found add nothing, so the list can be walked with its empty
    // grooves.
    for (const int id : equipSkills)
        if (const CharacterSkill* skill = findSkill(id))
            sum += skill->getFightPoint();
    // The contract's share depends on all points spent, not on what is equipped, so it changes
    // with learning and with a reset even when the grooves stay the same.
    return sum + ScriptCalculator::getSingleton().callGlobalFunction("contract_fight", getTotalInputSP());
}

void CharacterSkillManager::updateCharacterSkills(const std::vector<SkillJsonObject>& skills) {
    for (const SkillJsonObject& learned : skills) {
        CharacterSkill* skill = findSkill(learned.get_skill_id());
        if (!skill)
            continue;
        // Prices are added up level by level, so a wild number would stall the game.
        const int level = std::max(std::min(learned.get_level(), skill->getType()->max_level), 0);
        // The points are added to those of the series, not set. Passing the same entry twice would
        // count it twice, so callers must hand over each learned level once. The level used here
        // is already cut to the range from 0 to max_level: with a maximum of 10, 25 becomes 10 and
        // -2 becomes 0.
        trees.addInputSP(skill->getLearnSkillCostSp(level), skill->getType()->series);
        skill->setLevel(level);
    }
}

std::vector<SkillJsonObject> CharacterSkillManager::learnedUnheard(
    std::vector<SkillJsonObject> accepted) const {
    // Drops unknown skills and those that already have the level. With 11 at 3 and 12 at 2
    // requested and a reply that named only 12, the entry for 12 goes and the one for 11 stays if
    // 11 is still below 3. Without this, updateCharacterSkills would count the points of 12 again.
    std::erase_if(accepted, [this](const SkillJsonObject& skill) {
        const CharacterSkill* known = findSkill(skill.get_skill_id());
        return !known || known->getLevel() >= skill.get_level();
    });
    return accepted;
}

void CharacterSkillManager::setEquipSkills(std::vector<int> skillIds) {
    equipSkills = std::move(skillIds);
    // Fills up with zeros to four entries, so {7} becomes {7, 0, 0, 0}. A longer list keeps its
    // length.
    equipSkills.resize(std::max<size_t>(equipSkills.size(), mostGrooves));
}

// Learning and equipping

void CharacterSkillManager::learnSkill(const std::vector<SkillInfo>& skills) {
    if (skills.empty())
        return;

    post<ResponseLearnSkill>("/npc/learn_skills", request_for<RequestLearnSkill>(skills), LogPlace(logFile),
        [this](ResponseLearnSkill& reply) {
            const bool agreed = accepted(reply, learnTexts);
            if (agreed) {
                toast("SKILL_SAVE_SUCCESS");
                updateCharacterSkills(reply.get_skills());
            }
            // Fired after a refusal as well, so that whoever waits for the answer can go on. The
            // levels are updated before, since listeners may read them at once.
            skillsUpdatedEvent(agreed);
        });
}

void CharacterSkillManager::putOnSkill(const std::vector<int>& skillIds) {
    RequestPutOnSkill request;
    for (const int id : skillIds)
        request.add_skills_in_groove(id);

    post<ResponsePutOnSkill>(
        "/npc/put_on_skill", request, LogPlace(logFile), [this](ResponsePutOnSkill& reply) {
            if (!accepted(reply, putOnTexts<ResponsePutOnSkill>))
                return;
            // The list of the reply is taken, not the one that was sent, so the server decides
            // what ends up in which groove. A refusal leaves the grooves as they were and fires
            // nothing.
            setEquipSkills(reply.get_skills_in_groove());
            groovesUpdatedEvent();
        });
}

void CharacterSkillManager::putOnSkill(int skillId) {
    // Works on a copy, because equipSkills must not change before the server has agreed.
    std::vector<int> skillIds = equipSkills;
    skillIds.push_back(skillId);
    putOnSkill(skillIds);
}

void CharacterSkillManager::putOffSkill(int skillId) {
    std::vector<int> skillIds = equipSkills;
    const auto equipped = std::ranges::find(skillIds, skillId);
    if (equipped == skillIds.end())
        return;
    // Later entries move up: taking 7 out of {7, 9, 0, 0} sends {9, 0, 0}. setEquipSkills fills
    // the list up again when the reply comes.
    skillIds.erase(equipped);
    putOnSkill(skillIds);
}

void CharacterSkillManager::save(
    std::vector<SkillInfo> skills, const std::vector<int>& skillIds, int repeated) {
    // Syncs don't tell the skills, so what wasn't answered is asked for again. A level is paid for once,
    // however often that happens.
    for (const SkillInfo& skill : unanswered)
        if (!find_by(skills, skill.skillId, &SkillInfo::skillId))
            skills.push_back(skill);
    // Checked after the unanswered skills were added, so a call that brings nothing new still
    // sends when an earlier request is open. The grooves are compared entry by entry, including
    // order and empty ones.
    if (skills.empty() && skillIds == equipSkills)
        return;

    auto request = request_for<RequestLearnAndPutOnSkill>(skills);
    for (const int id : skillIds)
        request.add_skills_in_groove(id);

    unanswered = skills;
    // Ends the say of earlier requests before the new callbacks are bound. If a second save starts
    // while the first is under way, it already carries the skills of the first, whose end must
    // neither clear the newer list nor start a repetition.
    latest.renew();
    // Passes no skills, since those still in `unanswered` are added by save itself. The count goes
    // up by one with each attempt and is handed to repeatLost.
    const auto again = latest.only([this, skillIds, repeated] { save({}, skillIds, repeated + 1); });
    const auto onEnd = latest.only([this, again, repeated](bool answered) {
        if (answered)
            unanswered.clear();
        else
            client().getPlayerManager()->repeatLost(repeated, again);
    });

    post<ResponseLearnAndPutOnSkill>("/npc/learn_and_put_on_skills", request, LogPlace(logFile),
        [this, request](ResponseLearnAndPutOnSkill& reply) {
            using Reply = ResponseLearnAndPutOnSkill;
            // One reply covers both halves. Codes below noGroove are looked up among the texts for
            // learning, the others among those for equipping, so the learning codes have to stay
            // below it.
            const bool agreed = reply.get_ret() < Reply::noGroove ? accepted(reply, learnTexts)
                                                                  : accepted(reply, putOnTexts<Reply>);
            if (agreed) {
                toast("SKILL_SAVE_SUCCESS");
                updateCharacterSkills(reply.get_skills());
                // Must follow the update from the reply, because the filter compares with the
                // levels set there. The other way round, skills named in both lists would have
                // their points counted twice. The request is captured by value, so this is what
                // was really sent, even if `unanswered` has changed since.
                updateCharacterSkills(learnedUnheard(request.get_skills()));
                setEquipSkills(reply.get_skills_in_groove());
            }
            skillsUpdatedEvent(agreed);
            groovesUpdatedEvent();
        },
        {"ret"}, {.onEnd = onEnd});
}

// What has a price

void CharacterSkillManager::resetSkillTrees() {
    const int cost = ScriptCalculator::getSingleton().callGlobalFunction(
        "character_skill_tree_reset_sp_cost", getTotalInputSP());

    confirm_purchase(text("SKILL_RESET_COST", cost), [this] {
        // Without this, the repetition of an open save could teach skills again after the reset.
        latest.renew(); // what was learned before is forgotten
        unanswered.clear();
        // Free and spent points together: 5 free and 20 spent make 25, which is what must be free
        // after a reset. 0LL makes the sum long long, so it can't overflow an int.
        const long long allPoints = 0LL + client().player.getCharacter().skillPoints + getTotalInputSP();
        post<ResponseResetSkillTree>("/npc/reset_skill_tree", RequestResetSkillTree(), LogPlace(logFile),
            [this](ResponseResetSkillTree& reply) {
                if (accepted(reply, resetTexts))
                    onSkillTreesReset();
            },
            {"ret"}, {.onEnd = after_loss([this, allPoints] { noticeReset(allPoints); })});
    });
}

void CharacterSkillManager::noticeReset(long long allPoints) {
    // With nothing spent, the free points equal the sum anyway and prove nothing. This also keeps
    // a reset that has already been applied from being announced twice.
    if (getTotalInputSP() > 0 && client().player.getCharacter().skillPoints == allPoints)
        onSkillTreesReset();
}

void CharacterSkillManager::onSkillTreesReset() {
    trees.resetAllSkillTrees();
    // Empties the grooves but keeps their number; the grooves that were bought stay open.
    std::ranges::fill(equipSkills, 0);
    toast("SKILL_RESET_SUCCESS");

    client().getWorldBroadcast()->onCoinBarRefresh();
    skillTreesResetEvent();
    groovesUpdatedEvent();
    skillsUpdatedEvent(true);
}

void CharacterSkillManager::buySkillGroove() {
    // The number of open grooves is also the index of the next price: with 2 open, grooveCosts[2]
    // is the price of the third. The checks keep that index inside the list.
    if (grooveNum < 0 || grooveNum >= mostGrooves || grooveNum >= std::ssize(grooveCosts))
        return toast("SKILL_GROOVE_NUM_LIMIT");
    const Price price(grooveCosts[static_cast<size_t>(grooveNum)]);
    if (!checkCost(price))
        return;

    confirm_purchase(price_text("SKILL_BUY_GROOVE_COST", grooveNum + 1, price), [this, price] {
        // Evaluated when the player agrees, just before sending, so the purse is the one from
        // which the price will be taken and not the one from when the box opened.
        const auto notice = [this, open = grooveNum, money = charge_for(price).owned] {
            noticeGrooves(open, money);
        };
        post<ResponseBuySkillGroove>("/npc/buy_skill_groove", RequestBuySkillGroove(), LogPlace(logFile),
            [this](ResponseBuySkillGroove& reply) {
                if (accepted(reply, buyGrooveTexts))
                    onGroovesBought(grooveNum + 1);
            },
            {"ret"}, {.onEnd = after_loss(notice)});
    });
}

void CharacterSkillManager::noticeGrooves(int open, long long money) {
    // Whoever tried again before the game had caught up may have bought several.
    for (; open < std::ssize(grooveCosts); ++open) {
        const Charge charge = charge_for(Price(grooveCosts[static_cast<size_t>(open)]));
        money -= charge.amount;
        // A free groove leaves the purse as it was and so proves nothing. The last condition keeps
        // the number from falling, or being announced again, when grooveNum has been updated in
        // the meantime.
        if (charge.amount > 0 && money == charge.owned && open >= grooveNum)
            return onGroovesBought(open + 1);
    }
}

void CharacterSkillManager::onGroovesBought(int open) {
    grooveNum = open;
    toast("SKILL_OPEN_GROOVE");
    groovesUpdatedEvent();
}

void CharacterSkillManager::buySP() {
    // Each purchase has its own price: spBoughtTimes is the index of the next one, and the end of
    // the list is the limit.
    if (spBoughtTimes < 0 || spBoughtTimes >= std::ssize(spCosts))
        return toast("SHOP_BUY_LIMIT");
    const ResponseSpCostInfo& offer = spCosts[static_cast<size_t>(spBoughtTimes)];
    const Price price(offer);
    if (!checkCost(price))
        return;

    confirm_purchase(price_text("SKILL_BUY_SP_COST", offer.get_sp(), price), [this] {
        post<ResponseBuySP>("/npc/buy_sp", RequestBuySP(), LogPlace(logFile), [this](ResponseBuySP& reply) {
            if (!accepted(reply, buySpTexts))
                return;
            // Only the count moves on, so that the next purchase finds its own price. Neither the
            // points nor the purse are changed here.
            toast("SHOP_BUY_SUCCESS");
            ++spBoughtTimes;
        });
    });
}

} // namespace qelvo
