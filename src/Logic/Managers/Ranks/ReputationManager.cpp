/*
 * Loads the reputation tables and joins them with the player's own reputation numbers to tell what
 * a chapter's reward bar shows and whether a box can be claimed. The tables are read once by init
 * into maps by id, and into a plain list for the boxes, which have no id of their own. Queries
 * start from a chapter: reputationOf finds the player's record, boxesOf combines it with the box
 * table, and the bar and the award hint are built from that. The results hold pointers into the
 * loaded tables, so init must run first and must not run again while they are in use.
 */
#include "Logic/Managers/Ranks/ReputationManager.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

struct LevelName {
    int id = -1;
    std::string name;
};

} // namespace

bool ReputationManager::init(ReputationTabFiles& tables) {
    using Type = ReputationMapInfo;
    // Rows are stored under their id, so when two rows share one, the later row replaces the
    // earlier.
    read_rows(tables.represents,
        RowFields<Type>()
            .col("reputation_id", &Type::reputationId)
            .col("reputation_name", &Type::name)
            .col("reputation_desc", &Type::desc)
            .col("island_id", &Type::islandId)
            .col("areas_id", &Type::areaIds)
            .col("chapter_id", &Type::chapterId),
        [this](const Type& type) { types[type.reputationId] = type; });

    read_rows(tables.levels,
        RowFields<LevelName>().col("level_id", &LevelName::id).col("level_name", &LevelName::name),
        [this](const LevelName& level) { levelNames[level.id] = level.name; });

    using Look = ReputationBoxType;
    read_rows(tables.boxTypes,
        RowFields<Look>()
            .col("box_type_id", &Look::boxTypeId)
            .col("closed_image", &Look::closedImage)
            .col("opened_image", &Look::openedImage),
        [this](const Look& look) { boxTypes[look.boxTypeId] = look; });

    using Box = ReputationBoxInfo;
    // The boxes are appended, not stored by key, so without this a second init would list each of
    // them twice.
    boxes.clear();
    read_rows(tables.boxes,
        RowFields<Box>()
            .col("reputation_id", &Box::reputationId)
            .col("box_type_id", &Box::boxTypeId)
            .col("box_exp", &Box::boxExp)
            .col("box_reward_id", &Box::boxRewardId),
        [this](const Box& box) { boxes.push_back(box); });

    using Reward = ReputationRewardInfo;
    read_rows(tables.boxRewards,
        RowFields<Reward>()
            .col("box_reward_id", &Reward::boxRewardId)
            .col("coin", &Reward::coin)
            .col("diamond", &Reward::diamond)
            .col("vip_day", &Reward::vipDay)
            .col("vp", &Reward::vp)
            .col("sp", &Reward::sp)
            .col("credit", &Reward::credit)
            .col("certain_pet", &Reward::certainPets),
        [this](Reward& reward) {
            // Readers of a reward take the first two numbers of each group without checking its
            // size, so groups of another length are dropped here.
            std::erase_if(
                reward.certainPets, [](const std::vector<int>& group) { return group.size() != 3; });
            rewards[reward.boxRewardId] = reward;
        });
    return true;
}

const ReputationMapInfo* ReputationManager::getMapInfo(int reputationId) const {
    return find_in(types, reputationId);
}

const std::string* ReputationManager::getLevelName(int levelId) const {
    return find_in(levelNames, levelId);
}

const ReputationRewardInfo* ReputationManager::getRewardInfo(int boxRewardId) const {
    return find_in(rewards, boxRewardId);
}

// Goes through the player's reputations and maps each to its chapter by way of its type. A
// reputation whose type isn't in the table is passed over, and the first match wins.
const ReputationInfo* ReputationManager::reputationOf(int chapterId) const {
    for (const ReputationInfo& reputation : client().player.getReputationInfos())
        if (const ReputationMapInfo* type = getMapInfo(reputation.typeId);
            type && type->chapterId == chapterId)
            return &reputation;
    return nullptr;
}

std::vector<ReputationBoxUIInfo> ReputationManager::boxesOf(const ReputationInfo& reputation) const {
    std::vector<ReputationBoxUIInfo> told;
    for (const ReputationBoxInfo& box : boxes) {
        // A null here means that the server hasn't mentioned the box. Otherwise the flag tells
        // whether it was claimed: with a total of 500, a box at 300 marked false is reachable and
        // not received, so it is claimable.
        const bool* received = find_in(reputation.receivedBoxes, box.boxTypeId);
        // The box type alone isn't enough, since boxes of different reputations can share one.
        if (box.reputationId == reputation.typeId && received)
            told.push_back(
                {&box, reputation.total >= box.boxExp, *received, find_in(boxTypes, box.boxTypeId)});
    }
    return told;
}

ReputationBarInfo ReputationManager::getReputationBarInfo(int chapterId) const {
    const ReputationInfo* reputation = reputationOf(chapterId);
    if (!reputation)
        return {};

    ReputationBarInfo bar{reputation->typeId, chapterId, reputation->total, 0, boxesOf(*reputation)};
    // A box without a row in the box type table has no images to show. It goes before the length
    // is taken, so that it can't stretch the bar.
    std::erase_if(bar.boxes, [](const ReputationBoxUIInfo& box) { return !box.type; });
    // The length is the highest threshold, whatever the order of the rows: boxes at 100, 300 and
    // 200 give 300.
    for (const ReputationBoxUIInfo& box : bar.boxes)
        bar.length = std::max(bar.length, box.box->boxExp);
    // Without boxes the length stays 0, and the caller gets the same empty bar as for a chapter
    // without reputation.
    return bar.length > 0 ? bar : ReputationBarInfo{};
}

bool ReputationManager::hasReputationAward(int chapterId) const {
    const ReputationInfo* reputation = reputationOf(chapterId);
    // The box list is only built when the player has a reputation here, as boxesOf needs the
    // record.
    return reputation && std::ranges::any_of(boxesOf(*reputation), &ReputationBoxUIInfo::isClaimable);
}

void ReputationManager::showReputationReward(int reputationId, int amount) const {
    // A type that isn't in the table gets no toast at all.
    if (getMapInfo(reputationId))
        toast_text(cut_utf8(text("REPUTATION_REWARD", amount), 63));
}

} // namespace qelvo
