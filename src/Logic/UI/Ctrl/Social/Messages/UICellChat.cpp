/*
 * Shows one chat line on the left or right half of a cell. A message is first turned into title,
 * avatar, gender and words, taken from the message for the partner and from the PlayerManager for
 * the player; the second setChatInfo then shows one Speaker, hides the other and fills the visible
 * one.
 */
#include "Logic/UI/Ctrl/Social/Messages/UICellChat.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"

namespace qelvo {

namespace {

constexpr engine::Size largestLine{362, 45};
constexpr float bubbleMargin = 38; // both sides together, with the tip

} // namespace

UICellChat::UICellChat() {
    bind("portraitLeft", left.portrait);
    bind("portraitRight", right.portrait);
    bind("lblMsgLeft", left.lblMsg);
    bind("lblMsgRight", right.lblMsg);
    bindOptional("bubbleLeft", left.bubble);
    bindOptional("bubbleRight", right.bubble);
}

void UICellChat::onLoaded() {
    for (UIPlayerPortrait* portrait : {left.portrait, right.portrait}) {
        portrait->showLevelLabel(false);
        portrait->showGender(false);
    }
}

void UICellChat::setChatInfo(const std::shared_ptr<MessageBody>& line) {
    // Any subtype other than MSG_OWN_LINE counts as the partner's.
    if (line->subType != MSG_OWN_LINE)
        return setChatInfo(line->relatedPlayerTitleId, line->relatedPlayerAvatarId, line->relatedPlayerGender,
            line->content, Side::left);

    CharacterInfo me;
    client().getPlayerManager()->getCharacterInfo(me);
    setChatInfo(me.titleId, me.avatar, me.gender, line->content, Side::right);
}

void UICellChat::setChatInfo(
    RankTitle title, const std::string& avatarKey, int gender, const std::string& words, Side side) {
    left.setVisible(side == Side::left);
    right.setVisible(side != Side::left);

    const Speaker& speaker = side == Side::left ? left : right;
    speaker.say(words);
    speaker.portrait->setAvatar(title, avatarKey, gender);
    speaker.portrait->setAvatarScale(UIPlayerPortrait::scaleInRows);
}

void UICellChat::Speaker::setVisible(bool visible) const {
    portrait->setVisible(visible);
    lblMsg->setVisible(visible);
    // The bubbles are bound as optional, so a layout may lack them.
    if (bubble)
        bubble->setVisible(visible);
}

/// A short line keeps its own width, a long one wraps.
void UICellChat::Speaker::say(const std::string& words) const {
    // A width of 0 lifts the limit left by an earlier long line, so the text can be measured on
    // one line. At 200 it stays so, and the bubble becomes 238 wide; at 500 it gets the box of 362
    // by 45.
    lblMsg->setDimensions({0, largestLine.height});
    lblMsg->setString(words);
    if (lblMsg->getContentSize().width > largestLine.width)
        lblMsg->setDimensions(largestLine);

    // This comes last because it needs the final width of the label.
    if (bubble)
        bubble->setContentSize(
            {lblMsg->getContentSize().width + bubbleMargin, bubble->getContentSize().height});
}

} // namespace qelvo
