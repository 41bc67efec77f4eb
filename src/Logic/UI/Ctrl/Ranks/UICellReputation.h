#pragma once

#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UIProgressBar;
struct ReputationInfo;

/// The player's reputation on one island: its level, and the way to the next.
class UICellReputation : public UICellBase {
public:
    UICellReputation();

    const char* getName() const override { return "cell_reputation"; }

    void initWithReputationInfo(const ReputationInfo& reputation);
    void setChecked(bool on);
    bool isChecked() const { return sprChecked->isVisible(); }

    void onLoaded() override;

private:
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblLevel = nullptr;
    engine::LabelTTF* lblFriendValue = nullptr;
    engine::Node* sprNormal = nullptr;
    engine::Node* sprChecked = nullptr;
    UIProgressBar* progressBar = nullptr;
    engine::Node* layerProgress = nullptr;
    engine::Sprite* sprProgress = nullptr;
};

} // namespace qelvo
