// ReputationManager's boxes: what they hold, and claiming them.

#include "Core/Protocols/Messages/Ranks/Reputation.h"
#include "Core/Protocols/Post.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/UI/Common/RetText.h"

namespace qelvo {

namespace {

// Pairs each code the server can answer with the key of its text. The claim reply hands the table
// to toast_ret, so a new code in the message needs a row here as well.
constexpr RetText claimTexts[] = {
    {ResponseReputationAward::claimed, "REPUTATION_REWARD_SUCCESS"},
    {ResponseReputationAward::receivedBefore, "REPUTATION_REWARD_RECEIVED"},
    {ResponseReputationAward::noSuchBox, "REPUTATION_REWARD_NOT_EXIST"},
    {ResponseReputationAward::notReached, "REPUTATION_REWARD_CANT_RECERIVE"},
};

// Built from what the reply says was granted, not from the local reward table that getAwardInfos
// previews.
void show_rewards(const ResponseReputationAward& reply) {
    RewardLines reward;
    reward.pets(reply.get_pet_list());
    reward.materials(reply.get_material());
    reward.amount(AwardKind::diamond, reply.get_diamond(), "TASK_GET_DIAMOND");
    reward.amount(AwardKind::sp, reply.get_sp(), "TASK_GET_SP");
    reward.show();
}

} // namespace

bool ReputationManager::getAwardInfos(int boxRewardId, std::vector<AwardUIInfo>& awards) const {
    // Cleared before the lookup, so an unknown id leaves an empty list and not the awards of the
    // box asked for before.
    awards.clear();
    const ReputationRewardInfo* reward = getRewardInfo(boxRewardId);
    if (!reward)
        return false;

    preview_amount(awards, AwardKind::coin, reward->coin);
    preview_amount(awards, AwardKind::diamond, reward->diamond);
    preview_amount(awards, AwardKind::vip, reward->vipDay);
    preview_amount(awards, AwardKind::vp, reward->vp);
    preview_amount(awards, AwardKind::sp, reward->sp);
    preview_amount(awards, AwardKind::credit, reward->credit);
    // Indexing is in bounds because init drops groups that don't have exactly three numbers. A
    // group {12, 2, 5} previews two pets of type 12; the 5 isn't shown.
    for (const std::vector<int>& pets : reward->certainPets)
        preview_pets(awards, pets[0], pets[1]);
    return true;
}

// The callback is moved into the reply handler, since the answer comes after this method may have
// returned.
void ReputationManager::requestBoxAward(int reputationId, int boxTypeId, std::function<void(bool)> onAnswer) {
    post<ResponseReputationAward>("/reputation/request_reputation_box_award",
        RequestReputationAward().set_type_id(reputationId).set_box_type_id(boxTypeId),
        LogPlace("ReputationManager"), [onAnswer = std::move(onAnswer)](ResponseReputationAward& reply) {
            const bool claimed = reply.get_ret() == ResponseReputationAward::claimed;
            // The caller hears the result before the rewards and the toast appear, and hears false
            // for a refused claim.
            if (onAnswer)
                onAnswer(claimed);
            if (claimed)
                show_rewards(reply);
            toast_ret(reply.get_ret(), claimTexts);
        });
}

} // namespace qelvo
