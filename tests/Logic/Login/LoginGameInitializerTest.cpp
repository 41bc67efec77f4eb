/*
 * Feeds a parsed login reply to init_game_after_login_game and checks what arrives in the player,
 * the managers, the clock and the saved profile. Most tests share one JSON reply and the Client
 * singleton, so the fixture empties the pets and loads formulas and pet tables first, and resets
 * the clock at the end. A test varies the reply either in its text before parsing or in the parsed
 * message before handing it over. The last test has windows as well and builds its message by
 * hand.
 */
#include "Logic/UI/Wnd/Login/LoginGameInitializer.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Profile/UserProfile.h"
#include "Core/Protocols/Messages/Login.h"
#include "Foundation/Time/Times.h"
#include "Logic/Client.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Pets.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

// The values are chosen to expose mistakes. The player_id is 2^53 + 1, which a double can't hold,
// so it survives only as an integer. Pet 99 is to defend but isn't among the pets. Another test
// replaces pieces of this text literally, so the spelling and spacing of server_time and of the
// character's level matter.
constexpr auto reply = R"({
    "ret": 0, "server_time": 1700000000000, "is_new_account": false,
    "player": {
        "character": {"npc_id": 1, "type_id": 3, "level": 20, "xp": 5, "gender": 1,
            "skills_in_groove": [4, 0], "cur_skills": [{"skill_id": 4, "level": 2}]},
        "pets": [{"npc_id": 10, "type_id": 1, "level": 2, "xp": 0}, {"npc_id": 11, "type_id": 1, "level": 3, "xp": 0}],
        "follow_pet_ids": [11, 10], "defend_pet_ids": [10, 99],
        "basic_info": {"player_id": 9007199254740993, "player_name": "@Str{Ada}", "avatar": "a", "hd_avatar": "b"},
        "settings": {"sync_interval": 30, "num_within_charts": [1, 2],
            "misc": {"max_strategy": 1, "max_follow": 2, "max_subordinate": 3, "sp_infos": [{"sp": 5}]},
            "player_basic": {"max_vp": 100, "max_coin": 200, "max_diamond": 300, "max_cp": 400},
            "npc": {"max_npc_levels": [10, 20], "feed_offer_xp_ratio": 0.5, "max_pet_num": 40}},
        "location": {"latitude": 1500000, "longitude": -2000000},
        "rename_info": {"renamed_times": 1, "next_cost_diamond": 50},
        "tasks": [], "unlocked_funcs": [], "unlocked_plots": [],
        "designations": {"put_on": 7, "desig_exp": [{"series_id": 2, "level": 4, "exp": 9}],
            "desig_changed": [{"id": 7, "acquire_conditions": [{"id": 1, "progress": 5}]}]},
        "conquer": {}
    }
})";

class LoginTest : public testing::Test {
protected:
    LoginTest() {
        // This has to be EXPECT and not ASSERT, because gtest's fatal assertions return from the
        // function, which a constructor can't do.
        EXPECT_TRUE(message.parse(reply));
        player.getPets().cleanAllNpc();
        add_up_formulas();
        load_pets();
    }
    // The login sets the clock to the server's time. That clock is shared by the whole process, so
    // without the reset later tests would run at the time of this reply.
    ~LoginTest() override { times::reset(); }

    ResponseLogin message;
    Client& client = Client::getSingleton();
    Player& player = client.player;
};

} // namespace

TEST_F(LoginTest, everything_the_server_knows_finds_its_place) {
    int loaded = 0;
    // The player outlives the test while the lambda refers to a local variable, so the listener
    // must be removed before the test ends.
    const int listener = player.onLoginLoaded + [&] { ++loaded; };
    init_game_after_login_game(message);
    player.onLoginLoaded.removeEventListener(listener);
    EXPECT_EQ(loaded, 1);

    // Dividing milliseconds by 10000 leaves steps of ten seconds: 1700000000000 becomes 170000000.
    // The clock runs on after the login, and this gives the test up to ten seconds to get here.
    EXPECT_EQ(times::get_current_time().value() / 10000, 170000000);
    EXPECT_EQ(player.getPlayerId(), 9007199254740993u);
    EXPECT_EQ(player.getPlayerName(), "@Str{Ada}"); // as the player typed it
    EXPECT_EQ(player.getCharacter().npc->getLevel(), 20);
    EXPECT_TRUE(player.getCharacter().gender);
    // The reply names two slots, [4, 0]. The manager gives back four, the rest filled with 0.
    EXPECT_THAT(client.characterSkillManager.getEquipSkills(), ElementsAre(4, 0, 0, 0));
    EXPECT_EQ(client.characterSkillManager.getBuySpCostInfo().size(), 1u);

    EXPECT_EQ(player.getPets().size(), 2);
    EXPECT_THAT(player.getFollowingPetIds(), ElementsAre(11, 10));
    // Of [10, 99] only 10 remains, as the player owns no pet 99. The following pets above keep the
    // order of the reply, not that of the pet list.
    EXPECT_THAT(player.getDefendingPets(), ElementsAre(10));
    EXPECT_THAT(NpcSetting::getSingleton().max_npc_levels, ElementsAre(10, 20));
    EXPECT_EQ(NpcSetting::getSingleton().max_pet_num, 40);

    EXPECT_EQ(player.getVP().getMaxValue(), 100u);
    EXPECT_EQ(player.getCoin().getMaxValue(), 200u);
    EXPECT_EQ(player.getDiamond().getMaxValue(), 300u);
    EXPECT_EQ(player.getCP().getMaxValue(), 400u);
    // The reply counts in millionths of a degree: 1500000 becomes 1.5 and -2000000 becomes -2.
    // Both are exact in binary, so comparing with EXPECT_EQ is fine.
    EXPECT_EQ(player.getLocation().latitude, 1.5);
    EXPECT_EQ(player.getLocation().longitude, -2);
    EXPECT_EQ(player.getRenameInfo().nextCostDiamond, 50);

    EXPECT_EQ(player.getEquipDesignationID(), 7);
    EXPECT_EQ(player.getDesignationSeries().getDesigSeriesData(2).level, 4);
    // The game knows no such condition, so there is nothing to progress to.
    EXPECT_EQ(player.getPlayerDesignation(7).getAcquireConditionSize(), 1);
    EXPECT_EQ(player.getPlayerDesignation(7).getAcquireConditionDataByIndex(0).progress, 0);
}

TEST_F(LoginTest, numbers_beyond_all_bounds_do_no_harm) {
    std::string text = reply;
    // Replaces the first occurrence only. If the text isn't found, find gives npos and replace
    // throws std::out_of_range, so an edit of the reply can't quietly turn this test into one with
    // ordinary numbers.
    const auto put = [&text](const std::string& present, const std::string& absurd) {
        text.replace(text.find(present), present.size(), absurd);
    };
    // The largest 64-bit signed number. As milliseconds it lies some 292 million years ahead, so
    // the year is only checked against a lower bound.
    put("1700000000000", "9223372036854775807");
    // The largest 32-bit signed number. A stat computed from it that wrapped around could turn
    // negative, hence the check that hp is above 0.
    put(R"("level": 20)", R"("level": 2147483647)");
    ASSERT_TRUE(message.parse(text));
    init_game_after_login_game(message);
    EXPECT_GE(times::get_now().getYear(), 9999);
    EXPECT_GT(player.getCharacter().npc->getStats().hp, 0);
}

TEST_F(LoginTest, a_new_account_is_welcomed_at_its_first_scene) {
    int welcomed = 0;
    auto& broadcast = *client.getWorldBroadcast();
    const int listener = broadcast.onPlayerLoaded + [&](Player&) { ++welcomed; };
    Scene camp;

    // First the reply as it stands, with is_new_account false: entering a scene then welcomes
    // nobody.
    init_game_after_login_game(message);
    client.sceneManager.sceneEntered(camp);
    EXPECT_EQ(welcomed, 0);

    message.set_is_new_account(true);
    init_game_after_login_game(message);
    // The login alone doesn't welcome the player either, it only prepares for the next scene
    // entered. Entering twice below shows that the welcome is used up by the first.
    EXPECT_EQ(welcomed, 0);
    client.sceneManager.sceneEntered(camp);
    client.sceneManager.sceneEntered(camp);
    EXPECT_EQ(welcomed, 1);
    broadcast.onPlayerLoaded.removeEventListener(listener);

    // A new profile object reads what was stored, so the flag must have been saved and not just
    // set in memory.
    UserProfile profile;
    profile.open();
    EXPECT_TRUE(profile.getFirstFlash());
}

TEST_F(LoginTest, a_title_decides_which_figure_the_character_has) {
    // The nested parts are copied, changed and put back from the inside out: character into
    // player, player into message.
    ResponseCharacter character = message.get_player().get_character();
    character.set_title_id(-1); // an unknown title
    ResponsePlayer info = message.get_player();
    info.set_character(character);
    message.set_player(info);
    init_game_after_login_game(message);
    // The reply itself says type_id 3, so a 2 can only come from the lookup by title.
    EXPECT_EQ(player.getCharacter().npc->getType().type_id, 2);
}

/// With the game's windows, as they are before the first login.
struct FirstLoginTest : WindowTest {};

TEST_F(FirstLoginTest, a_pet_that_can_be_raised_is_pointed_at_from_the_start) {
    add_up_formulas();
    load_pets();
    Client& client = Client::getSingleton();
    client.player.getPets().cleanAllNpc();
    // The settings are a singleton and may still hold the level limits of an earlier login.
    // Clearing them leaves only those sent below.
    NpcSetting::getSingleton().max_npc_levels.clear();
    client.getHintManager()->init();
    // The window is created before the login, so the mark has to reach a window that already
    // exists.
    ui.getWnd("uibasecamp");

    constexpr int follower = 101, food = 2003;
    ResponseNpc pets[2];
    pets[0].set_npc_id(10).set_type_id(follower).set_level(1).set_xp(0);
    pets[1].set_npc_id(11).set_type_id(food).set_level(1).set_xp(0);
    ResponsePlayer info;
    info.set_pets({pets[0], pets[1]}).set_follow_pet_ids({10});
    info.set_settings(ResponseSettings().set_npc(ResponseSettingNpc().set_max_npc_levels({0, 40, 50, 60})));
    init_game_after_login_game(ResponseLogin().set_player(info));

    constexpr int mark = 907; // of pets to be raised
    // The numbers are tags, followed level by level from the window down to the mark. The node is
    // found only if the hint was put there.
    EXPECT_TRUE(ui.getNodeByTaglist("uibasecamp", {5, 1, 1, 3, 0, mark}));
}
