#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "GameControl.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Growth/UIPropertyBars.h"
#include "Logic/UI/Ctrl/Pets/UIPetImage.h"
#include "Logic/UI/UISystem.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

engine::Node* pet_controls_page() {
    auto* page = engine::create<engine::Node>();

    auto* theatre = add_control<UIPetImage>(page, "pet_image", {120, 170});
    theatre->showNpcOnStage(client().npcModule.createNpc(-1, 603, 1, 0), false);
    theatre->showDesc("Tap for the next act");
    theatre->setOnClick([line = 6](UIPetImage* stage) mutable {
        line = line % 10 + 1;
        stage->showNpcOnStage(client().npcModule.createNpc(-1, line * 100 + 3, 1, 0), line % 2 == 1);
    });

    for (int mode = 0; mode < 5; ++mode) {
        const engine::Point place{560, 430 - 40 * static_cast<float>(mode)};
        auto* bar = add_control<UIPropertyBarCommon>(page, "property_bar_common", place);
        bar->setMode(static_cast<ShowPropertyMode>(mode));
        bar->setNumber(mode < 3 ? "640" : "12%");
        bar->setAdd(mode < 3 ? "+35" : "+1%");
    }
    add_control<UIPropertyBar>(page, "property_bar", {580, 200});
    add_control<UIPropertyChangeBar>(page, "property_change_bar", {580, 150});
    return page;
}

} // namespace gallery
