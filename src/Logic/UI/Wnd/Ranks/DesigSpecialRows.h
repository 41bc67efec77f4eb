#pragma once

#include "Logic/DesignationSystem/DesignationInfo.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

#include <string>
#include <vector>

namespace qelvo {

/// "Win missions  (12/50)" for each condition that has a text, with `separator` between them.
std::string conditions_text(const std::vector<DesigConditionProgress>& conditions, const char* separator);

/// The special effects of one designation in a table, the active ones first.
class DesigSpecialRows : public UITabViewCtrl {
public:
    /// The table has to be reloaded afterwards.
    void setDesignation(int id);

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    int designationId = -1;
    std::vector<int> specialIds;
};

} // namespace qelvo
