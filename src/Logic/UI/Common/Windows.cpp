/*
 * Answers whether the camp is undisturbed, and opens the shared message box with one button or
 * with two. In both forms the caller's callback moves into a lambda that receives the index of the
 * pressed button.
 */
#include "Logic/UI/Common/Windows.h"

#include "Foundation/Calls.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/PlotMoviesManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/UI/Guide/GuideManager.h"
#include "Logic/UI/Wnd/UIMsgBox.h"

namespace qelvo {

bool is_camp_idle() {
    const Client& game = client();
    return game.sceneManager.getRunningSceneName() == "basecamp" && !game.player.getIsPlayerFirstLogin() &&
           !game.guideManager.hasGuideHint() && !game.plotManager.isPlotShowing() &&
           !game.plotMoviesManager.isMovieShowing();
}

void inform(const std::string& message, std::function<void()> onOK) {
    client().uiSystem.MsgBox(text("TITLE_OF_INFORMATION"), message,
        [onOK = std::move(onOK)](int) { call_copy(onOK); }, {text("BUTTON_OK")});
    // This has to follow MsgBox, as the box can be looked up by name only once it is built.
    if (auto* box = existing_window<UIMsgBox>("msg_box"))
        box->letCloseAnswer();
}

void confirm(const std::string& question, std::function<void()> onOK) {
    confirm(text("TITLE_OF_INFORMATION"), question, std::move(onOK));
}

void confirm(const std::string& title, const std::string& question, std::function<void()> onOK) {
    // Buttons count from 0 in the order of the list below: "Cancel" is 0 and "OK" is 1. Other
    // answers drop onOK, which must not be empty, since calling an empty std::function throws.
    constexpr int okButton = 1;
    client().uiSystem.MsgBox(title, question,
        [onOK = std::move(onOK)](int button) {
            if (button == okButton)
                onOK();
        },
        {text("BUTTON_CANCEL"), text("BUTTON_OK")});
}

} // namespace qelvo
