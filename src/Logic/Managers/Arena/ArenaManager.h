#pragma once

#include "Foundation/Event.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo {

class TabFile;
struct ResponseArenaCatalog;
struct ResponseArenaChallenge;
struct ResponseArenaNodeDetail;
struct ResponseArenaTotalAward;

/// One of the arenas, and whom it is for.
struct ArenaGroupInfo {
    int arenaId = -1; // 0 bronze, 1 gold, 2 diamond
    std::string simpleName, name;
    int minFightPoint = 0;
    int maxFightPoint = 0; // below 1 there is no bound
    int showNpc = 0;       // the pet type that stands for it

    bool hasMaximum() const { return maxFightPoint >= 1; }
    bool admits(int fightPoint) const {
        return fightPoint >= minFightPoint && (!hasMaximum() || fightPoint <= maxFightPoint);
    }
};

/// What the layers of one arena give. Both lists are in the order of the layers.
struct ArenaAward {
    struct LayerAward {
        int layerIndex = 0;
        int coin = 0;
        int petTypeId = 0, petCount = 0;
        bool randomPet = false; // the pet isn't named then
    };

    int arenaId = -1;
    std::vector<LayerAward> layerAwards, firstTimeAwards;
};

/// The arenas: ladders of seats in layers, each for a range of fight points. Who beats the holder of a seat
/// takes it. The player's own standing is the ArenaInfo of the Player.
class ArenaManager {
public:
    Event<> eventFightStarted;
    /// The seats have to be asked for: the server has refused a challenge, or a reply was lost.
    Event<> eventChallengeFailed;
    Event<> eventAwardsLoaded;

    /// Reads the table of arenas. Without it there are none.
    bool init();
    /// There is nothing to refresh: the window asks for the seats each time it is shown.
    void refreshState() {}

    /// In the order of the table.
    const std::vector<ArenaGroupInfo>& getArenaGroupInfos() const { return groups; }
    /// False, with `group` unchanged, for an unknown id.
    bool getArenaGroupInfo(int arenaId, ArenaGroupInfo& group) const;

    /// Asks for the seats of an arena, and keeps the player's standing that comes with them.
    void requestSeats(int arenaId, std::function<void(const ResponseArenaCatalog&)> onSeats);
    /// Asks for the team of the player who holds a seat.
    void requestHolder(int arenaId, long long nodeId, long long playerId,
        std::function<void(const ResponseArenaNodeDetail&)> onHolder) const;

    /// Fights for a seat. The player id of a team of pets is 0.
    void challenge(int arenaId, long long nodeId, long long targetPlayerId);

    /// Asks for the awards of all arenas.
    void requestAward();
    /// Null until a reply has listed the arena. Valid until the next reply.
    const ArenaAward* getArenaAward(int arenaId) const;

private:
    void parseTabFile(const TabFile& table);
    bool onChallengeReply(const ResponseArenaChallenge& reply, int arenaId, const std::string& opponent);
    void processErrorCode(int ret);
    /// Closes the window of the seat that the player looks at, and tells whose team it showed.
    static std::string closeOpponent();
    void setAwards(const ResponseArenaTotalAward& reply);

    std::vector<ArenaGroupInfo> groups;
    std::map<int, ArenaAward> awards; // by arena id
};

} // namespace qelvo
