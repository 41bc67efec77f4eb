/*
 * Fills two lists of texts from tables that the caller has opened, keeping the order of the rows.
 */
#include "Logic/Managers/Ranks/RankAwardModule.h"

#include "Foundation/IO/File/TabFile/RowFields.h"

namespace qelvo {

bool RankAwardModule::initRankAward(const TabFile& table) {
    using R = RankAwardDesc;
    // Emptied first, so that loading again replaces the rows instead of appending to them, and the
    // result tells of this table alone.
    awards.clear();
    read_rows(table, RowFields<R>().col("rank", &R::rank).col("award", &R::award),
        [this](R& row) { awards.push_back(std::move(row)); });
    return !awards.empty();
}

bool RankAwardModule::initRankDescription(const TabFile& table) {
    using R = RankDescription;
    descriptions.clear();
    read_rows(table, RowFields<R>().col("number", &R::number).col("description", &R::description),
        [this](R& row) { descriptions.push_back(std::move(row)); });
    return !descriptions.empty();
}

} // namespace qelvo
