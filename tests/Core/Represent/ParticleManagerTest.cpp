/*
 * Checks that a particle system takes its scale from the first row with its id, falls back to 1
 * when the cell is empty, and is null for an unknown id.
 */
#include "Core/Represent/ParticleManager.h"

#include "Engine/Drawing/ParticleSystem.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(ParticleManager, makes_systems_of_the_tables_size) {
    TabFile particles;
    particles.read("particle_id\tplist_path\tscale\n7\tmissing.particle\t2.5\n7\tother\t1\n8\tx\t\n");
    ParticleManager manager;
    manager.init(particles);
    EXPECT_FLOAT_EQ(manager.createParticle(7)->getScale(), 2.5f);
    EXPECT_FLOAT_EQ(manager.createParticle(8)->getScale(), 1);
    EXPECT_FALSE(manager.createParticle(1));
}
