#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

#include <algorithm>

namespace qelvo::engine {

/// One finger, in points of the design resolution. A copy keeps what the touch showed then.
class Touch : public Counted {
public:
    Touch(int id, Point start) : id_(id), start_(start), previous_(start), location_(start) {}

    int getID() const { return id_; }
    Point getLocation() const { return location_; }
    Point getPreviousLocation() const { return previous_; }
    Point getStartLocation() const { return start_; }
    Point getDelta() const { return location_ - previous_; }
    /// How far from its start it has been at most.
    float getReach() const { return reach_; }

    void moveTo(Point location) {
        previous_ = location_;
        location_ = location;
        reach_ = std::max(reach_, distance(start_, location_));
    }

private:
    int id_;
    Point start_, previous_, location_;
    float reach_ = 0;
};

} // namespace qelvo::engine
