#include "Core/Represent/ParticleManager.h"

#include "Engine/Drawing/ParticleSystem.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/SharedObject.h"
#include "Engine/Base/LogWatch.h"

#include <algorithm>

namespace qelvo {

bool ParticleManager::init(TabFile& table) {
    static const auto fields = RowFields<ParticleInfo>()
                                   .col("particle_id", &ParticleInfo::id)
                                   .col("plist_path", &ParticleInfo::path)
                                   .col("scale", &ParticleInfo::scale)
                                   .col("pre_update_duration", &ParticleInfo::preUpdateDuration);
    read_rows(table, fields, [this](ParticleInfo& info) {
        info.preUpdateDuration = std::max(info.preUpdateDuration, 0.f);
        const int id = info.id;
        particles.emplace(id, std::move(info));
    });
    return true;
}

std::shared_ptr<engine::ParticleSystem> ParticleManager::createParticle(int id) const {
    const auto found = particles.find(id);
    if (found == particles.end()) {
        engine::note_missing("particles", id);
        return nullptr;
    }
    auto system = make_shared_ccobject<engine::ParticleSystem>();
    system->init(found->second.path);
    system->setScale(found->second.scale);
    return system;
}

} // namespace qelvo
