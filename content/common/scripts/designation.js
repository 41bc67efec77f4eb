// The fight points that a worn title adds to a team. Every function takes the pets' fight points together,
// the number of pets and the level of the title's series, and gives a whole number.

function designation_share(points, percent) {
    return Math.floor(points * percent / 100);
}

// The title itself, by its grade.
function designation_fight_common(points, pets, level) {
    return designation_share(points, 1 + level) + 5 * pets;
}
function designation_fight_rare(points, pets, level) {
    return designation_share(points, 3 + level) + 10 * pets;
}
function designation_fight_epic(points, pets, level) {
    return designation_share(points, 6 + level) + 20 * pets;
}

// Its special effects.
function designation_effect_small(points, pets, level) {
    return designation_share(points, 2);
}
function designation_effect_large(points, pets, level) {
    return designation_share(points, 5);
}
function designation_effect_each_pet(points, pets, level) {
    return 15 * pets;
}
