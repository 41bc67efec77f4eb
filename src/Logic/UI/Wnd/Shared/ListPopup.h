#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A panel with one list that flies in, and out again at a touch beside it.
class ListPopup : public UIWndBase, protected UITabViewCtrl {
public:
    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;

protected:
    /// What the layout calls the three.
    ListPopup(const char* tableName, const char* flyNodeName, const char* panelName);

    UITableView* table = nullptr;
    FlyPopup popup;

private:
    UIFlyNode* flyNode = nullptr;
    engine::Node* panel = nullptr;
};

} // namespace qelvo
