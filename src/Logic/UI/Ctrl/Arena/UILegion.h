#pragma once

#include "Logic/Managers/Arena/LegionWarData.h"
#include "Logic/Map/MapObj.h"

namespace qelvo::engine {
class Sprite;
}

namespace qelvo {

class UILabelTTF;

/// What a legion is to the player.
enum LegionType : int { LEGION_SELF = 0, LEGION_ENEMY = 1, LEGION_NEUTRAL = 2 };
enum DisplayType : int { DISPLAY_NORMAL = 0, DISPLAY_ENLARGED = 1 };

/// The marker of a legion's territory, on the street map and on the star diagram: a throne with the legion's
/// name, a circle as large as the territory, and two rings that sweep out to it like a radar.
class UILegion : public MapObj {
public:
    /// Autoreleased. Null when the throne has no picture.
    static UILegion* create();
    bool init() override;

    void initWithLegionInfo(const LegionInfo& info);
    int getLegionId() const { return legion.legionId; }
    /// Hides the circle until the next scan.
    void setLegionType(LegionType newSide, DisplayType display);
    LegionType getLegionType() const { return side; }
    /// From now on a tap opens this legion's war.
    void setOnClickedEnable();

    /// Of the territory, in points. Counts from the next scan on.
    void setRadius(float points) { radius = points; }
    /// Takes the radius from the street map at its present zoom, and scans.
    void refreshLegionRanges();
    /// The rings sweep once; afterwards the circle blinks, unless the legion is neutral.
    void startScanAction();
    void stopScanAction();

    void setOpacity(unsigned char opacity) override;
    void hide() { setVisible(false); }

private:
    engine::Sprite* addPicture(const char* key);
    /// At which the circle is as large as the territory, within bounds.
    float rangeScale(const engine::Sprite& circle) const;
    void scan(engine::Sprite& ring, float wait) const;
    void openWar() const;

    LegionInfo legion;
    LegionType side = LEGION_NEUTRAL;
    float radius = 0;

    engine::Sprite* throne = nullptr;
    engine::Sprite* rings[2] = {};
    engine::Sprite* range = nullptr;
    engine::Sprite* namePlate = nullptr;
    UILabelTTF* lblName = nullptr;
};

} // namespace qelvo
