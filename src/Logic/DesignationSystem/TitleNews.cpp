/*
 * Switches when title tips are shown: while held, notifications only queue them; the release shows
 * both queues on request and returns to showing at once.
 */
#include "Logic/DesignationSystem/TitleNews.h"

#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void hold_title_news() {
    client().designationManager.setDesigTipTimeType(DesigTipTimeType::afterFight);
}

void release_title_news(bool show) {
    DesignationManager& titles = client().designationManager;
    // Without a hold there is nothing to catch up on.
    if (show && titles.getDesigTipTimeType() == DesigTipTimeType::afterFight) {
        titles.showDesigSeriesTipsInfo();
        titles.showDesigTipsInfo();
    }
    titles.setDesigTipTimeType(DesigTipTimeType::atOnce);
}

} // namespace qelvo
