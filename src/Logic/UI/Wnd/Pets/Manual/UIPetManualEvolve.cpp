/*
 * Lets the player leaf through pets: a touched head gives an index into pets, and that pet's
 * picture, texts, abilities and skills fill the page. setContent loads the pets and finds the
 * starting index, so it runs before show. Later picks go through select, which shrinks the
 * picture, swaps the content through showDetail and grows it back; a running flip blocks further
 * picks and switches. Unused pictures are dropped after ten different types and when the window
 * hides.
 */
#include "Logic/UI/Wnd/Pets/Manual/UIPetManualEvolve.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetObtain.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetSkillIcons.h"
#include "Logic/UI/Ctrl/Pets/Manual/UICellPetManualHead.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"
#include "Logic/UI/Ctrl/Pets/UIPetFigure.h"
#include "Logic/UI/Ctrl/Team/UICellAbility.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

constexpr int displayLevel = 1;
constexpr int pageSound = 2009;
constexpr float halfFlip = 0.3f;     // seconds
constexpr size_t typesPerPurge = 10; // every pet brings large pictures of its own

struct Ability {
    const char *nameKey, *imageKey;
    int (Npc::*value)() const;
    bool isChance;
};

// An entry's position is the tag of the row it fills in layerAbility, so hit points go to tag 0
// and evasion to tag 4.
constexpr Ability abilities[] = {
    {"MISSION_HP_ADD", "CELL_PET_PATH_SHENGMING", &Npc::getTotalHP, false},
    {"MISSION_ATK_ADD", "CELL_PET_PATH_GONGJI", &Npc::getTotalAttack, false},
    {"MISSION_SPEED_ADD", "CELL_PET_PATH_SUDO", &Npc::getTotalSpeed, false},
    {"PROPERTY_CRIT", "CELL_PET_PATH_CRITICAL", &Npc::getTotalCriticalStrike, true},
    {"PROPERTY_DODGE", "CELL_PET_PATH_EVASION", &Npc::getTotalEvasion, true},
};

} // namespace

UIPetManualEvolve::UIPetManualEvolve() {
    bind("nodeWhirlPoolFaster", nodeWhirlPoolFaster);
    bind("nodeImage", nodeImage);
    bind("petFigure", petFigure);
    bindOptional("sprLevelLight", sprLevelLight);
    bind("sprWhirlPool", sprWhirlPool);
    bind("sprImage", sprImage);
    bind("sprEvolve", sprEvolve);
    bind("sprCamp", sprCamp);
    bind("sprProfession", sprProfession);
    bind("lblName", lblName);
    bind("lblDesc", lblDesc);
    bindOptional("layerDesc", layerDesc);
    bind("petSkillIcons", petSkillIcons);
    bind("petObtain", petObtain);
    bind("layerAbility", layerAbility);
    bind("tabviewPets", tabviewPets);
    on("onClickBtnExit", [this] { hide(); });
    on("onClickBtnSwitchImage", &UIPetManualEvolve::switchImage);
}

void UIPetManualEvolve::initUI() {
    attachTo(*tabviewPets, engine::TableView::FillOrder::bottomUp);
}

void UIPetManualEvolve::setContent(const std::shared_ptr<Npc>& pet) {
    pets.clear();
    client().petManualManager.getPetEvolveData(pets);
    // A null pet, or one that is not found, leaves selected as it was. If several entries match,
    // the last wins, because the loop runs on.
    for (int index = 0; pet && index < std::ssize(pets); ++index) {
        const NpcType& type = pets[static_cast<size_t>(index)]->getType();
        if (type.figure && type.type_id == pet->getType().type_id)
            selected = index;
    }
}

void UIPetManualEvolve::onShow() {
    refreshTabView();
    runShowAction();
}

void UIPetManualEvolve::refreshTabView() {
    showDetail(false);
    tabviewPets->reloadData();

    // The offsets come from the reloaded cells, so reloadData has to go first. The scroll aims at
    // the selected head but stops at the end of the list: with a wanted y of -450 and a minimum of
    // -300, it goes to -300. A positive minimum is taken as 0.
    const engine::Point atSelected =
        tabviewPets->maxContainerOffset() - tabviewPets->getCellOffsetWithIndex(selected);
    const float atEnd = std::min(tabviewPets->minContainerOffset().y, 0.f);
    tabviewPets->setContentOffset({atSelected.x, std::max(atSelected.y, atEnd)});
}

void UIPetManualEvolve::runShowAction() {
    spin(sprWhirlPool, 20);
    sprWhirlPool->runAction(engine::fade_in(1));
    tabviewPets->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

void UIPetManualEvolve::onHide() {
    // The sprites let go of their pictures first, so that the scene's purge below finds them
    // unused.
    for (engine::Sprite* sprite : {sprImage, sprEvolve, sprWhirlPool, sprLevelLight, sprCamp, sprProfession})
        clear_picture(sprite);
    if (std::shared_ptr<Scene> scene; client().sceneManager.getRunningScene(scene))
        scene->clearAllUnusedResource();
}

// Leafing

void UIPetManualEvolve::select(int index) {
    // Ignores the pet already shown, an index that has no cell at present, and touches during a
    // flip, which would otherwise start a second one on the same node.
    if (index == selected || !tabviewPets->cellAtIndex(static_cast<unsigned>(index)) ||
        nodeImage->numberOfRunningActions() > 0)
        return;

    client().playSound(pageSound, false);
    // Called before selected changes, so it counts the pet that is being left.
    checkCount();
    selected = index;
    flip(false);

    // By then the cells may show other rows.
    after(2 * halfFlip, [this] {
        // Each head in view is checked against its own index, so one pass clears the old mark and
        // sets the new one.
        tabviewPets->refreshCellInViewportWithFunc([this](UICellBase* cell) {
            if (auto* head = dynamic_cast<UICellPetManualHead*>(cell))
                head->setCheck(static_cast<int>(head->getIdx()) == selected);
        });
    });
}

void UIPetManualEvolve::checkCount() {
    if (const auto pet = value_at(pets, selected))
        viewedTypes.insert(pet->getType().type_id);
    // The set holds types, not views: leafing back and forth between two pets never gets past two.
    if (viewedTypes.size() < typesPerPurge)
        return;

    viewedTypes.clear();
    // Sprite frames hold on to their textures, so unused frames must go first for the textures to
    // become unused.
    engine::SpriteFrameCache::instance().removeUnused();
    engine::Textures::instance().removeUnused();
}

void UIPetManualEvolve::switchImage() {
    if (nodeImage->numberOfRunningActions() > 0)
        return;
    // Changed before the flip starts; showDetail reads it halfway through. The texts stay, as the
    // pet is the same.
    pictureMode = !pictureMode;
    flip(true);
}

void UIPetManualEvolve::flip(bool pictureOnly) {
    // The node shrinks to nothing in 0.3 seconds, the content changes unseen, and it grows back in
    // another 0.3, while the whirlpool makes one full turn. This sequence is also the busy sign
    // that select and switchImage look for on nodeImage.
    nodeImage->runAction(engine::sequence({engine::ease_in(engine::scale_to(halfFlip, 0), 2),
        engine::call([this, pictureOnly] { showDetail(pictureOnly); }),
        engine::ease_in(engine::scale_to(halfFlip, 1), 2)}));
    nodeWhirlPoolFaster->runAction(engine::rotate_by(2 * halfFlip, 360));
}

// The page

void UIPetManualEvolve::showDetail(bool pictureOnly) {
    const auto pet = value_at(pets, selected);
    if (!pet)
        return;
    // Pets are shown at the same level, so their figures can be compared. The stats are refreshed
    // after the level is set, because showAbilities reads the totals.
    client().npcModule.setLevel(*pet, displayLevel);
    client().npcModule.refreshStats(*pet);
    if (pet->getType().type_id == -1)
        return;

    if (!pictureOnly)
        showFacts(pet);

    if (pictureMode) {
        replace_picture(sprImage, pet->getHalfPortrait());
        sprImage->setFlipX(true);
    } else {
        petFigure->setNpc(pet);
        petFigure->setScale(1);
        petFigure->setAnchorPoint({0.5f, 0.5f});
        petFigure->setPartVisible(false, false);
    }
    sprImage->setVisible(pictureMode);
    petFigure->setVisible(!pictureMode);
}

void UIPetManualEvolve::showFacts(const std::shared_ptr<Npc>& pet) {
    const NpcType& type = pet->getType();
    lblName->setString(type.name);
    lblDesc->setString(type.desc);
    petObtain->setContent(pet);
    showAbilities(*pet);
    petSkillIcons->setContent(pet);

    replace_picture(sprEvolve, image_path("PET_MANUAL_EVOLVE_ICON", pet->getEvolveLevel().evolve_level));
    load_picture(sprProfession, type.profession->icon);
    load_picture_key(sprCamp, type.camp->icon_path_key.c_str());
}

void UIPetManualEvolve::showAbilities(const Npc& pet) {
    // Rows are hidden first, and only those whose tag matches an entry of abilities appear again.
    hide_children(*layerAbility);

    for (int tag = 0; tag < std::ssize(abilities); ++tag) {
        auto* row = dynamic_cast<UICellAbility*>(layerAbility->getChildByTag(tag));
        if (!row)
            continue;
        const Ability& ability = abilities[tag];
        const int value = (pet.*ability.value)();

        row->setVisible(true);
        row->sc9Bcg->setColor(tag % 2 == 0 ? colors::white : colors::grey);
        load_picture_key(row->sprIcon, ability.imageKey);
        row->lblAbility->setString(text(ability.nameKey));
        row->lblValue->setString(ability.isChance ? percent_text(value) : std::to_string(value));
    }
}

// The heads

unsigned UIPetManualEvolve::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(pets.size());
}

void UIPetManualEvolve::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* head = dynamic_cast<UICellPetManualHead*>(cell);
    if (!head || index >= pets.size())
        return;
    head->setContent(pets[index]);
    // Set for unselected rows too, since a reused cell may still carry the mark of another row.
    head->setCheck(static_cast<int>(index) == selected);
}

void UIPetManualEvolve::onTabCellTouched(UICellBase* cell) {
    select(static_cast<int>(cell->getIdx()));
}

void open_pet_in_manual(const std::shared_ptr<Npc>& pet) {
    if (auto* window = client().uiSystem.getWnd<UIPetManualEvolve>("pet_manual_evolve")) {
        // The content goes in before show, because onShow scrolls to the selected pet and draws
        // it.
        window->setContent(pet);
        window->show();
    }
}

} // namespace qelvo
