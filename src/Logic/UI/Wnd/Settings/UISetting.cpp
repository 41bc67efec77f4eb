/*
 * Runs the settings window. Each opening reads the music and sound flags and the zone name from
 * the stored profile, then builds `rows`, the entries of `allRows` that suit the current login
 * type. The table asks for its cells by index into `rows`, and a touch goes through the entry's
 * member pointer to one of the handlers below. Handlers that change a setting write it to the
 * profile at once, so nothing is left to save when the window closes.
 */
#include "Logic/UI/Wnd/Settings/UISetting.h"

#include "Core/Profile/Settings.h"
#include "Core/Profile/UserProfile.h"
#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Managers/MusicManager.h"
#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Managers/SoundManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Settings/UICellSettings.h"
#include "Logic/UI/Wnd/Settings/UIExchangeCode.h"
#include "Logic/Update/UpdateManager.h"
#include "platform/Application/Native.h"
#include "platform/Application/UMeng.h"
#include "platform/Publisher/Vensolix.h"

namespace qelvo {

namespace {

constexpr int visitor = 1;

// Makes one change to the stored profile: `change` runs between `open` and `save`, so a handler
// can't forget either step.
template<class Change> void change_profile(Change change) {
    UserProfile profile;
    profile.open();
    change(profile);
    profile.save();
}

/// The next start of the game asks for another account.
void clearLoginStatus() {
    // The login is wiped and saved before the message box appears, because the box's only answer
    // ends the application.
    change_profile([](UserProfile& profile) {
        profile.setAuth("", "");
        profile.setLastLoginType(UserProfile::NoLogin);
    });
    native::message_box(text("TITLE_OF_INFORMATION"), text("SWITCH_ACCOUNT_AND_EXIT"),
        [](int) { native::exitApp(); }, {text("BUTTON_OK")});
}

} // namespace

// The order here is the order on the screen. Fields left out take the defaults of SettingInfo, so
// a row without a fourth value gets no check box; the bind row spells out nullptr just to reach
// `forVisitors`. `rows` keeps pointers into this array, which is why it has to be static.
const UISetting::SettingInfo UISetting::allRows[] = {
    {"ICON_EXCHANGE_CODE", "SETTING_EXCHANGE_CODE", &UISetting::showExchangeCode},
    {"ICON_MUSIC", "SETTING_MUSIC", &UISetting::changeMusicState, &UISetting::musicOn},
    {"ICON_SOUND", "SETTING_SOUND", &UISetting::changeSoundState, &UISetting::soundOn},
    {"ICON_BIND", "SETTING_BIND", &UISetting::bindAccount, nullptr, true},
    {"ICON_SWITCH", "SETTING_SWITCH", &UISetting::switchAccount},
    {"ICON_SERVICE", "SETTING_SERVICE", &UISetting::showFeedback},
    {"ICON_SIGN_IN", "SETTING_SIGNIN", &UISetting::openSignIn},
    {"ICON_PROCLAMATION", "SETTING_PROCLAMATION", &UISetting::showProclamation},
};

UISetting::UISetting() {
    bind("tabview", tabview);
    bindOptional("meizi", meizi);
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("currentServer", currentServer);
    on("onClickBtnClose", &UISetting::prepareToHide);
}

void UISetting::onLoaded() {
    attachTo(*tabview);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);
}

// The flags have to be read before refreshLoginStatus, whose reload draws the check boxes from
// them.
void UISetting::onShow() {
    UserProfile profile;
    profile.open();
    musicOn = profile.isMusicOn();
    soundOn = profile.isSoundOn();
    setServerNameAndVersionNum(profile.getZoneName());
    refreshLoginStatus();

    panels.showAction();
    menuCover.set(true);
}

// The close button leads here rather than straight to `hide`, which is handed to the panels'
// closing movement as its callback.
void UISetting::prepareToHide() {
    panels.hideAction([this] { hide(); });
}

void UISetting::onHide() {
    // Done here and not in prepareToHide, since bindAccount closes the window by name and skips
    // the panels' movement.
    menuCover.set(false);
}

void UISetting::setServerNameAndVersionNum(const std::string& zoneName) {
    // Zone "East" and version "1.2" give "East  v1.2".
    currentServer->setString(zoneName + "  v" + UpdateManager::getSingleton().getCurrentVersion());
}

// The list

void UISetting::refreshLoginStatus() {
    // A visitor sees all eight rows. Anyone else sees seven: the bind row at index 3 drops out and
    // the switch row moves up from 4 to 3. Cell indexes therefore count in `rows`, not in
    // `allRows`.
    const bool isVisitor = Vensolix::getSingleton().loginType() == visitor;
    rows.clear();
    for (const SettingInfo& row : allRows)
        if (isVisitor || !row.forVisitors)
            rows.push_back(&row);
    tabview->reloadData();
}

unsigned UISetting::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(rows.size());
}

void UISetting::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* view = dynamic_cast<UICellSettings*>(cell);
    // A cell of another class, or an index past the end of `rows`, is left as it is.
    if (!view || index >= rows.size())
        return;
    const SettingInfo& row = *rows[index];
    view->setIcon(row.icon);
    view->setTitle(text(row.title));
    view->showCheckBox(row.isOn);
    // `isOn` is tested first because a null member pointer must not be followed; rows that aren't
    // switches come out unchecked.
    view->setCheck(row.isOn && this->*row.isOn);
}

void UISetting::onTabCellTouched(UICellBase* cell) {
    const unsigned index = cell->getIdx();
    if (index >= rows.size())
        return;
    (this->*rows[index]->touched)();
    // Draws the touched cell again, so that a switch shows the flag its handler has just flipped.
    onCellAtIndex(cell, index);
}

// What the rows do

void UISetting::changeMusicState() {
    MusicManager& music = *client().getMusicManager();
    // The flag is flipped first; the manager's state and the saved value both follow from it.
    musicOn = !musicOn;
    if (musicOn) {
        music.unMute(false, true);
        music.playLastBG(true);
    } else {
        music.mute(false, true);
    }
    change_profile([this](UserProfile& profile) { profile.setMusicOn(musicOn); });
}

void UISetting::changeSoundState() {
    SoundManager& sounds = *client().getSoundManager();
    soundOn = !soundOn;
    soundOn ? sounds.unMute(true) : sounds.mute(true);
    change_profile([this](UserProfile& profile) { profile.setSoundOn(soundOn); });
}

void UISetting::showExchangeCode() {
    // The window is opened before it gets its texts, because `openWnd` is what returns it. The
    // cast gives null if there is no such window, and then nothing is set up.
    auto* entry = dynamic_cast<UIExchangeCode*>(client().uiSystem.openWnd("exchange_code"));
    if (!entry)
        return;
    entry->setTitle(text("CDKEY"));
    entry->setDefaultString(text("CDKEY_INPUT_INVALID_WARNING"));
    entry->setBtnString(text("EXCHANGE"));
    // The reply may be null. Any result but `redeemed` leaves the window open for another try. The
    // inner callback captures nothing and closes the window by name, so it doesn't rely on `entry`
    // still being there when the reply comes.
    entry->setBtnCallBack([](const std::string& code) {
        client().getCarnivalManager()->redeemGiftCode(code, [](const ResponseCarnivalCDKey* reply) {
            if (reply && reply->get_ret() == ResponseCarnivalCDKey::redeemed)
                client().uiSystem.closeWnd("exchange_code");
        });
    });
}

void UISetting::bindAccount() {
    // Closing the window also takes care of the list: the next onShow builds `rows` anew for the
    // new login type.
    Vensolix::getSingleton().bindAccount([] {
        change_profile([](UserProfile& profile) { profile.setLastLoginType(UserProfile::AccountLogin); });
        client().uiSystem.closeWnd("setting");
    });
}

void UISetting::switchAccount() {
    // The position of BUTTON_OK in the button list below; BUTTON_RETURN is 1 and changes nothing.
    // If the buttons change places, this has to change too.
    constexpr int ok = 0;
    client().uiSystem.MsgBox(text("TITLE_OF_INFORMATION"), text("CONFIRM_SWITCH_ACCOUNT"),
        [](int button) {
            if (button == ok)
                Vensolix::getSingleton().logout(clearLoginStatus);
        },
        {text("BUTTON_OK"), text("BUTTON_RETURN")});
}

void UISetting::showFeedback() {
    UMeng::showFeedBack();
}

void UISetting::openSignIn() {
    client().uiSystem.openWnd("signin");
}

void UISetting::showProclamation() {
    if (client().proclamationManager.getProclamationMessageListSize() > 0)
        client().uiSystem.openWnd("proclamation");
    else
        toast("NO_PROCLAMATION");
}

} // namespace qelvo
