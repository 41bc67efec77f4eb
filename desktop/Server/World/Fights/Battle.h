#pragma once

#include "Foundation/Random.h"
#include "desktop/Server/World/Fights/Fighter.h"

#include <array>
#include <memory>

namespace qelvo::desktop {

/// Computes one fight and writes down each step. Battle.cpp has stages and rounds, Turns.cpp what a fighter
/// does.
class Battle {
public:
    Battle(const FightSetup& setup, long long seed);
    FightOutcome run();

private:
    using Ref = std::shared_ptr<Fighter>;
    using Fighters = std::vector<Ref>;
    using Actions = std::vector<ResponseActionBody>;

    struct Side {
        Ref character;
        std::array<Ref, FIGHT_SLOTS> pets;
    };

    enum class StageEnd { won, allFallen, outOfRounds };

    Side& sideOf(int side) { return sides[side == SIDE_OFFENSE ? 0 : 1]; }
    static Side lineUp(int side, const FightTeam& team);
    static ResponseTeamBody record(int side, const FightTeam& team);
    Fighters living(int side);
    /// Helpers alone don't hold the field.
    bool holdsField(int side);
    bool isInFight(const Fighter& fighter);

    StageEnd playStage(const FightTeam& defense);
    void playRound();
    void showTalents(int side);
    void callReserves();
    void dismiss(Fighter& helper);
    void sumUp(StageEnd end);
    ResponseCommandBody& write(FightCommandKind kind);

    void takeTurn(Fighter& fighter);
    void letBuffsAct(Fighter& fighter);
    void petTurn(Fighter& pet);
    void characterTurn(Fighter& character);
    /// False, with nothing done, when it would be of no use now.
    bool cast(Fighter& caster, const Art& art);
    bool summon(Fighter& caster, const Art& art);
    Fighters chooseTargets(const Fighter& caster, const Move& move);
    Ref revive(int side);
    Actions affect(const Fighter& caster, Fighter& target, const Move& move, int power);
    ResponseActionBody hurt(Fighter& target, int amount, bool critical);
    ResponseActionBody heal(Fighter& target, int amount);
    void addBuff(Fighter& target, const BuffKind& kind, int power, Actions& actions);
    static void changeMaxHP(Fighter& target, int change, Actions& actions);
    int spendSouls(const Fighter& caster, const Art& art);
    void dropSouls();

    const FightSetup& setup;
    RandomNumberGenerator random;
    std::array<Side, 2> sides;
    size_t nextOffense = 0;
    int lastBuffId = 0;
    int soulsHeld = 0;                            // for sure: the player may miss every orb
    std::vector<std::pair<int, int>> soulsToDrop; // slot of the defense, type of orb
    std::vector<ResponseCommandBody> commands;
    FightOutcome outcome;
};

ResponseActionBody action(FightActionCode code, const std::vector<int>& numbers = {});

} // namespace qelvo::desktop
