/*
 * Builds the page for studying one skill: its icon on a sheet of paper, a sample row of a skill
 * list, and the study window. The window opens by itself and again whenever the icon is tapped.
 * Both ways go through open_study, which fills the window's members by name before showing it. Its
 * button only raises a toast, so nothing is learnt.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/ColorLayer.h"
#include "GameControl.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Team/SkillTips.h"
#include "Logic/UI/Ctrl/Team/UICellAbility.h"
#include "Logic/UI/Ctrl/Team/UIPlayerSkill.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Team/UISkill.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

namespace {

constexpr int meteor = 310, level = 2;

void show_skill(UIIconSkill& icon, const CharacterSkill& skill) {
    load_picture(icon.getSprIcon(), skill.getType()->icon_path);
    icon.getLblInfo()->setString(skill.getName());
}

void open_study(const CharacterSkill& skill) {
    auto* window = client().uiSystem.getWnd<UISkill>("skill");
    // Each name has to belong to a label in the window's layout, since the result of the cast is
    // used at once.
    const auto write = [window](const char* member, const std::string& words) {
        dynamic_cast<engine::LabelTTF*>(window->getMember(member))->setString(words);
    };

    show_skill(*dynamic_cast<UIIconSkill*>(window->getMember("iconSkill")), skill);
    write("lblSkillName", skill.getName());
    write("lblSkillLevel", level_line(level));
    write("lblSkillDesc", skill_effect_text(*skill.getType(), level));
    // Both costs are for a single step, here from level 2 to level 3.
    write("lblCostCoin", std::to_string(skill.getLearnSkillCostCoin(level, level + 1)));
    write("lblCostSP", std::to_string(skill.getLearnSkillCostSp(level, level + 1)));
    // A fixed sample, not read from the player.
    write("lblSP", "42");
    window->setOnClickStudy([] { toast_text("Studied"); });
    window->show();
}

} // namespace

engine::Node* skill_study_page() {
    // Comes first because it initialises the UI system, from which open_study later takes its
    // window.
    engine::Node* page = window_page();
    const CharacterSkill* skill = client().characterSkillManager.findSkill(meteor);

    auto* paper = engine::create<engine::ColorLayer>(engine::Color4{255, 246, 220}, engine::Size{128, 144});
    paper->setPosition(60, 286);
    page->addChild(paper);
    auto* icon = add_control<UIIconSkill>(page, "icon_skill", {76, 300});
    show_skill(*icon, *skill);
    // Keeps the pointer and not a copy, so the manager's skill has to outlive the page.
    icon->setOnClickSkill([skill](UIIconSkill*) { open_study(*skill); });

    auto* row = add_control<UICellSkill>(page, "cell_skill", {10, 4});
    // With the anchor in the corner, the row shrinks towards {10, 4} and stays put there.
    row->setAnchorPoint({0, 0});
    row->setScale(0.85f);
    row->lblTitle->setString(skill->getName());
    row->lblDesc->setString("Tap its icon to study it.");

    // Goes through the page's timer without a delay, not through a direct call, so the window
    // opens once the page's timers run.
    page->after(0, [skill] { open_study(*skill); });
    return page;
}

} // namespace gallery
