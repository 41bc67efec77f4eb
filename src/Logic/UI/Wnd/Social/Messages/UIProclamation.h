#pragma once

#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Wnd/Shared/ListPopup.h"

namespace qelvo {

/// "proclamation": the operators' notices, one below the other. A touch beside them closes it.
class UIProclamation : public ListPopup {
public:
    UIProclamation();

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    engine::Node* sprNotic = nullptr; // there is more below

    TextHeights heights;
    engine::Point noticPlace;
};

} // namespace qelvo
