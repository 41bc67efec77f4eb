#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

namespace qelvo {

class Npc;

/// The pets that the player owns, by id and in no particular order.
class NpcManager : private virtual FinalClass<NpcManager, true> {
public:
    Event<std::shared_ptr<Npc>&> addedEvent;
    Event<std::shared_ptr<Npc>&> removedEvent;

    /// Ignores pets of unknown types. Of two pets with one id the first stays; the event fires all the same.
    void add(std::shared_ptr<Npc> npc, bool refreshHints);
    /// False when the player has no such pet.
    bool remove(long long id);
    /// Nobody is told.
    void cleanAllNpc() { npcs.clear(); }

    int size() const { return static_cast<int>(npcs.size()); }
    /// False, with `npc` unchanged, when the player has no such pet.
    bool find(std::shared_ptr<Npc>& npc, long long id) const;
    void forEach(const std::function<void(const std::shared_ptr<Npc>&)>& visit) const;
    bool findFirst(
        std::shared_ptr<Npc>& npc, const std::function<bool(const std::shared_ptr<Npc>&)>& wanted) const;
    /// Appends all that are wanted. False when there is none.
    bool findAny(std::vector<std::shared_ptr<Npc>>& found,
        const std::function<bool(const std::shared_ptr<Npc>&)>& wanted) const;
    /// All pets, and one pet to show for each kind of material that the player has; its id is -1.
    std::vector<std::shared_ptr<Npc>> getAll() const;

    /// Looks again whether some pet can be raised.
    void refreshPetRelatedHints();

private:
    std::unordered_map<long long, std::shared_ptr<Npc>> npcs;
};

} // namespace qelvo
