/*
 * Presents a newly evolved pet: the portrait slides in from the left while the texts of its two
 * skills fade in one after the other. onShow() fills the window from its arguments and starts this
 * in enter(). onTouchEnded() takes the portrait's running action as the sign that the entrance
 * isn't over, and either completes it or hides the window.
 */
#include "Logic/UI/Wnd/Pets/Growth/UIPetEvolveSuccess.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

UIPetEvolveSuccess::UIPetEvolveSuccess() {
    bind("sprPortrait", sprPortrait);
    bind("lblPetName", lblPetName);
    bind("lblName%d", lblName);
    bind("lblDesc%d", lblDesc);
}

void UIPetEvolveSuccess::onShow() {
    const std::vector<long long>& args = getWndArgs();
    // Three arguments are needed, the type and two skills; with fewer the window is left as it is.
    if (args.size() < 1 + skillCount)
        return;

    const NpcType& type = client().npcModule.getNpcTypeById(static_cast<int>(args[0]));
    // An id of -1 marks a type that wasn't found. The portrait and the entrance are then left out,
    // but the skills are still filled in.
    if (type.type_id != -1) {
        replace_picture(sprPortrait, type.figure ? type.figure->half_portrait : "");
        sprPortrait->setAnchorPoint({0, 0});
        sprPortrait->setFlipX(true);
        lblPetName->setString(type.name);
        // Comes after the picture is replaced, since the way in is measured by the portrait's
        // width.
        enter();
    }

    for (size_t i = 0; i < skillCount; ++i) {
        const int id = static_cast<int>(args[1 + i]);
        const ActiveSkillType* skill = id < 0 ? nullptr : client().skillModule.getActiveSkillType(id);
        lblName[i]->setString(skill ? skill->name : "");
        lblDesc[i]->setString(skill ? skill->desc : "");
    }
}

engine::Point UIPetEvolveSuccess::portraitPlace() const {
    // The screen's origin in this window's own coordinates, so the place is right even if the
    // window is shifted.
    return convertToNodeSpace({});
}

void UIPetEvolveSuccess::enter() {
    sprPortrait->stopAllActions();
    // Starts one portrait's width to the left, just outside the screen.
    sprPortrait->setPosition(portraitPlace() - engine::Point{sprPortrait->boundingBox().width, 0});
    sprPortrait->runAction(engine::move_to(0.5f, portraitPlace()));

    constexpr float fadeSeconds = 0.25f;
    for (int i = 0; i < skillCount; ++i) {
        for (engine::LabelTTF* label : {lblName[i], lblDesc[i]}) {
            label->setOpacity(0);
            // The first skill fades in from 0 to 0.25 seconds and the second from 0.25 to 0.5, so
            // the texts are done together with the portrait.
            label->runAction(engine::sequence(
                {engine::delay(static_cast<float>(i) * fadeSeconds), engine::fade_in(fadeSeconds)}));
        }
    }
}

void UIPetEvolveSuccess::onTouchEnded(engine::Touch&) {
    if (sprPortrait->numberOfRunningActions() == 0)
        return hide();

    // Stopping an action leaves its target halfway, so place and opacity are set to their final
    // values by hand. With no action left, the next tap hides the window.
    sprPortrait->stopAllActions();
    sprPortrait->setPosition(portraitPlace());
    for (engine::LabelTTF* label : {lblName[0], lblDesc[0], lblName[1], lblDesc[1]}) {
        label->stopAllActions();
        label->setOpacity(255);
    }
}

} // namespace qelvo
