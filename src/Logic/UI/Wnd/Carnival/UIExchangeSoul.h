#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FrameLights.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

class UIFlyNode;
class UISoulBar;

/// The players whom the player follows, each with a button that sends a soul.
class SendSoulTableViewCtrl : public UITabViewCtrl {
public:
    /// `afterSend` runs for each soul that has been sent.
    void init(UITableView& sendTable, std::function<void()> afterSend);

private:
    void send(int index);
    void showSent();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* table = nullptr;
    std::function<void()> onSent;
    Alive alive;
};

/// "exchange_soul", a carnival: souls that others have sent, beside those to whom the player can send one.
class UIExchangeSoul : public UIWndBase, private UITabViewCtrl {
public:
    UIExchangeSoul();

    void onLoaded() override;
    void onEnter() override;

private:
    void onShow() override;

    void onSoulInfo();
    void refresh();
    void showLists(bool keepOffset);
    void showEmptyTexts();
    void showSendsLeft();
    void collect(int index);

    // The souls that wait.
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* getSoulTableView = nullptr;
    UITableView* sendSoulTableView = nullptr;
    UIStyleLabelTTF* leftSoul = nullptr;
    UISoulBar* soulBar = nullptr;
    UIFlyNode* flyNode = nullptr;
    engine::Node* lblGetEmpty = nullptr;
    engine::Node* lblGetEmptySmall = nullptr;
    engine::Node* lblSendEmpty = nullptr;
    engine::Node* lblSendEmptySmall = nullptr;

    FrameLights lights;
    SendSoulTableViewCtrl sendRows;
    int timesEntered = 0;
    bool followsList = false;
};

} // namespace qelvo
