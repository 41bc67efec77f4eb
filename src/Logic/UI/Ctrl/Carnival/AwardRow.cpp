/*
 * Sets a row's title and fills its strip, then centres it, in that order because new content
 * starts at the left.
 */
#include "Logic/UI/Ctrl/Carnival/AwardRow.h"

#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

AwardRow::AwardRow() {
    bind("awardListTitle", awardListTitle);
    bind("nodeScrollview", nodeScrollview);
    bind("parentLayer", parentLayer);
}

void AwardRow::showAwards(const std::string& title, const std::vector<AwardUIInfo>& awards) {
    awardListTitle->setString(title);
    strip.setContent(awards);
    strip.center();
}

} // namespace qelvo
