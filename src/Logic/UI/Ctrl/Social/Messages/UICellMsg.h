#pragma once

#include "Foundation/Time/Durations.h"
#include "Logic/UI/UICellBase.h"

#include <functional>
#include <memory>
#include <string>

namespace qelvo {

struct MessageBody;

/// Who or what the message is from, and how long ago: "Ivy says (5 min ago)".
std::string message_title(const MessageBody& message, MilliSeconds now);

/// A message in a list, with the buttons that its type has: answer, look at the player, play the fight.
class UICellMsg : public UICellBase {
public:
    UICellMsg();

    const char* getName() const override { return "cell_message"; }

    /// Odd rows have a stripe.
    virtual void setMessageBody(const std::shared_ptr<MessageBody>& newMessage, bool oddRow);
    virtual void refreshBtnStatus();

    // A row is as high as its head and its text together.
    UIStyleLabelTTF* getLblMsg() const { return lblMsg; }
    float getLblMsgFontSize() const;
    engine::Size getLblDimensions() const;
    engine::Size getTopContentSize() const { return nodeTop->getContentSize(); }
    /// Stretches the cell over a row of this size.
    void adjustposition(engine::Size row);

private:
    void reply() const;
    void look() const;
    void playVideo() const;

    engine::LabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblMsg = nullptr;
    UIControlButton* btnRight = nullptr;
    UIControlButton* btnVideo = nullptr;
    engine::Node* layerVideo = nullptr;
    engine::Node* layerBtnRight = nullptr;
    engine::Node* sprBcg = nullptr;
    engine::Node* sprReply = nullptr;
    engine::Node* sprDetail = nullptr;
    engine::Node* nodeTop = nullptr;

    std::shared_ptr<MessageBody> message;
    std::function<void()> rightAction;
};

} // namespace qelvo
