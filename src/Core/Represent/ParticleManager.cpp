/*
 * Keeps one record for each particle id in a map and answers requests from it. init fills the map
 * from a table, so an id is unknown until a row with it has been read. Both lookups only read the
 * record: one builds a new system on each call, the other opens the particle file as JSON to find
 * its texture.
 */
#include "Core/Represent/ParticleManager.h"

#include "Engine/Base/LogWatch.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/ReadJson.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/SharedObject.h"
#include "Foundation/Values.h"

#include <algorithm>
#include <nlohmann/json.hpp>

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
        // emplace leaves an existing entry alone, so a later row or table can't replace an id.
        particles.emplace(id, std::move(info));
    });
    return true;
}

std::shared_ptr<engine::ParticleSystem> ParticleManager::createParticle(int id) const {
    const auto* found = find_in(particles, id);
    if (!found) {
        engine::note_missing("particles", id);
        return nullptr;
    }
    auto system = make_shared_ccobject<engine::ParticleSystem>();
    system->init(found->path);
    system->setScale(found->scale);
    return system;
}

std::string ParticleManager::getParticleTexturePath(int id) const {
    const auto* found = find_in(particles, id);
    if (!found)
        return {};

    const engine::Files& files = engine::Files::instance();
    const std::string name = engine::read_text(files.readJson(found->path), "texture");
    // The texture's name is resolved beside the particle file. An empty name is returned
    // unresolved.
    return name.empty() ? name : files.fullPathBeside(found->path, name);
}

} // namespace qelvo
