#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <memory>

namespace qelvo {

class Npc;
class UIStarBar;
struct NpcType;

/// The card of a pet or material that the player has got. Its layout is "pet_lottery_result_card", 150 × 176.
class UIPetLotteryResultCard : public UIWndBase {
public:
    UIPetLotteryResultCard();

    /// Nothing for null. The count shows when it is above 1.
    void setPetInfo(const std::shared_ptr<Npc>& pet, int count);
    void setPetInfo(int typeId, int count);
    /// Whether the next `setPetInfo` makes the card shine.
    void canShowPetEffect(bool shine) { showPetEffect = shine; }
    bool getShowPetEffect() const { return showPetEffect; }
    /// Shrinks a picture that is taller than the card.
    void adjustSprSize();

    /// Off lets touches through to what lies below.
    void setBtnEnable(bool enabled);
    void setCardIdx(int index) { cardIndex = index; }
    std::function<void(int cardIndex)> onCardClicked;

    void onLoaded() override;
    void onEnter() override;

private:
    void showType(const NpcType& type, const std::string& name, int count);
    void showStarCardEffect();
    void spinRays();

    engine::Sprite* sprStarBarBg = nullptr;
    engine::Sprite* sprPet = nullptr;
    engine::LabelTTF* lblName = nullptr;
    UIStarBar* starBar = nullptr;
    UIControlButton* btnCard = nullptr;
    engine::Sprite* sprStarCardEffect = nullptr;
    engine::Node* nodeParticle = nullptr;

    int cardIndex = -1;
    bool showPetEffect = false;
};

} // namespace qelvo
