/*
 * Stores progress in two unsorted vectors, one for conditions and one for special effects, and
 * searches them by id. Writes go through `put`, which keeps each id once; reads end in `by_index`,
 * which answers with a default entry instead of failing.
 */
#include "Logic/DesignationSystem/PlayerDesignation.h"

#include "Foundation/Values.h"

#include <algorithm>

namespace qelvo {

namespace {

// The reference points into the vector and holds until that changes; `none` is static so that it
// can be returned likewise.
template<class Entry> const Entry& by_index(const std::vector<Entry>& entries, std::ptrdiff_t index) {
    static const Entry none;
    return index >= 0 && index < std::ssize(entries) ? entries[index] : none;
}

template<class Entry> const Entry& by_id(const std::vector<Entry>& entries, int id) {
    // If the id isn't there, the distance to the end equals the size, which by_index() turns into
    // `none`.
    return by_index(entries, std::ranges::find(entries, id, &Entry::id) - entries.begin());
}

// Replaces the entry whole but in its old place, so an effect's condition list is exchanged, not
// joined.
template<class Entry> void put(std::vector<Entry>& entries, const Entry& entry) {
    if (Entry* present = find_by(entries, entry.id, &Entry::id))
        *present = entry;
    else
        entries.push_back(entry);
}

} // namespace

void PlayerDesignation::init() {
    conditions.clear();
    specials.clear();
}

void PlayerDesignation::setAcquireConditionData(const DesigConditionData& condition) {
    put(conditions, condition);
}

const DesigConditionData& PlayerDesignation::getAcquireConditionDataByIndex(int index) const {
    return by_index(conditions, index);
}

const DesigConditionData& PlayerDesignation::getAcquireConditionDataByID(int conditionId) const {
    return by_id(conditions, conditionId);
}

int PlayerDesignation::getAcquireConditionCurProgress(int conditionId) const {
    return by_id(conditions, conditionId).progress;
}

void PlayerDesignation::setSpecialData(const DesigSpecialData& special) {
    put(specials, special);
}

const DesigSpecialData& PlayerDesignation::getSpecialDataByIndex(int index) const {
    return by_index(specials, index);
}

const DesigSpecialData& PlayerDesignation::getSpecialDataByID(int specialId) const {
    return by_id(specials, specialId);
}

int PlayerDesignation::getSpecialConditionCurProgress(int specialId, int conditionId) const {
    // Of a condition that the server names twice the later one counts.
    int progress = 0;
    // An unknown effect reads as the default entry, whose empty list leaves the progress at 0.
    for (const DesigConditionData& condition : by_id(specials, specialId).conditions)
        if (condition.id == conditionId)
            progress = condition.progress;
    return progress;
}

void PlayerDesignation::merge(const PlayerDesignation& other) {
    // Taken over even if the other has only default data. Entries that the other lacks stay: {1:
    // 5, 2: 3} merged with {2: 4} gives {1: 5, 2: 4}.
    data = other.data;
    for (const auto& condition : other.conditions)
        put(conditions, condition);
    for (const auto& special : other.specials)
        put(specials, special);
}

} // namespace qelvo
