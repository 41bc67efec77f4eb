#pragma once

#include <memory>
#include <vector>

namespace qelvo {

class Npc;

/// The book of all pets, in lines: a pet, and what it becomes by evolving.
class PetManualManager {
public:
    /// Pets to show, not to own.
    struct PetManualData {
        std::shared_ptr<Npc> basePet;
        std::vector<std::shared_ptr<Npc>> evolvePets;
    };

    /// False, with an empty book, when there is no table.
    bool init();
    /// The lines whose first pet has this camp and profession; -1 means any.
    void getPets(std::vector<PetManualData>& lines, int campId, int professionId) const;
    /// What all lines lead to, one line after the other.
    void getPetEvolveData(std::vector<std::shared_ptr<Npc>>& pets) const;
    /// True when a line leads to the pet's type.
    bool hasManual(const std::shared_ptr<Npc>& npc) const;

private:
    std::vector<PetManualData> lines;
};

} // namespace qelvo
