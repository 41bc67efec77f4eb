#pragma once

#include "Foundation/FinalClass.h"

#include <memory>
#include <string>
#include <unordered_map>

namespace qelvo::engine {
class ParticleSystem;
} // namespace qelvo::engine

namespace qelvo {

class TabFile;

struct ParticleInfo {
    int id = 0;
    std::string path;
    float scale = 1;
    float preUpdateDuration = 0; // seconds
};

/// Makes the particle systems of the game by id.
class ParticleManager : private virtual FinalClass<ParticleManager, true> {
public:
    /// Adds to what was loaded before. The first row of an id counts.
    bool init(TabFile& table);
    /// Null for an unknown id: the effect is left out then.
    std::shared_ptr<engine::ParticleSystem> createParticle(int id) const;
    /// Of the picture that its particles show, without loading that. Empty for an unknown id.
    std::string getParticleTexturePath(int id) const;

private:
    std::unordered_map<int, ParticleInfo> particles;
};

} // namespace qelvo
