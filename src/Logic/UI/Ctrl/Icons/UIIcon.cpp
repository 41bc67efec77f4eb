/*
 * Passes pictures, stars, badge and frame colour on to the parts bound from the layout, and
 * reports clicks through onClickIcon. The setters are independent of each other and can come in
 * any order once the icon is loaded.
 */
#include "Logic/UI/Ctrl/Icons/UIIcon.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIStarBar.h"

namespace qelvo {

UIIcon::UIIcon() {
    bind("sprIcon", sprIcon);
    bind("sprPlus", sprPlus);
    bind("sprProfession", sprProfession);
    bind("sprFrame", sprFrame);
    bind("lblTitle", lblTitle);
    bind("starBar", starBar);
    on("onClickBtnIcon", &UIIcon::onClickBtnIcon);
}

void UIIcon::onLoaded() {
    setTouchShield(false);
    // No stars until a caller asks for them.
    setStarCount(0);
}

void UIIcon::setStarCount(int count) {
    starBar->setStarCount(count);
}
void UIIcon::showPlus(bool visible) {
    sprPlus->setVisible(visible);
}
void UIIcon::showIcon(bool visible) {
    sprIcon->setVisible(visible);
}
void UIIcon::showIcon(const char* file) {
    show_picture(sprIcon, file);
}
void UIIcon::setProfession(const std::string& path) {
    show_picture(sprProfession, path);
}
void UIIcon::setFrameColor(engine::Color3 color) {
    sprFrame->setVisible(true);
    sprFrame->setColor(color);
}

void UIIcon::onClickBtnIcon() {
    // The handler receives the icon itself, so one handler can serve several icons.
    call_copy(onClickIcon, this);
}

} // namespace qelvo
