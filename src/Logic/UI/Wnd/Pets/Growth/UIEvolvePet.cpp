/*
 * Shows what the selected pet would become, with the skills, sacrifices, level and coins involved,
 * and has the server evolve it. The base class supplies the list, the target and its next form;
 * showSelection() fills in the rest. The button leads through checkConditions() to
 * sendEvolveRequest(), which locks the page until the answer is there. On success celebrate()
 * keeps the lock while the effect plays, opens the success window and starts the page anew; any
 * other answer just unlocks it.
 */
#include "Logic/UI/Wnd/Pets/Growth/UIEvolvePet.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Pets/PetGrowth.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Values.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Pets/Lists/NpcGrowth.h"
#include "Logic/Managers/Pets/PetRequests.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Sounds.h"
#include "Logic/UI/Ctrl/Menus/UIPullDownMenu.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Pets/PetTicks.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int targetTag = 101, previewTag = 102;
constexpr int noSkill = -1;

/// A type's talent is the last of its skills.
int talent_of(const std::shared_ptr<Npc>& pet) {
    // A missing pet and a type without skills both yield noSkill, so callers needn't tell them
    // apart.
    return pet && !pet->getType().represent_skills.empty() ? pet->getType().represent_skills.back() : noSkill;
}

// Having no skill counts as known, because name_of() has a text for it. Any other id must pass
// this test before name_of() is called, which uses the skill unchecked.
bool is_known(int skillId) {
    return skillId == noSkill || client().skillModule.getActiveSkillType(skillId);
}

std::string name_of(int skillId) {
    return skillId == noSkill ? text("TIPS_NULL") : client().skillModule.getActiveSkillType(skillId)->name;
}

} // namespace

UIEvolvePet::UIEvolvePet()
    : ChangePage(Page::evolve, {list_pets_to_evolve, &NpcType::evolve_next}, targetTag, previewTag) {
    bind("PetEvolveTableView", tableView);
    bind("btnOnEvolve", changeButton);
    bind("layerEffectShow", stage);
    bind("layerEvolveNeed", needArea);
    bind("nodeBeforeEvolve", target.node);
    bind("labBeforeEvolve", target.label);
    bind("nodeAfterEvolve", next.node);
    bind("labAfterEvolve", next.label);

    for (int i = 0;
         const char* name : {"layerEvolveShow", "layerEvolve", "layerEvolveTableView", "layerBtnEvolve"})
        bindOptional(name, unusedLayers[i++]);
    bind("layerSkill%d", layerSkill, 1);
    bind("labSkill%dLeft", labSkillLeft, 1);
    bind("labSkill%dRight", labSkillRight, 1);
    bind("labEvolveNeedLevel", labEvolveNeedLevel);
    bind("labCoinCost", labCoinCost);
    bind("pullDownSort", pullDownSort);
    on("onBtnEvolve", &UIEvolvePet::onBtnEvolve);
}

void UIEvolvePet::onLoaded() {
    ChangePage::onLoaded();
    // The price is passed as a function, since it changes with the selected pet and not only with
    // the money.
    followPrice(client().player.getCoin(), labCoinCost, [this] { return coinCost(); });
    init_sort_menu(*pullDownSort, [this](npc_util::SortMode mode) { rows.sortNpc(mode); });
}

void UIEvolvePet::onShow() {
    showAction();
    refreshAndChoose();
    client().getHintManager()->closeHint(HintManager::petEvolve);
    npc_util::refreshCheckedEvolvePet();
}

void UIEvolvePet::showAction() {
    ChangePage::showAction();
    tableView->playEffect(EFFECT_IN, RIGHT_TO_LEFT, 0.3f, 0.3f);
}

void UIEvolvePet::hideAction() {
    tableView->playEffect(EFFECT_OUT, LEFT_TO_RIGHT, 0.3f, 0.3f);
    ChangePage::hideAction();
}

void UIEvolvePet::runTableViewAction() {
    // A refresh keeps the selection if it can. Dropping it first makes the page choose afresh.
    rows.unselect();
    refreshAndChoose();
}

/// The list is in its own order again, and the menu says so.
void UIEvolvePet::refreshList() {
    pullDownSort->resetMenu();
    ChangePage::refreshList();
}

// What the selected pet would become

void UIEvolvePet::showSelection() {
    // Cleared even if there is no next form, so that skills found for an earlier pet can't end up
    // in the arguments of the success window.
    newSkills = {};
    set_visible({layerSkill[0], layerSkill[1], needArea}, next.pet != nullptr);
    if (!next.pet)
        return;

    showTalents();
    showGeneralSkill();
    showSacrifices(Sacrifices::forEvolving(target.pet));
    showNeeds();
}

void UIEvolvePet::showTalents() {
    const int before = talent_of(target.pet), after = talent_of(next.pet);
    // Both names are needed for the comparison. If one skill can't be found, newSkills.talent
    // stays at -1.
    if (!is_known(before) || !is_known(after))
        return;

    newSkills.talent = after;
    labSkillLeft[0]->setString(name_of(before));
    labSkillRight[0]->setString(name_of(after));
}

void UIEvolvePet::showGeneralSkill() {
    const std::vector<int>& had = target.pet->getType().represent_skills;
    const std::vector<int>& will = next.pet->getType().represent_skills;
    // The last skill is the talent and is left out; writing it as i + 1 also keeps an empty list
    // from wrapping round. From {1, 2, 9} to {1, 3, 9} the gain is 3. If several are new, the last
    // one is shown: {1, 3, 4, 9} gives 4.
    for (size_t i = 0; i + 1 < will.size(); ++i) {
        if (contains(had, will[i]))
            continue;
        if (!is_known(will[i]))
            return;
        newSkills.general = will[i];
    }

    // A gained skill replaces nothing, so the left side always says that there is none. The right
    // side says the same if nothing is gained.
    labSkillLeft[1]->setString(name_of(noSkill));
    labSkillRight[1]->setString(name_of(newSkills.general));
}

void UIEvolvePet::showNeeds() {
    // The level and the coins are taken from the pet's present evolve level, not from that of its
    // next form.
    const int level = target.pet->getEvolveLevel().npc_min_level;
    labEvolveNeedLevel->setString(level_text(level));
    labEvolveNeedLevel->setColor(need_color(target.pet->getLevel() >= level));
    labCoinCost->setString(std::to_string(coinCost()));
    labCoinCost->setColor(need_color(can_pay(client().player.getCoin(), coinCost())));
}

int UIEvolvePet::coinCost() const {
    // The price may be asked for when the money changes while no pet is selected, hence the 0.
    return target.pet ? target.pet->getEvolveLevel().costs_coin : 0;
}

// Evolving

void UIEvolvePet::onBtnEvolve() {
    if (target.pet && checkConditions())
        sendEvolveRequest();
}

// Stops at the first obstacle, so the player is told of one at a time. Coins come last: the shop
// is offered only when nothing else is in the way.
bool UIEvolvePet::checkConditions() const {
    const int level = target.pet->getEvolveLevel().npc_min_level;
    if (!next.pet)
        toast("EVOLVE_PET_MAX_LEVEL");
    else if (target.pet->getLevel() < level)
        toast("EVOLVE_PET_LEVEL_LIMIT", level);
    else
        return checkSacrifices() && checkCostsCoin(coinCost());
    return false;
}

void UIEvolvePet::sendEvolveRequest() {
    // The page may show another pet by the time that the success window needs these.
    const std::vector<long long> result{next.pet->getType().type_id, newSkills.talent, newSkills.general};
    // A missing reply is treated like a refusal. The callback is bound to the life of the page, as
    // it uses `this`.
    const auto onEnd = [this, result](const ResponseNpcEvolve* reply) {
        if (reply && reply->get_ret() == ResponseNpcEvolve::ok)
            celebrate(result);
        else
            setLocked(false);
    };
    // Locked before the request goes out, so that the answer, however fast, finds the lock in
    // place.
    setLocked(true);
    evolve_pet(target.pet->id, ids_of(sacrifices.getFeeds()), alive.only(onEnd));
}

/// `result` is what the success window is opened with.
void UIEvolvePet::celebrate(const std::vector<long long>& result) {
    playEvolveEffect([] { client().playSound(sounds::transformation, false); });
    // `end` is made now, while the lock of this request is on, and not when the time is up;
    // otherwise it could be tied to a later lock. If the player has left the page by then, the
    // window still opens with the stored result and only the new start is skipped.
    registerTimeOutProc(Seconds(2), [result, end = atEndOfLock([this] { beginAnew(); })]() mutable {
        client().uiSystem.openWnd("pet_evolve_success", result);
        end();
    });
}

} // namespace qelvo
