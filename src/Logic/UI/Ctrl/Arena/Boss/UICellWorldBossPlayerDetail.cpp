/*
 * Fills the card of one pet from values that the caller has already worked out, one setter for
 * each part. The setters write straight to the bound nodes, so the layout must be loaded before
 * the first of them is called. Only the profession texts are stored, because they are needed
 * later, when the profession button is pressed.
 */
#include "Logic/UI/Ctrl/Arena/Boss/UICellWorldBossPlayerDetail.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

UICellWorldBossPlayerDetail::UICellWorldBossPlayerDetail() {
    bind("sprBack", sprBack);
    bind("labelLV", labelLV);
    bind("sprPet", sprPet);
    bind("sprBattleNow", sprBattleNow);
    bind("star", star);
    bind("labelPetName", labelPetName);
    bind("sprIcon", sprIcon);
    bind("labelCost", labelCost);
    bind("sprProfession", sprProfession);
    bind("btnProfession", btnProfession);
    // The name is the one the layout gives its button action; a change on one side alone cuts the
    // tie between them.
    on("onBtnClickedProfession", &UICellWorldBossPlayerDetail::onBtnClickedProfession);
}

void UICellWorldBossPlayerDetail::onLoaded() {
    btnProfession->setMoveClickable(false); // the list gets the touch too
}

void UICellWorldBossPlayerDetail::setSpriteBack(const std::string& imageKey) {
    // The key goes on as a plain C string, so emptiness is tested while it is still a std::string.
    if (!imageKey.empty())
        load_picture_key(sprBack, imageKey.c_str());
}

void UICellWorldBossPlayerDetail::setLv(int level) {
    labelLV->setString(text_format("Lv.%d", level));
}

void UICellWorldBossPlayerDetail::setPet(const std::string& imagePath) {
    // Takes the path of a picture, whereas setSpriteBack and setCostIcon take keys. No test is
    // made here, so leaving the picture alone for an empty path rests on load_picture.
    load_picture(sprPet, imagePath);
}

void UICellWorldBossPlayerDetail::showBattleNow(bool visible) {
    sprBattleNow->setVisible(visible);
}

void UICellWorldBossPlayerDetail::setStarCount(int count) {
    star->setStarCount(count);
}

void UICellWorldBossPlayerDetail::setPetName(const std::string& name) {
    labelPetName->setString(name);
}

void UICellWorldBossPlayerDetail::setCostIcon(const std::string& imageKey) {
    if (!imageKey.empty())
        load_picture_key(sprIcon, imageKey.c_str());
}

void UICellWorldBossPlayerDetail::setCost(const std::string& cost) {
    labelCost->setString(cost);
}

void UICellWorldBossPlayerDetail::setProfession(const std::string& imagePath) {
    load_picture(sprProfession, imagePath);
}

void UICellWorldBossPlayerDetail::setProfessionInfo(std::string title, std::string detail) {
    // Nothing is drawn yet: the next press reads both texts, so they must be set anew whenever the
    // card gets another pet.
    tipsTitle = std::move(title);
    tipsDetail = std::move(detail);
}

void UICellWorldBossPlayerDetail::onBtnClickedProfession(engine::Control*, unsigned event) {
    // Each event other than touchDown hides the tips, so they last no longer than the press. An
    // empty title means there is nothing to tell, and touchDown then shows nothing.
    if (event != engine::Control::touchDown)
        client().uiSystem.hideTips();
    else if (!tipsTitle.empty())
        show_tips(tipsTitle, "", tipsDetail);
}

} // namespace qelvo
