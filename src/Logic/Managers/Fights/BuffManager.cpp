/*
 * Reads buff looks from a table that the caller has opened, and finds them by represent_id.
 */
#include "Logic/Managers/Fights/BuffManager.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"

namespace qelvo {

bool BuffManager::init(const TabFile& table) {
    static const auto fields = RowFields<BuffInfo>()
                                   .col("represent_id", &BuffInfo::represent_id)
                                   .col("icon_file", &BuffInfo::icon_file)
                                   .col("add_effect_id", &BuffInfo::add_effect_id)
                                   .col("add_effect_pos", &BuffInfo::add_effect_pos)
                                   .col("active_effect_id", &BuffInfo::active_effect_id)
                                   .col("avtive_effect_pos", &BuffInfo::active_effect_pos);
    // The id is still intact when it serves as key, since std::move by itself moves nothing. A
    // repeated id keeps the row read last.
    read_rows(table, fields, [this](BuffInfo& info) { infos[info.represent_id] = std::move(info); });
    return true;
}

const BuffInfo* BuffManager::getBuffInfo(int representId) const {
    // Points into the map; its elements stay in place when it grows, so the pointer lasts as long
    // as the manager.
    return find_in(infos, representId);
}

std::string BuffManager::getIconFile(int representId) const {
    const BuffInfo* info = getBuffInfo(representId);
    return info ? info->icon_file : "";
}

} // namespace qelvo
