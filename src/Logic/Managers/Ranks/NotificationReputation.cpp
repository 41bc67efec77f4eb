/*
 * Turns a reputation notification into the player's own records. The whole list is built first and
 * handed over in one call.
 */
#include "Logic/Managers/Ranks/NotificationReputation.h"

#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void NotificationReputation::apply(ResponseNotificationReputations& news) {
    std::vector<ReputationInfo> infos;
    for (const ResponseReputationInfo& entry : news.get_reputations()) {
        ReputationInfo info{
            entry.get_type_id(), entry.get_level(), entry.get_current(), entry.get_max(), entry.get_total()};
        // Boxes are keyed by their type, so a type that is sent twice keeps its last state.
        for (const ResponseReputationBoxInfo& box : entry.get_boxes())
            info.receivedBoxes[box.get_box_type_id()] = box.get_is_received();
        infos.push_back(std::move(info));
    }
    client().player.setReputationInfos(infos);
}

} // namespace qelvo
