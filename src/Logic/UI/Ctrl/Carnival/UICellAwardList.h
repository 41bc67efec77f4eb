#pragma once

#include "Logic/UI/Ctrl/Carnival/AwardStrip.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

struct EndlessMissionAward;

/// What one floor of the endless mission pays. 620 × 150.
class UICellAwardList : public UICellBase {
public:
    UICellAwardList();

    const char* getName() const override { return "cell_award_list"; }
    void setContent(const EndlessMissionAward& floor);

    void onLoaded() override { strip.init(*nodeScrollview, *parentLayer); }

private:
    UIStyleLabelTTF* awardListTitle = nullptr;
    engine::Node* nodeScrollview = nullptr;
    engine::Node* parentLayer = nullptr;
    AwardStrip strip;
};

} // namespace qelvo
