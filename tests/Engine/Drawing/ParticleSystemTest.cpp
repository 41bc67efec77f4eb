/*
 * Counts living particles after simulated time to check rate, life, duration and limit. A test
 * changes the settings first, then calls make(), and moves time on with pass() in steps of a
 * hundredth of a second or with one long update().
 */
#include "Engine/Drawing/ParticleSystem.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

struct ParticleSystemTest : testing::Test {
    ParticleSystem::Settings settings;

    ParticleSystemTest() {
        settings.rate = 10;
        settings.most = 100;
        settings.life = {1, 0};
    }
    ParticleSystem* make() { return create<ParticleSystem>(settings, nullptr); }
    ~ParticleSystemTest() override { empty_autorelease_pool(); }

    static void pass(ParticleSystem* system, float seconds) {
        // The half rounds to the nearest step, so that 0.55f gives 55 even if the product falls
        // slightly short.
        for (int i = 0; i < static_cast<int>(seconds * 100 + 0.5f); ++i)
            system->update(0.01f);
    }
};

} // namespace

TEST_F(ParticleSystemTest, particles_come_at_their_rate_and_die_after_their_life) {
    ParticleSystem* system = make();
    pass(system, 0.55f);
    // 5.5 are due by now, which keeps the count clear of rounding. Later births and deaths balance
    // at rate times life, 10 * 1.
    EXPECT_EQ(system->getParticleCount(), 5u);
    pass(system, 5);
    EXPECT_NEAR(static_cast<double>(system->getParticleCount()), 10, 1);
    system->stop();
    pass(system, 0.5f);
    EXPECT_GT(system->getParticleCount(), 0u);
    pass(system, 0.6f);
    EXPECT_EQ(system->getParticleCount(), 0u);
}

TEST_F(ParticleSystemTest, a_short_duration_emits_its_share_and_ends) {
    settings.duration = 0.02f;
    settings.rate = 1000;
    ParticleSystem* system = make();
    system->update(0.5f); // a slow frame emits no more than a quick one
    EXPECT_NEAR(static_cast<double>(system->getParticleCount()), 20, 1);
    EXPECT_FALSE(system->isEmitting());

    // Longer than a life, so the count after the restart holds new particles only.
    pass(system, 1.1f);
    system->restart();
    EXPECT_TRUE(system->isEmitting());
    system->update(0.5f);
    EXPECT_NEAR(static_cast<double>(system->getParticleCount()), 20, 1);
}

TEST_F(ParticleSystemTest, never_more_than_allowed_live_and_missed_ones_are_not_made_up_for) {
    settings.most = 7;
    settings.rate = 1000;
    ParticleSystem* system = make();
    pass(system, 0.9f);
    EXPECT_EQ(system->getParticleCount(), 7u);
    system->stop();
    pass(system, 2);
    // With no new births, any particle after the restart could only be one held back by the limit
    // earlier.
    system->settings().rate = 0;
    system->restart();
    pass(system, 1);
    EXPECT_EQ(system->getParticleCount(), 0u);
}
