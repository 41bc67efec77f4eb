/*
 * Reads the pet manual from a table and answers questions about its lines. Each usable row becomes
 * one line of display pets, and rows with gaps or unknown types are dropped without failing the
 * load. The queries only read those lines, so they find nothing until the table has been loaded.
 */
#include "Logic/Managers/Pets/PetManualManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

struct ManualRow {
    int base = 0;
    std::vector<int> evolved;
};

// A type that the game doesn't know shows as type_id -1.
bool is_known(const std::shared_ptr<Npc>& npc) {
    return npc->getType().type_id != -1;
}

/// A row that names an unknown type makes no line.
void parseTabFileRow(const ManualRow& row, std::vector<PetManualManager::PetManualData>& lines) {
    if (row.base == 0 || row.evolved.empty())
        return;
    // These pets are for display: they have id 0 and level 1 and aren't added to the player's
    // collection.
    const auto pet = [](int typeId) { return client().npcModule.createNpc(0, typeId, 1, 0); };
    PetManualManager::PetManualData line{pet(row.base), {}};
    std::ranges::transform(row.evolved, std::back_inserter(line.evolvePets), pet);
    // One unknown type among the evolved forms drops the whole line, not just that form.
    if (is_known(line.basePet) && std::ranges::all_of(line.evolvePets, is_known))
        lines.push_back(std::move(line));
}

} // namespace

bool PetManualManager::init() {
    static const auto fields = RowFields<ManualRow>()
                                   .col("base_type_id", &ManualRow::base)
                                   .col("evlove_type_ids", &ManualRow::evolved);
    TabFile table;
    if (!table.open("client/settings/ui/pet_manual.txt")) {
        LOG_LINE(ERROR, LogPlace("PetManualManager", 34, "parseTabFile"), "load pet manual file failed");
        return false;
    }

    // Lines are appended, so a second call would list them twice.
    read_rows(table, fields, [this](const ManualRow& row) { parseTabFileRow(row, lines); });
    return true;
}

void PetManualManager::getPets(std::vector<PetManualData>& out, int campId, int professionId) const {
    out.clear();
    // The copied lines share their pets with the book, so a change to one of these pets shows in
    // both.
    std::ranges::copy_if(lines, std::back_inserter(out), [=](const PetManualData& line) {
        const NpcType& type = line.basePet->getType();
        return (campId == -1 || type.camp->npc_camp == campId) &&
               (professionId == -1 || type.profession->profession == professionId);
    });
}

void PetManualManager::getPetEvolveData(std::vector<std::shared_ptr<Npc>>& pets) const {
    pets.clear();
    for (const PetManualData& line : lines)
        pets.insert(pets.end(), line.evolvePets.begin(), line.evolvePets.end());
}

bool PetManualManager::hasManual(const std::shared_ptr<Npc>& npc) const {
    // Only the evolved forms are compared, and by type, so a pet that appears just as the base of
    // a line gives false.
    return npc && is_known(npc) && std::ranges::any_of(lines, [&](const PetManualData& line) {
        return std::ranges::any_of(line.evolvePets,
            [&](const auto& pet) { return pet->getType().type_id == npc->getType().type_id; });
    });
}

} // namespace qelvo
