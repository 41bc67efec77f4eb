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
    return 2 * spent;
}

function contract_attack(spent) {
    return Math.ceil(spent / 2);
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
var calc_skill_effect_100 = effect(35, 7);
var calc_skill_effect_301 = effect(45, 9);
var calc_skill_effect_302 = effect(42, 8);
var calc_skill_effect_303 = effect(48, 9);
var calc_skill_effect_304 = effect(75, 14);
var calc_skill_effect_305 = effect(70, 13);
var calc_skill_effect_306 = effect(80, 15);
var calc_skill_effect_307 = effect(115, 20);
var calc_skill_effect_308 = effect(150, 26);
var calc_skill_effect_309 = effect(120, 22);
var calc_skill_effect_310 = effect(300, 75);

// Support: hit points healed.
var calc_skill_effect_400 = effect(30, 6);
var calc_skill_effect_401 = effect(15, 3);
var calc_skill_effect_402 = effect(14, 3);
var calc_skill_effect_403 = effect(16, 3);
var calc_skill_effect_404 = effect(28, 5);
var calc_skill_effect_405 = effect(26, 5);
var calc_skill_effect_406 = effect(30, 5);
var calc_skill_effect_407 = effect(42, 7);
var calc_skill_effect_408 = effect(50, 9);
var calc_skill_effect_409 = effect(100, 18);
var calc_skill_effect_410 = effect(300, 75);

// Summons: damage of each blow.
var calc_skill_effect_500 = effect(18, 4);
var calc_skill_effect_501 = effect(24, 5);
var calc_skill_effect_502 = effect(25, 5);
var calc_skill_effect_503 = effect(24, 5);
var calc_skill_effect_504 = effect(40, 7);
var calc_skill_effect_505 = effect(42, 8);
var calc_skill_effect_506 = effect(41, 7);
var calc_skill_effect_507 = effect(62, 11);
var calc_skill_effect_508 = effect(75, 13);
var calc_skill_effect_509 = effect(65, 11);
var calc_skill_effect_510 = effect(160, 40);
