#pragma once

#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class EditBox;
} // namespace qelvo::engine

namespace qelvo {

/// "chat": the lines that the player and one other have written to each other.
class UIChat : public UIWndBase, private UITabViewCtrl {
public:
    UIChat();

    /// Opens it for this partner.
    void showDefaultChatView(long long playerId, const std::string& playerName);
    void setName(const std::string& name);
    /// Forgotten when the window closes.
    void setOnClickSend(std::function<void(const std::string& line)> action) { onSend = std::move(action); }

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override { onSend = nullptr; }
    void onClickBtnSend();
    void showNewLines();
    /// Where the table shows the last line.
    engine::Point endOffset() const;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    engine::LabelTTF* lblName = nullptr;
    engine::Node* layerEditBox = nullptr;
    UITableView* chatMsgTabView = nullptr;
    engine::EditBox* editBox = nullptr;

    long long partnerId = 0;
    MessageList lines;
    std::function<void(const std::string&)> onSend;
};

void open_chat(long long playerId, const std::string& playerName);

} // namespace qelvo
