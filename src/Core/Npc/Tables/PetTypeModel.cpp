/*
 * Reads what each kind of pet may be used for, and finds these records by kind. The table holds
 * the permissions as numbers, which flag turns into bools while read_rows fills a PetType. Lookups
 * depend on init having run.
 */
#include "Core/Npc/Tables/PetTypeModel.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

/// Any number but 0 is a yes.
auto flag(bool PetType::*member) {
    // Returns the reader for one bool column; the member to set is captured by value, as the field
    // list keeps the reader.
    return [member](PetType& type, const TabRow& row, unsigned column) {
        type.*member = row.getInt(column, 0) != 0;
    };
}

const auto pet_type_fields = RowFields<PetType>()
                                 .col("pet_type", &PetType::pet_type)
                                 .col("is_material", flag(&PetType::is_material))
                                 .col("can_feed", flag(&PetType::can_feed))
                                 .col("can_follow", flag(&PetType::can_follow))
                                 .col("can_upgrade", flag(&PetType::can_upgrade))
                                 .col("can_foster", flag(&PetType::can_foster))
                                 .col("can_evolve", flag(&PetType::can_evolve))
                                 .col("can_sell", flag(&PetType::can_sell))
                                 .col("coin_discount", &PetType::coin_discount);

} // namespace

bool PetTypeModel::init(const TabFile& table) {
    // Assigning lets the last row of a kind win, where emplace would keep the first.
    read_rows(table, pet_type_fields, [this](const PetType& kind) { kinds[kind.pet_type] = kind; });
    // Looks at the stored kinds and not at the table, so it tells whether there is anything to
    // find.
    return !kinds.empty();
}

const PetType* PetTypeModel::find(int kind) const {
    return find_in(kinds, kind);
}

} // namespace qelvo
