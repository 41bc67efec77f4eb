#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/FinalClass.h"

#include <memory>
#include <vector>

namespace qelvo {

class UIMissionSectionIcon;

/// What makes a chapter's window open quickly: section icons that are built once and used again, and the
/// tiles of its map, loaded ahead.
class MissionChapterManager : private virtual FinalClass<MissionChapterManager, true> {
public:
    /// Needs the windows' classes.
    void init();

    /// One that isn't in use, as its last user left it. Null when its layout can't be read.
    std::shared_ptr<UIMissionSectionIcon> getFreeSectionIcon();
    /// Takes all that were handed out off their parents.
    void recycleAllSectionIcon();

    /// Loads the tiles around a point of the detail map in the background, the nearest first.
    void asyncAddTexture(engine::Point point) const;
    /// On, as at first, tiles come over several frames; off, in the frame that needs them.
    void setDelayLoadTexture(bool on) { delayLoad = on; }
    bool getDelayLoadTexture() const { return delayLoad; }

private:
    bool addIcon();

    std::vector<std::shared_ptr<UIMissionSectionIcon>> icons;
    size_t nextFree = 0;
    bool delayLoad = true;
};

} // namespace qelvo
