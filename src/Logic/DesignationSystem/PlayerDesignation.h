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
/// What it doesn't have reads as an entry with id -1, or as progress 0.
class PlayerDesignation {
public:
    /// Forgets all progress.
    void init();
    bool isValid() const { return data.id >= 0; }
    const DesigData& getDesigData() const { return data; }
    void setDesigData(const DesigData& newData) { data = newData; }

    /// One entry for each id: later ones replace earlier ones.
    void setAcquireConditionData(const DesigConditionData& condition);
    int getAcquireConditionSize() const { return static_cast<int>(conditions.size()); }
    const DesigConditionData& getAcquireConditionDataByIndex(int index) const;
    const DesigConditionData& getAcquireConditionDataByID(int conditionId) const;
    int getAcquireConditionCurProgress(int conditionId) const;

    void setSpecialData(const DesigSpecialData& special);
    int getSpecialDataSize() const { return static_cast<int>(specials.size()); }
    const DesigSpecialData& getSpecialDataByIndex(int index) const;
    const DesigSpecialData& getSpecialDataByID(int specialId) const;
    int getSpecialConditionCurProgress(int specialId, int conditionId) const;

    /// Takes the other's data, and every condition and effect that the other has.
    void merge(const PlayerDesignation& other);

private:
    DesigData data;
    std::vector<DesigConditionData> conditions;
    std::vector<DesigSpecialData> specials;
};

} // namespace qelvo
