/*
 * Fills a table with the special effects of one designation. setDesignation() takes the sorted ids
 * from the designation manager, and each row then looks up its own effect by designation and
 * special id when the table asks for it. The ids are kept between reloads but the texts are not,
 * so a plain reload picks up new progress.
 */
#include "Logic/UI/Wnd/Ranks/DesigSpecialRows.h"

#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigSpecial.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

// The separator depends on what has been written so far, not on the position, so a skipped first
// condition leaves no gap in front. "Win" at 3 of 5 and "Play" at 1 of 2, with a space between,
// give "Win  (3/5) Play  (1/2)".
std::string conditions_text(const std::vector<DesigConditionProgress>& conditions, const char* separator) {
    std::string line;
    for (const auto& [text, target, progress] : conditions)
        if (!text.empty())
            line += text_format("%s%s  (%d/%d)", line.empty() ? "" : separator, text, progress, target);
    return line;
}

void DesigSpecialRows::setDesignation(int id) {
    designationId = id;
    specialIds.clear();
    client().designationManager.sortDesigSpecialPropery(id, specialIds);
}

unsigned DesigSpecialRows::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(specialIds.size());
}

void DesigSpecialRows::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellDesigSpecial*>(cell);
    if (!row)
        return;
    const DesignationManager& manager = client().designationManager;
    const int specialId = specialIds[index];

    DesigSpecialProperty effect;
    if (!manager.getDesigSpecialProperty(designationId, specialId, effect)) {
        // It needs no unlocking.
        if (manager.getDesigSpecialName(designationId, specialId, effect.name))
            effect.stateText = client().designationModule.getDesigConditionStateName(effect.state);
        manager.getDesigSpecialDesc(designationId, specialId, effect.desc);
    }
    if (const std::string steps = conditions_text(effect.conditions, "   "); !steps.empty())
        effect.stateText += "    " + steps;

    // Whatever state isn't active gets the inactive colours and picture.
    const bool isActive = effect.state == DesigConditionState::active;
    row->setProperty({
        .name = effect.name,
        .condition = effect.stateText,
        .desc = effect.desc,
        .conditionColor = isActive ? engine::Color3{34, 172, 56} : engine::Color3{222, 0, 12},
        .descColor = isActive ? colors::white : engine::Color3{118, 118, 119},
        .stateFrame = client().imagePathConfig.getSprFrame(
            isActive ? "DESIG_SPECIAL_STATE_ACTIVE" : "DESIG_SPECIAL_STATE_UNACTIVE"),
        .backVisible = index % 2 == 1,
    });
}

} // namespace qelvo
