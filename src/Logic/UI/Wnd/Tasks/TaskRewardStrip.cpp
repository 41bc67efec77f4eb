/*
 * Turns a task's reward into a list of icons with texts and puts them into the slots of a strip.
 * The strip's node comes from the layout and is attached first, as the other methods use it
 * unchecked. Each new reward hides all the slots, fills as many as it needs and then shifts the
 * strip to suit an odd or even number.
 */
#include "Logic/UI/Wnd/Tasks/TaskRewardStrip.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Logic/Managers/Missions/BuffTexts.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Tasks/UITaskReward.h"

namespace qelvo {

namespace {

constexpr engine::Point halfSlot{60, 0};

// The order here is the order on the strip, and amounts of zero or less are left out.
constexpr struct {
    int TaskReward::*amount;
    const char* icon;
} amounts[] = {
    {&TaskReward::coin, "AWARD_ICON_COIN"},
    {&TaskReward::diamond, "AWARD_ICON_DIAMOND"},
    {&TaskReward::exp, "AEWARD_ICON_EXP"},
    {&TaskReward::sp, "AWARD_ICON_SP"},
    {&TaskReward::vp, "AWARD_ICON_VP"},
};
constexpr int buffTypes = 8;

} // namespace

std::vector<PromisedReward> list_rewards(const TaskReward& reward) {
    const TaskModule& tables = client().taskManager.getTaskModule();
    std::vector<PromisedReward> list;

    for (const auto& kind : amounts)
        if (reward.*kind.amount > 0)
            list.push_back({image_path(kind.icon), text_format("+%d", reward.*kind.amount)});
    if (reward.reward_id != -1)
        list.push_back({image_path("TASK_REWARD_ICON_PET"), text("TASK_RANDOM_PET")});
    // The first entry is the pet's type and the second the number, so a list that isn't empty
    // needs both. A type without a figure has no icon and is left out.
    if (!reward.certain_pet.empty())
        if (const NpcType& pet = client().npcModule.getNpcTypeById(reward.certain_pet[0]); pet.figure)
            list.push_back({pet.figure->icon, text_format("%sx%d", pet.name, reward.certain_pet[1])});

    for (const TicketReward& each : reward.tickets) {
        const Ticket& ticket = tables.getTickInfo(each.type_id);
        // The icon goes in first and the text depends on the limit; a value other than 0 or 1
        // leaves the icon without text.
        list.push_back({ticket.image_path, ""});
        if (each.limited == 0)
            list.back().value = text_format("%sx%d", ticket.name, each.count);
        else if (each.limited == 1)
            list.back().value = text_format("%s+%d", ticket.name_limit, each.count);
    }

    // Keys have letters for the types, from A on.
    const MissionBuffReward& buff = tables.getMissionBuff(reward.mission_buff_id);
    if (buff.buff_id != -1 && buff.buff_type >= 1 && buff.buff_type <= buffTypes) {
        // Type 1 gives A, type 3 gives C and type 8, the last allowed, gives H.
        const char letter = static_cast<char>('A' + buff.buff_type - 1);
        list.push_back({image_path(text_format("PATH_BUFF_ICON_%c", letter).c_str()),
            buff_text(buff.buff_type, buff.percentage)});
    }
    return list;
}

void TaskRewardStrip::attachTo(engine::Node& node) {
    strip = &node;
    // setReward moves the strip, so its place in the layout is kept and each shift starts from
    // there, not from the last one.
    home = node.getPosition();
}

void TaskRewardStrip::setReward(const TaskReward& reward) {
    clearReward(false);
    int shown = 0;
    for (const PromisedReward& each : list_rewards(reward)) {
        // The slots are found by their tags, from 0 without a gap. The first tag without a slot
        // ends the loop, and the rewards left over are not shown.
        auto* slot = dynamic_cast<UITaskReward*>(strip->getChildByTag(shown));
        if (!slot)
            break;
        slot->setVisible(true);
        slot->setContent(each.iconPath, each.value);
        ++shown;
    }
    // Three rewards leave the strip at home; two or four move it by 60 along x.
    strip->setPosition(shown % 2 == 0 ? home + halfSlot : home);
}

// Hides every child of the strip, slot or not. setReward keeps the old contents, because it
// overwrites each slot that it shows again.
void TaskRewardStrip::clearReward(bool withContents) {
    for (engine::Node* child : strip->getChildren()) {
        child->setVisible(false);
        if (auto* slot = dynamic_cast<UITaskReward*>(child); slot && withContents)
            slot->setContent("", "");
    }
}

} // namespace qelvo
