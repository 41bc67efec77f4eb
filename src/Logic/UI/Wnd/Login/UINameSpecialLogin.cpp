#include "Logic/UI/Wnd/Login/UINameSpecialLogin.h"

#include "Engine/Controls/EditBox.h"
#include "Engine/Drawing/NineSlice.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

namespace qelvo {

UINameSpecialLogin::UINameSpecialLogin() {
    bind("layerEditName", layerEditName);
    on("onClickBtnOK", &UINameSpecialLogin::onClickBtnOK);
    on("onClickBtnCancel", &UINameSpecialLogin::onClickBtnCancel);
}

void UINameSpecialLogin::onLoaded() {
    const engine::Size size = layerEditName->getContentSize();

    editName = engine::create<engine::EditBox>(
        size, engine::create<engine::NineSlice>(client().imagePathConfig.getSprFrame("INPUT_BCG")));
    editName->setPosition(size.width / 2, size.height / 2);
    editName->setFontSize(22);
    editName->setFontColor({255, 255, 255});
    editName->setMaxLength(50);
    editName->setPlaceHolder(client().dictionary.forKey("PLACE_HOLDER_NOTICE"));
    layerEditName->addChild(editName);
}

void UINameSpecialLogin::onShow() {
    editName->setText("");
}

void UINameSpecialLogin::onClickBtnOK() {
    call_copy(okCallback, editName->getText().c_str());
}

} // namespace qelvo
