#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/Vip/PetAndMaterialShow.h"

#include <functional>
#include <vector>

namespace qelvo {

class UIPetLotteryResultCard;

/// A plain result has no title, and no button to draw again.
enum class PetLotteryViewType { plain, oneCard, manyCards };
enum class CostType { coin, diamond };

/// "pet_lottery_result": up to ten cards fly in, and rare ones shine. Who opens it fills it first.
class UIPetLotteryResult : public UIWndBase {
public:
    UIPetLotteryResult();

    void setPetVector(std::vector<PetAndMaterialShow> results) { contents = std::move(results); }
    /// Which offer of the market was drawn, from 0. The dearer it is, the more stars a card needs to shine.
    void setPetPanelNumber(int number) { panelNumber = number; }
    void setTitleType(PetLotteryViewType type);

    /// False: the player can't pay.
    std::function<bool()> onOnceAgain;
    /// Fills in what one more draw costs.
    std::function<void(int& cost, CostType& type)> onQueryCost;
    /// Asks `onQueryCost` anew, as when prices have changed.
    void showCost();

    void onLoaded() override;
    void onShow() override;

private:
    void createCards();
    void layOutCells();
    void flyInAlone(UIPetLotteryResultCard& card);
    void flyInAmongOthers(UIPetLotteryResultCard& card, int index);
    bool shines(const PetAndMaterialShow& content) const;

    void resetLblCost();
    void onOnceAgainBtnClicked();
    void showDetail(int index);

    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblCost = nullptr;
    engine::Node* petContainer = nullptr;
    engine::Node* costGroup = nullptr;
    engine::Sprite* sprCost = nullptr;
    UIControlButton* btnOnceAgain = nullptr;
    engine::Sprite* sprRays = nullptr;
    std::vector<UIPetLotteryResultCard*> cards; // children of petContainer

    std::vector<PetAndMaterialShow> contents;
    PetLotteryViewType titleType = PetLotteryViewType::plain;
    int panelNumber = -1;
    int columns = 1;
    engine::Size cell;
    bool detailAllowed = false;

    int cost = 0;
    CostType costType = CostType::diamond;
    engine::Color3 costColor;
};

} // namespace qelvo
