/*
 * Keeps the players' icons on the map clear of legions and of each other. mergePlayer pushes them
 * off the legions, groups those that overlap and then applies the offsets of the visible ones.
 * Grouping goes by the order of `players`, in which earlier ones absorb later ones, so
 * addPlayerCompleted has to sort them before merging.
 */
#include "Logic/World/NearbyPlayerMergeManager.h"

#include "Logic/UI/Ctrl/Arena/UILegion.h"
#include "Logic/World/IconMerging.h"
#include "Logic/World/NearbyPlayerGroup.h"

#include <algorithm>

namespace qelvo {

void NearbyPlayerMergeManager::removePlayer(const NearbyPlayerGroup& group) {
    std::erase_if(players, [&group](const PlayerBox& box) { return box.group.get() == &group; });
}

void NearbyPlayerMergeManager::addPlayerCompleted() {
    // Lower rank numbers come first. Gender is swapped between the two pairs, so on equal ranks
    // the higher number leads: rank 12 with gender 1 stands before rank 12 with gender 0.
    std::stable_sort(players.begin(), players.end(), [](const PlayerBox& a, const PlayerBox& b) {
        return std::pair(a.group->getPowerRank(), b.group->getGender()) <
               std::pair(b.group->getPowerRank(), a.group->getGender());
    });
}

void NearbyPlayerMergeManager::sortLegions() {
    std::stable_sort(legions.begin(), legions.end(),
        [](const UILegion* a, const UILegion* b) { return a->getLegionType() > b->getLegionType(); });
}

void NearbyPlayerMergeManager::mergePlayer() {
    if (players.size() >= 2) {
        pushOffLegions();
        regroup();
    }
    updatePlayerOverlapPos();
}

void NearbyPlayerMergeManager::pushOffLegions() {
    for (const UILegion* legion : legions) {
        for (const PlayerBox& box : players) {
            // Read anew for each legion, so a push starts from where the previous legion's push
            // left the icon.
            const engine::Point place = box.group->getPosition();
            const engine::Point corner = place - box.group->getAnchorPointInPoints();
            const engine::Size size = box.group->getContentSize();
            box.group->setPosition(place + way_off_obstacle(legion->getPosition(), legion->getContentSize(),
                                               place, {corner.x, corner.y, size.width, size.height}));
        }
    }
}

void NearbyPlayerMergeManager::regroup() {
    std::vector<MergeIcon> icons;
    icons.reserve(players.size());
    for (const PlayerBox& box : players)
        icons.push_back(
            {box.group->getAbsolutePosition(), box.group->getContentSize(), box.group->getPowerRank()});
    merge_icons(icons);

    for (size_t i = 0; i < players.size(); ++i) {
        NearbyPlayerGroup& group = *players[i].group;
        // Has to come before the `continue` below, as updatePlayerOverlapPos goes by the
        // visibility that this sets.
        group.setMerged(icons[i].merged);

        // After most moves the groups are the same as before, and their badges needn't be written again.
        const auto& present = group.getSubPlayerVec();
        // `member` is an index into `players`, which `icons` matches one to one. Given both ends,
        // std::equal also sees a difference in length, so {3, 5} against {3} is rebuilt.
        const auto isSame = [this](const auto& sub, size_t member) { return sub == players[member].group; };
        if (std::equal(
                present.begin(), present.end(), icons[i].members.begin(), icons[i].members.end(), isSame))
            continue;
        group.clearSubPlayerVec();
        for (const size_t member : icons[i].members)
            group.addSubPlayer(players[member].group);
    }
}

void NearbyPlayerMergeManager::updatePlayerOverlapPos() {
    // The offset is added to the present position, so each call moves a visible icon by it once
    // more.
    for (const PlayerBox& box : players)
        if (box.group->isVisible())
            box.group->setPosition(box.group->getPosition() + box.offset);
}

} // namespace qelvo
