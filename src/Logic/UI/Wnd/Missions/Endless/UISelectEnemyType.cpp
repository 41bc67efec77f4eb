/*
 * Lets the player choose among the options for the next floor, or leave the climb. The manager's
 * selectOptionEvent brings the tip, the titles and the handler, and a click passes the row's index
 * to that handler. The window stays open after a choice until playShowOut is called. The flag
 * `ready` is true from playShowIn to playShowOut, and clicks outside that time are dropped.
 */
#include "Logic/UI/Wnd/Missions/Endless/UISelectEnemyType.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

UISelectEnemyType::UISelectEnemyType() {
    bind("lblTip", lblTip);
    bind("lblFloorNum", lblFloorNum);
    bind("groupTop", groupTop);
    bind("groupBottom", groupBottom);
    bind("sprSpeaker", sprSpeaker);
    bind("layerOption%d", layerOptions);
    bind("btnBcg%d", btnOptions);
    bindOptional("lblDesc%d", lblDescs);

    on("onBtnOk", &UISelectEnemyType::onBtnOk);
    for (int i = 0; i < ChoiceRows::count; ++i) {
        on(text_format("onClickBtnOption%d", i), [this, i] {
            if (ready)
                onClickBtnOption(i);
        });
    }
}

void UISelectEnemyType::onLoaded() {
    reset();
    rows.attach(*this, groupTop, groupBottom, sprSpeaker, layerOptions);

    registerListenEvent(client().missionManager.selectOptionEvent,
        [this](const std::string& tip, const MissionManager::Choice& choose,
            const std::vector<std::string>& titles) {
            lblTip->setString(tip);
            setOnClick(choose);
            // Stops at the shorter of the two lists, so buttons without a title keep their old
            // text.
            for (size_t i = 0; i < std::size(btnOptions) && i < titles.size(); ++i)
                btnOptions[i]->setTitleLabelString(titles[i]);
        });
    registerListenEvent(client().missionManager.endlessMissionEvent, [this] { followClimb(); });
}

void UISelectEnemyType::onShow() {
    playShowIn();
    showFloor();
}

void UISelectEnemyType::showFloor() {
    floor = client().missionManager.getEndlessMissionInfo().getMissionCount() + 1;
    lblFloorNum->setString(cut_utf8(text("MISSION_LEVEL_MISSION", floor), 31));
}

/// A climb can end, or go on, without the player: overnight, or by a floor whose reply was lost.
void UISelectEnemyType::followClimb() {
    const bool isRefused = is_in_fight_scene() && client().uiSystem.isWndOpening("msg_box");
    if (!ready || isRefused)
        return; // the next floor has begun, or the box leads out
    // Floor 1 is shown before a climb has begun, so not climbing means nothing there. If floor 5
    // is shown and the run is no longer climbing, the climb has ended and the window leaves the
    // fight.
    if (floor > 1 && !client().missionManager.getEndlessMissionInfo().isClimbing())
        onBtnOk();
    else
        showFloor();
}

void UISelectEnemyType::onHide() {
    call_once(hideCallBack);
}

void UISelectEnemyType::playShowIn() {
    rows.in();
    ready = true;
}

void UISelectEnemyType::playShowOut() {
    ready = false;
    rows.out(selected, [this] { hide(); });
}

void UISelectEnemyType::onClickBtnOption(int index) {
    selected = index;
    call_copy(onClick, index);
}

void UISelectEnemyType::onBtnOk() {
    if (!ready)
        return;

    // No row was chosen, so -1 replaces an earlier choice before playShowOut hands it to the rows.
    selected = -1;
    playShowOut();
    hide();
    client().getWorldBroadcast()->onFightExit();
}

} // namespace qelvo
