#pragma once

#include "Logic/UI/Ctrl/Carnival/AwardRow.h"

namespace qelvo {

struct EndlessMissionAward;

/// What one floor of the endless mission pays. 620 × 150.
class UICellAwardList : public AwardRow {
public:
    const char* getName() const override { return "cell_award_list"; }
    void setContent(const EndlessMissionAward& floor);
};

} // namespace qelvo
