#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo {

class UIStarBar;

/// The card of a pet that can join the team against the world boss, with its rent. An empty path or key
/// leaves a picture as it is.
class UICellWorldBossPlayerDetail : public UICellBase {
public:
    UICellWorldBossPlayerDetail();
    const char* getName() const override { return "cell_worldboss_playerdetail"; }
    void onLoaded() override;

    void setSpriteBack(const std::string& imageKey);
    void setLv(int level);
    void setPet(const std::string& imagePath);
    /// The mark of a pet that is in the team.
    void showBattleNow(bool visible);
    void setStarCount(int count);
    void setPetName(const std::string& name);
    void setCostIcon(const std::string& imageKey);
    void setCost(const std::string& cost);
    void setProfession(const std::string& imagePath);
    /// What shows while the profession is held.
    void setProfessionInfo(std::string title, std::string detail);

private:
    void onBtnClickedProfession(engine::Control* sender, unsigned event);

    engine::Sprite* sprBack = nullptr;
    UIStyleLabelTTF* labelLV = nullptr;
    engine::Sprite* sprPet = nullptr;
    engine::Sprite* sprBattleNow = nullptr;
    UIStarBar* star = nullptr;
    UIStyleLabelTTF* labelPetName = nullptr;
    engine::Sprite* sprIcon = nullptr;
    UIStyleLabelTTF* labelCost = nullptr;
    engine::Sprite* sprProfession = nullptr;
    UIControlButton* btnProfession = nullptr;

    std::string tipsTitle, tipsDetail;
};

} // namespace qelvo
