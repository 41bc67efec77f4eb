#include "Logic/UI/Wnd/Social/Messages/UIAnnouncement.h"

#include "Core/Protocols/Messages/Social/Social.h"
#include "Core/Protocols/Post.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Strings.h"

namespace qelvo {

namespace {

/// The operators write a backslash and an n.
std::string with_line_breaks(std::string text) {
    return strings::str_replace_all(text, "\\n", "\n");
}

} // namespace

UIAnnouncement::UIAnnouncement() {
    bind("lblActivityTitle", lblActivityTitle);
    bind("lblActivityContent", lblActivityContent);
    on("onClickBtnOK", [this] { hide(); });
    on("onClickBtnClose", [this] { hide(); });
}

void UIAnnouncement::onShow() {
    post<ResponseBulletinBoard>("/message/bulletin_board", RequestBulletinBoard(), LogPlace("UIAnnouncement"),
        alive.only([this](ResponseBulletinBoard& board) {
            lblActivityTitle->setString(with_line_breaks(board.get_title()));
            lblActivityContent->setString(with_line_breaks(board.get_content()));
        }),
        {});
}

} // namespace qelvo
