#pragma once

#include "Logic/UI/Wnd/Social/FollowWindow.h"

namespace qelvo {

/// "social": the followed players beside all messages, the chat lines alone, or the notices of conquests.
class UISocial : public FollowWindow {
public:
    UISocial();

    void onLoaded() override;

private:
    void clearMessages() override;
    void addMessages(const MessageList& added) override;
    void showList(const MessageList& list);

    UIControlButton* btnGlobalMsg = nullptr;
    UIControlButton* btnPrivateMsg = nullptr;
    UIControlButton* btnConquerMsg = nullptr;

    MessageList allMessages, chatLines, conquestNotices;
};

} // namespace qelvo
