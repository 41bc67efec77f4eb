#pragma once

#include "Logic/UI/Wnd/Social/FollowWindow.h"

namespace qelvo {

class UISoulBar;

/// "friend": the followed players beside what others have written, and who has begun to follow the player.
class UIFriend : public FollowWindow {
public:
    UIFriend();

    void onLoaded() override;

private:
    void clearMessages() override { messages.clear(); }
    void addMessages(const MessageList& added) override;

    UIControlButton* btnFriendList = nullptr;
    UIControlButton* btnFansList = nullptr;
    UISoulBar* soulBar = nullptr;

    MessageList messages;
};

} // namespace qelvo
