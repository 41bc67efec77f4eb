#pragma once

#include "Core/Npc/NpcType.h"

#include <map>

namespace qelvo {

class TabFile;

/// All pet types, with their looks, professions and camps. Records stay where they are once read.
class NpcTypes {
public:
    void init(const TabFile& professionTable, const TabFile& campTable, const TabFile& figureTable,
        const TabFile& typeTable);

    /// Null for an unknown id.
    const NpcType* find(int id) const;
    const NpcType& random() const;
    /// Null for an unknown id.
    NpcFigureType* getNpcFigureType(int id);

private:
    const CampType* getNpcCampType(int id) const;
    const ProfessionType* getNpcProfessionType(int id) const;

    std::map<int, ProfessionType> professions;
    std::map<int, CampType> camps;
    std::map<int, NpcFigureType> figures;
    std::map<int, NpcType> types;
};

} // namespace qelvo
