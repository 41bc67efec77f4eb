#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo::engine {
class EditBox;
} // namespace qelvo::engine

namespace qelvo {

/// "input_msg": asks for one line to leave for another player.
class UIInputMsg : public UIWndBase {
public:
    UIInputMsg();

    /// Opens it for this player.
    void showDefaultChatView(long long playerId, const std::string& playerName);
    void setName(const std::string& name);
    // Both are forgotten when the window closes.
    void setOnClickSend(std::function<void(const std::string& line)> action) { onSend = std::move(action); }
    void setOnClickCancel(std::function<void()> action) { onCancel = std::move(action); }

    void onLoaded() override;

private:
    void onHide() override;
    void onClickBtnSend();
    void onClickBtnCancel();

    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblDay = nullptr;
    engine::LabelTTF* lblTime = nullptr;
    engine::Node* layerInfo = nullptr;
    engine::Node* layerEditBox = nullptr;
    engine::EditBox* editBox = nullptr;

    std::function<void(const std::string&)> onSend;
    std::function<void()> onCancel;
};

} // namespace qelvo
