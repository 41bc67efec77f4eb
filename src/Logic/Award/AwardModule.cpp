/*
 * Loads the description rows into a list and finds the one for a type and param by walking it in
 * table order.
 */
#include "Logic/Award/AwardModule.h"

#include "Foundation/IO/File/TabFile/RowFields.h"

namespace qelvo {

bool AwardModule::init(const TabFile& table) {
    static const auto fields = RowFields<AwardDesc>()
                                   .col("type", &AwardDesc::type)
                                   .col("param", &AwardDesc::param)
                                   .col("desc", &AwardDesc::desc)
                                   .col("advance_desc", &AwardDesc::advance_desc);

    // A repeated `init` replaces the rows, which ends the life of references handed out before.
    descs.clear();
    read_rows(table, fields, [this](AwardDesc& desc) { descs.push_back(std::move(desc)); });
    return !descs.empty();
}

const AwardDesc& AwardModule::getAwardDesc(int type, int param) const {
    for (const AwardDesc& desc : descs)
        if (desc.type == type && desc.param == param)
            return desc;

    // Also reached when the type exists but has no row with this param.
    LOG_LINE(ERROR, LogPlace("AwardModule"), "invalid award type id: %d", type);
    // Static, because the caller gets a reference that must outlive the call.
    static const AwardDesc missing;
    return missing;
}

} // namespace qelvo
