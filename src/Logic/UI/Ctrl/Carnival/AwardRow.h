#pragma once

#include "Logic/UI/Ctrl/Carnival/AwardStrip.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

/// A row of a list of awards: whom they are for, and below that their pictures, centred.
class AwardRow : public UICellBase {
public:
    AwardRow();
    void onLoaded() override { strip.init(*nodeScrollview, *parentLayer); }

protected:
    void showAwards(const std::string& title, const std::vector<AwardUIInfo>& awards);

private:
    UIStyleLabelTTF* awardListTitle = nullptr;
    engine::Node* nodeScrollview = nullptr;
    engine::Node* parentLayer = nullptr;
    AwardStrip strip;
};

} // namespace qelvo
