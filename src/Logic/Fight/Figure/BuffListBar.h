#pragma once

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Alive.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace qelvo {

class BuffNode;
class NpcFigure;

/// The row of a fighter's buffs, by the ids of the fight script. Unknown ids are ignored.
class BuffListBar : public engine::Sprite {
public:
    BuffListBar();
    ~BuffListBar() override;

    void setFigure(NpcFigure* owner) { figure = owner; }

    void addBuff(int id, int representId, int rounds, bool iconVisible, const std::string& name);
    /// It stays until its name has gone, if that is showing.
    void removeBuff(int id);
    void activeBuff(int id);
    void setBuffRound(int id, int rounds, int unused);
    void removeBuffFromList(int id);
    void clear();

private:
    BuffNode* find(int id) const;
    void adjustPos();
    engine::Point getFreeOffset(int id);
    void buffActiveEnd(int id);

    NpcFigure* figure = nullptr;
    /// Names that pop up together stand above each other: the buff that has each line.
    std::array<std::optional<int>, 10> nameSlots;
    std::vector<engine::Ref<BuffNode>> buffs; // in the order of adding
    Alive alive;
};

} // namespace qelvo
