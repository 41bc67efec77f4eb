/*
 * Builds two pages about pets. The first turns the rows of the table of types into a grid of
 * icons; a tap on one rebuilds a separate node that shows the pet's motions and pictures. The
 * second has a stage whose pet changes with each tap, and samples of the bars for properties. Both
 * take their types and pets from the client's npcModule, so the game's tables must be loaded
 * first.
 */
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/ColorLayer.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "GameControl.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Growth/UIPropertyBars.h"
#include "Logic/UI/Ctrl/Pets/UIPetImage.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UISystem.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

namespace {

// The type that stands beside the chosen pet for comparison; the page opens with the type after
// it, 102.
constexpr int sprout = 101;

// Unlike add_sprite, this takes a full path, as the figures give it, and leaves the sprite without
// a parent, so that it can also become the face of a button.
engine::Sprite* picture(const std::string& file) {
    auto* sprite = engine::create<engine::Sprite>();
    sprite->initWithFile(file);
    return sprite;
}

void add(engine::Node* page, engine::Node* node, engine::Point place, float scale) {
    node->setPosition(place);
    node->setScale(scale);
    page->addChild(node);
}

/// One pet in all its motions beside a sprout, and its pictures.
void show_pet(engine::Node* page, const NpcType& type) {
    // Clears what the last pet left. `page` must therefore be a node of its own, or the grid of
    // icons would go too.
    page->removeAllChildren();
    const engine::Color4 grass{120, 170, 90, 255};
    add(page, engine::create<engine::ColorLayer>(grass, engine::Size{900, 2}), {20, 80}, 1);

    // The pointer is followed unchecked, so the type needs a figure; the grid offers only types
    // that have one.
    const NpcFigureType& figure = *type.figure;
    const NpcFigureType& other = *client().npcModule.getNpcTypeById(sprout).figure;
    const struct {
        const char* name;
        int animation;
        float scale;
    } motions[] = {{"a sprout", other.stand, other.scale}, {"stand", figure.stand, figure.scale},
        {"move", figure.move, figure.scale}, {"cast", figure.cast, figure.scale},
        {"cast2", figure.cast2, figure.scale}, {"hit", figure.hit, figure.scale}};
    // Six figures stand 150 points apart, from x 95 to 845. Each keeps the scale of its own type,
    // so the sizes can be compared.
    for (float x = 95; const auto& [name, animation, scale] : motions) {
        auto* sprite = engine::create<engine::Sprite>();
        sprite->runAction(client().animationManager.createAnimation(animation, true, false).get());
        add(page, sprite, {x, 80}, scale);
        add_text(page, name, {x, 40});
        x += 150;
    }

    add_text(page, type.name, {470, 380}, 24);
    add(page, picture(figure.half_portrait), {1030, 320}, 0.5f);
    add(page, picture(figure.portrait), {984, 140}, 1);
    add(page, picture(figure.icon), {1094, 112}, 1);
}

} // namespace

engine::Node* pets_page() {
    auto* page = engine::create<engine::Node>();
    auto* chosen = engine::create<engine::Node>();
    page->addChild(chosen);
    show_pet(chosen, client().npcModule.getNpcTypeById(sprout + 1));

    TabFile table;
    table.open("common/settings/npc/npc.txt");
    // `at` lives in the lambda and carries the next free place from row to row. A type without a
    // figure returns before it moves on, so it leaves no gap.
    table.forEach([page, chosen, at = engine::Point{34, 532}](const TabRow& row) mutable {
        const NpcType& type = client().npcModule.getNpcTypeById(row.getInt("type_id", 0));
        if (!type.figure)
            return;
        auto* icon = UIControlButton::create(picture(type.figure->icon));
        add(page, icon, at, 0.58f);
        // The handler keeps a reference to the type, not a copy, so the type must outlive the
        // icon.
        icon->addTarget(icon, engine::Control::touchUpInside,
            [chosen, &type](engine::Control*, unsigned) { show_pet(chosen, type); });
        // x runs from 34 to 1092 in steps of 46, which makes 24 icons a row; then the next row
        // starts 46 points lower.
        at = at.x < 1080 ? engine::Point{at.x + 46, at.y} : engine::Point{34, at.y - 46};
    });
    return page;
}

engine::Node* pet_controls_page() {
    auto* page = engine::create<engine::Node>();

    auto* theatre = add_control<UIPetImage>(page, "pet_image", {120, 170});
    theatre->showNpcOnStage(client().npcModule.createNpc(-1, 603, 1, 0), false);
    theatre->showDesc("Tap for the next act");
    // `line` starts at 6 to match type 603 shown above. The first tap gives 703, and after 1003
    // comes 103, as 10 % 10 + 1 is 1.
    theatre->setOnClick([line = 6](UIPetImage* stage) mutable {
        line = line % 10 + 1;
        stage->showNpcOnStage(client().npcModule.createNpc(-1, line * 100 + 3, 1, 0), line % 2 == 1);
    });

    // The modes are cast from 0 to 4, so they depend on the order of ShowPropertyMode: the first
    // three get plain amounts, the last two percentages.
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
