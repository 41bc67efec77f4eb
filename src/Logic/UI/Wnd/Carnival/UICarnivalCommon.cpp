/*
 * Shows one carnival's picture, title, time and targets. onEnter puts the window's arguments into
 * asked; showCarnival looks that key up and copies it to shown once the carnival is found. The
 * cells read targets and shown, which are replaced together, so the rows still match their
 * carnival when a lookup fails. New progress and taken awards run showCarnival alone, without the
 * slide-in and the lights of refreshUI.
 */
#include "Logic/UI/Wnd/Carnival/UICarnivalCommon.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Carnival/TargetCells.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

CarnivalCommon& carnivals() {
    return client().getCarnivalManager()->get<CarnivalCommon>();
}

} // namespace

UICarnivalCommon::UICarnivalCommon() {
    bind("tabviewAward", tabviewAward);
    bind("sprAd", sprAd);
    bind("sprTitle", sprTitle);
    bind("lblTime", lblTime);
    bind("flyContainer", flyContainer);
    for (auto& [name, sprite] : lights.sprites)
        bindOptional(name, sprite);
}

void UICarnivalCommon::initUI() {
    attachTo(*tabviewAward);
    registerListenEvent(carnivals().progressChanged, [this] { showCarnival(); });
    registerListenEvent(carnivals().awardTaken, [this] { showCarnival(); });
    popup.init(*this, flyContainer);
}

void UICarnivalCommon::onEnter() {
    UIWndBase::onEnter();
    // Anything but exactly two arguments leaves the content untouched. With {3, 1007}, type id 3
    // and id 1007 are asked for.
    if (const std::vector<long long>& args = getWndArgs(); args.size() == 2) {
        asked = {static_cast<int>(args[0]), args[1]};
        refreshUI();
    }
}

void UICarnivalCommon::refreshUI() {
    showCarnival();
    tabviewAward->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    lights.start();
}

void UICarnivalCommon::showCarnival() {
    const CarnivalCommonInfo* info = carnivals().getCarnivalCommonInfoById(asked.first, asked.second);
    if (!info)
        return;

    shown = asked;
    // Has to be fetched before reloadData, since the row count and the cells are taken from it.
    targets = carnivals().getCarnivalCommonCellInfosById(shown.first, shown.second);
    tabviewAward->setScrollDistance({1, 1}); // stops it
    tabviewAward->reloadData();

    show_picture(sprAd, info->left_pic);
    // A title whose frame can't be set is hidden, so the picture of the carnival before doesn't
    // stay.
    sprTitle->setVisible(sprTitle->initWithSpriteFrame(ImagePathConfig::getSprFrameByPath(info->title_pic)));
    lblTime->setVisible(!info->time.empty());
    lblTime->setString(info->time);
}

unsigned UICarnivalCommon::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(targets.size());
}

void UICarnivalCommon::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellCarnivalCommon*>(cell))
        row->setContent(
            {targets[index].target}, targets[index], shown.first, shown.second, getTouchPriority());
}

} // namespace qelvo
