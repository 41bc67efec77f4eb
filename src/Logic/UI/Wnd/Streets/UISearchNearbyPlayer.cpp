/*
 * Offers three groups of filters and a name field, and starts one of two searches. A tap on a
 * filter button changes only the window's own choice; the manager hears of it with OK. The choice
 * holds one condition per group, in the order gender, state, strength, and the same group number
 * picks the tab group. A typed name takes precedence, and the filters are then not sent.
 */
#include "Logic/UI/Wnd/Streets/UISearchNearbyPlayer.h"

#include "Engine/Controls/EditBox.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Values.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/TextField.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

namespace {

using Request = RequestNearbyPlayers;

constexpr int shortestName = 3, longestName = 7;

// The conditions must differ across all groups, not just within one, because they are the keys of
// filterButtons.
constexpr struct Filter {
    const char *button, *selector, *title;
    size_t group;
    int condition;
} filters[] = {
    {"btnMan", "onClickBtnMan", "SEARCH_MAN", 0, Request::male},
    {"btnWoman", "onClickBtnWoman", "SEARCH_WOMAN", 0, Request::female},
    {"btnAllSex", "onClickBtnAllSex", "SEARCH_ALL", 0, Request::anyGender},
    {"btnUnfree", "onClickBtnUnfree", "SEARCH_UNFREE", 1, Request::conquered},
    {"btnFree", "onClickBtnFree", "SEARCH_FREE", 1, Request::free},
    {"btnAllState", "onClickBtnAllState", "SEARCH_ALL", 1, Request::anyState},
    {"btnWeak", "onClickBtnWeak", "SEARCH_WEAK", 2, Request::weaker},
    {"btnFit", "onClickBtnFit", "SEARCH_FIT", 2, Request::matching},
    {"btnAllFight", "onClickBtnAllFight", "SEARCH_ALL", 2, Request::anyStrength},
};

const std::vector<int> everybody{Request::anyGender, Request::anyState, Request::anyStrength};

} // namespace

UISearchNearbyPlayer::UISearchNearbyPlayer() {
    bind("layerEditBox", layerEditBox);
    bind("btnOK", btnOK);
    bind("lblSex", lblSex);
    bind("lblState", lblState);
    bind("lblFightPoint", lblFightPoint);
    bind("lblName", lblName);
    for (const Filter& filter : filters) {
        // The subscript creates the entry, and a std::map keeps its entries in place as more are
        // added, so the bound pointer stays valid.
        bind(filter.button, filterButtons[filter.condition]);
        on(filter.selector, [this, filter] { windowFilter[filter.group] = filter.condition; });
    }

    on("onClickBtnReturn", [this] { hide(); });
    on("onClickBtnOK", [this] {
        onOK();
        hide();
    });
}

// Defined here, where EditBox is a complete type; the header only declares it.
UISearchNearbyPlayer::~UISearchNearbyPlayer() = default;

void UISearchNearbyPlayer::onLoaded() {
    nameField =
        add_text_field(*layerEditBox, {"EDIT_BOX_BG", longestName, text("NEARBY_SEARCH_PLAYER_NAME")});
    lblSex->setString(text("SEARCH_SEX"));
    lblState->setString(text("SEARCH_STATE"));
    lblFightPoint->setString(text("SEARCH_FIGHT_POINT"));
    lblName->setString(text("SEARCH_CONDITION"));
    btnOK->setTitleLabelString(text("BUTTON_OK"));

    for (const Filter& filter : filters) {
        UIControlButton* button = filterButtons[filter.condition];
        button->setTitleLabelString(text(filter.title));
        groups[filter.group].addButton(button);
    }

    windowFilter = client().nearbyPlayerManager.getNearbyPlayerExploreFilter();
    // The groups index this list from 0 to 2, so a stored filter of another size is replaced as a
    // whole.
    if (windowFilter.size() != groupCount)
        windowFilter = everybody;
}

void UISearchNearbyPlayer::onShow() {
    // Marks the buttons of the current choice. A condition without a button leaves its group as it
    // is.
    for (size_t group = 0; group < groupCount; ++group)
        if (const auto* chosen = find_in(filterButtons, windowFilter[group]))
            groups[group].selectTabButtons(*chosen);
}

void UISearchNearbyPlayer::onOK() {
    NearbyPlayerManager& nearby = client().nearbyPlayerManager;
    const std::string& name = nameField->getText();
    // Only an empty name with all three groups wide open counts as a search for all. Tapping
    // btnWoman alone gives female, anyState, anyStrength, which does not.
    nearby.setSearchAll(name.empty() && windowFilter == everybody);
    client().getHintManager()->onRefreshHint(HintManager::nearbySearch);

    if (name.empty()) {
        // The filter has to be in place before the request that follows.
        nearby.setNearbyPlayerExploreFilter(windowFilter);
        nearby.requestNearbyPlayers(false);
    } else if (const int length = utf8_length(name); length >= shortestName && length <= longestName) {
        nearby.requestSearchNearByPlayer(name);
    } else {
        toast("NEARBY_SERCHER_NOT_EXIST");
    }
}

} // namespace qelvo
