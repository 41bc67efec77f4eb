#pragma once

#include "Logic/Fight/FightMap.h"
#include "Logic/Scenes/Scene.h"

#include <unordered_map>

namespace qelvo {

/// The stage of every fight. Fights play faster than the rest of the game.
class FightScene : public Scene {
public:
    FightMap& getMap() { return *map; }

    /// Chooses the place. It is built when the scene is entered, at once if it is already running.
    /// The place chosen last stays as it is.
    void setMapInfo(int mapId, bool mask);
    /// The music of the place; none when the place is unknown.
    void playMusic() const;

    /// 1 is the usual speed of fights, 0 and less stands still.
    void setFightSpeed(float newSpeed);
    float getFightSpeed() const { return speed; }
    void reset() { setFightSpeed(1); }
    void onFightFinished() { reset(); }

protected:
    void prepareLoadResources() override;
    void initOnce() override;
    void onEnterScene() override { reset(); }
    void onExitScene() override;

private:
    void loadMapInfos();

    std::unordered_map<int, FightMap::MapInfo> places;
    engine::Ref<FightMap> map;
    int mapId = -1;
    bool mask = false;
    float speed = 1;
};

} // namespace qelvo
