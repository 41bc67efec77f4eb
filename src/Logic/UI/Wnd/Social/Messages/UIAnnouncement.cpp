/*
 * Asks the manager for the board each time the window is shown and writes its title and content
 * when the answer comes; until then the labels keep the text that they had.
 */
#include "Logic/UI/Wnd/Social/Messages/UIAnnouncement.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

UIAnnouncement::UIAnnouncement() {
    bind("lblActivityTitle", lblActivityTitle);
    bind("lblActivityContent", lblActivityContent);
    on("onClickBtnOK", [this] { hide(); });
    on("onClickBtnClose", [this] { hide(); });
}

void UIAnnouncement::onShow() {
    client().proclamationManager.requestBoard(alive.only([this](const ProclamationMessage& board) {
        lblActivityTitle->setString(board.title);
        lblActivityContent->setString(board.content);
    }));
}

} // namespace qelvo
