#pragma once

#include "Foundation/FinalClass.h"
#include "Logic/Map/MapManager.h"

namespace qelvo {

struct CharacterAvatarInfo;

/// The game's one street map: tells the server where the player is, and is the way for other features to show
/// a place or a player on it.
class WorldMapManager : public MapManager, private virtual FinalClass<WorldMapManager, true> {
public:
    /// For every fix of the GPS, when the player has the new location.
    Event<const LocationCoordinate&> onLocationChanged;
    // Set by the map's controller.
    std::function<void(const CharacterAvatarInfo&)> focusHandler;
    std::function<void(const LocationCoordinate&, int zoomLevel)> recenterHandler;
    /// Whether the map shows one player alone.
    std::function<bool()> isFocused;

    WorldMapManager();

    /// The first fix after each opening is reported to the server.
    void openGps() override;
    void closeGps() override;

    /// The middle of the latest search for nearby players.
    void setLastExplorLocation(const LocationCoordinate& location) { lastExplorLocation = location; }
    const LocationCoordinate& getLastExplorLocation() const { return lastExplorLocation; }

    /// Goes to the streets and shows this player alone.
    void switchToWorldSceneWithCharacterInfo(const CharacterAvatarInfo& info);
    void switchToWorldSceneWithLocation(const LocationCoordinate& location, int zoomLevel);

private:
    void onGpsFix(const LocationCoordinate& location);

    LocationCoordinate lastExplorLocation;
    bool reportOnNextFix = true;
    bool searchOnNextFix = true;
};

} // namespace qelvo
