#pragma once

#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/UI/Ctrl/Carnival/UIAwardBox.h"

namespace qelvo {

/// A chest on the reputation bar. A tap claims it, or shows what it holds.
class UIReputationBox : public UIAwardBox {
public:
    void setContent(const ReputationBoxUIInfo& info);

private:
    void onClicked() override;
    void showPreview() const;

    ReputationBoxUIInfo content;
};

} // namespace qelvo
