#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIProgress;
class UIReputationBox;
struct ReputationBarInfo;

/// A chapter's reputation, with its boxes along the bar. Layout: "reputation_bar", 460 × 90 points.
class UIReputationBar : public UIWndBase {
public:
    UIReputationBar();

    /// From ReputationManager::getReputationBarInfo.
    void setContent(const ReputationBarInfo& bar);

private:
    /// Made when there is none yet.
    UIReputationBox* boxAt(int index);

    engine::LabelTTF* lblReputation = nullptr;
    UIProgress* prgReputation = nullptr;
    engine::Node* layerBoxes = nullptr; // each tagged with its index
};

} // namespace qelvo
