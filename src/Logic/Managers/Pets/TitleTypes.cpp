/*
 * Loads a tab-separated table into a map from title and gender to a type id, which lookups then
 * read.
 */
#include "Logic/Managers/Pets/TitleTypes.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

namespace qelvo {

namespace {

struct TitleRow {
    int title_id = 0;
    int gender = 0;
    int type_id = 0;
};

} // namespace

bool TitleTypes::init() {
    static const auto fields = RowFields<TitleRow>()
                                   .col("title_id", &TitleRow::title_id)
                                   .col("gender", &TitleRow::gender)
                                   .col("type_id", &TitleRow::type_id);
    TabFile table;
    if (!table.open("client/settings/represent/title_types.txt")) {
        LOG_LINE(ERROR, LogPlace("TitleTypes", 33, "parseTable"), "load title types file failed");
        return false;
    }
    read_rows(table, fields, [this](const TitleRow& row) {
        // Of two rows with the same title and gender, the later one counts.
        types[{row.title_id, row.gender}] = row.type_id;
    });
    return table.getRowSize() > 0;
}

int TitleTypes::getTypeIdByTitle(int titleId, int gender) const {
    // A pair without a row falls back on gender alone: 1 for gender 0, 2 for any other value.
    return value_of(types, {titleId, gender}, gender == 0 ? 1 : 2);
}

} // namespace qelvo
