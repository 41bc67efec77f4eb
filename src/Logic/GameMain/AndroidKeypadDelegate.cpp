/*
 * Turns the back key into a question and quits only on the first button.
 */
#include "Logic/GameMain/AndroidKeypadDelegate.h"

#include "Logic/GameMain/Dialogs.h"
#include "Logic/Shortcuts.h"
#include "platform/Application/Native.h"

namespace qelvo {

void AndroidKeypadDelegate::keyBackClicked() {
    show_choice(
        "TITLE_OF_INFORMATION", text("CONFIRM_EXIT_GAME"), {"BUTTON_OK", "BUTTON_CANCEL"}, [](int button) {
            // Buttons are counted in the order given above, so 0 is BUTTON_OK.
            if (button == 0)
                native::exitApp();
        });
}

} // namespace qelvo
