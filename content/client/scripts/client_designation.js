// What the designation window says that a title adds to each pet, by the level of the title's series.
// Arguments and results are whole numbers.

function calc_designation_base_life_percent(level) {
    return 2 + level;
}
function calc_designation_base_life_number(level) {
    return 20 * level;
}
function calc_designation_base_fight_percent(level) {
    return 1 + level;
}
function calc_designation_base_fight_number(level) {
    return 5 * level;
}

// A title with "use_client_func" has four of its own, with its id at the end. This one guards.
function calc_designation_base_life_percent_3(level) {
    return 6 + 2 * level;
}
function calc_designation_base_life_number_3(level) {
    return 50 * level;
}
function calc_designation_base_fight_percent_3(level) {
    return 2 + level;
}
function calc_designation_base_fight_number_3(level) {
    return 8 * level;
}
