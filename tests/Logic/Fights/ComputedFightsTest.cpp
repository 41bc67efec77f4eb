// The stand-in server's fights, played by the game, and followed by a referee that only reads the script.
#include "Core/Npc/Npc.h"
#include "Core/Represent/AlphaMaskManager.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Textures/Textures.h"
#include "FightTest.h"
#include "Logic/Fight/Figure/BuffNode.h"
#include "desktop/Server/World/Fights/Exhibition.h"

#include <map>
#include <set>
#include <thread>

using namespace qelvo;
using qelvo::desktop::compute_fight;
using qelvo::desktop::exhibition;
using ComputedFightsTest = FightTest;

namespace {

/// Knows what the field must look like after each command, and checks the rules that a script must keep.
class Referee {
public:
    // One pet as the script leaves it so far: its hit points, their upper bound and the ids of the
    // buffs on it. The empty default for the buffs lets a pet be written as two numbers, and
    // assigning such a pair to an existing entry also clears its buffs.
    struct Pet {
        int hp = 0, base = 0;
        std::set<int> buffs = {};
    };
    using Place = std::pair<int, int>;

    // Only the offense's first team is lined up here, since the defense comes with each
    // fc_StageBegin. Inside the initializer list the name script means the parameter, so the
    // commands are read from the caller's body and not from the member.
    explicit Referee(const ResponseFightBody& script)
        : script(script), commands(script.get_cmds()), souls(script.get_soul_info().get_current()) {
        lineUp(1, script.get_offense_team().at(0));
    }

    /// Up to and including the next command that the playback waits for. Returns its kind, 0 at the end.
    int advance() {
        // The position outlives the call, so commands that nobody waits for are applied on the way
        // to the next one that counts. With fc_StageBegin, fc_RoundBegin and fc_CastSkill next in
        // line, one call follows all three and returns fc_CastSkill.
        while (next < commands.size()) {
            const ResponseCommandBody& command = commands[next++];
            // Counted before it is followed, because follow() turns these counts into team indices
            // and expects the current command to be included.
            ++played[command.get_cmd()];
            if (follow(command))
                return command.get_cmd();
        }
        return 0;
    }

    std::map<Place, Pet> pets;
    std::map<int, int> played; // by kind

private:
    static Place placeOf(const ResponseTargetBody& fighter) { return {fighter.get_c(), fighter.get_i()}; }
    // A slot without an entry counts as not living, just like a pet at 0 hit points.
    bool lives(Place place) const { return pets.contains(place) && pets.at(place).hp > 0; }

    void lineUp(int side, const ResponseTeamBody& team) {
        // Clears this side only, so that no pet of the previous team stays in a slot the new team
        // leaves empty. The other side keeps its hit points and buffs.
        std::erase_if(pets, [side](const auto& each) { return each.first.first == side; });
        for (const ResponseNpcBody& pet : team.get_follow_npcs())
            pets[{side, pet.get_pos()}] = {pet.get_hp(), pet.get_hp()};
    }

    bool follow(const ResponseCommandBody& command) {
        switch (command.get_cmd()) {
        case fc_StageBegin:
            rounds = 0;
            // The count already includes this command: the first stage has 1 and takes team 0. A
            // script with more stages than teams makes at() throw.
            lineUp(2, script.get_defense_team().at(static_cast<size_t>(played[fc_StageBegin] - 1)));
            return false;
        case fc_StageEnd:
            // Pets at 0 that no fc_RmvNpc took away leave here, so what remains after the last
            // stage are survivors. The win check in the first test rests on that.
            std::erase_if(pets, [](const auto& each) { return each.second.hp == 0; });
            return true;
        case fc_RoundBegin:
            // The increment is part of the check, and fc_StageBegin sets the count back, so the
            // limit of 15 holds for each stage and not for the whole fight.
            EXPECT_LE(++rounds, 15);
            return false;
        case fc_CastSkill:
            followCast(command.get_cast_skill());
            return true;
        case fc_BuffAction:
            for (const ResponseBuffBody& buff : command.get_buff_action().get_bs())
                apply(placeOf(command.get_buff_action().get_p()), buff.get_as());
            return true;
        case fc_Revive: {
            const ResponseCmdReviveBody revive = command.get_revive();
            // Only an empty slot or a pet at 0 can be revived. The new entry has no buffs and may
            // start below its base.
            EXPECT_FALSE(lives(placeOf(revive.get_p())));
            pets[placeOf(revive.get_p())] = {revive.get_n().get_cur_hp(), revive.get_n().get_hp()};
            return false;
        }
        case fc_RmvNpc: {
            // Must be read before the erase, which drops the hit points. The playback waits when a
            // living pet is taken away, but not for a dead one.
            const bool lived = lives(placeOf(command.get_rmv_npc()));
            EXPECT_EQ(pets.erase(placeOf(command.get_rmv_npc())), 1u);
            return lived;
        }
        case fc_NextOffenseTeam:
            // No minus one here, unlike for the defense: the constructor has lined up team 0, so
            // the first of these commands takes team 1.
            lineUp(1, script.get_offense_team().at(static_cast<size_t>(played[fc_NextOffenseTeam])));
            return false;
        case fc_PetAddPassiveBuffs:
            apply(placeOf(command.get_pet_add_passive_buffs().get_f()),
                command.get_pet_add_passive_buffs().get_as());
            return true;
        default:
            // Moves change nothing that is tracked here, but the playback waits for them. Other
            // kinds are only counted.
            return command.get_cmd() == fc_MoveTo || command.get_cmd() == fc_MoveBack;
        }
    }

    void followCast(const ResponseCmdCastSkillBody& cast) {
        // A caster with a negative slot is exempt, as the check for life applies to pets in slots.
        EXPECT_TRUE(cast.get_f().get_i() < 0 || lives(placeOf(cast.get_f())));
        // The subtraction happens inside the check and is the only bookkeeping of souls: with 50
        // left, a cast that takes 20 leaves 30, and one that then takes 40 fails.
        EXPECT_GE(souls -= cast.get_ds(), 0);

        std::set<Place> targets;
        for (const ResponseSkillTargetBody& target : cast.get_ts()) {
            const Place place = placeOf(target.get_t());
            // A cast may name a fighter once only, so all that happens to it stands in one list of
            // actions.
            EXPECT_TRUE(targets.insert(place).second);
            EXPECT_EQ(place.first, targets.begin()->first);
            apply(place, target.get_as());
        }
    }

    void apply(Place place, const std::vector<ResponseActionBody>& actions) {
        for (const ResponseActionBody& action : actions) {
            const std::vector<int> p = action.get_p();
            // A summon needs an empty slot or a dead pet, and everything else a living one. This
            // comes before the lookup below, which would create an entry for an empty slot. A
            // failure leaves this function only, and the test goes on.
            ASSERT_EQ(lives(place), action.get_a() != fa_Summon) << action.write();
            Pet& pet = pets[place];
            switch (action.get_a()) {
            case fa_Heal:
            case fa_Damage:
                // The script's own result in p[2] must match the clamped sum. A pet with 100 of
                // 500 that takes 130 ends at 0, not at -30, and one healed by 450 ends at 500.
                pet.hp = std::clamp(pet.hp + (action.get_a() == fa_Heal ? p.at(0) : -p.at(0)), 0, pet.base);
                EXPECT_EQ(pet.hp, p.at(2));
                break;
            case fa_AddBuff:
                EXPECT_TRUE(pet.buffs.insert(p.at(0)).second);
                EXPECT_NE(action.get_sp().at(0), "");
                break;
            case fa_RemoveBuff:
                EXPECT_EQ(pet.buffs.erase(p.at(0)), 1u);
                break;
            case fa_RaiseBaseHP:
            case fa_LowerBaseHP:
                // A higher base doesn't heal, while a lower one cuts the hit points down. From 480
                // of 500, lowering by 100 gives 400 of 400, and raising by 100 again gives 400 of
                // 500.
                pet.base += action.get_a() == fa_RaiseBaseHP ? p.at(0) : -p.at(0);
                pet.hp = std::min(pet.hp, pet.base);
                break;
            case fa_Summon:
                pet = {p.at(1), p.at(1)};
                break;
            }
        }
    }

    ResponseFightBody script;
    std::vector<ResponseCommandBody> commands;
    size_t next = 0;
    int rounds = 0, souls;
};

} // namespace

TEST_F(ComputedFightsTest, the_server_keeps_the_rules_and_uses_every_command) {
    std::set<int> kinds;
    int wins = 0;
    for (int seed = 0; seed < 200; ++seed) {
        SCOPED_TRACE(seed);
        const desktop::FightOutcome outcome = compute_fight(exhibition(seed), seed);
        Referee referee(outcome.script);
        // The body is empty because the rules are checked inside advance().
        while (referee.advance() != 0) {
        }

        const bool defenseStands =
            std::ranges::any_of(referee.pets, [](const auto& each) { return each.first.first == 2; });
        EXPECT_EQ(outcome.script.isWon(), !defenseStands);
        EXPECT_EQ(outcome.script.get_stage_valid(), referee.played[fc_StageEnd]);
        EXPECT_LE(outcome.script.get_stage_valid(), outcome.script.get_stage_total());
        // Stops at the first seed that breaks a rule; the trace above names it.
        ASSERT_FALSE(HasFailure());
        wins += outcome.won;
        // Looking up a kind with [] leaves a count of 0 behind, which doesn't mean that the kind
        // was played. Such an entry is filed under fc_StageEnd, so that it adds no kind of its
        // own.
        for (const auto& [kind, count] : referee.played)
            kinds.insert(count > 0 ? kind : fc_StageEnd);
    }
    // Counted over all the seeds together, since a single fight need not use every kind. A new
    // kind of command changes this number here and in the picture test below.
    EXPECT_EQ(kinds.size(), 13u);
    EXPECT_THAT(wins, testing::AllOf(testing::Gt(40), testing::Lt(190)));
    EXPECT_EQ(compute_fight(exhibition(7), 1).script.write(), compute_fight(exhibition(7), 1).script.write());
}

TEST_F(ComputedFightsTest, a_fight_that_nobody_can_win_ends_after_fifteen_rounds) {
    // The same team stands on both sides and in both stages. One stage played out of two shows
    // that running out of rounds ends the whole fight, and the damage shows that the pets did
    // attack.
    const desktop::FightTeam giant{.pets = {{.typeId = 2001, .hp = 1'000'000}}};
    const desktop::FightOutcome outcome = compute_fight({.offense = {giant}, .stages = {giant, giant}}, 1);
    EXPECT_EQ(outcome.rounds, 15);
    EXPECT_EQ(outcome.stagesPlayed, 1);
    EXPECT_GT(outcome.damageDealt, 0);
    EXPECT_EQ(outcome.script.get_fight_fail_reason(), desktop::outOfRounds);
}

TEST_F(ComputedFightsTest, the_field_follows_the_script_at_every_speed_and_frame_length) {
    for (int seed = 0; seed < 20; ++seed) {
        SCOPED_TRACE(seed);
        const ResponseFightBody body = compute_fight(exhibition(seed), seed).script;
        Referee referee(body);
        ASSERT_TRUE(load(body, 0));
        FightController& fight = controller();
        // Four frame lengths and five speeds have no common factor, so 20 seeds meet each pair
        // once. Seed 7 takes index 3, frames of 0.7, and the speed 1.2 + 2 * 2 = 5.2.
        frameLength = std::array{1.f / 60, 1.f / 23, 0.11f, 0.7f}[static_cast<size_t>(seed % 4)];
        fight.stageBeginEvent +=
            [&fight, seed] { fight.setFightSpeed(1.2f + static_cast<float>(seed % 5 * 2)); };

        // An empty slot must be empty on both sides of the comparison: hp() gives -1 for it, and
        // so does a place the referee doesn't know.
        const auto compare = [&] {
            for (const int side : {1, 2}) {
                for (int slot = 0; slot < FIGHT_SLOTS; ++slot) {
                    const auto pet = referee.pets.find({side, slot});
                    ASSERT_EQ(hp(side, slot), pet == referee.pets.end() ? -1 : pet->second.hp)
                        << side << " " << slot;
                }
            }
        };
        std::map<int, engine::Point> homes; // of the offense, by slot
        int prepares = 0, casts = 0, rounds = 0;
        Subscriptions watch;
        watch.listen(fight.prepareEvent, [&prepares] { ++prepares; });
        watch.listen(fight.castEvent, [&casts] { ++casts; });
        watch.listen(fight.roundBeginEvent, [&rounds] { ++rounds; });
        watch.listen(fight.fightBeginEvent, [&] {
            fight.foreachTeam(1, [&](std::shared_ptr<NpcFigure>& figure, int slot) {
                if (figure)
                    homes[slot] = figure->getPosition();
            });
        });
        // Each event moves the referee by one awaited command, so a lost or doubled event puts the
        // two out of step. The end of a stage belongs to the other listener.
        watch.listen(fight.skillFinishEvent, [&] {
            EXPECT_NE(referee.advance(), fc_StageEnd);
            EXPECT_FALSE(fight.isFinished());
            compare();
        });
        watch.listen(fight.stageEndingEvent, [&] {
            EXPECT_EQ(referee.advance(), fc_StageEnd);
            compare();
            for (const auto& [place, pet] : referee.pets) {
                const auto figure = fighter(place.first, place.second);
                ASSERT_TRUE(figure && figure->isVisible());
                EXPECT_EQ(all<BuffNode>(*figure).size(), pet.buffs.size());
                EXPECT_EQ(figure->isFaceLeft(), place.first == 2);
                if (place.first == 1 && homes.contains(place.second)) {
                    EXPECT_EQ(figure->getPosition(), homes[place.second]);
                }
            }
            homes.clear();
        });

        ASSERT_TRUE(playThrough());
        EXPECT_EQ(referee.advance(), 0);
        EXPECT_EQ(prepares, body.get_stage_valid());
        EXPECT_EQ(casts, referee.played[fc_CastSkill]);
        EXPECT_EQ(rounds, referee.played[fc_RoundBegin]);
        ASSERT_FALSE(HasFailure());
    }
}

TEST_F(ComputedFightsTest, once_a_stage_is_prepared_no_frame_reads_a_picture) {
    // The hook stays for the process, and runs on whichever thread decodes.
    static std::vector<std::string> readInFrames;
    engine::Textures& cache = engine::Textures::instance();
    // The thread id is taken here, on the game's thread, so pictures decoded by other threads
    // aren't recorded. That also keeps the list on one thread, without a lock.
    cache.setImageHook([game = std::this_thread::get_id()](const std::string& path, engine::Image& image) {
        AlphaMaskManager::getSingleton().handleImage(path, image);
        if (std::this_thread::get_id() == game)
            readInFrames.push_back(path);
    });

    frameLength = 0.1f;
    std::set<int> kinds;
    // Together these seeds must contain all 13 kinds of command, or the pictures of some kind
    // would go unchecked. The last line of the test guards this.
    for (const int seed : {0, 1, 2, 3, 4, 5, 6, 2206}) {
        SCOPED_TRACE(seed);
        const ResponseFightBody body = compute_fight(exhibition(seed), seed).script;
        for (const ResponseCommandBody& command : body.get_cmds())
            kinds.insert(command.get_cmd());

        ASSERT_TRUE(load(body, 0));
        controller().prepareEvent += [&cache] {
            // The list is cleared only after the loader is done, so that reads made while
            // preparing don't count.
            while (cache.isLoading()) // a real fight gives the loader seconds
                std::this_thread::yield();
            readInFrames.clear();
        };
        controller().stageEndEvent += [](bool goesOn) {
            if (!goesOn) {
                EXPECT_THAT(readInFrames, testing::IsEmpty());
            }
        };
        ASSERT_TRUE(playThrough());
    }
    EXPECT_EQ(kinds.size(), 13u) << "other seeds are needed";
}

TEST_F(ComputedFightsTest, a_replay_ends_as_the_fight_did) {
    frameLength = 0.3f;
    std::vector<std::vector<int>> endings;
    // Stays subscribed for the fight and its replay, and skips stages that don't finish the fight.
    // Each ending is one row of both sides' hit points, slot by slot, with -1 for an empty slot.
    listeners.listen(controller().stageEndingEvent, [&] {
        if (!controller().isFinished())
            return;
        std::vector<int>& field = endings.emplace_back();
        for (int slot = 0; slot < FIGHT_SLOTS; ++slot)
            field.insert(field.end(), {hp(1, slot), hp(2, slot)});
    });

    ASSERT_TRUE(load(compute_fight(exhibition(3), 3).script, 0));
    controller().enterFight();
    ASSERT_TRUE(playUntil([&endings] { return endings.size() == 1; }));
    ASSERT_TRUE(manager.replay({2}));
    ASSERT_TRUE(playUntil([&endings] { return endings.size() == 2; }));
    EXPECT_EQ(endings[1], endings[0]);
    EXPECT_EQ(client().uiSystem.getWnd("battle_result")->getWndArgs(), std::vector{2LL});
}
