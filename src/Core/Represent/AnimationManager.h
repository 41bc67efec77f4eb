#pragma once

#include "Engine/Base/Counted.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Random.h"

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace qelvo::engine {
class Animate;
class SpriteFrame;
class Texture;
} // namespace qelvo::engine

namespace qelvo {

class TabFile;

struct AnimationInfo {
    int id = 0;
    std::string sheetPath;
    float duration = 0; // seconds for all frames
};

/// Makes the frame animations of the game by id. Each has a sprite sheet to itself, whose frames play in the
/// order of their numbers. Unknown ids give something empty.
class AnimationManager : private virtual FinalClass<AnimationManager, true> {
public:
    /// Replaces what was loaded. The first row of an id counts.
    bool init(TabFile& table);

    /// An action for a sprite. Never null: an unknown id gives one without frames.
    /// With `randomStart` it begins anywhere in the animation, so that a crowd doesn't move in step.
    std::shared_ptr<engine::Animate> createAnimation(int id, bool loop, bool randomStart);

    std::vector<engine::Ref<engine::SpriteFrame>> getAnimationFrames(int id);
    /// Null for an unknown id.
    engine::Texture* getAnimationTexture(int id);
    std::string getAnimationTexturePath(int id);

    void getAllAnimationInfo(std::vector<AnimationInfo>& infos) const;

private:
    struct Entry {
        AnimationInfo info;
        bool sheetRead = false;
        std::vector<std::string> frameNames; // in playing order
        std::string texturePath;
    };
    /// Null for an unknown id. The sheet has been looked into.
    const Entry* find(int id);
    /// Reads the names of the frames from the sheet, and where its picture lies.
    static void initFrameNames(Entry& entry);
    static std::vector<engine::Ref<engine::SpriteFrame>> createSpriteFrames(const Entry& entry);
    std::shared_ptr<engine::Animate> createAnimateById(const Entry& entry, bool loop, bool randomStart);
    static std::shared_ptr<engine::Animate> createEmptyAnimate(bool loop);

    std::unordered_map<int, Entry> animations;
    Random random; // one for all: fresh ones made in a row begin alike
};

} // namespace qelvo
