/*
 * Plays the bag, the discharge window, the pet card, the pager and the foster tree. The bag tests
 * address entries by row, as in tabviewPets@17, and so depend on the pets and materials that the
 * account starts with: in the opening order, pets reach to row 16 and materials follow. The card
 * and pager tests make their pets from types with pet_of instead. News, syncs and scripted replies
 * change the data under an open window, and the scripts check what that leaves on screen.
 */
#include "Core/Npc/FosterTree.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"
#include "Logic/UI/Ctrl/Pets/Manual/UIPetFosterTree.h"
#include "Logic/UI/Ctrl/Social/UIPlayerPortrait.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Pets/UIDischarge.h"
#include "Logic/UI/Wnd/Pets/UIPetDetail.h"
#include "Logic/UI/Wnd/Pets/UIPetDetailSale.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <set>

using namespace qelvo;
using ::desktop::find_first;

namespace {

// The pet gets the id -1 and level 1. It is built from its type alone and isn't added to the
// player's pets.
std::shared_ptr<Npc> pet_of(int typeId) {
    return client().npcModule.createNpc(-1, typeId, 1, 0);
}

} // namespace

TEST(Bag, each_material_shows_its_own_card) {
    Game game;
    ASSERT_TRUE(game.play("open pet_detail_sale; wait 1"));
    // The first material in the opening order. The three names take rows 17, 18 and 19.
    int row = 17;
    for (const char* name : {"Star Stone", "Shine Stone", "Foster Fruit"})
        EXPECT_TRUE(
            game.play(text_format("tap tabviewPets@%d; expect detailInfo/lblPetName is %s", row++, name)));
}

TEST(Bag, a_material_shows_nothing_that_only_pets_have) {
    Game game;
    // Goes from a pet to a material and back, because a label that is shown for one kind has to be
    // hidden again for the other.
    ASSERT_TRUE(game.play("open pet_detail_sale; wait 1; until detailInfo/lblCriticalValue"));
    EXPECT_TRUE(
        game.play("tap tabviewPets@17; until detailInfo/lblFigureOnly; no detailInfo/lblCriticalValue"));
    EXPECT_TRUE(
        game.play("tap tabviewPets@16; until detailInfo/lblCriticalValue; no detailInfo/lblFigureOnly"));
}

TEST(Bag, materials_come_and_go_with_the_news) {
    Game game;
    ASSERT_TRUE(game.play("open pet_detail_sale; wait 1; expect tabviewPets@17/lblPetName has Star Stone"));
    // A count of 0 removes the entry, and Shine Stone moves up into row 17. When Star Stone
    // returns it takes row 17 again, so its place follows the order of the list and not the time
    // of arrival.
    hear_news("material", R"({"materials": [{"type_id": 2033, "count": 0}]})");
    EXPECT_TRUE(game.play("expect tabviewPets@17/lblPetName has Shine Stone"));
    hear_news("material", R"({"materials": [{"type_id": 2033, "count": 12}]})");
    EXPECT_TRUE(game.play("expect tabviewPets@17/lblPetName is Star Stone x12"));
}

TEST(Bag, a_sync_leaves_order_choice_ticks_and_place_in_the_list) {
    Game game;
    auto* bag = client().uiSystem.getWnd<UIPetDetailSale>("pet_detail_sale");
    auto* list = dynamic_cast<UITableView*>(bag->getMember("tabviewPets"));
    int syncs = 0;
    // full is added as 0 or 1, so partial updates don't count as a sync.
    client().getPlayerManager()->onPlayerDataUpdated += [&](bool full) { syncs += full; };
    // Remembers the scroll offset, waits until a full update has been counted, and gives the list
    // half a second to settle before comparing. Without the wait for the counter it could compare
    // a list that nothing has touched yet.
    const auto sync = [&] {
        const float place = list->getContentOffset().y;
        const int before = syncs;
        client().getPlayerManager()->syncData();
        EXPECT_TRUE(game.playUntil([&] { return syncs > before; }));
        EXPECT_TRUE(game.play("wait 0.5"));
        EXPECT_FLOAT_EQ(list->getContentOffset().y, place);
    };

    bag->setMode(ShowAbilityMode::coins);
    bag->show();
    ASSERT_TRUE(game.play("wait 1; tap pullDownSort/btnMain; wait 1; tap @PET_STAR_SORT_DOWN; wait 1"));
    ASSERT_TRUE(game.play("expect btnSure disabled; tap tabviewPets@17; wait 1"));
    sync();
    // An enabled btnSure shows that the tick survived, and Lavacub in row 1 that the descending
    // star order did.
    EXPECT_TRUE(game.play("expect btnSure enabled; expect tabviewPets@1/lblPetName is Lavacub"));
    EXPECT_TRUE(game.play("tap onClickBtnBack; until btnDischarge; wait 1"));

    ASSERT_TRUE(game.play("tap pullDownSort/btnMain; wait 1; tap @PET_EXP_PET; wait 1; tap tabviewPets@17"));
    // Read from the card before the sync, since the order chosen just now decides which pet stands
    // in row 17.
    const std::string name =
        dynamic_cast<engine::LabelTTF&>(*find_first("detailInfo/lblPetName")).getString();
    sync();
    EXPECT_TRUE(game.play("until pullDownSort/@PET_EXP_PET; expect detailInfo/lblPetName is " + name));
}

TEST(Bag, a_sale_that_the_team_did_not_open_goes_back_to_the_bag) {
    Game game;
    // The sale is opened here directly and not from the team window, so going back has to lead to
    // the bag and must not create the team window. The capacity label tells the two modes apart:
    // 27 in the sale, 30 in the bag.
    auto* bag = client().uiSystem.getWnd<UIPetDetailSale>("pet_detail_sale");
    bag->setMode(ShowAbilityMode::coins);
    bag->show();

    EXPECT_TRUE(game.play("wait 1; expect lblCapacity is 27/200; no btnDischarge"));
    EXPECT_TRUE(game.play("tap onClickBtnBack; until btnDischarge; expect lblCapacity is 30/200"));
    EXPECT_TRUE(game.play("tap onClickBtnExit; wait 1"));
    EXPECT_FALSE(client().uiSystem.isWndCreated("team"));
}

TEST(Bag, a_sale_without_a_result_changes_nothing) {
    Game game;
    // The reply has no ret but names a sold pet and a coin count of 0. Taking either over would
    // change the pets or the coins that are remembered below.
    answer_with(game, "/npc/sell", R"({"sell_ids": [5], "remain_coin": 0})");
    ASSERT_TRUE(
        game.play("allow \"assert failed\"; open team; wait 1; tap btnSale; until pet_detail_sale; wait 1"));
    ASSERT_TRUE(game.play("remember coin; remember pets; tap tabviewPets@1; tap btnSure"));
    EXPECT_TRUE(
        game.play("tap sure_sale_npc/onClickBtnSure; wait 1; expect coin stayed; expect pets stayed"));
}

TEST(Discharge, a_member_of_the_team_does_not_block_the_next_pet) {
    Game game;
    auto* window = client().uiSystem.getWnd<UIDischarge>("discharge");
    ASSERT_TRUE(window->setContent(client().player.getFollowingPets()[0]));
    window->show();
    EXPECT_TRUE(game.play("expect btnDisharge disabled"));

    // The same window gets its next pet without being shown anew, so setContent itself has to
    // enable the button again.
    ASSERT_TRUE(window->setContent(pet_of(402)));
    EXPECT_TRUE(game.play("expect btnDisharge enabled"));
}

TEST(PetCard, its_figure_stands_for_three_seconds_and_then_acts) {
    Game game;
    open_pet_detail(pet_of(101));
    // One frame goes by first, so that the card's figure is there to be found.
    game.frame();
    engine::Node* figure = find_first("figure:101");
    ASSERT_NE(figure, nullptr);

    // The pictures that it shows within so many frames.
    const auto posesIn = [&](int frames) {
        std::set<std::pair<float, float>> poses;
        for (int i = 0; i < frames; ++i) {
            game.frame();
            for (engine::Node* node : ::desktop::visible_nodes(*figure, [](engine::Node&) { return true; }))
                if (const auto* sprite = dynamic_cast<engine::Sprite*>(node))
                    poses.emplace(sprite->getTextureRect().x, sprite->getTextureRect().y);
        }
        return poses;
    };
    const auto standing = posesIn(80);
    // The calls follow each other in time and can't be swapped. Frames 81 to 160 bring no new
    // picture, frames 161 to 240 do. At 60 frames a second, three seconds are 180 frames, which
    // falls into the last stretch.
    EXPECT_TRUE(std::ranges::includes(standing, posesIn(80)));
    EXPECT_FALSE(std::ranges::includes(standing, posesIn(80)));
}

TEST(PetCard, odd_tables_neither_hang_nor_crash_it) {
    Game game;
    const CampType farAway{.npc_camp = 7, .name = {}, .icon_path_key = {}, .desc = {}};
    auto& last = const_cast<NpcType&>(client().npcModule.getNpcTypeById(103));
    // Points the last form back to the first, so that following evolve_next never reaches an end
    // by itself. The other oddity is a camp with number 7 and no texts.
    last.evolve_next = 101;
    const_cast<NpcType&>(client().npcModule.getNpcTypeById(102)).camp = &farAway;

    open_pet_detail(pet_of(102));
    EXPECT_TRUE(game.play("expect lblPetName is Leafpuff; expect UIPetSkillIcon count 2"));
}

TEST(PetCard, skills_stand_talent_first_and_those_of_the_last_form_locked) {
    Game game;
    open_pet_detail(pet_of(101));
    // The first skill opens its own tip, while the last one shows only the default message because
    // it is locked. A tap beside the tip closes it.
    EXPECT_TRUE(
        game.play("expect UIPetSkillIcon count 3; tap skill0; expect tips has Sturdy; tap 60 60; gone tips"));
    EXPECT_TRUE(
        game.play("tap skill2; until tips/@SKILL_DEFAULT_MSG_A; tap 60 60; gone tips; until btnPetManual"));

    dynamic_cast<UIPetDetailInfo*>(find_first("petInfo"))->setBtnPetManualVisible(false);
    EXPECT_TRUE(game.play("no btnPetManual"));
}

TEST(Pager, arrows_lead_only_to_pets_that_there_are) {
    Game game;
    // Index 1 is Bubblet, with a neighbour on each side. Tinder is the last, so the right arrow
    // goes there.
    const PetList pets{pet_of(101), pet_of(201), pet_of(301)};
    open_pet_pager(pets, 1);
    EXPECT_TRUE(game.play("expect lblPetName is Bubblet; until btnLeft; tap btnRight; wait 0.5"));
    EXPECT_TRUE(game.play("expect lblPetName is Tinder; no btnRight"));

    // A short drag settles on the same card, and doesn't turn it over.
    EXPECT_TRUE(game.play("drag petDetailTabView 0 -60 by 120 0; wait 1; expect lblPetName is Tinder"));

    // The tap turns the card over to its description. Paging to the first pet and back to the last
    // has to show fronts only, including on the card that was turned.
    ASSERT_TRUE(game.play("tap petDetailTabView; until lblDesc; repeat 2: tap btnLeft then wait 0.5"));
    EXPECT_TRUE(game.play("no lblDesc; repeat 2: tap btnRight then wait 0.5; no lblDesc"));

    // An index beyond the three pets lands on the last one, and an empty list is accepted without
    // arrows.
    open_pet_pager(pets, 9);
    EXPECT_TRUE(game.play("expect lblPetName is Tinder"));
    open_pet_pager({}, 0);
    EXPECT_TRUE(game.play("no btnLeft; no btnRight"));
}

TEST(Pager, opens_on_the_tapped_pet_of_a_line_up_with_gaps) {
    Game game;
    // Index 3 counts the gaps and means the pet of type 201. Among the three real pets it is the
    // middle one, so both arrows must show; the gaps are no pages.
    const PetList lineUp{nullptr, pet_of(101), nullptr, pet_of(201), pet_of(301)};
    open_line_up_pager(lineUp, 3);
    EXPECT_TRUE(
        game.play("expect lblPetName is " + lineUp[3]->getName() + "; until btnLeft; until btnRight"));
}

TEST(FosterTree, children_share_the_height_to_the_left_of_their_parent) {
    Game game;
    const auto node = [](int type, std::vector<std::shared_ptr<const FosterTreeNode>> children = {}) {
        return std::make_shared<const FosterTreeNode>(FosterTreeNode{type, std::move(children)});
    };
    const FosterTree tree{node(101, {node(201), node(301, {node(401)})}), 3};

    std::vector<engine::Point> places;
    // Only portraits are collected; other kinds of children are passed over. They come with each
    // parent before its children: 101, 201, 301, 401.
    for (const engine::Node* child : UIPetFosterTree::create(&tree)->getChildren())
        if (dynamic_cast<const UIPlayerPortrait*>(child))
            places.push_back(child->getPosition());

    ASSERT_EQ(places.size(), 4u);
    // Offsets from the root: each generation stands 150 further left. Two children share the
    // height at -60 and 60, and an only child keeps its parent's height, so 401 stands at -300,
    // 60.
    const engine::Point expected[] = {{0, 0}, {-150, -60}, {-150, 60}, {-300, 60}};
    for (size_t i = 0; i < places.size(); ++i)
        EXPECT_LT(distance(places[i] - places[0], expected[i]), 0.01f) << i;
    EXPECT_EQ(UIPetFosterTree::create(nullptr), nullptr);
}
