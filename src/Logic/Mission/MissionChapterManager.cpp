/*
 * Keeps a pool of section icons and loads map tiles ahead of their use. Icons before nextFree are
 * handed out, and those from there on are free. Taking one moves that mark forward, building
 * another icon when none is left, and recycling moves it back to 0 while the icons stay in the
 * pool.
 */
#include "Logic/Mission/MissionChapterManager.h"

#include "Engine/Textures/Textures.h"
#include "Foundation/SharedObject.h"
#include "Logic/Map/TileRings.h"
#include "Logic/MissionMap/Detail/DetailMapTiles.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Missions/UIMissionSectionIcon.h"

namespace qelvo {

namespace {

constexpr size_t iconsAtFirst = 8;

} // namespace

void MissionChapterManager::init() {
    while (icons.size() < iconsAtFirst && addIcon()) {
    }
}

bool MissionChapterManager::addIcon() {
    auto* icon = load_control<UIMissionSectionIcon>("icon_section");
    if (!icon)
        return false;
    // This reference belongs to the pool; the deleter below gives it back.
    icon->retain();
    icons.emplace_back(icon, shared_ptr_on_release_with_ccobject_release<UIMissionSectionIcon>);
    return true;
}

std::shared_ptr<UIMissionSectionIcon> MissionChapterManager::getFreeSectionIcon() {
    if (nextFree == icons.size() && !addIcon())
        return nullptr;
    return icons[nextFree++];
}

void MissionChapterManager::recycleAllSectionIcon() {
    while (nextFree > 0)
        icons[--nextFree]->removeFromParent();
}

void MissionChapterManager::asyncAddTexture(engine::Point point) const {
    using namespace detail_map;
    const auto centerColumn = static_cast<int>(point.x / tileSize.width);
    // Rows count from the top and y from the bottom, hence the flip.
    const auto centerRow = static_cast<int>((mapSize.height - 1 - point.y) / tileSize.height);

    for (const TileOffset& offset : tiles_in_rings(window, window)) {
        const int column = centerColumn + offset.x, row = centerRow + offset.y;
        if (has_tile(column, row))
            engine::Textures::instance().loadInBackground(tile_path(column, row));
    }
}

} // namespace qelvo
