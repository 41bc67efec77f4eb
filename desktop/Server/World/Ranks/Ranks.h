#pragma once

/// The files of this folder, for `add_ranks`.
namespace qelvo::desktop {

class World;

void add_designations(World& world); // /designation/mount
void add_reputation(World& world);   // /reputation/…
void add_ranking(World& world);      // /rank/…
void add_credit(World& world);       // /power/…

/// What a rank title brings each day.
constexpr int daily_credit(int title) {
    return 180 - 20 * title;
}

} // namespace qelvo::desktop
