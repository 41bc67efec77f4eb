#pragma once

#include "Logic/Carnival/CarnivalDaily.h"
#include "Logic/UI/Ctrl/Carnival/UIAwardBox.h"

#include <vector>

namespace qelvo {

class UIProgress;

/// A box of the daily tasks. A tap shows what it holds, and claims it if it can be claimed.
class UICarnivalBox : public UIAwardBox {
public:
    void setContent(const CarnivalBoxInfo& newInfo);

private:
    void onClicked() override;

    CarnivalBoxInfo info;
};

/// The day's credit, with each box standing at the credit that opens it.
class UICarnivalAwardBoxBar : public UIWndBase {
public:
    UICarnivalAwardBoxBar();

    void setContent(CarnivalBoxInfoState state);

    void onLoaded() override;

private:
    /// Made when it is first needed. Null without its layout.
    UICarnivalBox* boxAt(size_t index);

    UIProgress* progress = nullptr;
    std::vector<UICarnivalBox*> boxes; // children of the progress bar
};

} // namespace qelvo
