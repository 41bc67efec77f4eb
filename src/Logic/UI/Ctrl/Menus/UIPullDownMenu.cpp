/*
 * Builds a list of choice buttons from texts and keeps it, the main button and the frame in step
 * with the chosen index and the open state. initMenu fills the menu group; a tap on a choice goes
 * through choose to setOpen, which starts the fold or unfold and ends in refresh. Choice n has its
 * text at n + 1, as the title comes first.
 */
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Menus/UIMenuGroup.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

namespace {

constexpr int mostChoices = 10;
constexpr float width = 142, closedHeight = 55;
constexpr float choiceHeight = 65, frameHeight = 90; // of the open list: each choice, and the rest
constexpr engine::Size titleSize{130, 55};
constexpr engine::Color3 withoutChoices = colors::greyText;
/// The open list goes before what it covers in its window.
constexpr int touchAdvance = 5;

} // namespace

UIPullDownMenu::UIPullDownMenu() {
    bind("menuGroup", menuGroup);
    bind("spr9Bcg", spr9Bcg);
    bind("btnMain", btnMain);
    bind("sprDown", sprDown);
    bind("btnDown", btnDown);
    on("onBtnMain", &UIPullDownMenu::onBtnMain);
    on("onBtnDown", &UIPullDownMenu::onBtnMain);
}

void UIPullDownMenu::initMenu(const std::vector<std::string>& newTexts) {
    cleanMenu();
    texts = newTexts;
    if (texts.size() > 1 + mostChoices)
        texts.resize(1 + mostChoices);
    // Choices go in from last to first: 4 texts give choices 2, 1, 0 as children 0, 1, 2. With no
    // text, or just a title, the loop doesn't run.
    for (int choice = static_cast<int>(texts.size()) - 2; choice >= 0; --choice)
        menuGroup->addChild(addButton(choice));
    // The new buttons stand at their open places now, which the group has to record before it
    // folds them.
    menuGroup->savePosition();
    refresh();
}

UIControlButton* UIPullDownMenu::addButton(int choice) {
    auto* title =
        engine::create<engine::LabelTTF>(texts[static_cast<size_t>(choice) + 1], "Helvetica-Bold", 28.f);
    title->setDimensions(titleSize);
    title->setVerticalAlignment(engine::VerticalAlignment::center);
    auto* picture = engine::create<engine::Sprite>();
    load_picture_key(picture, "BUTTON_IMAGE_PATH");

    auto* button = UIControlButton::create(title, picture);
    button->setTag(choice);
    button->setPosition(0, static_cast<float>(choice) * choiceHeight);
    button->addTarget(button, engine::Control::touchUpInside,
        alive.only([this, choice](engine::Control*, unsigned) { choose(choice); }));
    return button;
}

// The texts go first, so the refresh inside resetMenu already shows the menu as empty.
void UIPullDownMenu::cleanMenu() {
    texts.clear();
    menuGroup->removeAllChildren();
    resetMenu();
}

void UIPullDownMenu::resetMenu() {
    // With -1, chosen + 1 in refresh points at the title.
    chosen = -1;
    setOpen(false);
}

void UIPullDownMenu::onLoaded() {
    refresh();
}

// Closes the list but keeps the choice, unlike onHide.
void UIPullDownMenu::onEnter() {
    UIWndBase::onEnter();
    setOpen(false);
}

void UIPullDownMenu::onHide() {
    resetMenu();
}

void UIPullDownMenu::onBtnMain() {
    if (!menuGroup->isRunningAction())
        setOpen(!isOpen);
}

void UIPullDownMenu::choose(int choice) {
    if (!isOpen || menuGroup->isRunningAction())
        return;
    // Stored before closing, since the refresh in setOpen reads it for the button's text. The
    // callback comes last and finds the menu closed.
    chosen = choice;
    setOpen(false);
    call_copy(onChosen, choice);
}

void UIPullDownMenu::setOpen(bool open) {
    if (open != isOpen) {
        isOpen = open;
        if (open)
            menuGroup->unfoldMenu();
        else
            menuGroup->foldMenu();
    }
    // Needed even if the list stays closed, because the choice or the texts may have changed
    // alone.
    refresh();
}

void UIPullDownMenu::refresh() {
    const bool empty = texts.size() < 2;
    // An open list with 3 choices is 3 * 65 + 90 = 285 high. Without choices btnMain takes no
    // touch, which keeps the list closed and size() - 1 from wrapping.
    const float height =
        isOpen ? static_cast<float>(texts.size() - 1) * choiceHeight + frameHeight : closedHeight;
    setContentSize({width, height});
    spr9Bcg->setContentSize({width, height});
    sprDown->setPosition(width / 2, height);
    btnDown->setPosition(width / 2, height);
    set_visible({menuGroup, spr9Bcg, sprDown, btnDown}, isOpen);
    btnDown->setEnabled(isOpen, nullptr);
    if (isOpen)
        set_ui_touch_priority(menuGroup, getTouchPriority() - touchAdvance);

    // While the list is open, the button says what it is about.
    btnMain->setTitleLabelString(
        empty ? "@Str{PULL_DOWN_NO_OPTIONS}" : texts[isOpen ? 0 : static_cast<size_t>(chosen + 1)]);
    btnMain->setTouchEnabled(!empty);
    btnMain->setContentColor(empty ? withoutChoices : colors::white);
}

} // namespace qelvo
