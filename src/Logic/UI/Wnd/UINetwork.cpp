#include "Logic/UI/Wnd/UINetwork.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Client.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

#include <algorithm>

namespace qelvo {

UINetwork::UINetwork() {
    bind("layerContent", layerContent);
    bind("nodeContentSize", nodeContentSize);
    bind("sprPicture", sprPicture);
    bind("lblDesc", lblDesc);
}

void UINetwork::onLoaded() {
    if (layerContent)
        layerContent->setVisible(false);
}

void UINetwork::showContent() {
    if (!layerContent || layerContent->isVisible())
        return;
    layerContent->setVisible(true);

    const auto [path, desc] = Client::getSingleton().busyManager.getContent();
    if (lblDesc)
        lblDesc->setString(desc);
    if (show_picture(sprPicture, path) && nodeContentSize) {
        const engine::Size room = nodeContentSize->getContentSize(), size = sprPicture->getContentSize();
        sprPicture->setScale(std::min({1.f, room.width / size.width, room.height / size.height}));
    }
}

} // namespace qelvo
