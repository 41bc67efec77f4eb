#pragma once

#include <memory>
#include <unordered_map>

namespace qelvo {

class Npc;

/// The pets that the player owns, by id.
class NpcManager {
public:
    void add(const std::shared_ptr<Npc>& npc, bool refreshHints);
    /// False, with `npc` unchanged, when the player has no such pet.
    bool find(std::shared_ptr<Npc>& npc, long long id) const;
    int size() const { return static_cast<int>(npcs.size()); }
    void cleanAllNpc() { npcs.clear(); }
    void refreshPetRelatedHints();

private:
    std::unordered_map<long long, std::shared_ptr<Npc>> npcs;
};

} // namespace qelvo
