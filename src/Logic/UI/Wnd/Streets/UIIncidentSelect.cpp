/*
 * Presents a question with its speaker and up to three answers, and reports the answer that is
 * tapped. The owner fills the window first, because filling clears both callbacks, then sets the
 * callbacks and shows it. A tap only records the button's tag and passes it on; the window stays
 * open until hide() is called. The recorded tag then tells the slide-out which row was chosen, and
 * the after-hide callback runs once the slide is over.
 */
#include "Logic/UI/Wnd/Streets/UIIncidentSelect.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

UIIncidentSelect::UIIncidentSelect() {
    bindOptional("bottomDark", bottomDark);
    bind("sprSpeaker", sprSpeaker);
    bind("lblTip", lblTip);
    bind("lblName", lblName);
    bind("groupTop", groupTop);
    bind("groupBottom", groupBottom);
    bind("buttonContainer", buttonContainer);
    bind("groupBtn%d", groupBtns);
    bind("button%d", buttons);
    bind("label%d", labels);
    on("onSelectBtnClicked", &UIIncidentSelect::onSelectBtnClicked);
}

void UIIncidentSelect::onLoaded() {
    groupTop->setPosition(0, getContentSize().height);
    groupBottom->setPosition(0, 0);
    sprSpeaker->setPosition(0, 0);
    choices.attach(*this, groupTop, groupBottom, sprSpeaker, groupBtns);
}

void UIIncidentSelect::setIncidentSelectionInfo(const IncidentSelectionInfo& info) {
    selectionCallback = nullptr;
    afterHideCallback = nullptr;
    setSelections(info.selections);
    setSpeaker(info.speakerId);
    lblTip->setString(info.tip);
}

// Spaces the visible rows evenly inside the container. With a height of 300 and two options the
// gap is 300 / 3 = 100, so the rows stand at 200 and 100. The texts are looked up by each button's
// tag, not by the row number, so the tags must match the option ids.
void UIIncidentSelect::setSelections(const std::unordered_map<int, std::string>& selections) {
    if (selections.empty())
        return;

    const auto count = static_cast<int>(selections.size());
    const float height = buttonContainer->getContentSize().height;
    for (int i = 0; i < ChoiceRows::count; ++i) {
        groupBtns[i]->setVisible(i < count);
        choices.setRowY(i, height - height / static_cast<float>(count + 1) * static_cast<float>(i + 1));
        if (i < count)
            labels[i]->setString(value_of(selections, buttons[i]->getTag()));
    }
}

void UIIncidentSelect::setSpeaker(int speakerId) {
    // Both are hidden first, so that an early return leaves nothing of the speaker before. A
    // narrator gets a name but no portrait.
    sprSpeaker->setVisible(false);
    lblName->setVisible(false);

    PlotManager::SpeakerInfo speaker;
    if (speakerId == IncidentSelectionInfo::player) {
        Player& player = client().player;
        const auto& hero = player.getCharacter().npc;
        speaker = {as_typed(player.getPlayerName()), hero ? hero->getHalfPortrait() : ""};
    } else if (speakerId == IncidentSelectionInfo::nobody ||
               !client().plotManager.getSpeakerInfoByID(speakerId, speaker)) {
        return;
    }

    lblName->setString(speaker.name);
    lblName->setVisible(true);
    if (speakerId != PlotManager::narrator && !speaker.imagePath.empty())
        setPortrait(speaker.imagePath);
}

void UIIncidentSelect::setPortrait(const std::string& path) {
    show_picture(sprSpeaker, path);
    sprSpeaker->setAnchorPoint({0, 0});
    sprSpeaker->setFlipX(true);
}

void UIIncidentSelect::onShow() {
    menuCover.set(true);
    choices.in();
    ready = true;
}

void UIIncidentSelect::onSelectBtnClicked(engine::Control* sender, unsigned) {
    if (!ready || !sender)
        return;

    selectedTag = sender->getTag();
    // The handler may refill this window, which clears selectionCallback during the call; hence
    // the copy.
    call_copy(selectionCallback, selectedTag);
}

void UIIncidentSelect::hide() {
    // Taps during the slide-out no longer count.
    ready = false;
    if (!isRunning())
        return UIWndBase::hide();

    const auto chosen = std::find_if(std::begin(buttons), std::end(buttons),
        [this](const UIControlButton* button) { return button->getTag() == selectedTag; });
    // The distance from the first button is the row: a match on the second button gives 1. A tag
    // that no button has gives ChoiceRows::count.
    choices.out(static_cast<int>(chosen - buttons), [this] {
        UIWndBase::hide();
        call_once(afterHideCallback);
    });
}

void UIIncidentSelect::onHide() {
    menuCover.set(false);
}

} // namespace qelvo
