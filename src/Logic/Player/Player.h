#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Subscriptions.h"
#include "Logic/DesignationSystem/DesignationSeries.h"
#include "Logic/DesignationSystem/PlayerDesignation.h"
#include "Logic/Managers/Arena/ArenaInfo.h"
#include "Logic/Managers/Ranks/ReputationInfo.h"
#include "Logic/Mission/ExpressPayInfo.h"
#include "Logic/Mission/MissionTicketManager.h"
#include "Logic/Player/Character.h"
#include "Logic/Player/GameNumber.h"
#include "Logic/Player/NpcManager.h"
#include "Logic/Player/Security.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo {

struct RenameInfo {
    int renamedTimes = 0;
    int nextCostDiamond = 0;
    /// The server may have renamed the player since, without its reply getting here.
    bool isOutdated = false;
};

/// The player who is logged in, as the server last described them. The login fills it, notifications and
/// replies keep it up to date, windows read it and follow its events.
class Player : private virtual FinalClass<Player, true> {
public:
    Player();

    Event<> onSweepTimesChanged;
    /// Everything that came with the login is in place.
    Event<> onLoginLoaded;
    Event<> onNameChanged;
    Event<> onChargeChanged;
    Event<> onReputationChanged;
    Event<> onDesignationChanged;

    void setPlayerId(unsigned long long id) { playerId = id; }
    unsigned long long getPlayerId() const { return playerId; }
    void setPlayerName(const std::string& name) { playerName = name; }
    const std::string& getPlayerName() const { return playerName; }
    /// Tells everybody if the name is a new one.
    void renamePlayer(const std::string& name);
    void setRenameInfo(const RenameInfo& info) { renameInfo = info; }
    RenameInfo getRenameInfo() const { return renameInfo; }
    void setPlayerAvatarId(const std::string& id) { avatarId = id; }
    const std::string& getPlayerAvatarId() const { return avatarId; }
    void setPlayerHDAvatarId(const std::string& id) { hdAvatarId = id; }
    const std::string& getPlayerHDAvatarId() const { return hdAvatarId; }
    /// The account has no character yet. Ends when the game goes to the background.
    void setIsPlayerFirstLogin(bool first) { firstLogin = first; }
    bool getIsPlayerFirstLogin() const { return firstLogin; }

    Coin& getCoin() { return coin; }
    Diamond& getDiamond() { return diamond; }
    VitalityPoints& getVP() { return vp; }
    ConquerPoints& getCP() { return cp; }

    /// Room for what a server may come to tell about a currency.
    struct ExData {};
    ExData& getExDataOfVP() { return vpData; }
    ExData& getExDataOfCoin() { return coinData; }
    ExData& getExDataOfCP() { return cpData; }
    Security& getSecurity() { return security; }

    Character& getCharacter() { return character; }
    NpcManager& getPets() { return pets; }
    /// The team, by pet id and in order. The pets themselves are new objects after every sync.
    std::vector<long long>& getFollowingPetIds() { return followingPetIds; }
    /// One for each id; null where the player has no such pet.
    std::vector<std::shared_ptr<Npc>> getFollowingPets() const;
    /// The ids of the pets that defend the player.
    std::vector<long long>& getDefendingPets() { return defendingPets; }
    /// Character, team and worn title together.
    int getFightPoint() const;

    /// Diamonds bought in the account's life.
    void setTotalChargeDiamonds(int diamonds);
    int getTotalChargeDiamonds() const { return totalChargeDiamonds; }
    void setChargeTimes(int times);
    int getChargeTimes() const { return chargeTimes; }

    void setSweepTimes(int left, int bought);
    int getLeftSweepTimes() const { return leftSweepTimes; }
    int getCurBuySweepTimes() const { return boughtSweepTimes; }
    void setExpressPayInfo(const ExpressPayInfo& info) { expressPayInfo = info; }
    const ExpressPayInfo& getExpressPayInfo() const { return expressPayInfo; }
    MissionTicketManager& getMissionTicketManager() { return missionTickets; }

    void setLocation(const LocationCoordinate& place) { location = place; }
    const LocationCoordinate& getLocation() const { return location; }
    /// Who conquered the player; 0 is nobody.
    void setConquerorID(unsigned long long id) { conquerorId = id; }
    unsigned long long getConquerorID() const { return conquerorId; }
    void setConquerorFight(int fightPoint) { conquerorFight = fightPoint; }
    int getConquerorFight() const { return conquerorFight; }
    void setMaleSubordinateNum(int number) { maleSubordinates = number; }
    int getMaleSubordinateNum() const { return maleSubordinates; }
    void setFemaleSubordinateNum(int number) { femaleSubordinates = number; }
    int getFemaleSubordinateNum() const { return femaleSubordinates; }

    void setPowerPoint(int points) { powerPoint = points; }
    int getPowerPoint() const { return powerPoint; }
    void setPowerRank(long long rank) { powerRank = rank; }
    long long getPowerRank() const { return powerRank; }
    void setCredit(int amount) { credit = amount; }
    int getCredit() const { return credit; }
    void setArenaInfo(const ArenaInfo& info) { arenaInfo = info; }
    const ArenaInfo& getArenaInfo() const { return arenaInfo; }

    /// Updates the reputations that the player has, and adds those that the game knows. The former are taken
    /// out of `infos`.
    void setReputationInfos(std::vector<ReputationInfo>& infos);
    const std::vector<ReputationInfo>& getReputationInfos() const { return reputationInfos; }

    /// An invalid one for a title that the player knows nothing of.
    const PlayerDesignation& getPlayerDesignation(int id) const;
    /// Conditions and effects that the title has and `designation` lacks stay as they are.
    void setDesignationInfo(const PlayerDesignation& designation);
    /// The title worn; 0 or less is none.
    void setEquipDesignationID(int id) { equipDesignationId = id; }
    int getEquipDesignationID() const { return equipDesignationId; }
    void setDesignationSeries(const DesigSeriesData& data) { designationSeries.setDesigSeriesData(data); }
    const DesignationSeries& getDesignationSeries() const { return designationSeries; }

private:
    unsigned long long playerId = 0;
    std::string playerName;
    RenameInfo renameInfo;
    std::string avatarId, hdAvatarId;
    bool firstLogin = false;

    Coin coin;
    Diamond diamond;
    VitalityPoints vp;
    ConquerPoints cp;
    ExData vpData, coinData, cpData;
    Security security;

    Character character;
    NpcManager pets;
    std::vector<long long> followingPetIds, defendingPets;

    int totalChargeDiamonds = 0;
    int chargeTimes = 0;
    int leftSweepTimes = 0;
    int boughtSweepTimes = 0;
    ExpressPayInfo expressPayInfo;
    MissionTicketManager missionTickets;

    LocationCoordinate location;
    unsigned long long conquerorId = 0;
    int conquerorFight = 0;
    int maleSubordinates = 0, femaleSubordinates = 0;

    int powerPoint = 0;
    long long powerRank = 0;
    int credit = 0;
    ArenaInfo arenaInfo;

    std::vector<ReputationInfo> reputationInfos;
    std::map<int, PlayerDesignation> designations;
    int equipDesignationId = -1;
    DesignationSeries designationSeries;

    Subscriptions subscriptions;
};

} // namespace qelvo
