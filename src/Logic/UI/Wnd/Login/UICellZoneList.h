#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo::engine {
class LabelTTF;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

struct ZoneInfo;

/// A zone: its name, and a picture that tells how busy it is.
class UICellZoneList : public UICellBase {
public:
    UICellZoneList();

    void setContent(const ZoneInfo& zone);
    void setSelected(bool selected);
    /// A picture file. None for an empty path.
    void setState(const std::string& picture);

    const char* getName() const override { return "cell_zone_list"; }

private:
    engine::Sprite* sprBackOff = nullptr;
    engine::Sprite* sprBackOn = nullptr;
    engine::Sprite* sprArrow = nullptr;
    engine::Sprite* sprState = nullptr;
    engine::LabelTTF* lblName = nullptr;
};

} // namespace qelvo
