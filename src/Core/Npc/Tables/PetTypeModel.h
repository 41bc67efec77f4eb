#pragma once

#include <map>

namespace qelvo {

class TabFile;

/// What can be done with the pets of one kind.
struct PetType {
    int pet_type = 0;
    bool is_material = false;
    bool can_feed = false;
    bool can_follow = false;
    bool can_upgrade = false;
    bool can_foster = false;
    bool can_evolve = false;
    bool can_sell = false;
    float coin_discount = 1;
};

/// The kinds of pets: common ones, those that are eaten for XP, those that are sold, and so on.
class PetTypeModel {
public:
    /// False for a table without rows. The last row of a kind counts.
    bool init(const TabFile& table);
    /// Null for an unknown kind.
    const PetType* find(int kind) const;

private:
    std::map<int, PetType> kinds;
};

} // namespace qelvo
