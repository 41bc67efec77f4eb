/*
 * Shows a pet's skills as a row of icons, with those of its last form behind them as locked.
 * `setContent` clears the row, fills it in two runs of `addSkills`, where the second goes on from
 * the count of the first, and has `spread` share out the room. Each icon keeps its skill and note
 * kind for the tip that a click shows.
 */
#include "Logic/UI/Ctrl/Pets/Detail/UIPetSkillIcons.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Tips/Tips.h"

#include <set>
#include <utility>

namespace qelvo {

namespace {

constexpr const char* iconKey = "PET_DETAIL_SKILL_ICON";
constexpr int lastLook = 5;
constexpr int framePart = 1, ringPart = 2; // the ring part of the locked look is its whole picture

constexpr int firstNoteKind = 2;
constexpr const char* notes[] = {"SKILL_DEFAULT_MSG_A", "SKILL_DEFAULT_MSG_B", "SKILL_DEFAULT_MSG_C"};

// Follows `evolve_next` until it is below 1 or a type comes up again. A circle 1, 2, 3, 1 ends at
// type 1.
const NpcType& last_form_of(const NpcType& first) {
    const NpcType* type = &first;
    std::set<int> seen; // the table may lead round in a circle
    while (type->evolve_next >= 1 && seen.insert(type->type_id).second)
        type = &client().npcModule.getNpcTypeById(type->evolve_next);
    return *type;
}

} // namespace

UIPetSkillIcon::UIPetSkillIcon() {
    bindOptional("sprBcg", sprBcg);
    bindOptional("sprSkill", sprSkill);
    bindOptional("btnBcg", btnBcg);
    on("onBtnBcg", [this] { onBtnBcg(); });
}

void UIPetSkillIcon::setSkill(const ActiveSkillType* newSkill, int look, int newNoteKind) {
    const bool hadSkill = std::exchange(skill, newSkill) != nullptr;
    noteKind = newNoteKind;
    if (!sprBcg || !sprSkill)
        return;

    // Fade and turn from the look before would otherwise run on beside the new ones.
    sprSkill->stopAllActions();
    // Any look outside 1 to 5 counts as locked. The ring fades out if the icon held a skill until
    // now, and is gone at once if it was empty.
    if (look < 1 || look > lastLook) {
        if (hadSkill)
            sprSkill->runAction(engine::fade_out(0.4f));
        else
            sprSkill->setOpacity(0);
        load_picture(sprBcg, image_path(iconKey, 0, ringPart));
        return;
    }

    load_picture(sprBcg, image_path(iconKey, look, framePart));
    load_picture(sprSkill, image_path(iconKey, look, ringPart));
    sprSkill->setVisible(true);
    sprSkill->runAction(engine::fade_in(0.8f));
    run_endless(sprSkill, engine::rotate_by(2, -360));
}

void UIPetSkillIcon::onBtnBcg() const {
    if (!skill)
        return show_tips("", "", text("SKILL_DEFAULT_MSG"));

    // Kind 2 gives the first note and 4 the third. Kinds 0 and 1 fall below the table and leave
    // that line empty.
    const int note = noteKind - firstNoteKind;
    const std::string summary = note >= 0 && note < std::ssize(notes) ? text(notes[note]) : "";
    show_tips(skill->name, summary, skill->desc);
}

UIPetSkillIcons::UIPetSkillIcons() {
    bind("skill%d", icons);
    bindOptional("nodeContent", nodeContent);
}

void UIPetSkillIcons::setContent(const std::shared_ptr<Npc>& pet) {
    for (UIPetSkillIcon* icon : icons) {
        icon->setSkill(nullptr, 0, 0);
        icon->setVisible(false);
    }
    if (!pet)
        return;

    // If the pet has three ids and its last form five, the first run fills places 0 and 1 and the
    // second adds 2 and 3 as locked. A pet already in its last form gets nothing more.
    const int own = addSkills(pet->getType(), 0, true);
    spread(addSkills(last_form_of(pet->getType()), own, false));
}

int UIPetSkillIcons::addSkills(const NpcType& type, int count, bool unlocked) {
    // The talent, which stands last, takes the place of the common attack, which stands first.
    const std::vector<int>& ids = type.represent_skills;
    // Ids 10, 11, 12, 13 give three icons: 13, 11, 12. A single id is shown itself, and an empty
    // list gives -1, so the loop does not run.
    const auto shown = ids.size() == 1 ? 1 : std::ssize(ids) - 1;

    for (; count < shown && count < std::ssize(icons); ++count) {
        const int id = count == 0 ? ids.back() : ids[static_cast<size_t>(count)];
        // An unlocked skill takes its look from its place, counted from 1. A locked one has look 0
        // and passes its place as the note kind.
        icons[count]->setSkill(
            client().skillModule.getActiveSkillType(id), unlocked ? count + 1 : 0, unlocked ? 0 : count);
        icons[count]->setVisible(true);
    }
    return count;
}

void UIPetSkillIcons::spread(int count) {
    if (!nodeContent)
        return;
    const engine::Size room = nodeContent->getContentSize();
    // The row is cut into one step more than there are icons: 400 points and three icons give 100,
    // 200 and 300. An empty row so divides by 1, not by zero.
    const int step = static_cast<int>(room.width) / (count + 1);
    for (int i = 0; i < count; ++i)
        icons[i]->setPosition(static_cast<float>(step * (i + 1)), std::trunc(room.height / 2));
}

} // namespace qelvo
