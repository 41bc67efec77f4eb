#include "Logic/UI/Wnd/Ranks/DesigSpecialRows.h"

#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Ranks/UICellDesigSpecial.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

namespace {

struct EffectLook {
    engine::Color3 condition, desc;
    const char* markKey;
};
constexpr EffectLook activeLook{{34, 172, 56}, colors::white, "DESIG_SPECIAL_STATE_ACTIVE"};
constexpr EffectLook lockedLook{{222, 0, 12}, {118, 118, 119}, "DESIG_SPECIAL_STATE_UNACTIVE"};

} // namespace

std::string conditions_text(const std::vector<std::string>& texts, const std::vector<int>& targets,
    const std::vector<int>& progresses, const char* separator) {
    std::string line;
    for (size_t i = 0; i < texts.size(); ++i)
        if (!texts[i].empty())
            line += text_format(
                "%s%s  (%d/%d)", line.empty() ? "" : separator, texts[i], progresses[i], targets[i]);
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

    std::string name, desc, condition;
    std::vector<std::string> texts;
    std::vector<int> targets, progresses;
    auto state = DesigConditionState::active;
    if (!manager.getDesigSpecialProperty(
            designationId, specialId, name, desc, texts, condition, targets, progresses, state)) {
        // It needs no unlocking.
        if (manager.getDesigSpecialName(designationId, specialId, name))
            condition = client().designationModule.getDesigConditionStateName(state);
        manager.getDesigSpecialDesc(designationId, specialId, desc);
    }
    if (const std::string steps = conditions_text(texts, targets, progresses, "   "); !steps.empty())
        condition += "    " + steps;

    const EffectLook& look = state == DesigConditionState::active ? activeLook : lockedLook;
    row->setProperty(name, condition, desc, look.condition, look.desc,
        client().imagePathConfig.getSprFrame(look.markKey), index % 2 == 1);
}

} // namespace qelvo
