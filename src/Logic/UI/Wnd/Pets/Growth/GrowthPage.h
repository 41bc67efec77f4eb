#pragma once

#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class GameNumber;

/// What the three pages of the growth screen share: the tabs that lead from one to the other, the panels that
/// slide, prices, and being locked while the server or a celebration has its turn.
///
/// A page that the player leaves by a tab stays open beneath the new one, and is shown again from there.
class GrowthPage : public UIWndBase {
public:
    enum class Page { upgrade, evolve, foster };

    virtual void showAction();
    /// Slides out, then closes all pages.
    virtual void hideAction();

    void onLoaded() override;

protected:
    explicit GrowthPage(Page own);

    /// Lists the pets anew and slides the rows in.
    virtual void refreshList() = 0;
    /// Lists them anew after a sync, each row in its place.
    virtual void keepUp() = 0;

    bool isLocked() const { return locked; }
    void setLocked(bool on);
    virtual void onLockChanged() = 0;
    /// What a celebration does to the page at its end. Nothing if the player has left the page since, and
    /// perhaps come back and chosen another pet.
    auto atEndOfLock(std::function<void()> end) const { return lock.only(std::move(end)); }

    /// Colours the label by whether the player can pay, whenever the money changes.
    void followPrice(GameNumber& money, engine::LabelTTF* label, std::function<int()> price);
    // Whether the player can pay; if not, they offer the shop.
    static bool checkCostsCoin(int price);
    static bool checkCostsDiamond(int price);

    engine::LabelTTF* labState = nullptr; // how many pets are listed

private:
    engine::Node *layerLeft = nullptr, *layerPage = nullptr, *layerRight = nullptr, *layerBtn = nullptr;

    UIWndAction panels;
    bool locked = false;
    Alive lock; // the present one
};

} // namespace qelvo
