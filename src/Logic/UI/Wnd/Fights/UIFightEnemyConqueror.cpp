/*
 * Puts a question with two fixed answers to the player; the question's text and the handler for
 * the answer arrive together by event, and each new event replaces both.
 */
#include "Logic/UI/Wnd/Fights/UIFightEnemyConqueror.h"

#include "Foundation/Calls.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UIFightEnemyConqueror::UIFightEnemyConqueror() {
    bind("lblTip", lblTip);
    bind("lblDescTitle%d", lblDescTitles);
    bind("lblDesc%d", lblDescs);
    on("onClickBtnOption0", [this] { onClickBtnOption(0); });
    on("onClickBtnOption1", [this] { onClickBtnOption(1); });
}

void UIFightEnemyConqueror::onLoaded() {
    // Resetting comes before listening, because onReset clears onClick and would drop a handler
    // that had already arrived.
    reset();
    lblDescTitles[0]->setString(text("FIGHT_CONQUER_YES"));
    lblDescs[0]->setString(text("FIGHT_CONQUER_CONTINUE"));
    lblDescTitles[1]->setString(text("FIGHT_CONQUER_NO"));
    lblDescs[1]->setString(text("FIGHT_CONQUER_STOP"));

    registerListenEvent(
        client().nearbyPlayerManager.onConquerorDialog, [this](const std::string& tip, Handler handler) {
            lblTip->setString(tip);
            setOnClick(std::move(handler));
        });
}

void UIFightEnemyConqueror::onClickBtnOption(int option) {
    // A handler that returns false leaves the question open for another choice.
    if (call_copy(onClick, option))
        hide();
}

} // namespace qelvo
