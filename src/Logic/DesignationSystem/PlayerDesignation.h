#pragma once

#include <vector>

namespace qelvo {

struct DesigConditionData {
    int id = -1;
    int progress = 0;
};

struct DesigSpecialData {
    int id = -1;
    std::vector<DesigConditionData> conditions;
};

struct DesigData {
    int id = -1;
    int state = -1; // 0 not reached, 1 reached, 2 worn, as the server's last message had it
};

/// How far the player is with one title: its own conditions, and those of each special effect.
class PlayerDesignation {
public:
    bool isValid() const { return data.id >= 0; }
    const DesigData& getDesigData() const { return data; }
    void setDesigData(const DesigData& newData) { data = newData; }

    /// One entry for each id: later ones replace earlier ones.
    void setAcquireConditionData(const DesigConditionData& condition) { put(conditions, condition); }
    const std::vector<DesigConditionData>& getAcquireConditions() const { return conditions; }
    void setSpecialData(const DesigSpecialData& special) { put(specials, special); }
    const std::vector<DesigSpecialData>& getSpecials() const { return specials; }

    /// Takes the other's data, and every condition and effect that the other has.
    void merge(const PlayerDesignation& other) {
        data = other.data;
        for (const auto& condition : other.conditions)
            put(conditions, condition);
        for (const auto& special : other.specials)
            put(specials, special);
    }

private:
    template<class Entry> static void put(std::vector<Entry>& entries, const Entry& entry) {
        for (Entry& present : entries) {
            if (present.id == entry.id) {
                present = entry;
                return;
            }
        }
        entries.push_back(entry);
    }

    DesigData data;
    std::vector<DesigConditionData> conditions;
    std::vector<DesigSpecialData> specials;
};

} // namespace qelvo
