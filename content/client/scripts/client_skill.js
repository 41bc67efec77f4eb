// The character's skills: what a level costs and what it is worth. Levels count from 0, not yet learned.
// `grade` says how deep in its tree a skill stands, from 1 to 4.

// Skill points for the step from `level` to the next.
function character_skill_sp(level) {
    return 1 + Math.floor(level / 10);
}

// The same for the mightiest skills.
function master_skill_sp(level) {
    return 10 + 5 * level;
}

function character_skill_coin(level, grade) {
    return 50 * grade * (level + 1);
}

function character_skill_fight(level, grade) {
    return level * (10 + 5 * grade);
}

// Coins for getting all skill points back.
function character_skill_tree_reset_sp_cost(spent) {
    return 500 + 20 * spent;
}

// The contract grows with every skill point spent, and strengthens each pet of the team.
function contract_hp(spent) {
    return 12 * spent;
}

function contract_attack(spent) {
    return 2 * spent;
}

function contract_fight(spent) {
    return 8 * spent;
}

// What each skill does at a level: the number in its description.
function effect(first, step) {
    return function (level) {
        return first + step * (Math.max(level, 1) - 1);
    };
}

// Attack: damage.
var calc_skill_effect_100 = effect(60, 12);
var calc_skill_effect_301 = effect(80, 16);
var calc_skill_effect_302 = effect(75, 15);
var calc_skill_effect_303 = effect(85, 17);
var calc_skill_effect_304 = effect(130, 24);
var calc_skill_effect_305 = effect(120, 22);
var calc_skill_effect_306 = effect(140, 26);
var calc_skill_effect_307 = effect(200, 36);
var calc_skill_effect_308 = effect(260, 44);
var calc_skill_effect_309 = effect(210, 38);
var calc_skill_effect_310 = effect(520, 130);

// Support: hit points healed.
var calc_skill_effect_400 = effect(70, 14);
var calc_skill_effect_401 = effect(90, 18);
var calc_skill_effect_402 = effect(85, 17);
var calc_skill_effect_403 = effect(95, 19);
var calc_skill_effect_404 = effect(150, 26);
var calc_skill_effect_405 = effect(140, 25);
var calc_skill_effect_406 = effect(160, 28);
var calc_skill_effect_407 = effect(230, 40);
var calc_skill_effect_408 = effect(290, 48);
var calc_skill_effect_409 = effect(240, 42);
var calc_skill_effect_410 = effect(600, 150);

// Summons: damage.
var calc_skill_effect_500 = effect(55, 11);
var calc_skill_effect_501 = effect(75, 15);
var calc_skill_effect_502 = effect(80, 16);
var calc_skill_effect_503 = effect(78, 15);
var calc_skill_effect_504 = effect(125, 23);
var calc_skill_effect_505 = effect(135, 25);
var calc_skill_effect_506 = effect(130, 24);
var calc_skill_effect_507 = effect(205, 37);
var calc_skill_effect_508 = effect(250, 43);
var calc_skill_effect_509 = effect(215, 39);
var calc_skill_effect_510 = effect(560, 140);
