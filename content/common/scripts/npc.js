// Formulas of pets and of the player's character. Arguments and results are whole numbers.

// Coins for each XP that a pet gains by eating others. The same at every level: whoever gives a pet up gets
// coins back at the price of its last one, and must not gain by it.
function npc_upgrade_cost_coin_by_level(star, level) {
    return 1 + Math.floor(star / 3);
}

// Coins for selling a pet, on top of what its type brings. Far less than raising it has cost.
function npc_sell_offer_coin_by_level(star, level) {
    return star * (20 + 6 * (level - 1));
}

// What talents add to a pet: a share of its own value in percent, and points.
function talent_share(base, percent, points) {
    return Math.round(base * percent / 100) + points;
}
function talent_hp(base, percent, points) {
    return talent_share(base, percent, points);
}
function talent_attack(base, percent, points) {
    return talent_share(base, percent, points);
}
function talent_speed(base, percent, points) {
    return talent_share(base, percent, points);
}
function talent_critical(points) {
    return points;
}
function talent_evasion(points) {
    return points;
}

// Skill points and vitality that the character gains by reaching a level.
function npc_character_upgrade_add_sp(level) {
    return level % 5 == 0 ? 3 : 1;
}
function npc_character_upgrade_add_vp(level) {
    return level % 10 == 0 ? 5 : 1;
}
