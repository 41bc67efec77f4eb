/*
 * Offers up to three gains for the player's side and reports the one chosen. The selectOptionEvent
 * brings the tip, the handler and the titles, while the types and percentages come from the
 * endless run itself, matched by index. A handler that returns true closes the window. If the run
 * stops climbing meanwhile, the window closes by itself and the fight is left.
 */
#include "Logic/UI/Wnd/Missions/Endless/UISelectSelfBuff.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Mission/EndlessMission.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/UIMissionBuffIcon.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

void SelfBuffOption::updateOption(SelfBuffAdditionType type, int percent) const {
    using enum MissionBuffIconType;
    // One pair of icons for each SelfBuffAdditionType, in the order of the enum; a new type needs
    // its pair at the same index.
    constexpr std::pair<MissionBuffIconType, MissionBuffIconType> icons[] = {{hp, none}, {attack, none},
        {speed, none}, {hp, attack}, {hp, speed}, {speed, attack}, {allProperties, none}};

    // As unsigned, a negative type becomes a huge index, so the one comparison below refuses it
    // too.
    const auto index = static_cast<unsigned>(type);
    if (index >= std::size(icons))
        return;

    iconA->showBuff(icons[index].first, percent);
    iconB->showBuff(icons[index].second, percent);
}

UISelectSelfBuff::UISelectSelfBuff() {
    bind("lblTip", lblTip);
    for (int i = 0; i < std::ssize(options); ++i) {
        bind(text_format("nodeBuffTypeA%d", i), options[i].iconA);
        bind(text_format("nodeBuffTypeB%d", i), options[i].iconB);
        bind(text_format("lblDesc%d", i), options[i].lblDesc);
        on(text_format("onClickBtnOption%d", i), [this, i] { onClickBtnOption(i); });
    }
}

void UISelectSelfBuff::onLoaded() {
    reset();
    registerListenEvent(client().missionManager.selectOptionEvent,
        [this](const std::string& tip, const MissionManager::Choice& choose,
            const std::vector<std::string>& titles) {
            lblTip->setString(tip);
            setOnClick(choose);
            showOffers(titles);
        });
    registerListenEvent(client().missionManager.endlessMissionEvent, [this] {
        if (client().missionManager.getEndlessMissionInfo().isClimbing())
            return;
        hide();
        client().getWorldBroadcast()->onFightExit();
    });
}

void UISelectSelfBuff::showOffers(const std::vector<std::string>& titles) {
    const auto& offers = client().missionManager.getEndlessMissionInfo().getSelfAdditionOptions();
    for (size_t i = 0; i < std::size(options); ++i) {
        if (i < titles.size())
            options[i].lblDesc->setString(titles[i]);
        // The server counts types from 1, so 4 becomes 3, hpAndAttack, and shows the hp and attack
        // icons. A type of 0 or less leaves the icons as they were.
        if (i < offers.size() && offers[i].get_addition_type() > 0)
            options[i].updateOption(
                SelfBuffAdditionType{offers[i].get_addition_type() - 1}, offers[i].get_addition_percentage());
    }
}

void UISelectSelfBuff::onClickBtnOption(int index) {
    if (call_copy(onClick, index))
        hide();
}

} // namespace qelvo
