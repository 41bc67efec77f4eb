/*
 * Builds the page of player controls from sample data: the player's own portrait, a property card,
 * a revenge icon and a column of subordinates. Adding the portrait also renames and upgrades the
 * player. The card is read from the player manager after that, and the name in it then serves as
 * the conqueror's in each subordinate's cell.
 */
#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Social/Follow.h"
#include "Engine/Layout/LayoutReader.h"
#include "Engine/Layout/LoaderLibrary.h"
#include "GameControl.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerCells.h"
#include "Logic/UI/Ctrl/Social/Players/UIAvatarPortrait.h"
#include "Logic/UI/Ctrl/Social/Players/UIPlayerProperty.h"
#include "Logic/UI/Ctrl/Social/UIIconRevenge.h"
#include "Logic/UI/UISystem.h"
#include "Pages.h"

using namespace qelvo;

namespace gallery {

namespace {

/// No window of the game has one, so its class isn't among those that layouts may name.
void add_own_portrait(engine::Node* page, engine::Point place) {
    engine::LoaderLibrary& library = client().uiSystem.getLoaderLibrary();
    // Has to come before the read below, which gets its classes from this library.
    library.add<UIAvatarPortrait>("UIAvatarPortrait");
    auto* portrait = dynamic_cast<UIAvatarPortrait*>(
        engine::LayoutReader(library).read("client/ui/gallery/avatar_portrait.ccbi", {}));
    portrait->setPosition(place);
    portrait->setOnClickPortrait([] { toast_text("The portrait"); });
    portrait->refreshAvatar();
    page->addChild(portrait);

    // It draws what changes.
    Player& player = client().player;
    // Passes a name that differs from the current one on each visit: "Wren" turns into "Robin",
    // and any other name into "Wren".
    player.renamePlayer(player.getPlayerName() == "Wren" ? "Robin" : "Wren");
    player.getCharacter().npc->upgrade(12, 40);
}

} // namespace

engine::Node* players_page() {
    auto* page = engine::create<engine::Node>();
    add_own_portrait(page, {120, 380});

    CharacterInfo card;
    client().getPlayerManager()->getCharacterInfo(card);
    // These three replace whatever the manager filled in; the other fields stay, among them the
    // playerName used below.
    card.fightPoint = 4210;
    card.power = 3860;
    card.powerRank = 17;
    add_control<UIPlayerProperty>(page, "player_property", {120, 160})->setCharacterInfo(card);
    add_control<UIIconRevenge>(page, "icon_revenge", {120, 70})->clickedEvent +=
        [] { toast_text("Revenge!"); };

    add_text(page, "Subordinates", {790, 500});
    int row = 0;
    for (const char* name : {"Pip", "月下猫", "I<3U"}) {
        ResponseSubordinate subordinate;
        // The rows differ in every value: levels 9, 10, 11, genders 0, 1, 0 and titles 3, 5, 7.
        subordinate.set_player_level(9 + row).set_player_name(name).set_gender(row % 2).set_title_id(
            3 + 2 * row);
        subordinate.set_distance("12 km").set_conqueror_id(1).set_conqueror_name(card.playerName);
        auto* cell =
            add_control<UICellPlayer>(page, "cell_player", {620, 370 - 104 * static_cast<float>(row)});
        cell->setSubordinateInfo(subordinate);
        // Checks the first cell only. The row is counted up here, so this has to stay its last use
        // in the loop.
        cell->setCheck(row++ == 0);
    }
    return page;
}

} // namespace gallery
