// Formulas of the pets' skills, which game and server share. Arguments and results are whole numbers.

// By how many percent a skill of this level is stronger than one of level 1.
function skill_level_bonus(level) {
    return 5 * (level - 1);
}
