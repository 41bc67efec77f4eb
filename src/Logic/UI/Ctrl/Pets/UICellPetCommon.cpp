/*
 * Draws a pet as a table row: icon, name, stars, level, three ability bars and several marks.
 * `setContent` fills in the pet, and the marks are set independently of it by `setCheckState`,
 * `disCheck`, `setFollow` and the like. Rows are refilled while a list scrolls, so pictures are
 * shared or kept where possible, and running actions are stopped before a new state is shown.
 */
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"

#include "Core/Npc/Npc.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/Managers/Pets/MaterialManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Icons/UIAbilityBar.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Pets/UIPetDetail.h"

#include <array>

namespace qelvo {

namespace {

// Pairs an icon with the getter of its value, so that a bar can show any ability without a case
// for each.
struct Ability {
    const char* imageKey;
    int (Npc::*value)() const;
};

// `modes` refers to these entries by index, so inserting or moving one means changing the numbers
// there.
constexpr Ability CELL_PET_PATH[] = {
    {"CELL_PET_PATH_DENGJI", &Npc::getLevel},
    {"CELL_PET_PATH_SHENGMING", &Npc::getTotalHP},
    {"CELL_PET_PATH_GONGJI", &Npc::getTotalAttack},
    {"CELL_PET_PATH_SUDO", &Npc::getTotalSpeed},
    {"CELL_PET_PATH_CRITICAL", &Npc::getTotalCriticalStrike},
    {"CELL_PET_PATH_EVASION", &Npc::getTotalEvasion},
    {"CELL_PET_PATH_JINBI", &Npc::offersCoin},
    {"CELL_PET_PATH_JINYAN", &Npc::offersXP},
};

// Lies outside the indices of the table above and so can't be mistaken for an ability.
constexpr int hidden = -1;
/// For each ShowAbilityMode, which of the above the three bars show.
constexpr int modes[][3] = {{1, 2, 3}, {hidden, 6, hidden}, {hidden, 7, hidden}};

constexpr std::array ICON_POSITION_PATH = {
    "ICON_POSITION_PATH_A", "ICON_POSITION_PATH_B", "ICON_POSITION_PATH_C"};

// A checked row stands 30 to the right of its usual place.
constexpr engine::Point checkedPlace{30, 0};

/// Shows the sprite exactly when the key names a frame.
void show_frame(engine::Sprite& sprite, const char* imageKey) {
    engine::SpriteFrame* frame = imageKey ? client().imagePathConfig.getSprFrame(imageKey) : nullptr;
    sprite.setDisplayFrame(frame);
    sprite.setVisible(frame != nullptr);
}

/// Like `load_picture`, but all rows share one frame for a file, so that scrolling allocates nothing.
void show_file(engine::Sprite& sprite, const std::string& path) {
    // The path is the key: the first row with a picture loads it and adds the frame, later rows
    // find it. A picture that fails to load isn't added, so the next call tries again.
    auto& frames = engine::SpriteFrameCache::instance();
    if (engine::SpriteFrame* frame = frames.find(path))
        sprite.setDisplayFrame(frame);
    else if (load_picture(&sprite, path))
        frames.add(path, sprite.displayFrame());
}

void tint_descendants(engine::Node& node, engine::Color3 color) {
    for (engine::Node* child : node.getChildren()) {
        if (engine::ColorNode* colored = engine::color_node(child))
            colored->setColor(color);
        // Goes on below nodes that have no colour themselves, since their children may have one.
        // The node first passed in isn't tinted.
        tint_descendants(*child, color);
    }
}

} // namespace

UICellPetCommon::UICellPetCommon() {
    bind("layerAll", layerAll);
    bind("sprFade", sprFade);
    bind("sprBcgLight", sprBcgLight);
    bind("sprBcgDark", sprBcgDark);
    bind("sprPetIcon", sprPetIcon);
    bind("abilityBar%d", abilityBars);
    bindOptional("layerLV", layerLV);
    bindOptional("lblLV", lblLV);
    bind("lblLevel", lblLevel);
    bind("barStar", barStar);
    bind("sprProfession", sprProfession);
    bind("lblPetName", lblPetName);
    bind("sprState", sprState);
    bind("sprStateFollow", sprStateFollow);
    bind("btnDetail", btnDetail);
    bind("selectBox", selectBox);
    // Reads `pet` at the time of the click, so it opens whichever pet the row shows then.
    on("onClickBtnDetail", [this] { open_pet_detail(pet); });
    on("onClickBtnProfession", &UICellPetCommon::onClickBtnProfession);
}

void UICellPetCommon::onLoaded() {
    selectBox->setVisible(false);
    selectBox->setTouchShield(false); // a tap on the box is one on the row
}

// The pet

void UICellPetCommon::setContent(const std::shared_ptr<Npc>& newPet, ShowAbilityMode mode) {
    if (!newPet)
        return;
    pet = newPet;
    show_file(*sprPetIcon, pet->getIcon());
    // Anchored at the lower right, so icons of different sizes share that corner.
    sprPetIcon->setAnchorPoint({1, 0});

    const NpcType& type = pet->getType();
    // The texts and bars below are filled only for a type with a figure.
    if (!type.figure)
        return;

    show_file(*sprProfession, type.profession->icon);
    // A material stands for a whole pile, so its name is followed by the number owned, such as
    // "x12".
    if (npc_util::is_material(pet))
        lblPetName->setString(text_format(
            "%s x%d", bare_name(type.name), client().materialManager.getMaterialCount(type.type_id)));
    else
        lblPetName->setString(type.name);
    barStar->setStarCount(type.star_level);
    showAbilities(mode);
    lblLevel->setString(std::to_string(pet->getLevel()));
}

// Each mode is a row of `modes`. The first shows entries 1, 2 and 3, which are health, attack and
// speed. The second shows entry 6, the coins, in the middle bar and hides the outer two. A mode
// beyond the table changes nothing.
void UICellPetCommon::showAbilities(ShowAbilityMode mode) {
    const auto row = static_cast<size_t>(mode);
    if (row >= std::size(modes))
        return;

    for (size_t i = 0; i < std::size(abilityBars); ++i) {
        UIAbilityBar& bar = *abilityBars[i];
        bar.setVisible(modes[row][i] != hidden);
        if (modes[row][i] == hidden)
            continue;
        const Ability& ability = CELL_PET_PATH[modes[row][i]];
        // Values change with each pet but icons only with the mode, so refilling a row in the same
        // mode loads no icons.
        if (iconsOf != mode)
            bar.setIcon(image_path(ability.imageKey).c_str());
        bar.setValue((*pet.*ability.value)());
    }
    // Set only after the loop, because every bar has to be compared with the former mode.
    iconsOf = mode;
}

// The tip shows while the button is held. It is hidden on release, inside or outside the button,
// so it doesn't stay when the finger has slid off.
void UICellPetCommon::onClickBtnProfession(engine::Control*, unsigned event) {
    if (event == engine::Control::touchDown && pet) {
        const ProfessionType& profession = *pet->getType().profession;
        show_tips(profession.name, "", profession.desc);
    } else if (event == engine::Control::touchUpInside || event == engine::Control::touchUpOutside) {
        client().uiSystem.hideTips();
    }
}

// Marks

void UICellPetCommon::setCheckState(const CheckState& state) {
    show_frame(*sprState, state.badge);
    // A blink that is stopped halfway leaves the sprite faint, so its opacity is restored before
    // the new state decides whether to blink.
    sprState->stopAllActions();
    sprState->setOpacity(255);
    if (state.blinks)
        blink_slowly(sprState);

    light(state.checked);
    // An unchecked state changes badge and light but doesn't move the row back. `disCheck` does
    // that.
    if (state.checked)
        stepTo(checkedPlace, state.animate);
}

void UICellPetCommon::disCheck(bool animate) {
    sprState->setVisible(false);
    light(false);
    stepTo({}, animate);
}

// Exactly one of the two backgrounds is visible at a time, and the fading sprite runs only over
// the light one.
void UICellPetCommon::light(bool on) {
    sprBcgDark->setVisible(!on);
    sprBcgLight->setVisible(on);
    show_blinking(sprFade, on, 0.6f, 1);
}

void UICellPetCommon::stepTo(engine::Point place, bool animate) {
    // An earlier move that is still running would pull the row away from its new place, so it is
    // stopped even when the row is set there directly.
    layerAll->stopAllActions();
    if (animate)
        layerAll->runAction(engine::move_to(0.1f, place));
    else
        layerAll->setPosition(place);
}

void UICellPetCommon::setMaskVisible(bool masked) {
    // White is the colour without a tint, so it lifts the grey. Either call overwrites the colours
    // that the descendants had before.
    tint_descendants(*layerAll, masked ? colors::grey : colors::white);
}

void UICellPetCommon::setFollow(int position) {
    // Positions count from 0, so 0 shows A and 2 shows C.
    show_frame(*sprStateFollow, value_at(ICON_POSITION_PATH, position));
}

void UICellPetCommon::setSelectBoxVisible(bool visible) {
    selectBox->setVisible(visible);
}

void UICellPetCommon::setSelectBox(CellSelectState state) {
    selectBox->setSelectMode(state);
}

void UICellPetCommon::setBtnDetailVisible(bool visible) {
    btnDetail->setVisible(visible);
}

} // namespace qelvo
