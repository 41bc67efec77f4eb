/*
 * Builds two pages: the marks of tasks with a line of progress, and a piece of sea with its
 * creatures. The marks and the progress line come from the layout cache and are left out when it
 * doesn't give the expected class, while their captions and paper appear all the same. The
 * creatures are created directly and share one scaled strip.
 */
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Logic/MissionMap/Island/MissionMapEffects.h"
#include "Logic/MissionMap/Objects/MMECreatures.h"
#include "Logic/MissionMap/Objects/MMETravellers.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"
#include "Logic/UI/Ctrl/Tasks/UITaskProgress.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/UISystem.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

engine::Node* task_marks_page() {
    auto* page = engine::create<engine::Node>();

    int state = 0;
    // The place of a word in this list is the number cast to HintState, from 0 for "Finished" to 6
    // for "Under way", so the order has to follow that enum.
    for (const char* meaning : {"Finished", "Offer", "Daily offer", "Visit", "Fight", "Elite", "Under way"}) {
        // The marks stand 120 apart from 208 to 928, which puts the fourth at 568, the middle of a
        // page 1136 wide.
        const engine::Point place{208 + 120 * static_cast<float>(state), 380};
        if (auto* icon =
                dynamic_cast<UITaskHintIcon*>(client().uiSystem.createFromLayoutCache("task_hint_icon"))) {
            icon->setPosition(place);
            icon->setState(static_cast<HintState>(state));
            page->addChild(icon);
        }
        add_text(page, meaning, place - engine::Point{0, 50});
        ++state;
    }

    auto* paper = engine::create<engine::ColorLayer>(engine::Color4{255, 246, 220}, engine::Size{400, 72});
    // 368 = (1136 - 400) / 2 centres the paper below the marks.
    paper->setPosition(368, 160);
    page->addChild(paper);
    if (auto* progress =
            dynamic_cast<UITaskProgress*>(client().uiSystem.createFromLayoutCache("task_progress"))) {
        progress->lblDesc->setString("Collect sea shells");
        progress->lblProgress->setString("(3/5)");
        // Counts from the corner of the paper, whose child it becomes.
        progress->setPosition(20, 20);
        paper->addChild(progress);
    }
    return page;
}

engine::Node* sea_page() {
    auto* page = engine::create<engine::ColorLayer>(engine::Color4{34, 150, 206}, engine::Size{1136, 560});

    // They all know their places on the island map; this is its middle part.
    auto* strip = engine::create<MissionMapLowSkyEffect>();
    strip->setScale(0.44f);
    strip->setPosition(-540, -80);
    strip->addEagle();
    strip->addChild(engine::create<MMEFish>());
    strip->addChild(engine::create<MMECorsairController>());
    page->addChild(strip);

    add_text(page, "An eagle, seven shy fish, and a corsair every ten to twenty seconds", {568, 60});
    return page;
}

} // namespace gallery
