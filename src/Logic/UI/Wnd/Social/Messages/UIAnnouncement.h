#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "announcement": what the server has on its board, fetched anew each time.
class UIAnnouncement : public UIWndBase {
public:
    UIAnnouncement();

private:
    void onShow() override;

    engine::LabelTTF* lblActivityTitle = nullptr;
    engine::LabelTTF* lblActivityContent = nullptr;
};

} // namespace qelvo
