/*
 * Works out whether a player may enter a mission and what it costs in diamonds when vitality or
 * entries run short. The two DiamondEntry makers ask the price manager and turn its answers into a
 * price or a refusal key. prepare_diamond_button turns such an entry into the button's cost,
 * colour and refusal, and leaves the level check to the click.
 */
#include "Logic/UI/Ctrl/Missions/EntryButtons.h"

#include "Core/Npc/Npc.h"
#include "Foundation/Saturated.h"
#include "Logic/Mission/ExpressPayManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"

namespace qelvo {

namespace {
constexpr DiamondEntry paidTooOften{0, "MISSION_PAY_MAX"};
}

// The cost must not be negative, as the cast to unsigned would turn it into a huge one.
bool lacks_vitality(int cost) {
    return client().player.getVP().getValue() < static_cast<unsigned>(cost);
}

bool lacks_entries(int chapterId, int sectionId) {
    const MissionManager& missions = client().missionManager;
    return missions.getMissionCompleteNum(chapterId, sectionId) >=
           missions.getMissionTotalNum(chapterId, sectionId);
}

std::string level_warning(int chapterId, int sectionId) {
    const int limit = client().missionManager.getMissionLevelLimit(chapterId, sectionId);
    // A character exactly at the limit may enter.
    if (client().player.getCharacter().npc->getLevel() >= limit)
        return "";
    return cut_utf8(text("MISSION_REACH_LEVEL_OPEN", limit), 63);
}

DiamondEntry DiamondEntry::forCommonMission(int vpCost) {
    int price = 0;
    const int answer = client().expressPayManager.getEnterCommonMissionExpressPay(
        client().player.getExpressPayInfo().normalVpPays, vpCost, price);
    // Any answer other than a price reaches the player as having paid too often.
    return answer == ExpressPayManager::priced ? DiamondEntry{price} : paidTooOften;
}

DiamondEntry DiamondEntry::forActivityMission(int vpCost, bool vitalityShort, bool entriesUsedUp) {
    const ExpressPayManager& prices = client().expressPayManager;
    const ExpressPayInfo& paid = client().player.getExpressPayInfo();

    // What isn't short counts as priced at 0, so the sum at the end serves one lack or both: 30
    // for vitality and 50 for an entry make 80.
    int vpPrice = 0, entryPrice = 0;
    const int vpAnswer = vitalityShort
                             ? prices.getEnterActiveMissionVPExpressPay(paid.activityVpPays, vpCost, vpPrice)
                             : ExpressPayManager::priced;
    const int entryAnswer =
        entriesUsedUp ? prices.getEnterActiveMissionLimitExpressPay(paid.activityLimitPays, entryPrice)
                      : ExpressPayManager::priced;

    // This goes first: payments used up for either lack refuse the whole entry, even if the other
    // has a price.
    if (vpAnswer == ExpressPayManager::usedUp || entryAnswer == ExpressPayManager::usedUp)
        return paidTooOften;
    if (vpAnswer == ExpressPayManager::notForSale)
        return {0, "MISSION_NO_VP"};
    if (entryAnswer != ExpressPayManager::priced)
        return vitalityShort ? DiamondEntry{} : paidTooOften;
    // 0LL makes the addition run in long long, so two large prices can't overflow before they are
    // cut to an int.
    return {saturated(0LL + vpPrice + entryPrice)};
}

void prepare_diamond_button(
    UIDiamondButton& button, DiamondEntry entry, int chapterId, int sectionId, std::function<void()> enter) {
    const char* refusalKey = entry.refusalKey;
    // Diamonds are checked only if the entry has no refusal of its own, so that one's text wins.
    if (!refusalKey && !has_diamonds(entry.price))
        refusalKey = "NOT_ENOUGH_DIAMOND";

    button.setCost(entry.price);
    button.setCostColor(refusalKey ? colors::warningRed : colors::white);
    enable_unless(&button, refusalKey ? refuse_with(text(refusalKey)) : Refusal());
    // The level is looked up at the click, so a level gained after this call counts.
    button.setOnClicked([chapterId, sectionId, enter = std::move(enter)] {
        if (const std::string warning = level_warning(chapterId, sectionId); !warning.empty())
            return toast_text(warning);
        enter();
    });
}

} // namespace qelvo
