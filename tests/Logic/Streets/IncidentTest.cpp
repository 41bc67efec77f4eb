/*
 * Checks how an incident finds its next step and how its tables are read. passStep takes the
 * result of the current step, returns the next step's id and records the steps it went through;
 * storing the new id is left to the caller. Key steps already completed are replayed on the way,
 * their tags standing in for results, so one call can pass several steps.
 */
#include "Logic/Incident/Incident.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

using Steps = std::vector<int>;
using Type = IncidentStepType;

/// 1 asks: 1 leads to the dead end 2, and 2 over 3 to the fight 4, whose loser goes back to 3.
const IncidentStepSetting& step_table(int id) {
    // The last braces map a result to the next step. Step 2 can lead to itself and 4 back to 3, so
    // a search through this table meets cycles.
    static std::map<int, IncidentStepSetting> steps{
        {1, {1, Type::submit, {1}, {{1, 2}, {2, 3}}}},
        {2, {2, Type::display, {1}, {{0, 2}, {1, 1}}}},
        {3, {3, Type::display, {1}, {{1, 4}}}},
        {4, {4, Type::fight, {1}, {{0, 5}, {1, 3}}}},
    };
    // operator[] adds a default setting for an id that is not listed, such as 5 or 99. References
    // handed out earlier stay valid, as a map does not move its elements.
    return steps[id];
}

Incident at_first_step(std::vector<IncidentCompletedKeyStep> keySteps) {
    Incident incident;
    incident.currentStepId = 1;
    incident.completedKeySteps = std::move(keySteps);
    return incident;
}

} // namespace

TEST(Incident, goes_where_the_result_leads_and_ends_on_one_that_is_not_listed) {
    Incident incident = at_first_step({});
    EXPECT_EQ(incident.passStep(2, step_table), 3);
    // The incident is still at step 1, because the call before returned 3 without moving it. The
    // step is therefore recorded once.
    EXPECT_EQ(incident.passStep(7, step_table), IncidentStepSetting::complete);
    EXPECT_EQ(incident.completedSteps, Steps{1});
}

TEST(Incident, skips_through_the_key_steps_that_the_server_knows) {
    const IncidentCompletedKeyStep paid{.stepId = 1, .stepType = Type::submit, .tag = 2};
    const IncidentCompletedKeyStep won{4, Type::fight, 0}, lost{4, Type::fight, 1};
    const struct {
        std::vector<IncidentCompletedKeyStep> keySteps;
        int next;
        Steps way;
    } cases[] = {
        {{paid, won}, 5, {1, 3, 4}},
        {{won}, 5, {1, 3, 4}},
        {{paid, lost, won}, 5, {1, 3, 4, 3, 4}},
        {{paid}, 3, {1}},
    };
    // Result 1 alone would lead to 2. The payment's tag 2 leads to 3 instead, and a won fight is
    // reached over 3 and 4 even without the payment. With a loss in between, 3 and 4 are passed
    // twice.
    for (const auto& each : cases) {
        Incident incident = at_first_step(each.keySteps);
        EXPECT_EQ(incident.passStep(1, step_table), each.next);
        EXPECT_EQ(incident.completedSteps, each.way);
    }
}

TEST(Incident, passes_key_steps_of_this_session_once_and_again_from_the_beginning) {
    const IncidentCompletedKeyStep paid{.stepId = 1, .stepType = Type::submit, .tag = 2};
    const IncidentCompletedKeyStep lost{4, Type::fight, 1};
    Incident incident = at_first_step({});
    incident.beginStepId = 1;
    // Does the caller's part and makes the returned step the current one.
    const auto pass = [&](int result) {
        return incident.currentStepId = incident.passStep(result, step_table);
    };
    EXPECT_EQ(pass(2), 3);
    incident.completedKeySteps = {paid};
    // The payment was made in this session, so its arrival in the list must not send the incident
    // through step 1 again.
    EXPECT_EQ(pass(1), 4);
    incident.completedKeySteps = {paid, lost};
    EXPECT_EQ(pass(1), 3);
    EXPECT_EQ(pass(1), 4);

    incident.returnToBegin();
    // Back at the beginning both key steps count anew: 1 leads to 3 by the payment, 3 to 4, and
    // the lost fight back to 3.
    EXPECT_EQ(pass(1), 3);
    EXPECT_EQ(incident.completedSteps, (Steps{1, 3, 4}));
}

TEST(Incident, whose_award_was_lost_ends_again_and_pays_nothing_anew) {
    constexpr int lastAnswer = 9;
    // Step 1 lists no next step for 9, so the recorded answer ends the incident, although the
    // passed result 1 would lead to 2.
    Incident incident = at_first_step({{.stepId = 1, .stepType = Type::submit, .tag = lastAnswer}});
    for (int round = 0; round < 2; ++round) {
        EXPECT_EQ(incident.passStep(1, step_table), IncidentStepSetting::complete);
        incident.takeStepBack();
    }
}

TEST(Incident, a_key_step_that_no_way_reaches_ends_it_although_the_table_has_cycles) {
    Incident incident = at_first_step({{.stepId = 99}});
    EXPECT_EQ(incident.passStep(1, step_table), IncidentStepSetting::complete);
    EXPECT_EQ(incident.completedSteps, Steps{1});
}

TEST(IncidentSettings, skips_broken_items_and_the_columns_behind_a_wrong_one) {
    const TempDir content;
    // The lone 7 is no pair and is skipped. Row 2 has no action_id, so its next_step behind that
    // column is not read.
    content.write("common/settings/incident/incident_step.txt",
        "step_id\ttype\taction_id\tnext_step\n1\t1\t5,6\t1,1002;2,1003;7\n2\t1\t\t1,9\n");
    // "Go:away" is cut at the second colon and "oops" is dropped, while the second cost is kept
    // without a count.
    content.write("common/settings/incident/submit_action.txt",
        "action_id\tbtn\tcontent\n1\t1:Pay|2:Go:away|oops\t1,0,500;2,1\n");
    // Display type 12 in row 1 and layer 7 in row 2 are refused, so the scale and the speed behind
    // them keep their defaults. Row 3 leaves the speed empty, which gives 0.01, and has half an
    // icon position, which is ignored.
    content.write("client/settings/incident/display_action.txt",
        "action_id\tdisplay_type\tscale\troute_point\tcontainer_layer\tspeed\ticon_type\n"
        "1\t12\t3\t\t1\t\t\n2\t1\t3\t1.5,2;9\t7\t5\t\n3\t1\t\t\t6\t\t2,40\n");
    engine::Files::instance().setSearchPaths({content.path()});
    IncidentSettings tables;
    tables.init();

    EXPECT_EQ(tables.getIncidentStepSetting(1).nextSteps, (std::map<int, int>{{1, 1002}, {2, 1003}}));
    EXPECT_TRUE(tables.getIncidentStepSetting(2).nextSteps.empty());
    EXPECT_EQ(tables.getIncidentStepSetting(3).stepId, 0);

    const IncidentSubmitActionSetting& submit = tables.getIncidentSubmitActionSetting(1);
    EXPECT_EQ(submit.buttons, (std::unordered_map<int, std::string>{{1, "Pay"}, {2, "Go"}}));
    EXPECT_EQ(submit.costs.at(1).currencyCount, 500);
    EXPECT_EQ(submit.costs.at(2).currencyType, IncidentCost::diamond);

    EXPECT_EQ(tables.getIncidentDisplayActionSetting(1).scale, 1);
    EXPECT_EQ(tables.getIncidentDisplayActionSetting(2).routePoints, (std::vector<engine::Point>{{1.5f, 2}}));
    EXPECT_EQ(tables.getIncidentDisplayActionSetting(2).speed, 0);
    EXPECT_EQ(tables.getIncidentDisplayActionSetting(3).speed, 0.01f);
    EXPECT_EQ(tables.getIncidentDisplayActionSetting(3).iconType, 2);
    EXPECT_EQ(tables.getIncidentDisplayActionSetting(3).iconPosition, engine::Point());
}
