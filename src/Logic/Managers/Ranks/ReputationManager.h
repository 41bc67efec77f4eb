#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo {

struct AwardUIInfo;
struct ReputationInfo;

struct ReputationTabFiles {
    TabFile represents, levels, boxes, boxTypes, boxRewards;
};

/// A type of reputation: whose it is, and where they live.
struct ReputationMapInfo {
    int reputationId = -1;
    std::string name;
    std::string desc;
    int islandId = -1;
    std::vector<int> areaIds;
    int chapterId = -1;
};

struct ReputationBoxType {
    int boxTypeId = -1;
    std::string closedImage, openedImage;
};

struct ReputationBoxInfo {
    int reputationId = -1;
    int boxTypeId = -1;
    int boxExp = -1; // the reputation that opens it
    int boxRewardId = -1;
};

struct ReputationRewardInfo {
    int boxRewardId = -1;
    int coin = -1, diamond = -1, vipDay = -1, vp = -1, sp = -1, credit = -1;
    std::vector<std::vector<int>> certainPets; // each: pet type, count, and a number for the server
};

/// A box as the bar shows it. Both records are the manager's.
struct ReputationBoxUIInfo {
    const ReputationBoxInfo* box = nullptr;
    bool reachable = false;
    bool received = false;
    const ReputationBoxType* type = nullptr;

    bool isClaimable() const { return reachable && !received; }
};

struct ReputationBarInfo {
    int reputationId = 0;
    int chapterId = 0;
    int total = 0;
    int length = 0; // what the last box takes
    std::vector<ReputationBoxUIInfo> boxes = {};
};

/// What the islands think of the player, and the boxes that they give for it. The numbers are the Player's.
class ReputationManager {
public:
    bool init(ReputationTabFiles& tables);

    // Null for unknown ids.
    const ReputationMapInfo* getMapInfo(int reputationId) const;
    const std::string* getLevelName(int levelId) const;
    const ReputationRewardInfo* getRewardInfo(int boxRewardId) const;
    /// Of all types, in the order of their table.
    const std::vector<ReputationBoxInfo>& getBoxInfos() const { return boxes; }

    /// Empty for a chapter without reputation or without boxes.
    ReputationBarInfo getReputationBarInfo(int chapterId) const;
    /// A box of this chapter waits to be claimed.
    bool hasReputationAward(int chapterId) const;
    /// Replaces `awards` by what a box holds. False for an unknown id.
    bool getAwardInfos(int boxRewardId, std::vector<AwardUIInfo>& awards) const;

    /// The toast for reputation gained.
    void showReputationReward(int reputationId, int amount) const;
    /// Claims a box and shows what came of it. `onAnswer`, which may be empty, hears whether it worked.
    void requestBoxAward(int reputationId, int boxTypeId, std::function<void(bool claimed)> onAnswer);

private:
    /// Null when the chapter has no reputation or the player none of it.
    const ReputationInfo* reputationOf(int chapterId) const;
    /// Those of which the server has told.
    std::vector<ReputationBoxUIInfo> boxesOf(const ReputationInfo& reputation) const;

    std::map<int, ReputationMapInfo> types;
    std::map<int, std::string> levelNames;
    std::map<int, ReputationBoxType> boxTypes;
    std::vector<ReputationBoxInfo> boxes;
    std::map<int, ReputationRewardInfo> rewards;
};

} // namespace qelvo
