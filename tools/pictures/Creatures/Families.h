#pragma once

#include "pictures/Creatures/Figure.h"

#include <vector>

namespace pictures {

struct Family {
    const char* file;                     // of its pictures, which a number follows
    unsigned color;                       // of its cards
    std::vector<void (*)(Figure&)> forms; // from young to last
};

std::vector<Family> forest_families();
std::vector<Family> ocean_families();
std::vector<Family> volcano_families();
std::vector<Family> star_families();
/// Food, treasure, eggs, stones and fruit.
std::vector<Family> useful_families();

} // namespace pictures
