/*
 * Turns server messages about titles into stored progress and queued tips. Both `apply` methods
 * take the same course: they have the tip queue in DesignationManager cleaned up, store each
 * change with the player, push what is new, and signal a change if tips came of it. The tips are
 * then shown, unless their time is set to after a fight; in that case they stay queued until
 * release_title_news() deals with them. The old state has to be read before the new one is stored,
 * since news is the difference between the two.
 */
#include "Logic/DesignationSystem/DesignationNotifications.h"

#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

struct Progress {
    std::vector<DesigConditionData> conditions; // none beyond its target
    bool reached = false;                       // all of them, and there is one
};

Progress read_progress(const std::vector<ResponseAcquireConditions>& conditions) {
    // Begins as false for an empty list; otherwise something without conditions would count as
    // reached at once.
    Progress progress{{}, !conditions.empty()};
    for (const ResponseAcquireConditions& condition : conditions) {
        int target = 0;
        client().designationManager.getAcquireConditionMaxProgress(condition.get_id(), target);
        // Progress of 12 towards a target of 10 is stored as 10, while the next line compares the
        // 12 as it came; both mean reached.
        progress.conditions.push_back({condition.get_id(), std::min(condition.get_progress(), target)});
        progress.reached = progress.reached && condition.get_progress() >= target;
    }
    return progress;
}

/// Stores the change, and gives what is new by it.
DesigTipsInfo apply_change(const ResponseDesigChanged& change) {
    const DesignationManager& manager = client().designationManager;
    const int id = change.get_id();
    const bool worn = id == manager.getEquipedDesigID();
    const bool gainedBefore = manager.isAcquireThisDesignation(id);

    const Progress own = read_progress(change.get_acquire_conditions());
    PlayerDesignation record;
    // Wearing comes first: a worn title gets state 2 even if its conditions aren't all met in this
    // message.
    record.setDesigData({id, worn ? 2 : own.reached ? 1 : 0});
    for (const DesigConditionData& condition : own.conditions)
        record.setAcquireConditionData(condition);

    DesigTipsInfo tip{.id = id, .isNew = own.reached && !gainedBefore && !worn};
    // A hidden title that was never reached mustn't be given away by a tip about one of its
    // effects. The progress of these effects is stored all the same.
    const bool secret = manager.isDefaultHideDesig(id) && !own.reached && !gainedBefore;
    for (const ResponseSpecialEffects& effect : change.get_special_effects()) {
        const Progress unlock = read_progress(effect.get_conditions());
        record.setSpecialData({effect.get_id(), unlock.conditions});
        if (unlock.reached && !secret && !manager.isActiveSpecialEffect(id, effect.get_id()))
            tip.specialIds.push_back(effect.get_id());
    }

    // Last: all of the above compares with what the player had before.
    client().player.setDesignationInfo(record);
    return tip;
}

} // namespace

void NotificationDesigExp::apply(ResonseNotificationDesignationExps& news) {
    DesignationManager& manager = client().designationManager;
    manager.cleanupDesigSeriesTipsVec();

    for (const DesigExpNotification& change : news.get_designation_exps()) {
        const int series = change.get_series_id(), level = change.get_level();
        if (!manager.isValidDesigSeriesType(series)) {
            LOG_LINE(ERROR, LogPlace("NotificationDesigExp"),
                "[NotificationDesigExp::processNotificationValue()] invalid seriesID : %d", series);
            continue;
        }
        // Asked before the new level is stored. From level 2 to 3 the tip carries 3; at an
        // unchanged 3 it carries 0, which means no level toast.
        const bool risen = manager.getDesigSeriesLevel(series) < level;
        client().player.setDesignationSeries({series, change.get_exp(), level});
        manager.pushDesigSeriesTips({series, change.get_delta_exp(), risen ? level : 0});
    }

    if (manager.getDesigSeriesTipsVecSize() > 0)
        client().player.onDesignationChanged();
    if (manager.getDesigTipTimeType() == DesigTipTimeType::atOnce)
        manager.showDesigSeriesTipsInfo();
}

void NotificationDesignationChange::apply(ResonseNotificationDesignationsChanged& news) {
    if (!news.___exist("desig_changed"))
        return;
    DesignationManager& manager = client().designationManager;
    manager.cleanupDesigTipsVec();

    for (const ResponseDesigChanged& change : news.get_desig_changed())
        if (change.get_id() >= 1)
            manager.pushDesigTips(apply_change(change));

    // Progress that reaches nothing new leaves no tip, so it is stored without a hint or a change
    // signal.
    if (manager.getDesigTipsVecSize() > 0) {
        manager.setHitTip(true);
        client().getHintManager()->onRefreshHint(HintManager::designation);
        client().player.onDesignationChanged();
    }
    if (manager.getDesigTipTimeType() == DesigTipTimeType::atOnce)
        manager.showDesigTipsInfo();
}

} // namespace qelvo
