/*
 * Loads the incident tables into maps by id and hands out their records. init runs load for each
 * table, and the type of the record picks the read overload that fills it from a row. Cells with
 * lists of pairs go through items_of; the ranged numbers of display actions go through
 * read_checked, where a wrong one ends the reading of its row. Until init has run, the getters
 * give blank records. Links between tables, such as begin_step_id, aren't checked here.
 */
#include "Logic/Incident/IncidentSettings.h"

#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/Log.h"
#include "Foundation/NumberText.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentSettings";

using Item = std::vector<std::string>;

/// The items of a cell such as "1,1002;2,1003" that have two parts or more.
std::vector<Item> items_of(const TabRow& row, const char* column, const char* between, const char* inside) {
    // From "1,1002;2;3,1003" the lone 2 is dropped. Callers may therefore use the first two parts
    // unasked, but must check for a third.
    std::vector<Item> items;
    for (const std::string& text : row.getStrings(column, between))
        if (Item item = strings::str_split(text, inside); item.size() >= 2)
            items.push_back(std::move(item));
    return items;
}

bool is_between(int value, int first, int last) {
    return value >= first && value <= last;
}

void read(const TabRow& row, int id, IncidentSetting& incident) {
    incident.incidentId = id;
    incident.priority = row.getInt("priority", 0);
    incident.conflictType = row.getInt("conflict_type", 0);
    const std::vector<int> place = row.getInts("trigger_place");
    // A cell with 2 and 15 means the chapter of area 15; with 2 alone the parameter keeps its 0.
    incident.place = IncidentPlace(value_at(place, 0, static_cast<int>(incident.place)));
    incident.placeParameter = value_at(place, 1, incident.placeParameter);
    incident.beginStepId = row.getInt("begin_step_id", 0);
}

void read(const TabRow& row, int id, IncidentStepSetting& step) {
    step.stepId = id;
    const int type = row.getInt("type", 0);
    // A wrong type is only logged: it is stored as it is, and the rest of the row is still read.
    if (!is_between(type, 1, 8))
        LOG_LINE(ERROR, LogPlace(logFile), "invalid step type, step id:%d", id);
    step.type = IncidentStepType(type);

    step.actionIds = row.getInts("action_id");
    // Returning here leaves nextSteps unread, so for a new record any result completes the
    // incident.
    if (step.actionIds.empty()) {
        LOG_LINE(ERROR, LogPlace(logFile), "action id cannot be empty! step id:%d", id);
        return;
    }
    // With "1,1002;2,-1" result 1 leads to step 1002 and result 2 restarts the incident.
    for (const Item& item : items_of(row, "next_step", ";", ","))
        step.nextSteps[to_int(item[0].c_str())] = to_int(item[1].c_str());
}

/// Reads a column of a figure that has to lie in a range. The columns behind a wrong one are left out.
bool read_checked(const TabRow& row, const char* column, int first, int last, const char* what, int& value) {
    // An absent cell counts as 0, which passes a range from 0, as for route_type, but fails one
    // from 1, as for display_type.
    const int found = row.getInt(column, 0);
    if (!is_between(found, first, last)) {
        LOG_LINE(ERROR, LogPlace(logFile), "invalid %s, actionId:%d", what, row.getInt("action_id", 0));
        return false;
    }
    value = found;
    return true;
}

void read(const TabRow& row, int id, IncidentDisplayActionSetting& action) {
    action.actionId = id;
    // The order of the columns counts, since a wrong one ends the reading: in a new record a bad
    // container_layer leaves the layer at none and the speed at 0, while the route points are
    // already in place.
    if (!read_checked(row, "display_type", 1, 11, "display type", action.displayType))
        return;

    const std::vector<int> animation = row.getInts("animation_id");
    action.animationId = value_at(animation, 0);
    action.animationLoops = value_at(animation, 1) != 0;
    action.imagePath = row.getString("image_path", "");
    action.zOrder = row.getInt("z_order", 0);
    action.clickRange = row.getInt("click_range", -1);
    action.scale = row.getFloat("scale", 1);
    action.flipX = row.getBool("flip_x", false);
    if (!read_checked(row, "route_type", 0, 2, "route type", action.routeType))
        return;

    // A second row with this id would otherwise add its points to those of the first.
    action.routePoints.clear();
    for (const Item& item : items_of(row, "route_point", ";", ","))
        action.routePoints.push_back({to_float(item[0].c_str()), to_float(item[1].c_str())});
    int layer = 0;
    if (!read_checked(row, "container_layer", 1, 6, "container layer", layer))
        return;
    action.containerLayer = IncidentContainerLayer(layer);

    action.speed = row.getFloat("speed", 0.01f);
    if (!read_checked(row, "touch_type", 0, 2, "touch type", action.touchType))
        return;

    action.clickTag = row.getInt("click_tag", 1);
    const std::vector<int> icon = row.getInts("icon_type");
    action.iconType = value_at(icon, 0, -1);
    // The position needs all three parts: icon, x and y. With fewer it keeps its default.
    if (icon.size() >= 3)
        action.iconPosition = {static_cast<float>(icon[1]), static_cast<float>(icon[2])};
    action.soundId = row.getInt("sound_id", -1);
    action.animationDelayType = row.getInt("animationdelay_type", 0);
    action.touchSwallow = row.getBool("touchswallow_type", false);
    action.effectId = row.getInt("effect_id", 0);
}

void read(const TabRow& row, int id, IncidentFightActionSetting& action) {
    action = {id, row.getInt("map_id", 1), row.getString("fight_desc", "")};
}

void read(const TabRow& row, int id, IncidentSelectActionSetting& action) {
    action.actionId = id;
    action.msg = row.getString("msg", "");
    // From "1:Yes|2:No" button 1 reads Yes and button 2 reads No. The words themselves can't
    // contain either separator.
    for (const Item& item : items_of(row, "btn", "|", ":"))
        action.buttons[to_int(item[0].c_str())] = item[1];
    action.speakerId = row.getInt("speaker_id", 0);
}

void read(const TabRow& row, int id, IncidentSubmitActionSetting& action) {
    // The cast picks the overload for the base; without it this function would call itself without
    // end.
    read(row, id, static_cast<IncidentSelectActionSetting&>(action));
    for (const Item& item : items_of(row, "content", ";", ",")) {
        // "1,0,50;2,1" sets 50 coins for option 1, and for option 2 diamonds with a count of 0.
        IncidentCost& cost = action.costs[to_int(item[0].c_str())];
        cost.currencyType = to_int(item[1].c_str());
        if (item.size() >= 3)
            cost.currencyCount = to_int(item[2].c_str());
    }
}

void read(const TabRow& row, int id, IncidentDeductActionSetting& action) {
    action.actionId = id;
    // With fewer than two numbers the type of a new record stays -1, which costs nothing.
    if (const std::vector<int> cost = row.getInts("content"); cost.size() >= 2)
        action.cost = {cost[0], cost[1]};
}

void read(const TabRow& row, int id, IncidentRewardToastSetting& reward) {
    reward = {id, row.getString("toast", "")};
}

/// A later row of an id writes over the record of the earlier one, as far as it is read.
template<class Record>
void load(const char* path, const char* key, std::unordered_map<int, Record>& records) {
    // Cleared before the file is opened, so a table that fails to load doesn't keep the records of
    // an earlier init.
    records.clear();
    TabFile table;
    if (!check(table.open(path), LogPlace(logFile)))
        return;

    table.forEach([&](const TabRow& row) {
        const int id = row.getInt(key, 0);
        read(row, id, records[id]);
    });
}

} // namespace

int IncidentStepSetting::nextStep(int result) const {
    // With 1 leading to 1002 and 2 to -1, a result of 3 gives 0, which is complete.
    return value_of(nextSteps, result, complete);
}

void IncidentSettings::init() {
    load("common/settings/incident/incident.txt", "incident_id", incidents);
    load("common/settings/incident/incident_step.txt", "step_id", steps);
    load("client/settings/incident/display_action.txt", "action_id", displayActions);
    load("common/settings/incident/incident_fight_team.txt", "id", fightActions);
    load("common/settings/incident/select_action.txt", "action_id", selectActions);
    load("common/settings/incident/submit_action.txt", "action_id", submitActions);
    load("common/settings/incident/deduct_action.txt", "action_id", deductActions);
    load("client/settings/incident/incident_rewardtoast.txt", "reward_id", rewardToasts);
}

const IncidentSetting& IncidentSettings::getIncidentSetting(int incidentId) const {
    // The reference points into the table, so it must not be kept across another init.
    return record_of(incidents, incidentId);
}

const IncidentStepSetting& IncidentSettings::getIncidentStepSetting(int stepId) const {
    return record_of(steps, stepId);
}

const IncidentDisplayActionSetting& IncidentSettings::getIncidentDisplayActionSetting(int actionId) const {
    return record_of(displayActions, actionId);
}

const IncidentFightActionSetting& IncidentSettings::getIncidentFightActionSetting(int id) const {
    return record_of(fightActions, id);
}

const IncidentSelectActionSetting& IncidentSettings::getIncidentSelectionActionSetting(int actionId) const {
    return record_of(selectActions, actionId);
}

const IncidentSubmitActionSetting& IncidentSettings::getIncidentSubmitActionSetting(int actionId) const {
    return record_of(submitActions, actionId);
}

const IncidentDeductActionSetting& IncidentSettings::getIncidentDeductActionSetting(int actionId) const {
    return record_of(deductActions, actionId);
}

const IncidentRewardToastSetting& IncidentSettings::getIncidentRewardToastSetting(int rewardId) const {
    // A reward id without a row gives an empty text, at which the IncidentManager shows no toast.
    return record_of(rewardToasts, rewardId);
}

} // namespace qelvo
