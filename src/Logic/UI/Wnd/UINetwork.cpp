/*
 * Stays open with its content hidden until showContent, which takes the text and picture from
 * busyManager and does nothing if the content is already visible. Each touch is reported to
 * busyManager before the base class handles it.
 */
#include "Logic/UI/Wnd/UINetwork.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UINetwork::UINetwork() {
    bindOptional("layerContent", layerContent);
    bindOptional("nodeContentSize", nodeContentSize);
    bind("sprPicture", sprPicture);
    bindOptional("lblDesc", lblDesc);
}

void UINetwork::onLoaded() {
    if (layerContent)
        layerContent->setVisible(false);
}

bool UINetwork::onTouchBegan(engine::Touch& touch) {
    client().busyManager.noteTap();
    return UIWndBase::onTouchBegan(touch);
}

void UINetwork::showContent() {
    if (!layerContent || layerContent->isVisible())
        return;
    layerContent->setVisible(true);

    const auto* content = client().busyManager.getContent();
    if (content && lblDesc)
        lblDesc->setString(content->desc);
    // Without content the path is empty. The picture is fitted only if show_picture succeeds and
    // the layout has the node that gives the room.
    if (show_picture(sprPicture, content ? content->path : "") && nodeContentSize)
        shrink_to_fit(*sprPicture, nodeContentSize->getContentSize());
}

} // namespace qelvo
