/*
 * Checks titles that are gained by progress: their tables, order, fight bonus, warnings and news.
 * Small tables fill a DesignationModule, and the Client's manager is pointed at it. Progress comes
 * in as JSON through a notification and ends up in the player and in the manager's tips. Manager
 * and player are shared, so the constructor resets what an earlier test may have left.
 */
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/DesignationSystem/DesignationNotifications.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Support/Files/TableText.h"
#include "Support/Pets.h"
#include "Support/Stage/WindowTest.h"

#include <algorithm>

using namespace qelvo;

namespace {

TabFile table(std::string text) {
    return table_of(std::move(text), '|');
}

/// Scripts give the sum of their arguments. Conditions 1 and 2 take 100 and 10.
struct Designations : WindowTest {
    Designations() {
        add_up_formulas();
        writeTable("levels.txt", "level point\n1 100\n2 300\n3 900\n");
        EXPECT_TRUE(module.init(tables));
        manager.init(&module);
        // With this setting news waits for showDesigTipsInfo instead of turning into marks and
        // banners by itself.
        manager.setDesigTipTimeType(DesigTipTimeType::afterFight);

        // Progress lives in the shared player, so all five titles go back to 0 before the marks
        // are cleared.
        for (int id = 1; id <= 5; ++id)
            tell(id, 0, 0);
        manager.setEquipedDesigID(-1);
        client().player.setDesignationSeries({1, 0, 1});
        manager.clearNewDesigId();
        manager.clearNewDesigsNeedToShow();
        manager.setHitTip(false);
    }
    // The module dies with the fixture, so the shared manager must not keep pointing to it.
    ~Designations() override { manager.init(&client().designationModule); }

    /// The progress with the title itself, and with its effect 1.
    static void tell(int id, int own, int effect) {
        // Effect 2 has no conditions: it counts from the start and is not reported as newly
        // reached.
        NotificationDesignationChange().processNotificationValue(text_format(
            R"({"desig_changed": [{"id": %d, "acquire_conditions": [{"id": 1, "progress": %d}],
                "special_effects": [{"id": 1, "conditions": [{"id": 2, "progress": %d}]},
                                    {"id": 2, "conditions": []}]}]})",
            id, own, effect));
    }

    std::vector<int> listed(
        int series = DESIG_SERIES_ALL, DesignationType type = DesignationType::all) const {
        std::vector<int> ids;
        for (const DesignationInfo& info : manager.siftDesignation(series, type))
            ids.push_back(info.id);
        return ids;
    }

    DesignationModule::DesignationTabFile tables{
        table("id|series_id|type|npc_ids|grade|sort_level|usage_scenario_id|acquire_condition_ids|"
              "special_effect_ids|base_fight_func|use_client_func|default_hide\n"
              "1|1|0|3,4|0|3|1|1|1,2|base|0|0\n"
              "2|1|1|3,4,5|0|2|2|1|||1|0\n"
              "3|1|1||2|2|1|1|||0|0\n"
              "4|2|1||0|1|1|1|||0|0\n"
              "5|2|4||0|0|9|1|1||0|1\n"),
        table("id|fight_types|normal_mission_difficulties\n1||\n2|1,5|2,3\n"),
        table("id|desc|dest_progress\n1|Win|100\n2|Own|10\n"),
        table("id|unlock_condition_ids|effect_fight_func\n1|2|effect\n2||effect\n"),
        table("id|name|growth_model_path\n1|One|levels.txt\n2|Two|levels.txt\n"),
        table("id|name|kinds\n1|Kinds|a,b\n"),
        table("npc_type_id|gender\n1|0\n2|1\n"),
    };
    DesignationModule module;
    DesignationManager& manager = client().designationManager;
};

} // namespace

TEST_F(Designations, the_last_row_of_a_series_is_its_top) {
    // The rows have 100, 300 and 900 points. Level 1 leads to level 2 with 100, but level 2
    // already gives -1 and the 900 of the last row, as does 3. For levels 0 and 4 the outputs are
    // not written, which this value makes visible.
    constexpr int untouched = 77;
    constexpr struct {
        int level;
        bool known;
        int next, point;
    } cases[] = {{0, false, untouched, untouched}, {1, true, 2, 100}, {2, true, -1, 900}, {3, true, -1, 900},
        {4, true, untouched, untouched}};
    for (const auto& want : cases) {
        int next = untouched, point = untouched;
        EXPECT_EQ(module.getDesigSeriesNextLevelInfo(1, want.level, 0, next, point), want.known)
            << want.level;
        EXPECT_EQ(std::pair(next, point), std::pair(want.next, want.point)) << want.level;
    }
}

TEST_F(Designations, a_faulty_series_fails_the_loading) {
    // In turn: series 4 with a readable file, no path, a path to no file, and no row at all.
    for (const char* row : {"4|Four|levels.txt\n", "1|One|\n", "1|One|nowhere.txt\n", ""}) {
        tables.series = table(std::string("id|name|growth_model_path\n") + row);
        EXPECT_FALSE(DesignationModule().init(tables)) << row;
    }
}

TEST_F(Designations, figures_come_in_pairs_and_own_functions_carry_the_id) {
    // Title 1 has the figures 3 and 4. The gender table leads pet type 1 to 3 and type 2 to 4;
    // type 9 is not in it. Title 2 lists three figures, which make no pair, so it gives -1.
    EXPECT_EQ(manager.getDesignationFigureID(1, 1), 3);
    EXPECT_EQ(manager.getDesignationFigureID(1, 2), 4);
    EXPECT_EQ(manager.getDesignationFigureID(1, 9), -1);
    EXPECT_EQ(manager.getDesignationFigureID(2, true), -1);
    EXPECT_EQ(manager.getDesigScripFuncName(2, DesigScriptFuncType::lifePercent),
        "calc_designation_base_life_percent_2");
}

TEST_F(Designations, the_list_has_new_worn_and_gained_ones_first_and_hidden_ones_once_gained) {
    // The sort_level rises through the list: 1, 2, 2, 3. Title 5 is missing while it is hidden;
    // once gained, its 0 puts it first.
    EXPECT_EQ(listed(), (std::vector{4, 3, 2, 1}));
    EXPECT_EQ(listed(DESIG_SERIES_PVE, DesignationType::attack), (std::vector{3, 2}));

    for (const int id : {1, 2, 5})
        tell(id, 100, 0);
    EXPECT_EQ(listed(), (std::vector{5, 2, 1, 4, 3}));
    manager.setEquipedDesigID(1);
    manager.addNewDesigId(3);
    // 3 is marked as new, 1 is worn, 5 and 2 are gained. The mark leads even though 3 is not
    // gained.
    EXPECT_EQ(listed(), (std::vector{3, 1, 5, 2, 4}));
}

TEST_F(Designations, the_bonus_counts_unlocked_effects_and_those_without_conditions) {
    EXPECT_EQ(manager.getEquipedDesigFightPoint(3, 1000), 0);
    manager.setEquipedDesigID(1);
    client().player.setDesignationSeries({1, 0, 2});
    // The base function and effect 2 each give 3 + 1000 + 2, the last being the 2 set in the
    // series data above. Effect 1 adds a third 1005 once its condition reaches 10. With an empty
    // team only the 2 is left of each sum.
    EXPECT_EQ(manager.getEquipedDesigFightPoint(3, 1000), 2 * 1005);
    tell(1, 100, 10);
    EXPECT_EQ(manager.getEquipedDesigFightPoint(3, 1000), 3 * 1005);
    EXPECT_EQ(manager.getEquipedDesigFightPoint(), 3 * 2) << "with the player's own team, which is empty";
}

TEST_F(Designations, a_fight_in_which_the_worn_one_does_not_count_warns_once) {
    using enum DesigFightType;
    int started = 0;
    const auto fight = [&](DesigFightType type, int difficulty) {
        const int before = started;
        manager.toFightByDesig(
            type, [&] { ++started; }, difficulty);
        return started > before;
    };
    EXPECT_TRUE(fight(conquest, -1)); // nothing is worn
    manager.setEquipedDesigID(2);
    EXPECT_TRUE(fight(arena, -1));
    EXPECT_TRUE(fight(normalMission, 2));
    EXPECT_FALSE(fight(none, -1));
    EXPECT_FALSE(ui.isWndOpening("msg_box"));

    // Title 2 counts in difficulties 2 and 3, so 1 brings the message instead of the fight. The
    // second try goes through, but that does not cover conquest, which is stopped in its turn.
    EXPECT_FALSE(fight(normalMission, 1));
    EXPECT_TRUE(ui.isWndOpening("msg_box"));
    EXPECT_TRUE(fight(normalMission, 1));
    EXPECT_FALSE(fight(conquest, -1));
}

TEST_F(Designations, only_what_is_reached_anew_is_news) {
    tell(1, 99, 9);
    EXPECT_EQ(manager.getDesigTipsVecSize(), 0);
    EXPECT_FALSE(manager.isNeedToHintTip());

    tell(1, 120, 10);
    EXPECT_TRUE(manager.getDesigTipsInfoByID(1).isNew);
    EXPECT_EQ(manager.getDesigTipsInfoByID(1).specialIds, std::vector{1});
    EXPECT_EQ(client().player.getPlayerDesignation(1).getAcquireConditionCurProgress(1), 100);
    EXPECT_TRUE(manager.isNeedToHintTip());

    // The same progress again reaches nothing anew, and the tips of the message before are gone.
    tell(1, 120, 10);
    EXPECT_EQ(manager.getDesigTipsVecSize(), 0);
}

TEST_F(Designations, a_hidden_one_keeps_quiet_until_gained_and_the_worn_one_is_never_new) {
    tell(5, 0, 10);
    EXPECT_EQ(manager.getDesigTipsVecSize(), 0);

    manager.setEquipedDesigID(1);
    tell(1, 100, 10);
    EXPECT_FALSE(manager.getDesigTipsInfoByID(1).isNew);
    EXPECT_EQ(manager.getDesigTipsInfoByID(1).specialIds, std::vector{1});
}

TEST_F(Designations, held_news_becomes_marks_and_a_chain_of_banners) {
    tell(1, 100, 10);
    play(3);
    EXPECT_FALSE(manager.isNewGetDesig(1));

    manager.showDesigTipsInfo();
    manager.pushNewDesigId({1, 1}); // waits already
    manager.pushNewDesigId({5, 1});
    EXPECT_TRUE(manager.isNewGetDesig(1));
    // The first banner takes more than 1.9 seconds to come. The chain still runs at 9.1 and is
    // over at 9.7, which fits two banners with 7.4 seconds together. Had title 1 been queued
    // twice, a third would last to 13 or longer.
    play(1.9f);
    EXPECT_FALSE(ui.isWndOpening("designation_bar"));

    // Each stays for 3.7 seconds.
    play(7.2f);
    EXPECT_TRUE(ui.isWndOpening("designation_bar"));
    play(0.6f);
    EXPECT_FALSE(ui.isWndOpening("designation_bar"));
}

TEST_F(Designations, experience_of_unknown_series_is_skipped_and_the_later_entry_wins) {
    int changes = 0;
    Subscriptions subscriptions;
    subscriptions.listen(client().player.onDesignationChanged, [&] { ++changes; });
    NotificationDesigExp().processNotificationValue(R"({"designation_exps": [
        {"series_id": 4, "level": 9, "exp": 9, "delta_exp": 9},
        {"series_id": 1, "level": 2, "exp": 10, "delta_exp": 50},
        {"series_id": 1, "level": 2, "exp": 40, "delta_exp": 30}]})");

    // Series 4 is unknown, and the two entries for series 1 become one tip. The event comes once
    // for the whole message.
    EXPECT_EQ(manager.getDesigSeriesTipsVecSize(), 1);
    EXPECT_EQ(client().player.getDesignationSeries().getDesigSeriesData(1).exp, 40);
    EXPECT_EQ(changes, 1);
    manager.cleanupDesigSeriesTipsVec();
}
