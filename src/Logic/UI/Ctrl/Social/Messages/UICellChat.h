/*
 * Declares a chat cell that holds two like sets of widgets, one per side. Callers pass either a
 * whole message or the single values with a side, and can reach the portraits and labels of both
 * sides through the getters.
 */
#pragma once

#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/UI/UICellBase.h"

#include <memory>
#include <string>

namespace qelvo {

class UIPlayerPortrait;
struct MessageBody;

/// A line of a chat: the partner's on the left, the player's own on the right.
class UICellChat : public UICellBase {
public:
    enum class Side { right, left };

    UICellChat();

    const char* getName() const override { return "cell_chat"; }

    void setChatInfo(const std::shared_ptr<MessageBody>& line);
    void setChatInfo(
        RankTitle title, const std::string& avatarKey, int gender, const std::string& words, Side side);

    UIPlayerPortrait* getPortraitLeft() const { return left.portrait; }
    UIPlayerPortrait* getPortraitRight() const { return right.portrait; }
    engine::LabelTTF* getLblMsgLeft() const { return left.lblMsg; }
    engine::LabelTTF* getLblMsgRight() const { return right.lblMsg; }

    void onLoaded() override;

private:
    // The widgets of one side. Its methods are const because they change the widgets, not the
    // pointers.
    struct Speaker {
        UIPlayerPortrait* portrait = nullptr;
        engine::LabelTTF* lblMsg = nullptr;
        // Stays null if the layout has no bubble.
        engine::Node* bubble = nullptr;

        void setVisible(bool visible) const;
        void say(const std::string& words) const;
    };

    Speaker left, right;
};

} // namespace qelvo
